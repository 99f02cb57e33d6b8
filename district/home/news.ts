// The news feed of the home screen: announcements, and what patrols have found.
import type { NewsItem, NewsStory, StationCheck } from '../../src/home/news'
import { escape } from '../http/markup'
import { ok0, paged, type Call, type Operations } from '../http/operations'
import { hazardsOf, titleOf } from '../world/hazards'
import type { Hazard, Inspection } from '../world/inspections'
import { headline, type Announcement } from '../world/news'
import { headingOf } from '../world/records'
import { isGasStation } from '../world/rights'
import { selfChecksOf } from '../world/selfChecks'

/**
 * One shape for both sources of the feed. Only what a patrol found has an inspection, and the code
 * below tells the two apart by that.
 */
interface Report extends Announcement {
  inspection?: number
  shared: boolean
  tasks: number
  videos: string[]
  address: string
  object: string
  category: string
}

export default {
  /** `pageSize` is the page and `pageRows` its length; with `status` 2 `queryName` is the id of one item. */
  'news/newsList'({ world, user, text, number }) {
    const wanted = text('queryName').trim()
    // Ids are compared as text, since the parameter is a search word in the other case. An unknown
    // id gives an empty list, not a refusal.
    if (text('status') === '2') {
      const item = reports(world).find(({ id }) => String(id) === wanted)
      return ok0<NewsStory[]>(item ? [detail(item)] : [])
    }
    // A gas station gets the findings of its own checks in place of the feed, and the search word
    // plays no part in them. Spreading hands rows and total over as two arguments.
    if (isGasStation(world.unitOf(user)))
      return ok0<StationCheck[]>(
        ...paged(ownChecks(world, user.unit), number('pageSize'), number('pageRows')),
      )

    // Every test waits for its home screen.
    let patrols = world.size === 'full' ? -Infinity : 0
    // Pinned items come first, then the newest. The limit has to follow the sorting, so that it
    // keeps the first 8 patrol findings that match; announcements are not counted. In a full world
    // the counter starts at minus infinity, where adding 1 changes nothing, so the limit is never
    // reached.
    const found = reports(world)
      .filter((item) =>
        [item.title, item.author, item.address, item.object].some((part) => part.includes(wanted)),
      )
      .sort((a, b) => Number(b.pinned) - Number(a.pinned) || b.time.localeCompare(a.time))
      .filter(({ inspection }) => !inspection || ++patrols <= 8)
    // The total is taken after the limit, so it fits what can be paged through.
    const [rows, total] = paged(found, number('pageSize'), number('pageRows'))
    return ok0<NewsItem[]>(rows.map(row), total)
  },
} satisfies Operations

function reports(world: Call['world']): Report[] {
  // Indexed once, so that each hazard finds its inspection without a search through all of them.
  const inspections = new Map(world.inspections.map((one) => [one.id, one]))
  // One item for each hazard, not for each patrol. Those of unfinished inspections and of stations
  // drop out by returning an empty list. The time is when the inspection ended, so all hazards of
  // one patrol share it.
  const patrols = world.hazards.flatMap((hazard): Report[] => {
    const inspection = inspections.get(hazard.inspection)
    if (!inspection?.finished || inspection.sort === 'station') return []
    const author = world.nameOf(inspection.user)
    return [
      {
        id: hazard.id,
        inspection: inspection.id,
        title: [inspection.name, headline(titleOf(inspection, hazard))].filter(Boolean).join('：'),
        text: storyOf(inspection, hazard, author),
        author,
        time: inspection.finished,
        pinned: false,
        shared: inspection.shared,
        tasks: inspection.tasks.length,
        photos: hazard.photos.map(({ path }) => path),
        videos: hazard.videos.map(({ path }) => path),
        address: inspection.address,
        object: inspection.name,
        category: headingOf(inspection),
      },
    ]
  })
  // Defaults for what announcements lack, spread first so that their own values win. They get no
  // inspection, which marks them as announcements.
  const own = { shared: false, tasks: 0, videos: [], address: '', object: '', category: '' }
  return [...world.announcements.map((item) => ({ ...own, ...item })), ...patrols]
}

/**
 * Builds markup, so title, place and author are escaped before they go in. The final full stop of
 * the title is dropped because the sentence adds its own.
 */
function storyOf(inspection: Inspection, hazard: Hazard, author: string) {
  const { deadline, rectified } = hazard
  const title = titleOf(inspection, hazard).replace(/。$/, '')
  const [found, where, who] = [title, inspection.name, author].map(escape)
  // A rectified hazard tells the day it was closed, even if it had a deadline. With neither, the
  // second paragraph is left out.
  const outcome = rectified
    ? `该隐患已于<b>${rectified.slice(0, 10)}</b>整改完毕。`
    : deadline && `要求在<b>${deadline}</b>前整改到位。`
  return (
    `<p>${who}${where && `在${where}`}巡查时发现：${found}。</p>` +
    (outcome ? `<p>${outcome}</p>` : '')
  )
}

/** What the news of a gas station have; a row of the usual ones may name it all the same. */
const noCheck = { title: null, imageUrl: null, noweInfoId: null, patrolTroubleshootId: null }
const noNews = { newsTitle: null, newsImgUrl: null, ptId: null }

/**
 * Items with an odd id also carry the empty fields of a station check, so id 7 has a null title
 * and id 8 has none at all. Two photos a and b become a,b for a patrol and a^^b for an
 * announcement, which also gets 0 as its ptId.
 */
const row = (item: Report): NewsItem => ({
  ...(item.id % 2 && noCheck),
  id: item.id,
  newsTitle: item.title,
  addtime: item.time,
  topStatus: Number(item.pinned),
  isFx: Number(item.shared),
  newIsTask: item.tasks,
  addUserName: item.author,
  // Pictures of an announcement lie on the news server and are joined in its way.
  newsImgUrl: item.photos.join(item.inspection ? ',' : '^^'),
  ptId: item.inspection ?? 0,
  jgConfigName: item.category,
})

/**
 * Pictures are joined with commas here for both kinds of item, unlike in the rows of the feed.
 */
const detail = (item: Report): NewsStory => ({
  newsTitle: item.title,
  hiddenContent: item.text,
  detailsImgUrl: item.photos.join(','),
  detailsVideoUrl: item.videos.join(','),
  address: item.address,
  examineObject: item.object,
  newsIsTask: item.tasks,
  addtime: item.time,
})

/** What a gas station has found on its own checks. */
function ownChecks(world: Call['world'], station: number) {
  // Each hazard keeps the check it came from, since the row needs the ids of both. Checks without
  // a hazard add nothing, and the newest finding comes first. Odd hazard ids also carry the empty
  // news fields, the reverse of what row does.
  return selfChecksOf(world, station)
    .flatMap((check) => hazardsOf(world, check).map((hazard) => ({ check, hazard })))
    .sort((a, b) => b.hazard.found.localeCompare(a.hazard.found))
    .map(({ check, hazard }): StationCheck => ({
      ...(hazard.id % 2 && noNews),
      title: titleOf(check, hazard),
      addtime: hazard.found,
      imageUrl: hazard.photos[0]?.path ?? '',
      noweInfoId: hazard.id,
      patrolTroubleshootId: check.id,
    }))
}
