// A check that a gas station makes of itself, as it is written and sent.
import { splitVideos } from '@/common/recording/findingFields'
import type { Id } from '@/common/store'
import type { CheckItem } from './replies'

/** What is wrong at one check item. Other programs read the list of them too, so each has all its fields. */
export interface SelfCheckHazard {
  patrolConfigId: number
  patrolConfigName: string
  /** Whether anything has been written. */
  isHiddenDanger: boolean
  /** Ids and names of the ticked options, joined by commas. */
  selectOptionIds: string
  selectOptionContent: string
  content: string
  contract: string
  contractime: string
  /** Photos and then videos; an empty text as long as nothing is written. */
  imageList: string[] | ''
  isok: ''
}

export interface SelfCheck {
  userId: Id
  /** The check of the day (1), the week (2) or the month (3). */
  checkType: number
  /** The station sells fuel (1) or gas (2). */
  type: number
  /** What shows that all was well. */
  imageList: string[]
  hiddenDangerList?: SelfCheckHazard[]
}

export const checkTypes = ['日检查', '周检查', '月检查'].map((name, place) => ({
  id: place + 1,
  name,
}))

export const stationTypes = [
  { id: 1, name: '加油' },
  { id: 2, name: '加气' },
]

/** A check item of which nothing has been written yet. */
export const unwritten = ({ id, name }: Pick<CheckItem, 'id' | 'name'>): SelfCheckHazard => ({
  patrolConfigId: id,
  patrolConfigName: name,
  isHiddenDanger: false,
  selectOptionIds: '',
  selectOptionContent: '',
  content: '',
  contract: '',
  contractime: '',
  imageList: '',
  isok: '',
})

/** A stored record has photos and videos in one list; the other screens know them apart. */
export function sortMedia<Stored extends { imgurl?: string | null }>(record: Stored) {
  const paths = (record.imgurl ?? '').split(',').filter(Boolean)
  const { photos, videos } = splitVideos(paths.map((path) => ({ path })))
  const join = (files: { path: string }[]) => files.map(({ path }) => path).join()
  return { ...record, imgurl: join(photos), videourl: join(videos) }
}
