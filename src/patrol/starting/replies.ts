// What the backend answers when a patrol begins.

export interface Created {
  patrolTroubleshootId?: number
}

/** The archive record of a scanned object, with the name of its category and the number of its patrols. */
export type ScannedObject<Archive> = Archive & { typeName?: string; count?: number }

export interface Scanned<Found> {
  PatrolInfo?: Found
  /** 1: the user may inspect it. */
  isShow?: number
}

/** Somebody whom the user can take along. */
interface Colleague {
  id?: number | string | null
  username: string
}
export interface ColleaguesByLevel {
  quji?: Colleague[]
  jiedao?: Colleague[]
  shequ?: Colleague[]
}
