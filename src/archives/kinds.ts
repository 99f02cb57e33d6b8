// What the archives call their kinds: the routes of their screens, their requests, the fields of their records.
import { kindAs, kindTable, type Kind } from '@/common/words/kinds'

const routesAndFields = {
  // --- Routes ---

  viewer: {
    jzw: '/jzw_see',
    jxmd: '/jxmd_see',
    zgf: '/zgf_see',
    zdqy: '/qy_see',
    nzf: '/nzf_see',
    wf: '/wf_see',
    dzzh: '/dzzhfxdetail',
    fxd: '/dzzhfxdetail',
  },
  /** The form for a new record, and for one that the object map opens. */
  form: {
    jzw: '/jzw_edit',
    jxmd: '/jxmd_edit',
    zgf: '/zgf_edit',
    zdqy: '/qy_edit',
    nzf: '/nzf_edit',
    wf: '/wf_add',
  },
  /** The form that a viewer opens to change its record. */
  editor: {
    jzw: '/jzw_edit',
    jxmd: '/jxmd_edit',
    zgf: '/zgf_edit',
    zdqy: '/qy_edit',
    nzf: '/nzf_edit',
    wf: '/wf_edit',
  },
  /** The card of a scanned plate. */
  card: {
    jzw: '/inspect_detail_building',
    jxmd: '/inspect_detail',
    zgf: '/inspect_detail_zgf',
    zdqy: '/inspect_detail_qy',
  },
  /** Statistics of the user's own unit. */
  stats: {
    jzw: '/jzw_tj_tu_1',
    jxmd: '/jxmd_tj_tu_1',
    zgf: '/tj_tu_4_1',
    zdqy: '/qiye_ti_tu_1',
  },
  /** `path` of an archive query that comes from the statistics. */
  statsTag: {
    jzw: '/jzw_tj_tu',
    jxmd: '/jxmd_tj_tu',
    zgf: '/tj_tu_4',
    zdqy: '/qiye_ti_tu',
    nzf: '/nzf',
    wf: '/wflist',
  },
  /** The objects of one unit. */
  list: {
    jzw: '/mode_list_jzw',
    jxmd: '/mode_list_jxmd',
    zgf: '/mode_list',
    zdqy: '/mode_list_qy',
    nzf: '/nzf_list',
    wf: '/mode_list_wf',
  },
  /** The objects of one category. */
  categoryList: {
    jzw: '/bzt_list_jzw',
    jxmd: '/bzt_list_jxmd',
    zgf: '/bzt_list_zgf',
    zdqy: '/bzt_list_qy',
  },

  // --- Requests ---

  /** Loads one record by the parameter in `loadBy`. */
  load: {
    jzw: '/construction/selectConstructionById',
    jxmd: '/nineStore/selectNineStoreById',
    zgf: '/queryFile/findZgfinfoById',
    zdqy: '/enterprise/Details',
    nzf: '/farmingTurnNot/getById',
  },
  loadBy: { jzw: 'id', jxmd: 'id', zgf: 'id', zdqy: 'akId', nzf: 'id' },
  /** Finds objects of one kind by its fields: all at once, or page by page. */
  search: {
    jzw: '/construction/selectConstructionByExample',
    jxmd: '/nineStore/selectNineStroeByExample',
    zgf: '/zgfinfo/findZgfinfoListByMultiConditions',
    zdqy: '/enterprise/selectEnterpriseByVague',
  },
  /** The patrol records of one object. */
  records: {
    jzw: '/construction/selectNoweInfo',
    jxmd: '/nineStore/selectNoweInfo',
    zgf: '/zgfinfo/selectNoweInfo',
    zdqy: '/enterprise/selectNoweInfo',
    xq: '/archives/xunChaList',
    dtl: '/archives/xunChaList',
    nzf: '/farmingTurnNot/selectNoweInfo',
    wf: '/dilapidatedHouse/selectNoweInfo',
    dzzh: '/QueryStatisticalRatio/selectPtInfo',
    fxd: '/QueryStatisticalRatio/selectPtInfo',
  },

  // --- Field names ---

  /** Number of objects of the user's unit. */
  count: {
    jzw: 'jzwCount',
    jxmd: 'jxCount',
    zgf: 'zgfCount',
    zdqy: 'qyCount',
    dzzh: 'dzzhCount',
    fxd: 'fxCount',
    xq: 'xqCount',
    dtl: 'dtlCount',
    nzf: 'nzfCount',
    wf: 'wfCount',
  },
  /** Number of objects of a street or community in a table. */
  countInArea: {
    jzw: 'jzwCount',
    jxmd: 'jxCount',
    zgf: 'count',
    zdqy: 'qyCount',
    nzf: 'nzfCount',
    wf: 'wfCount',
  },
  nameField: {
    jzw: 'name',
    jxmd: 'dwMc',
    zgf: 'xq',
    zdqy: 'enterpriseName',
    nzf: 'architectureName',
    wf: 'houseAddress',
    dzzh: 'name',
    fxd: 'name',
  },
  addressField: { zgf: 'dizhi', zdqy: 'enterpriseAddress', wf: 'houseAddress' },
  subkindField: { jzw: 'propertyNature', jxmd: 'type', zgf: 'ytid', wf: 'type' },
  subkindNameField: { jzw: 'cqxz', jxmd: 'lb', zgf: 'yt', nzf: 'yt', wf: 'typeName' },
  floorsField: { jzw: 'floornum', nzf: 'tierNumber' },
  /** What `type` of a found object holds: the name of the subkind, or its number. */
  typeHolds: { jzw: 's_type_mc', zgf: 's_type_mc', jxmd: 's_type' },
} as const

const table = kindTable(routesAndFields)
/** The route, request or field name of a kind in a column. */
export const archiveAs = table.as
export const isArchiveIn = table.has
export const archivesIn = table.all
/** The kinds that a column knows. */
export type ArchiveIn<C extends keyof typeof routesAndFields> = keyof (typeof routesAndFields)[C] &
  Kind

/** Requests for the objects around a position, with the names of their parameters. */
export const nearby = {
  jxmd: {
    path: '/nineStore/selectNineStroeByMap',
    position: ['jd', 'wd'],
    area: ['streetId', 'communityId'],
    subkind: 'type',
  },
  jzw: {
    path: '/construction/selectConstructionByMap',
    position: ['jd', 'wd'],
    area: ['dwStreetId', 'dwCommunityId'],
    subkind: 'propertyNature',
  },
  zgf: {
    path: '/zgfinfo/selectZgfByMap',
    position: ['jd', 'wd'],
    area: ['streetId', 'dwid'],
    subkind: 'ytid',
  },
  zdqy: {
    path: '/nineStore/selectKeyFile',
    position: ['longitude', 'latitude'],
    area: ['streetId', 'communityId'],
    subkind: undefined,
  },
  wf: {
    path: '/dilapidatedHouse/queryByMap',
    position: ['longitude', 'latitude'],
    area: ['streetId', 'communityId'],
    subkind: 'type',
  },
} as const

/** What every record says about its object, under the names that patrols and maps share. */
export interface ObjectFacts {
  id?: string | number | null
  s_type?: string | number
  s_type_mc?: string
  mc?: string
  address?: string
  /** Longitude and latitude, joined by a comma; empty when unknown. */
  jwd: string
  floorNum?: string | number
}

/** Reads these facts from an archive record, a list row or a map row. */
export function factsOf(kind: Kind, record: object): ObjectFacts {
  const row = record as Record<string, never>
  const read = (field: string | undefined, shared: keyof ObjectFacts) =>
    (field && row[field]) ?? row[shared]
  return {
    id: row.id,
    s_type: kindAs(kind, 'onlySubkind') ?? read(archiveAs(kind, 'subkindField'), 's_type'),
    s_type_mc: read(archiveAs(kind, 'subkindNameField'), 's_type_mc'),
    mc: read(archiveAs(kind, 'nameField'), 'mc'),
    address: read(archiveAs(kind, 'addressField'), 'address'),
    jwd: row.jwd || row.map || '',
    floorNum: read(archiveAs(kind, 'floorsField'), 'floorNum'),
  }
}
