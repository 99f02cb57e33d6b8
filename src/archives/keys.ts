// What opens the records of archived objects, their forms, lists and maps.
import type { AreaUnit } from '@/common/choosing/useAreaScope'
import { launch, saved } from '@/common/store'
import type { PatrolObject } from '@/patrol/keys'

/**
 * One key for three things, told apart by their fields: one record to show (`xq_id`), the objects
 * of one kind (`cx_type`), or a search over all kinds, which is the request itself.
 */
export interface ArchiveParams {
  /** The record to show or change, and the route that opened it. */
  xq_id?: number | string
  from?: string
  /** Kind of a list or map, and the fields of its request. */
  cx_type?: string
  cs_cx?: Record<string, unknown>
  /** Route of the writer, or the tag of its statistics. */
  path?: string
  /** Unit that heads the list, and category in words. */
  title?: string
  type?: string
  [more: string]: unknown
}
export const archiveParams = saved.json<ArchiveParams>('xqda_params')

/** The kind that the user came through, in words and as the column `deletion` numbers it. */
export const areaWord = saved.text('typelb')
export const areaKind = launch.number('xqdalb')

/** Name of the unit that heads the archive screens, and its level: 0 district to 3. */
export const unitTitle = saved.text('Title')
export const unitLevel = saved.number('xqda_lev')

/** The street whose communities are listed, with its counts. */
export const street = launch.id('jdid')
export const streetCounts = launch.json<object>('community')

/** 2: the record on display was deleted, so the list that opened it takes out the row. */
export const deletedArchive = launch.number('jzw_see')
/** Place of that row. */
export const openedIndex = launch.number('xqdaleibieindex')

/**
 * The object map's object; a form that finds it works for a patrol and starts with its facts. `made` is
 * the record that it has got: who steps back from the patrol to the form changes that one.
 */
export const mapObject = saved.json<{ type: 'add'; obj: PatrolObject; made?: number | string }>(
  'xcdx_map_action',
)

/** "true": the search offers converted rural housing. */
export const searchesHousing = launch.text<'true' | 'false'>('nzfcxshow')
/** Kind word of the list that was left last, on which the search starts. */
export const searchedKind = saved.text('tofilequery')

/**
 * What the last search that led to a list or map had chosen and typed, in the order of its form, and the
 * communities that it could choose from. Some forms share it.
 */
export const lastQuery = {
  jxmd: launch.list<number | string>('session_jxmd'),
  jzw: launch.list<number | string>('session_jzw'),
  zgf: launch.list<number | string>('session_zgf'),
  qy: launch.list<number | string>('session_qy'),
}
export const lastCommunities = {
  jxmd: launch.list<AreaUnit>('sqlist_jxmd'),
  jzw: launch.list<AreaUnit>('sqlist_jzw'),
  zgf: launch.list<AreaUnit>('sqlist_zgf'),
  qy: launch.list<AreaUnit>('sqlist_qy'),
}
