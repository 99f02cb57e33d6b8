// Ways to the object map, and back from the archive forms that it opens.
import { archiveAs, factsOf, type ArchiveIn } from '@/archives/kinds'
import { period } from '@/common/keys'
import { back, open, openInstead } from '@/common/moving/navigation'
import { link } from '@/common/moving/useDeepLink'
import { drop } from '@/common/store'
import { kindAs } from '@/common/words/kinds'
import { completes } from '@/three_years/keys'
import * as keys from '../keys'
import type { PatrolObject, PatrolTeam, StartedFrom } from '../keys'
import { forgetPatrol } from '../starting/forgetPatrol'
import { inspectAsLeader } from './leader'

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
  completes.set(threeYearTask)
  link.set(mark)
  keys.mapLaunch.set({ from, init: true })
  return open('/xcdx_map')
}

/** What other programs find beside a search: nothing else is open or on its way. */
const searchAlone = {
  no_data: false,
  showDetail: false,
  detailObj: {},
  li_click_obj: {},
  createXcdx_tk: false,
  createXcdx_obj: '',
  xclb_tk: false,
  xclb_obj: {},
  loading: false,
  finished: false,
  refreshing: false,
  yc_flag: false,
}

/** The map of a search result that is too long for the object map. */
export function openSearchResult(search: keys.MapSearch) {
  keys.mapSearch.set({ ...searchAlone, ...search })
  return open('/xcdx_map_result')
}

// --- An archive form that the object map opened ---

interface SavedObject {
  kind: ArchiveIn<'form'>
  /** The record as it was saved, with its new id if it is one. */
  record: object
  /** Query of the form: the record that it was opened with, and by which of the two maps. */
  query: { id?: string; xg?: string }
}

/** The patrol of an object that a form holds. */
function beginPatrolOf({ kind, record }: SavedObject): PatrolObject {
  const { id = '', s_type = '', s_type_mc = '', ...rest } = factsOf(kind, record)
  const object = { ...record, ...rest, id, b_type: kind, s_type, s_type_mc }
  forgetPatrol()
  drop(keys.patrolTeam, keys.archiveHandle)
  keys.patrolObject.set(object)
  keys.entered.set('edit')
  return object
}

/** What only a saved record may tell: its position to the end of the patrol, and itself to the map's card. */
function noteSaved({ kind, record, query }: SavedObject) {
  const { id = '', s_type_mc = '', jwd, floorNum } = factsOf(kind, record)
  const { fileCategory, type } = record as Record<string, string | undefined>
  keys.archiveHandle.set({ id, type: kind, jwd, oldjwd: '' })
  const card = keys.savedObject
  card.id.set(query.id ?? id)
  card.kind.set(kind)
  card.b_type.set(kind)
  card.fileCategory.set(fileCategory)
  card.s_type_mc.set(s_type_mc)
  card.type.set(type)
  card.floorNum.set(floorNum)
}

/** The record of a patrol that didn't wait for it was saved; by now another object may be patrolled. */
export function noteSavedMeanwhile(saved: SavedObject) {
  const patrolled = keys.patrolObject.get()
  const { id, jwd } = factsOf(saved.kind, saved.record)
  if (patrolled?.b_type !== saved.kind || String(patrolled.id) !== String(id)) return
  keys.patrolObject.set({ ...patrolled, jwd })
  noteSaved(saved)
}

/** After 保存: back to the map that opened the form, or on to the patrol of a new object. */
export function leaveMapForm(saved: SavedObject) {
  beginPatrolOf(saved)
  noteSaved(saved)
  const { kind, query } = saved
  // A leader has no check list, and begins on the card.
  if (!keys.leaderInspects.get()) {
    // A dangerous house is always patrolled at once, with its form below.
    if (kind === 'wf') return open('/feiguding')
    if (kind !== 'nzf' && !query.xg) return openInstead('/feiguding')
  }
  return openInstead(query.xg === '1' ? '/xcdx_map_result' : '/xcdx_map', { xgtk: 1 })
}

/** 更新并巡查: the patrol of the object, with the form below; `waits`: its record is not saved yet. */
export function patrolFromForm(saved: SavedObject, { waits = false } = {}) {
  const { kind } = saved
  const object = beginPatrolOf(saved)
  if (!waits) noteSaved(saved)
  const { id, s_type, s_type_mc, mc, address, floorNum } = object
  const shown = keys.shownObject.get()
  // The map's own row knows more of the object, if it is the row of this one.
  if (shown?.b_type === kind && String(shown.id) === String(id)) {
    const subkind = { s_type, s_type_mc: kindAs(kind, 'noSubkind') ?? s_type_mc }
    const holds = archiveAs(kind, 'typeHolds')
    const type = holds && { type: subkind[holds] }
    keys.patrolObject.set({ ...shown, id, mc, address, floorNum, ...subkind, ...type })
  }
  if (keys.leaderInspects.get()) return inspectAsLeader(object, 'map')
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
