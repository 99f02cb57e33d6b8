// What the home screen keeps about its news and its work list.
import { launch, saved } from '@/common/store'

/** How far the home screen was scrolled. */
export const homeOffset = saved.number('index_scroll')

/** Place of the news item that was tapped last; a record that is deleted then takes its row. */
export const tappedNews = launch.number('xcpxleibieindex')

/** The day on which the work list last opened by itself, by user id: "2024年03月05日". */
export const workListShown = saved.json<Record<string, string>>('qdDateObj')

export interface NewsHeading {
  id: number | string
  newsTitle?: string
}
/** The news item of its own screen, and the list through which it can be swiped. */
export const shownNews = saved.json<{ id?: number | string; title?: string }>('index_details_query')
export const newsAround = saved.json<{ list?: NewsHeading[]; index?: number }>(
  'index_details_qhObj',
)
