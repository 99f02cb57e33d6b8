// Ways into a patrol: the hub, the object map, the scanner, and every road to a check list.
import { changedRecord, period } from '@/common/keys'
import { back, open, openInstead } from '@/common/moving/navigation'
import { endLink, follow, link, linkPassesMap } from '@/common/moving/useDeepLink'
import type { Whereabouts } from '@/common/places/whereabouts'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import {
  factsOf,
  kindAs,
  kindFrom,
  kindsIn,
  leaderType,
  type Kind,
  type KindIn,
  type ObjectFacts,
} from '@/common/words/kinds'
import { dravikPatrols, patrolPeriod, withinPatrols } from '@/data_map/keys'
import { openEquipmentBoard } from '@/equipment/open'
import { pointPick } from '@/geohazard/keys'
import { openPointForm } from '@/geohazard/open'
import { equipmentInspection, ofEquipment, pointRow } from '@/patrol_records/keys'
import { openLeaderForm } from '@/patrol_records/open'
import { completes } from '@/tasks/keys'
import { createInspection } from './createInspection'
import * as keys from './keys'
import type { PatrolObject, PatrolTeam, StartedFrom } from './keys'
import { endLater, endNow } from './offlineEquipment'

/** Where the user is, as far as known. */
type Here = Partial<Pick<Whereabouts, 'jwd' | 'address'>>

/** What no patrol may take over from the one before. */
const forgetPatrol = () =>
  drop(
    keys.openInspection,
    keys.notApplicable,
    keys.temperature,
    keys.humidity,
    keys.unsent,
    keys.expertCount,
    ...Object.values(keys.expertService),
  )

/** What /detail_list may not take over from the inspection that it showed before. */
const forgetDetails = () =>
  drop(
    keys.chosenPeople,
    ...Object.values(keys.chosenTasks),
    keys.storedSituation,
    keys.storedAnswers,
    keys.patrolTeam,
    keys.entered,
    completes,
  )

/** The patrol hub; in the edition that inspects equipment, estates get the board of the day instead. */
export function openPatrols() {
  const inspectsEquipment = user.appType === 'SECURITY_DRAVIK'
  if (inspectsEquipment && user.unit?.lev === 3) return openEquipmentBoard()
  dravikPatrols.set(inspectsEquipment ? 'Y' : undefined)
  patrolPeriod.drop()
  withinPatrols.set(2)
  return open('/xcpc_type_list')
}

// --- Roads to the check list ---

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
  const { id = null, b_type, jwd: stored = '' } = object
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
    return follow(way.link)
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

/** From the check list back to the object map, to choose another object. */
export function changeObject() {
  if (keys.noWayToMap.get()) return
  keys.mapLaunch.set({ from: '/feiguding', init: true })
  keys.openInspection.drop()
  // Without an object there was no map before the check list.
  if (keys.patrolObject.get()) back()
  else void openInstead('/xcdx_map')
}

/** Ends a link at the check list: who steps back from there finds the object map afresh. */
export function arriveAtCheckList() {
  if (endLink('fgddxcpc')) keys.mapLaunch.set({ from: '/statistical_patrol', init: true })
}

// --- The object map ---

interface MapOpener {
  from: string
  /** Absent: the word of an earlier road goes. */
  startedFrom?: StartedFrom
  /** A small shop stands for the object until one is chosen. */
  placeholder?: true
  leader?: true
  link?: 'jdjcwd'
}

const forTask = { startedFrom: '/hard_detail', placeholder: true } as const
const randomPlan = { from: '/statistical_patrol', placeholder: true, link: 'jdjcwd' } as const

const mapOpeners = {
  /** The patrol hub, and its tile for district leaders. */
  hub: { from: '/statistical_patrol', startedFrom: '/statistical_patrol1' },
  leader: { from: '/statistical_patrol', startedFrom: '/statistical_patrol1', leader: true },
  workList: { from: '/snxd_detail' },
  threeYearTask: { ...forTask, from: '/snxd_detail' },
  /** The duties of a leader's role, and the one duty behind a deduction. */
  duties: { ...forTask, from: '/mbkh-table' },
  duty: { ...forTask, from: '/mbkh-table2' },
  /** A random spot check: on the hub of a unit, and among the plans that a search found. */
  randomPlan: { ...randomPlan, startedFrom: '/hard_detail' },
  foundRandomPlan: { ...randomPlan, startedFrom: '/jdjc_search_result' },
} satisfies Record<string, MapOpener>

/** The object map afresh, to choose what is patrolled; with the team or the three-year task of the patrol. */
export function openObjectMap(
  opener: keyof typeof mapOpeners,
  { team, threeYearTask }: { team?: PatrolTeam; threeYearTask?: number | string } = {},
) {
  const { from, startedFrom, placeholder, leader, link: mark }: MapOpener = mapOpeners[opener]
  forgetPatrol()
  drop(keys.archiveHandle, keys.entered, keys.noWayToMap)
  if (opener === 'workList') period.drop()
  keys.patrolObject.set(
    placeholder && {
      id: null,
      b_type: 'jxmd',
      s_type: 1,
      s_type_mc: '小商场',
      mc: '临时巡查',
      address: '',
      jwd: '',
    },
  )
  keys.startedFrom.set(startedFrom)
  keys.leaderInspects.set(leader && 'Y')
  keys.patrolTeam.set(team)
  completes.set(threeYearTask === undefined ? undefined : JSON.stringify(threeYearTask))
  link.set(mark)
  keys.mapLaunch.set({ from, init: true })
  return open('/xcdx_map')
}

/** The map of a search result that is too long for the object map. */
export function openSearchResult(search: Omit<keys.MapSearch, 'init'>) {
  keys.mapSearch.set({ ...search, init: true } as keys.MapSearch)
  return open('/xcdx_map_result')
}

// --- An archive form that the object map opened ---

interface SavedObject {
  kind: KindIn<'form'>
  /** The record as it was saved, with its new id if it is one. */
  record: object
  /** What its kind's field names don't tell. */
  facts?: Partial<ObjectFacts>
  /** Query of the form: the record that it was opened with, and by which of the two maps. */
  query: { id?: string; xg?: string }
}

/** Hands the saved object to its patrol, and to the card that may still be open on the map. */
function handOverSaved({ kind, record, facts, query }: SavedObject): PatrolObject {
  const { id = '', s_type = '', s_type_mc = '', ...rest } = { ...factsOf(kind, record), ...facts }
  const { fileCategory, type } = record as Record<string, string | undefined>
  const object = { ...record, ...rest, id, b_type: kind, s_type, s_type_mc }
  forgetPatrol()
  keys.patrolTeam.drop()
  keys.archiveHandle.set({ id, type: kind, jwd: rest.jwd, oldjwd: '' })
  keys.patrolObject.set(object)
  keys.entered.set('edit')
  const card = keys.savedObject
  card.id.set(query.id)
  card.kind.set(kind)
  card.b_type.set(kind)
  card.fileCategory.set(fileCategory)
  card.s_type_mc.set(s_type_mc)
  card.type.set(type)
  card.floorNum.set(rest.floorNum)
  return object
}

/** After 保存: back to the map that opened the form, or on to the patrol of a new object. */
export function leaveMapForm(saved: SavedObject) {
  handOverSaved(saved)
  const { kind, query } = saved
  // A dangerous house is always patrolled at once, with its form below.
  if (kind === 'wf') return open('/feiguding')
  if (kind !== 'nzf' && !query.xg) return openInstead('/feiguding')
  return openInstead(query.xg === '1' ? '/xcdx_map_result' : '/xcdx_map', { xgtk: 1 })
}

/** After 更新并巡查: the patrol of the object, with the form below. */
export function patrolFromForm(saved: SavedObject) {
  const { kind } = saved
  const { id, s_type, s_type_mc, mc, address, floorNum } = handOverSaved(saved)
  const shown = keys.shownObject.get()
  // The map's own row knows more of the object, if it is the row of this one.
  if (shown?.b_type === kind && String(shown.id) === String(id)) {
    const subkind = { s_type, s_type_mc: kindAs(kind, 'noSubkind') ?? s_type_mc }
    const holds = kindAs(kind, 'typeHolds')
    const type = holds && { type: subkind[holds] }
    keys.patrolObject.set({ ...shown, id, mc, address, floorNum, ...subkind, ...type })
  }
  return open('/feiguding')
}

// --- Plates, and inspections that exist already ---

/** The scanner for the plate of an object. */
export function openScanner(from: StartedFrom) {
  drop(keys.patrolObject, keys.archiveHandle, keys.leaderInspects, ...keys.olderChoice)
  drop(...Object.values(keys.chosenTasks))
  keys.startedFrom.set(from)
  return open('/xcpc_scan')
}

/** The card of a scanned object; nothing for a plate of a kind that has none. */
export function openScanned(plate: { id: string; type: string }) {
  keys.scanned.set(plate)
  const card = kindAs(kindFrom('plate', plate.type), 'card')
  return card && open(card)
}

/**
 * The check list of a scanned object, whose inspection was created on its card. `here` comes from
 * the cards that know the position of the record; on the others the finish leaves the record alone.
 */
export function openScannedInspection(
  kind: KindIn<'card'>,
  record: { typeName?: string },
  inspection: number,
  here?: Here,
) {
  const { id = null, s_type_mc, mc, jwd } = factsOf(kind, record)
  const subkind = !kindAs(kind, 'noSubkind') && {
    s_type_mc: record.typeName ?? s_type_mc,
  }
  forgetPatrol()
  forgetDetails()
  keys.patrolObject.set({ id, b_type: kind, ...subkind, mc })
  keys.archiveHandle.set(here && { id, type: kind, jwd: here.jwd ?? '', oldjwd: jwd })
  keys.inspection.set(inspection)
  return open('/detail_list')
}

/** What the detail of an inspection knows about it. */
export interface StoredInspection {
  unitsName?: string
  broadHeadingName?: string
  bigClass?: number
  situation?: number | null
  nineStoreId?: number | string | null
  operatorId?: number | string
  /** Address of equipment. */
  dizhi?: string
  temperature?: string
  humidity?: string
}

/** The inspection on display again, to change it: on its check list, or on the form of a point. */
export function reopenInspection(id: number, record: StoredInspection) {
  const equipment = ofEquipment.get() && equipmentInspection.get() === id
  const row = pointRow.get()
  const point =
    Number(row?.patrol_troubleshoot) === id
      ? kindsIn('point').find((kind) => kindAs(kind, 'label') === row?.jgconfigname)
      : undefined
  const { unitsName: name, broadHeadingName: s_type_mc, dizhi: address } = record
  const object = { id, mc: name || '无对象', s_type_mc }

  forgetPatrol()
  forgetDetails()
  keys.archiveHandle.drop()
  keys.scanned.set({ type: 9 })
  keys.inspection.set(id)
  keys.startedFrom.set('/hard_detail')
  if (equipment) {
    keys.patrolObject.set({ ...object, b_type: 'sssb', address })
    keys.equipmentOperator.set(record.operatorId)
    keys.equipmentReadings.temperature.set(record.temperature)
    keys.equipmentReadings.humidity.set(record.humidity)
    keys.equipmentReadings.address.set(address)
    return open('/detail_list')
  }
  keys.patrolObject.set({ ...object, b_type: kindFrom('bigClass', record.bigClass) })
  keys.storedSituation.set(record.situation)
  if (point) {
    pointPick.set({ headingId: kindAs(point, 'heading'), address: kindAs(point, 'point'), name })
    if (String(record.nineStoreId) !== '0') return openPointForm(id, record)
  }
  return open('/detail_list', { id: 111 })
}

// --- Equipment ---

/**
 * The end of a patrol of equipment whose hazards are settled: at once, or as soon as there is a
 * network. It isn't signed, so it leads back over the check list.
 */
export async function endEquipmentPatrol() {
  const inspection = keys.openInspection.get()!
  const end = await endNow(inspection)
  if (!end) return
  if (end === 'unreached') endLater(inspection)
  keys.openInspection.drop()
  back(2)
}

// --- The inspection of a district leader ---

/** Creates the inspection at once; the leader's form takes the place of the check list. */
async function inspectAsLeader(object: PatrolObject, start: 'map' | 'list') {
  const id = await createInspection(object, leaderType(object.b_type, start))
  // Who tries again after a failure is still a leader.
  if (!id) return
  keys.leaderInspects.drop()
  if (start === 'map' && keys.startedFrom.get() === '/hard_detail') keys.entered.set('results')
  return openLeaderForm(id)
}

// --- Points of geological hazards and floods, which have a form of their own ---

/** A point as the list of the user's points returns it. */
export interface PatrolPoint {
  id: number | string
  name: string
  address?: string
  /** Its position. */
  map?: string
  typeId?: number
}

/** Starts the patrol of a point that was chosen on the object map. */
export async function startPointPatrol(kind: KindIn<'point'>, point: PatrolPoint) {
  const s_type_mc = kindAs(kind, 'point')
  const headingId = kindAs(kind, 'heading')
  const { id, name: mc, address = '', map: jwd = '', typeId: s_type } = point
  const object: PatrolObject = { id, b_type: kind, s_type, s_type_mc, mc, address, jwd }

  forgetPatrol()
  pointPick.set({ ...point, headingId, s_type_mc })
  const byLeader = keys.leaderInspects.get()
  if (byLeader) {
    keys.patrolObject.set(object)
    keys.archiveHandle.set({ id, type: kind, jwd, oldjwd: jwd })
    keys.entered.drop()
  }
  const inspection = await createInspection(object, headingId, { point: true })
  if (!inspection) return
  keys.leaderInspects.drop()
  return byLeader ? openLeaderForm(inspection) : openPointForm(inspection)
}

/** Photos of point lists, from which patrols are made by text recognition. */
export function openPointPhotos(kind: KindIn<'point'>) {
  pointPick.set({ headingId: kindAs(kind, 'heading'), s_type_mc: kindAs(kind, 'point') })
  return open('/dzzhtpsb')
}
