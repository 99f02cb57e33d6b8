// What a patrol hands on from screen to screen, from its start to the last signature.
import type { ObjectFacts } from '@/archives/kinds'
import type { Fields } from '@/common/asking/ask'
import { declareQueue, entriesWith, type Queue } from '@/common/asking/outbox'
import { launch, saved, type Id } from '@/common/store'
import type { Kind } from '@/common/words/kinds'

/** The object that is patrolled. */
export interface PatrolObject extends Partial<ObjectFacts> {
  /** Kind of the object; the number of a patrol category that is patrolled without an object. */
  b_type?: Kind | number
  /** Name of that category. */
  b_type_mc?: string
  /** 1: started from an archive, a plan or a list, where it can't be marked as a common point. */
  jdjcshow?: 1
  dwMc?: string
}
export const patrolObject = saved.json<PatrolObject>('xcdx_map_xcdxObj')

/** The archive record on which the finish books the patrol. */
export interface ArchiveHandle {
  id: string | number | null
  type?: Kind | number
  /** Position at the start of the patrol. */
  jwd: string
  /** Position that the record has; when empty, the finish stores `jwd` in it. */
  oldjwd: string
}
export const archiveHandle = saved.json<ArchiveHandle>('xcpc_da_obj')

/** People and tasks of a patrol. /detail_list writes only the five texts that later screens show. */
export interface PatrolTeam {
  patrolTroubleshootId?: number | string
  patrolData_dx?: string
  patrolData_lb?: string
  /** Names of the chosen task groups and tasks. */
  zhuanname?: string
  juname?: string
  /** Names as shown, by level, and the same as lists. */
  Districts?: string
  Streets?: string
  communitys?: string
  residentials?: string
  District?: string[]
  Street?: string[]
  community?: string[]
  residential?: string[]
  personnel?: (number | string)[]
  /** Tokens of the people chosen and of the names typed. */
  commonPersonnel?: string[]
  commonPersonnelText?: string[]
  /** Token of the tasks. */
  renwuchuan?: string
  personnum?: number
  router?: '/community_list'
}
export const patrolTeam = saved.json<PatrolTeam>('param_fgd')

/** The inspection that /feiguding or a leader's form is working on; the next visit goes on with it. */
export const openInspection = saved.id('patrolTroubleshootId_FGD')

/** The inspection that the screens after the check list work on. */
export const inspection = saved.id('patrolTroubleshootId')

/** How the check list was entered; with `startedFrom` it tells how far the last step goes back. */
export const entered = saved.text<'tjym' | 'type_list' | 'result' | 'results' | 'edit'>(
  'feigudingdian_type',
)

/** Where the patrol was started: a measure for the way back, and not always a route. */
export type StartedFrom =
  | '/index'
  | '/statistical_patrol'
  | '/statistical_patrol1'
  | '/hard_detail'
  | '/community_list'
  | '/jdjc_wd'
  | '/jdjc_search_result'
export const startedFrom = saved.text<StartedFrom>('xcpc_scan_fanhui')

/** "Y": the object line of the check list doesn't lead back to the object map. */
export const noWayToMap = saved.text<'Y'>('noToMap')

/** "Y": the object chosen next is inspected by a district leader. */
export const leaderInspects = saved.text<'Y'>('toQldjc')

/** Items answered "not applicable" in the running patrol. */
export const notApplicable = saved.list<unknown>('busheji_list')

// --- The object map ---

/** Who opened the object map, and whether it starts afresh. */
export const mapLaunch = saved.json<{ from: string; init: boolean }>('xcdx_map_manager')

/** The street and community that a search means; empty ones leave it open. */
export interface SearchedArea {
  jd_id: number | string
  sq_id: number | string
}

/** What the object map hands to the map of a long search result. */
export interface MapSearch {
  /** The result map has not taken it over yet. */
  init: boolean
  b_type: string
  s_type: string | number
  /** Subkinds by kind, in the order of the kind bar. */
  types: Record<string, { id: number; mc: string; img?: number | '' }[]>
  searchValue: string
  search_list: PatrolObject[]
  /** With their names, the level of the user's unit, and whether it may add archives. */
  jdsqObj: SearchedArea & { lev: string; jd_mc?: string; sq_mc?: string; isedit: number }
  /** The pages of the result are loaded one by one. */
  fenye_flag: boolean
  mhcx_flag: boolean
  mhcx_position?: { lng: number; lat: number }
  page: number
  pageSize: number
  /** The kinds stand above the map. */
  showTypes?: boolean
  /** What only other programs read. */
  [more: string]: unknown
}
export const mapSearch = saved.json<MapSearch>('xcdx_map_result_obj')

/** The kind that was tapped on the result map, for the object map below it. */
export const mapKind = saved.json<{ b_type: Kind; s_type: string | number }>(
  'xcdx_map_searchByType',
)

/** The object whose card was shown last on one of the two maps. */
export const shownObject = saved.json<PatrolObject>('xcdx_map_objdata')

/** "Y": common points were changed, so the object map loads them again. */
export const commonPointsChanged = saved.text<'Y'>('shuaxin_cyxcd_list')

/** Where the lists of common points, and of those that could be, were scrolled to. */
export const commonPointsOffset = saved.number('cyxcd_list_scrollTop')
export const offeredPointsOffset = saved.number('ysxcd_list_scrollTop')

/** What an archive form saved on the map's road, for the card that is still open there. */
export const savedObject = {
  id: saved.id('xcdx_map_resuly_query_idx'),
  kind: saved.text<Kind>('xcdx_map_resuly_query_lx'),
  b_type: saved.text<Kind>('xcdx_map_resuly_sendObj_b_type'),
  fileCategory: saved.text('xcdx_map_resuly_sendObj_fileCategory'),
  s_type_mc: saved.text('xcdx_map_resuly_sendObj_s_type_mc'),
  type: saved.id('xcdx_map_resuly_sendObj_type'),
  floorNum: saved.id('xcdx_map_resuly_sendObj_type_floorNum'),
}

// --- The check lists ---

/** 0 no hazard, 1 a hazard, 4 not applicable. */
export type Answer = 0 | 1 | 4

/** A question of a check list, with its answer in this inspection. */
export interface CheckItem {
  id: number
  name: string
  isok: Answer | ''
  /** 2 and 3: added by inspectors. */
  standardId: number
  patrolConfigId: number | string
}

/** The plate that was scanned; type 9 stands for a stored inspection that is changed. */
export const scanned = launch.json<{ id?: string; type: string | 9 }>('scan_canshu_data')

/** The check item whose hazard is recorded next. */
export interface HazardItem {
  id: number
  patrolConfigId?: number | string
  standardId?: number
  name?: string
  /** The answer that the item gets once its hazard is recorded. */
  btnType: '否'
}
export const hazardItem = launch.json<HazardItem>('foulist')

/** What was answered and typed on a check list and hasn't reached the backend yet. */
export interface Unsent {
  /** 0: the patrol of equipment that began without a network. */
  inspection: Id
  answers: {
    item: number
    answer: Answer
    /** Whatever hazard the item has goes with it. */
    clears?: boolean
    /** There is one for sure. */
    hazard?: boolean
    /** The backend was reached, and did not take it. */
    refused?: boolean
  }[]
  /** Texts of added items, by their id. */
  names: [item: number, name: string][]
  /** Items of a stored record whose hazards go once its edit has gone through. */
  cleared?: number[]
  /** Items of equipment that were answered with a hazard, but nobody has written one down. */
  noted?: number[]
}
export const unsent = saved.json<Unsent>('check_list_unsent')

/** 1: no hazard was found, 2: there are hazards. */
export const outcome = launch.number('yeslength')

/** 1: a new inspection, 2: a stored one that is changed. */
export const changesStored = saved.number('pdxg')

/** Overall evaluation of a stored inspection that is changed. */
export const storedSituation = saved.value<number>('xq_situation')

/** Who made the inspection of /detail_list, as far as that is known. */
export const inspector = launch.text('stored_author')

/** How many took part in it, the inspector included: not everybody there has a name. */
export const storedHeadCount = launch.number('stored_head_count')

/** Record of the operator of a stored equipment inspection that is changed. */
export const equipmentOperator = saved.id('sssboperatorId')

/** What it recorded: indoor temperature and humidity, and the address. */
export const equipmentReadings = {
  temperature: launch.text('sssbtemperature'),
  humidity: launch.text('sssbhumidity'),
  address: launch.text('sssbdiz'),
}

/** Experts who take part, as typed on /detail_list; the screens after it begin with them. */
export const expertCount = saved.text('expertServices')

/** Answers of /detail_list as they were loaded, to restore them when the change is given up. */
export const storedAnswers = launch.list<{ id: number; isok: Answer | '' }>('statusList')

/** People and tasks chosen on /detail_list, while a hazard is recorded. */
export const chosenPeople = launch.json<{
  /** Names by level: district, streets and departments, communities. */
  qujiname: string[]
  jiedaoname: string[]
  shequname: string[]
  allid: (number | string)[]
  /** Their tokens. */
  personchuan: string[]
  /** How many take part, which may be another number. */
  number?: number
}>('detailsession')
export const chosenTasks = {
  /** Names of the tasks, and of their parts. */
  groups: launch.list<string>('fidname'),
  tasks: launch.list<string>('didname'),
  token: launch.text('str'),
}

/** The chosen tasks as programs before this one keep them; the scanner is opened without them. */
export const olderChoice = [
  launch.text('qujiname'),
  launch.text('jiedaoname'),
  launch.text('shequname'),
  launch.text('number'),
  launch.text('yeschuan'),
]

/** 1: the chosen equipment is in a room whose temperature and humidity are recorded. */
export const recordsClimate = saved.value<number>('sssbtypeId')

/** Indoor temperature and humidity of an equipment patrol. */
export const temperature = launch.text('temperature')
export const humidity = launch.text('humidity')

/** The expert service that the patrol reports: "2" while it is due, number of experts, "1". */
export const expertService = {
  due: launch.text<'2'>('zjfwdy'),
  experts: launch.text('cdzj'),
  service: launch.text('fwqy'),
}

/** A patrol of equipment that was finished without a network. */
export interface OfflinePatrol {
  number: number
  task: ''
  id: PatrolObject['id']
  userId: Id
  typeId: PatrolObject['s_type']
  yh: { name: string; patrolConfigId: number | string; isok: number }[]
  userInfoVos?: string
  temperature?: string
  humidity?: string
}
export const offlinePatrols = declareQueue<OfflinePatrol>({
  name: '设施设备巡查',
  list: saved.list('_doc/sbss_xzdtlist.json'),
  known: async (...patrol) => (await import('./checking/equipmentArrived')).knownPatrols(...patrol),
  arrived: async (...patrol) => (await import('./checking/equipmentArrived')).hasPatrol(...patrol),
  request: (json) => ({ path: '/partroInspection/unnetEquipmentSave', json }),
})

/** What the backend still has to hear of an inspection of equipment, in this order. */
interface LateRequest {
  inspection: Id
  path: string
  query: Fields
  /** It takes hazards away: refused, they stand, and nobody waits for that. */
  deletes?: true
  /** It tells that they are gone. */
  follows?: true
}
export const lateRequests: Queue<LateRequest> = declareQueue<LateRequest>({
  name: '设施设备巡查',
  list: saved.list('equipment_late'),
  request(late, owner) {
    const { inspection, path, query, follows } = late
    const all = entriesWith(lateRequests, owner).filter(
      ({ entry }) => entry.inspection === inspection,
    )
    const waiting = all.filter(({ entry, refused }) => !refused || !entry.deletes)
    // A hazard that stands answers its item; once all else has arrived nothing is left to send.
    if (!waiting.length || (follows && waiting.length < all.length)) return
    if (JSON.stringify(waiting[0]?.entry) !== JSON.stringify(late))
      throw new Error('What went before goes first')
    return { path, query }
  },
})

// --- The work list of an inspection ---

/** The inspection whose work is listed; only other programs of the host name it. */
export const workedInspection = saved.id('jzw_inspect_detail_patrolTroubleshootId')
/** The community in which it lay, whose inspections are listed after its end. */
export const listedCommunity = launch.id('jzw_community_list_shequ_id')
