// The kinds of inspected objects, with every number and word that they go by.

// Each column is one such numbering or naming; a kind that is missing in it has none there.
const numbersAndWords = {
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
  recordsOf: {
    jzw: '1',
    jxmd: '2',
    zgf: '3',
    zdqy: '4',
    xq: '5',
    dtl: '5',
    nzf: '6',
    wf: '7',
    // Their records are listed by a screen of their own.
    dzzh: '3',
    fxd: '3',
  },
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
  /** `type` of a district leader's inspection that starts on the object map; see `leaderType`. */
  leaderOnMap: { jzw: 1, jxmd: 2, zgf: 3, zdqy: 4, qt: 6, fxd: 13, nzf: 17, wf: 18 },
  /** `type` of a district leader's inspection that starts on a list; see `leaderType`. */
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
  /** What stands for a subkind on an object that is described on the spot. */
  noSubkindOnSpot: {
    zdqy: '企业',
    zjgd: '在建工地',
    qt: '其他',
    nzf: '农转非',
    fxd: '防汛日周月',
  },
  /** What stands for a subkind on a point of the point picker. */
  point: { dzzh: '巡查地质点', fxd: '防汛点' },
  /** What its subkind is called on a card. */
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
} as const

export type Kind = keyof (typeof numbersAndWords)['label']

/**
 * Looks kinds up in a table of columns. `archives/kinds.ts` has another one, with the routes, requests
 * and field names of their archives.
 */
export function kindTable<Columns extends Record<string, object>>(columns: Columns) {
  type Column = keyof Columns & string

  /** The entry of a kind in a column; nothing where it has none. */
  function as<K extends Kind, C extends Column>(
    kind: K,
    column: C,
  ): K extends keyof Columns[C] ? Columns[C][K] : undefined
  function as<C extends Column>(
    kind: string | number | null | undefined,
    column: C,
  ): Columns[C][keyof Columns[C]] | undefined
  function as(kind: string | number | null | undefined, column: Column) {
    const entries = columns[column] as Record<string, unknown>
    return kind !== null && kind !== undefined && Object.hasOwn(entries, kind)
      ? entries[kind]
      : undefined
  }
  return {
    as,
    /** Whether a column knows the kind. */
    has: <C extends Column>(kind: Kind, column: C): kind is keyof Columns[C] & Kind =>
      Object.hasOwn(columns[column]!, kind),
    /** The kind that a column knows by this number, word or route. */
    from: <C extends Column>(column: C, value: unknown) =>
      Object.entries(columns[column]!).find(([, known]) => String(known) === String(value))?.[0] as
        (keyof Columns[C] & Kind) | undefined,
    /** The kinds that a column knows, in its order. */
    all: <C extends Column>(column: C) =>
      Object.keys(columns[column]!) as (keyof Columns[C] & Kind)[],
  }
}

const table = kindTable(numbersAndWords)
/** The number or word of a kind in a column. */
export const kindAs = table.as
export const isKindIn = table.has
export const kindFrom = table.from
export const kindsIn = table.all
/** The kinds that a column knows. */
export type KindIn<C extends keyof typeof numbersAndWords> = keyof (typeof numbersAndWords)[C] &
  Kind

/** `type` of a new inspection. A patrol category stands for itself; its number is 8 or more. */
export const saveType = (kind: string | number | null | undefined): string | number =>
  kindAs(kind, 'save') ?? (Number(kind) >= 8 ? kind! : 5)

/** `type` of a district leader's new inspection, by where it starts. */
export const leaderType = (kind: string | number | undefined, start: 'map' | 'list'): number =>
  start === 'map' ? (kindAs(kind, 'leaderOnMap') ?? 14) : (kindAs(kind, 'leaderOnList') ?? 5)
