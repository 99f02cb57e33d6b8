// What somebody wrote down to show that something was done, as the backend answers it.

export interface ReportFile {
  path: string
  /** Its name, as whoever added it called it. */
  remark?: string | null
}

export interface Report {
  dwName?: string | null
  userName?: string | null
  addTime?: string | null
  /** Who else took part. */
  patrolParticipantList?: { name: string }[] | null
  /** The object that it is about. */
  subject?: string | null
  content?: string | null
  imageList?: ReportFile[] | null
  otherFileList?: ReportFile[] | null
}
