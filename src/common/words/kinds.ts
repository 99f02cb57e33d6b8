// The kinds of inspected objects, with every number, word, route and field name that they go by.

// Each column is one such numbering or naming; a kind that is missing in it has none there.
const columns = {
  /** The kind in words; also `fileCategory` of a record and the area that `typelb` names. */
  label: {
    jzw: '建筑物',
    jxmd: '九小门店',
    zgf: '住改非',
    zdqy: '企业',
    zjgd: '在建工地',
    qt: '其他',
    dzzh: '地质灾害',
    fxd: '防汛',
    nzf: '农转非',
    wf: '危房',
    slfh: '森林防火',
    fxfh: '防汛防旱',
    dwfy: '动物防疫',
    tl: '铁路',
    sgdw: '施工单位',
    ghzz: '工会组织',
    sssb: '设施设备',
    xq: '小区',
    dtl: '单体楼',
  },

  // --- Numbers. Small shops and buildings swap places from one numbering to the next. ---

  /** Class of the archive search: `filetype` of its request, `oneType` of its rows. */
  archiveClass: { jxmd: 1, jzw: 2, zgf: 3, zdqy: 4, zjgd: 5, dzzh: 13, fxd: 14, nzf: 17, wf: 18 },
  /** `bigClass` of an inspection record. */
  bigClass: { jxmd: 1, jzw: 2, zgf: 3, zdqy: 4, zjgd: 5 },
  /** `patrolBroadHeadingId` of a leader's inspection, `headingId` of a point. */
  heading: { jxmd: 1, jzw: 2, zgf: 3, zdqy: 4, zjgd: 5, qt: 6, dzzh: 13, fxd: 14 },
  /** `type` under which a patrol marks its object as a common point. */
  commonPoint: { jxmd: 1, jzw: 2, zgf: 3, zdqy: 4 },
  /** `type` on the plate of an object, and of the two requests of its card. */
  plate: { jzw: 1, jxmd: 2, zgf: 3, zdqy: 4 },
  /** `type` of the finish of a patrol. */
  finish: { zgf: 1, jxmd: 2, jzw: 3, zdqy: 4, zjgd: 5, qt: 6 },
  /** `xqdalb`, and `deleteType` of a deleted record. */
  deletion: { zgf: 1, jzw: 2, jxmd: 3, zdqy: 4, dtl: 6, nzf: 17, wf: 18 },
  /** `pdId`: whose patrol records a list shows. */
  recordsOf: { jzw: '1', jxmd: '2', zgf: '3', zdqy: '4', xq: '5', dtl: '5', nzf: '6', wf: '7' },
  /** `type` of a new inspection; see `saveType`. */
  save: {
    jzw: 1,
    jxmd: 2,
    zgf: 3,
    zdqy: 4,
    zjgd: 5,
    qt: 6,
    sssb: 7,
    slfh: 8,
    fxfh: 9,
    dwfy: 10,
    tl: 11,
    sgdw: 12,
    dzzh: 13,
    fxd: 14,
    nzf: 17,
    wf: 18,
    ghzz: 19,
  },
  /** The same for a district leader's inspection that starts on the object map; see `leaderType`. */
  leaderOnMap: { jzw: 1, jxmd: 2, zgf: 3, zdqy: 4, qt: 6, fxd: 13, nzf: 17, wf: 18 },
  /** The same when it starts on a list of points or search results. */
  leaderOnList: { jzw: 1, jxmd: 2, zgf: 3, zdqy: 4, qt: 6 },

  /** Number of the only subkind. */
  onlySubkind: { nzf: 1 },
  /** Archives hand the subkind on to a patrol; those of the other kinds are all checked alike. */
  handsOnSubkind: { nzf: true, wf: true },

  // --- Words ---

  /** `cx_type` of an archive query. */
  query: { jzw: 'jzw', jxmd: 'jxmd', zgf: 'zgf', zdqy: 'qy', nzf: 'nzf', wf: 'wf' },
  /** The user's permission in `archivesType`. */
  permission: {
    jxmd: 'haveNineStore',
    jzw: 'haveConstruction',
    zjgd: 'haveBuildingSite',
    zdqy: 'haveEnterprise',
    qt: 'haveOther',
    dzzh: 'haveGeologicalDisaster',
    fxd: 'haveFloodPrevention',
    wf: 'haveDilapidatedHouse',
    nzf: 'haveNzf',
    zgf: 'haveHousingReform',
    xq: 'haveVillage',
    dtl: 'haveSingleBuilding',
  },
  /** What stands for a subkind on objects of a kind that has none. */
  noSubkind: { zdqy: '企业', zjgd: '在建工地', qt: '其他' },
  /** The same for an object that is described on the spot. */
  noSubkindOnSpot: {
    zdqy: '企业',
    zjgd: '在建工地',
    qt: '其他',
    nzf: '农转非',
    fxd: '防汛日周月',
  },
  /** The same for a point of the point picker. */
  point: { dzzh: '巡查地质点', fxd: '防汛点' },
  /** What its name is called on a form or card. */
  nameLabel: { jzw: '建筑名称', jxmd: '单位名称', zgf: '小区名称', zdqy: '企业名称' },
  /** What its subkind is called there. */
  subkindLabel: { jzw: '产权性质', jxmd: '类别', zgf: '用途' },
  /** The word that it is counted by. */
  unit: {
    jzw: '栋',
    jxmd: '户',
    zgf: '户',
    zdqy: '家',
    dzzh: '个',
    fxd: '个',
    xq: '个',
    dtl: '栋',
    nzf: '户',
    wf: '套',
  },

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
  statsTag: { jzw: '/jzw_tj_tu', jxmd: '/jxmd_tj_tu', zgf: '/tj_tu_4', zdqy: '/qiye_ti_tu' },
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
  /** The same in a table of streets or communities. */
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
  },
  addressField: { zgf: 'dizhi', zdqy: 'enterpriseAddress', wf: 'houseAddress' },
  subkindField: { jzw: 'propertyNature', jxmd: 'type', zgf: 'ytid', wf: 'type' },
  subkindNameField: { jzw: 'cqxz', jxmd: 'lb', zgf: 'yt', nzf: 'yt', wf: 'typeName' },
  floorsField: { jzw: 'floornum', nzf: 'tierNumber' },
  /** What `type` of a found object holds: the name of the subkind, or its number. */
  typeHolds: { jzw: 's_type_mc', zgf: 's_type_mc', jxmd: 's_type' },
} as const

type Columns = typeof columns
export type Column = keyof Columns
export type Kind = keyof Columns['label']
/** The kinds that a column knows. */
export type KindIn<C extends Column> = keyof Columns[C] & Kind
type Values<C extends Column> = Columns[C][keyof Columns[C]]

/** The number, word, route or field name of a kind in a column; nothing where it has none. */
export function kindAs<K extends Kind, C extends Column>(
  kind: K,
  column: C,
): K extends keyof Columns[C] ? Columns[C][K] : undefined
export function kindAs<C extends Column>(
  kind: string | number | null | undefined,
  column: C,
): Values<C> | undefined
export function kindAs(kind: string | number | null | undefined, column: Column) {
  const values: Record<string, unknown> = columns[column]
  return kind !== null && kind !== undefined && Object.hasOwn(values, kind)
    ? values[kind]
    : undefined
}

/** Whether a column knows the kind. */
export const isKindIn = <C extends Column>(kind: Kind, column: C): kind is KindIn<C> =>
  Object.hasOwn(columns[column], kind)

/** The kind that a column knows by this number, word or route. */
export const kindFrom = <C extends Column>(column: C, value: unknown) =>
  Object.entries(columns[column]).find(([, known]) => String(known) === String(value))?.[0] as
    KindIn<C> | undefined

/** The kinds that a column knows, in its order. */
export const kindsIn = <C extends Column>(column: C) => Object.keys(columns[column]) as KindIn<C>[]

/** `type` of a new inspection. A patrol category stands for itself; its number is 8 or more. */
export const saveType = (kind: string | number | null | undefined): string | number =>
  kindAs(kind, 'save') ?? (Number(kind) >= 8 ? kind! : 5)

/** The same for a district leader's inspection, by where it starts. */
export const leaderType = (kind: string | number | undefined, start: 'map' | 'list'): number =>
  start === 'map' ? (kindAs(kind, 'leaderOnMap') ?? 14) : (kindAs(kind, 'leaderOnList') ?? 5)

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
    s_type: kindAs(kind, 'onlySubkind') ?? read(kindAs(kind, 'subkindField'), 's_type'),
    s_type_mc: read(kindAs(kind, 'subkindNameField'), 's_type_mc'),
    mc: read(kindAs(kind, 'nameField'), 'mc'),
    address: read(kindAs(kind, 'addressField'), 'address'),
    jwd: row.jwd ?? row.map ?? '',
    floorNum: read(kindAs(kind, 'floorsField'), 'floorNum'),
  }
}
