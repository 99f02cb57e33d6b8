// What the news of the home screen look like: their age in words, their picture, their marks.
import { asFile, edition, fileUrl } from '@/common/edition'
import { isId } from '@/common/store'
import { readDate } from '@/common/words/dates'

/** A row of the news feed. */
export interface NewsItem {
  id: number
  newsTitle: string
  addtime: number | string
  addUserName?: string
  /** Kind of the inspected object. */
  jgConfigName?: string
  newsImgUrl?: string
  /** The patrol that it reports; absent, 0 or empty for an announcement. */
  ptId?: number | string | null
  topStatus?: number
  isFx?: number
  newIsTask?: number
}

/** One item in full. */
export interface NewsStory {
  newsTitle: string
  /** Formatted text. */
  hiddenContent?: string
  /** Paths joined by commas. */
  detailsImgUrl?: string
  detailsVideoUrl?: string
  address?: string
  examineObject?: string
  newsIsTask?: number | string
  addtime: number | string
}

/** A row of the news of a gas station: one of its own checks. */
export interface StationCheck {
  title: string
  addtime: number | string
  imageUrl?: string
  noweInfoId: number
  patrolTroubleshootId: number
}

/** One record may serve both: then it has the names of the other sort too, empty or 0. */
export const isCheck = (row: NewsItem | StationCheck): row is StationCheck =>
  !!(row as StationCheck).title || isId((row as StationCheck).noweInfoId)

/** What a row shows. */
export interface NewsCard {
  title: string
  time: Date
  photo: string
  author?: string
  /** Kind of the inspected object. */
  kind?: string
  pinned?: boolean
  shared?: boolean
  tasks?: boolean
}

export function cardOf(row: NewsItem | StationCheck): NewsCard {
  const time = readDate(row.addtime)
  if (isCheck(row)) return { title: row.title, time, photo: fileUrl(row.imageUrl) }
  return {
    title: row.newsTitle,
    time,
    photo: thumbnail(row),
    author: row.addUserName,
    kind: row.jgConfigName,
    pinned: row.topStatus === 1,
    shared: row.isFx === 1,
    tasks: Number(row.newIsTask) > 0,
  }
}

/** Address of the first picture. Those of an announcement lie on the news server, joined by "^^". */
function thumbnail({ ptId, newsImgUrl }: NewsItem): string {
  const paths = newsImgUrl ?? ''
  if (!isId(ptId) && paths.includes('^'))
    return asFile((edition.newsRoot ?? '') + paths.split('^^')[0])
  return fileUrl(paths.split(',')[0])
}

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** How long ago something was; what is `recent` gets a mark. */
export function age(time: Date, now: number): { text: string; recent: boolean } {
  const passed = now - time.getTime()
  if (Number.isNaN(passed)) return { text: '', recent: false }
  if (passed > 2 * day)
    return { text: `${time.getMonth() + 1}月${time.getDate()}日`, recent: false }
  if (passed > day) return { text: `${Math.trunc(passed / day)}天前`, recent: false }
  if (passed > hour)
    return { text: `${Math.trunc(passed / hour)}小时前`, recent: passed < 3 * hour }
  if (passed > minute) return { text: `${Math.trunc(passed / minute)}分钟前`, recent: true }
  return { text: '刚刚', recent: true }
}
