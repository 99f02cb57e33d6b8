// Keys by which the lists, details and figures of every subsystem hand over to each other.
import { launch, saved } from './store'

/** The period that a screen of figures shows, as `period.ts` reads and writes it. */
export interface PeriodContext {
  /** 1 a whole year, 2 a month. */
  timeType?: number
  /** The year. */
  years: number | string
  /** The MONTH, 1 to 12. */
  year?: number | string
  /** How the writer groups its units. */
  chooseId?: number
  type?: number
}
export const period = launch.json<PeriodContext>('time')

/** Where a list was scrolled to when it opened a record. Many lists share these two. */
export const listOffset = saved.number('list_scrollTop')
export const listOffsets = saved.number('list_scrollTops')

/** What became of the record that a list opened: 1 opened, 2 deleted. */
export const openedRecord = launch.number('xcpxleibie')

/** A record as its viewer, or a patrol of it, left it; the list that opened it takes it over. */
export const changedRecord = saved.json<object>('list_update')

/** The row of a hazard or patrol list that was tapped, for the details that read its category. */
export const tappedRow = launch.json<object>('pdgkpwshow')

/** The entry of a chart or the person whose records are listed. */
export const tappedFigure = launch.json<{ mc?: string }>('pdxstime')

/** "Y": opened from a score, so the record is headed 评分结果. */
export const fromScore = saved.text<'Y'>('isPfjg')

/** What the user left the news by: 1 a tile or another tab, 2 a news item. After 1 they may be old. */
export const leftNewsBy = launch.number('showed')

/** What was written into forms and not saved yet, by account and record; see useDraft. */
export const drafts = saved.json<Record<string, { content: unknown }>>('drafts')
