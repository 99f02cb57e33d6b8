// Every road to the check list of a new patrol.
import { factsOf } from '@/archives/kinds'
import { changedRecord } from '@/common/keys'
import { open, openInstead } from '@/common/moving/navigation'
import { endLink, followLink, link, linkPassesMap } from '@/common/moving/useDeepLink'
import type { Whereabouts } from '@/common/places/whereabouts'
import { drop } from '@/common/store'
import { kindAs, type Kind } from '@/common/words/kinds'
import { completes } from '@/three_years/keys'
import * as keys from '../keys'
import type { PatrolObject, StartedFrom } from '../keys'
import { forgetPatrol } from '../starting/forgetPatrol'
import { inspectAsLeader } from './leader'

/** Where the user is, as far as known. */
type Here = Partial<Pick<Whereabouts, 'jwd' | 'address'>>

interface Road {
  /** The patrol stands where the user is, whatever position the object has. */
  atUser?: true
  /** Whose position the finish reports for the archive record; without it, there is no record. */
  reports?: 'user' | 'object'
  /** How the check list is entered; null removes the word of an earlier road. */
  entered?: ReturnType<typeof keys.entered.get> | null
  startedFrom?: StartedFrom
  /** Team and task were chosen before the object map opened. */
  keepsTeam?: true
  /** District leaders inspect on this road too; it decides how the kind is numbered then. */
  leaders?: 'map' | 'list'
  /** Kinds without subkinds get a word in place of one. */
  namesSubkind?: true
  /** There is no object map to return to. */
  noMap?: true
  fromArchive?: true
  /** Takes the place of the screen that starts it. */
  instead?: true
  link?: 'fgddxcpc' | 'jdjcwd'
}

const onMap = { keepsTeam: true, leaders: 'map', namesSubkind: true, entered: null } as const
const byPlan = { atUser: true, reports: 'user', link: 'jdjcwd' } as const
const byWorkList = {
  atUser: true,
  reports: 'user',
  startedFrom: '/statistical_patrol1',
  link: 'fgddxcpc',
} as const

const roads = {
  /** Record screens, and lists of archives, equipment and points. */
  archive: { fromArchive: true, startedFrom: '/jdjc_wd' },
  /** The card, the common points, and an object described on the spot, on the object map. */
  mapCard: { ...onMap, reports: 'user', instead: true },
  mapPoint: { ...onMap, reports: 'object' },
  onTheSpot: { ...onMap, reports: 'user' },
  /** The card on the map of a long search result. */
  resultCard: { ...onMap, reports: 'user', instead: true, leaders: 'list', entered: 'result' },
  /** The list of common points. */
  pointList: { keepsTeam: true, reports: 'object', leaders: 'list', entered: 'result' },
  /** A patrol category on the hub. */
  category: { atUser: true, reports: 'user', noMap: true, entered: 'type_list' },
  /** An inspection plan: on the hub of a unit, and among those that a search found. */
  plan: { ...byPlan, fromArchive: true, startedFrom: '/jdjc_wd' },
  foundPlan: { ...byPlan, startedFrom: '/jdjc_search_result' },
  /** The work list: an archived object, and a patrol category. */
  workList: { ...byWorkList, entered: null },
  workListCategory: { ...byWorkList, noMap: true, entered: 'tjym' },
} satisfies Record<string, Road>

/**
 * Starts the patrol of an object, whose `jwd` is the position that its record has. Only the roads
 * "archive", "mapPoint" and "pointList" do without `here`. A list gives the `row` that was tapped and
 * finds it again when the patrol is over.
 */
export async function startPatrol(
  object: PatrolObject,
  { road, here = {}, row }: { road: keyof typeof roads; here?: Here; row?: object },
) {
  const way: Road = roads[road]
  const { id = null, b_type } = object
  const stored = object.jwd ?? ''
  const place = { jwd: here.jwd ?? '', address: here.address ?? '' }
  const patrolled: PatrolObject = {
    ...object,
    id,
    address: object.address ?? '',
    jwd: stored,
    ...(way.atUser && place),
    ...(way.fromArchive && { jdjcshow: 1 }),
    ...(way.namesSubkind && {
      s_type: kindAs(b_type, 'onlySubkind') ?? object.s_type,
      s_type_mc: kindAs(b_type, 'noSubkindOnSpot') ?? object.s_type_mc,
    }),
  }
  const reported = way.reports === 'user' ? place.jwd : stored

  forgetPatrol()
  if (!way.keepsTeam) drop(keys.patrolTeam, completes)
  if (row) changedRecord.set(row)
  keys.patrolObject.set(patrolled)
  keys.archiveHandle.set(way.reports && { id, type: b_type, jwd: reported, oldjwd: stored })
  if (way.entered !== undefined) keys.entered.set(way.entered)
  if (way.startedFrom) keys.startedFrom.set(way.startedFrom)
  keys.noWayToMap.set(way.noMap && 'Y')

  if (way.leaders && keys.leaderInspects.get()) return inspectAsLeader(patrolled, way.leaders)
  keys.leaderInspects.drop()
  if (way.link === 'fgddxcpc') {
    linkPassesMap.set(way.noMap ? 'N' : 'Y')
    return followLink(way.link)
  }
  link.set(way.link)
  // Whoever changes the object of a plan gets the object map afresh.
  if (way.link) keys.mapLaunch.set({ from: '/feiguding', init: true })
  return way.instead ? openInstead('/feiguding') : open('/feiguding')
}

/** An archived object as its record screen or list hands it to a patrol. */
export function archivedObject(kind: Kind, record: object): PatrolObject {
  const { id, s_type, s_type_mc, mc, address, jwd } = factsOf(kind, record)
  return {
    id,
    b_type: kind,
    ...(kindAs(kind, 'handsOnSubkind') && { s_type }),
    s_type_mc: kindAs(kind, 'noSubkind') ?? s_type_mc,
    mc,
    address,
    jwd,
  }
}

/** A patrol category, which is patrolled without an object. */
export const categoryObject = ({
  id,
  broadHeadingName,
}: {
  id: number
  broadHeadingName: string
}): PatrolObject => ({
  b_type: id,
  b_type_mc: broadHeadingName,
  s_type: '',
  s_type_mc: '',
  mc: '临时巡查',
})

/** The check list without an object, from the records of the user; one is chosen there. */
export function startWithoutObject() {
  forgetPatrol()
  drop(keys.patrolTeam, completes, keys.patrolObject, keys.archiveHandle, keys.entered)
  drop(keys.noWayToMap, keys.leaderInspects, link)
  keys.startedFrom.set('/community_list')
  return open('/feiguding')
}

/** Ends a link at the check list: who steps back from there finds the object map afresh. */
export function arriveAtCheckList() {
  if (endLink('fgddxcpc')) keys.mapLaunch.set({ from: '/statistical_patrol', init: true })
}
