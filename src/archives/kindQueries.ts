// No screen shows these searches over the archives of a single kind: the one over all kinds, in `search.ts`,
// stands in their place. Each first asks whether there is anything to show, and leads to the list of its
// kind or to the map.
import { ask, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Field } from '@/common/choosing/fields'
import { changedRecord, listOffset } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { say } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { kindAs } from '@/common/words/kinds'
import { housingCommunityName, housingListBy, housingQuery } from '@/housing/keys'
import { loadCategories } from './definitions/choices'
import { archiveParams, areaWord, deletedArchive, openedIndex } from './keys'
import { archiveAs } from './kinds'
import type { ArchiveQuery, Query } from './query'

/**
 * `searchFor` looks each of these up in `asked` and in the `search` and `list` columns, so a new
 * kind needs an entry in all three. Rural housing is not among them: it has its own `find` and
 * hands over as `zgf`.
 */
type Kind = 'jxmd' | 'jzw' | 'zgf' | 'zdqy'

const text = (label: string, field: string, limit?: number): Field<Query> => ({
  label,
  field,
  input: 'text',
  limit,
})
/** The numbers of the entries begin with -1, which stands for any. */
const pick = (label: string, id: string, ids: number[], names: string): Field<Query> => ({
  label,
  field: `${id}Name`,
  id,
  from: {
    list: ['不限', ...names.split(' ')].map((name, at) => ({ id: [-1, ...ids][at]!, name })),
  },
})
/**
 * The number goes to `haveMap` and the word to `haveMapName`: 不限 is -1, 有 is 1 and 无 is 0.
 */
const located = pick('定位', 'haveMap', [1, 0], '有 无')
const attached = pick('附件', 'haveFj', [1, 0], '有 无')

/**
 * Turns -1 into null and a missing value into an empty string. Other values pass unchanged, 0
 * included, because `??` replaces only null and undefined.
 */
const any = (id: Query[string]) => (id === -1 ? null : (id ?? ''))

/** What the request of each kind calls the fields of its form. */
const asked: Record<Kind, (query: Query) => Fields> = {
  // The defaults apply only to undefined, so a chosen -1 is sent as it is. Both area fields are
  // taken out first; `only` then picks from what remains.
  jxmd: ({ streetId = '', communityId = '', ...query }) => ({
    streetId,
    communityId,
    ...only(query, 'type constructName dwMc businessNum addrOrname phone haveMap haveFj'),
  }),
  jzw: ({ streetId = '', communityId = '', ...query }) => ({
    dwStreetId: streetId,
    dwCommunityId: communityId,
    ...only(query, 'propertyNature fireControlInfo haveMap gd haveFj address managementName name'),
  }),
  // Here `dwid` carries the street, whereas the request that inserts a new residence puts the
  // community's `sid` under that name.
  zgf: ({ streetId = '', communityId = '', ...query }) => ({
    dwid: streetId,
    sqid: communityId,
    ...only(query, 'constructName wyName addrOrName xqName haveMap haveFj'),
  }),
  // Unlike the other kinds, this one sends null for a street or community of -1. The category goes
  // further: -1, a missing value and 0 all become null. `haveMap` passes through `only`, so its -1
  // stays.
  zdqy: ({ streetId, communityId, enterpriseCategory, ...query }) => ({
    streetId: any(streetId),
    communityId: any(communityId),
    ...only(query, 'parameter personPhone businessScope haveMap'),
    enterpriseCategory: any(enterpriseCategory) || null,
  }),
}
/**
 * Each listed name is present in the result, with an empty string for a missing value; 0 and -1
 * survive. `asked` may refer to this constant above its declaration because its functions run only
 * once a search starts.
 */
const only = (query: Query, names: string): Fields =>
  Object.fromEntries(names.split(' ').map((name) => [name, query[name] ?? '']))

/** Leaves what the lists and the map of a kind go by. */
function handOver(kind: Kind, query: Query) {
  // These belong to the list visited before. A leftover `deletedArchive` of 2 and its
  // `openedIndex` would point at a row of a different list.
  drop(listOffset, changedRecord, deletedArchive, openedIndex)
  const cs_cx = asked[kind](query)
  archiveParams.set({ path: '/file_query1', cx_type: kindAs(kind, 'query'), cs_cx })
  return cs_cx
}

/** Whether there is anything; the user has been told if not. */
async function finds(path: string, query: Fields, title?: string, ok = 0) {
  // `ok` is the code that counts as success: 0 for the archive requests, 200 for the one for rural
  // housing.
  const reply = await ask<object[]>(path, { query, ok })
  // The notice appears only for a reply without rows. When `ask` gives no reply, nothing is said
  // here, and the next line still answers false.
  if (reply && !listIn(reply.rows).length) void say('查询无数据！', title)
  return listIn(reply?.rows).length > 0
}

/**
 * Builds the `find` of a form. The parameters are handed over before the request, so they are
 * replaced even when nothing is found; `keep` and the change of screen happen only after a hit.
 */
const searchFor = (kind: Kind, title?: string): ArchiveQuery['find'] =>
  async function find(query, keep) {
    // One row is enough to know that there is something. The paging is added to a copy, so the
    // stored `cs_cx` stays free of it and the list can page for itself.
    const probe = { ...handOver(kind, query), page: 1, pageSize: 1 }
    if (!(await finds(archiveAs(kind, 'search'), probe, title))) return
    keep()
    return open(query.shown === 'map' ? '/mode_map' : archiveAs(kind, 'list'))
  }

/** Small shops. */
export const vTable: ArchiveQuery = {
  street: '街道',
  fields: [
    pick(
      '类别',
      'type',
      [1, 2, 3, 4, 6, 8, 5, 7, 9, 10],
      '小商场 小医院 小餐馆场所 小旅店 小网吧 小生产加工企业 小歌舞厅娱乐场所 小美容洗浴场所 废品回收 其他',
    ),
    text('建筑物', 'constructName'),
    text('单位名称', 'dwMc'),
    text('营业执照', 'businessNum'),
    text('地址/姓名', 'addrOrname'),
    { label: '电话', field: 'phone', input: 'numeral' },
    located,
    attached,
  ],
  kept: 'jxmd',
  order:
    'streetId communityId type haveMap haveFj constructName dwMc businessNum addrOrname phone'.split(
      ' ',
    ),
  find: searchFor('jxmd'),
}

/** Buildings. */
export const vJian: ArchiveQuery = {
  street: '街道',
  fields: [
    text('建筑物', 'name', 30),
    text('具体地址', 'address', 30),
    text('物管名称', 'managementName', 30),
    pick('楼层类别', 'gd', [1, 0], '一般建筑物 高层建筑物'),
    pick('产权性质', 'propertyNature', [2, 1, 3, 4], '商用 住宅 商住混合 其他'),
    pick('消防情况', 'fireControlInfo', [1, 2, 3], '正常 部分设施缺失但能正常供水 不能正常供水'),
    located,
    attached,
  ],
  begin: { gd: -1, propertyNature: -1, fireControlInfo: -1, haveMap: -1, haveFj: -1 },
  kept: 'jzw',
  order:
    'streetId communityId gd propertyNature fireControlInfo haveMap haveFj name address managementName'.split(
      ' ',
    ),
  find: searchFor('jzw'),
}

/**
 * Converted residences and rural housing are both kept under `zgf`, so they must share one order,
 * or a value would return to the wrong field. Names that the housing form lacks, such as `xqName`,
 * still hold their place.
 */
const ofResidences = 'streetId communityId haveMap haveFj constructName wyName addrOrName xqName'

/** Converted residences. */
export const vzgf: ArchiveQuery = {
  street: '街道',
  fields: [
    text('建筑物', 'constructName'),
    text('物管名称', 'wyName'),
    text('地址/姓名', 'addrOrName'),
    text('小区/楼栋', 'xqName'),
    located,
    attached,
  ],
  kept: 'zgf',
  order: ofResidences.split(' '),
  find: searchFor('zgf', '请选择'),
}

/** Enterprises. */
export const vqy: ArchiveQuery = {
  street: '街道/部门',
  scope: '/nineStore/selectStreetAndBumen',
  fields: [
    text('名称/地址/姓名', 'parameter'),
    text('电话', 'personPhone'),
    text('经营范围', 'businessScope'),
    { label: '类别', field: 'enterpriseCategoryName', id: 'enterpriseCategory' },
    located,
  ],
  asked: {
    id: 'enterpriseCategory',
    // When the categories can't be loaded, the missing result is passed on instead of a list with
    // nothing but 不限. The -1 added here is what `asked.zdqy` turns into null.
    async load(options) {
      const found = await loadCategories(options)
      return found && [{ id: -1, name: '不限' }, ...found]
    },
  },
  keepsSpaces: ['personPhone', 'businessScope'],
  kept: 'qy',
  order:
    'streetId communityId parameter personPhone businessScope enterpriseCategoryName haveMap enterpriseCategory'.split(
      ' ',
    ),
  find: searchFor('zdqy', '请选择'),
}

/** Converted rural housing. The map has none of it: it shows the converted residences there. */
export const vnzf: ArchiveQuery = {
  street: '街道',
  fields: [
    text('建筑物名称', 'constructName'),
    text('具体地址', 'addrOrName'),
    text('物管名称', 'wyName'),
    text('产权性质', 'propertyRight'),
    text('网格员名称', 'gridMemberName'),
    text('网格员联系方式', 'tel'),
    located,
  ],
  keepsSpaces: ['propertyRight', 'gridMemberName', 'tel'],
  kept: 'zgf',
  order: ofResidences.split(' '),
  // Hands over as `zgf` first, because the map reads those parameters. The list of rural housing
  // goes by `housingQuery` instead, which gets a request with other field names.
  async find(query, keep) {
    handOver('zgf', query)
    const { streetId = '', communityId = '', constructName, addrOrName, wyName } = query
    const request = {
      streetId,
      communityId: communityId === -1 ? '' : communityId,
      architectureName: String(constructName),
      address: String(addrOrName),
      ...(only(query, 'propertyRight gridMemberName tel') as Record<string, string>),
      propertyName: String(wyName),
      page: 1,
      rows: 100,
    }
    // Stored before the request, so it remains even when the search finds nothing.
    housingQuery.set(request)
    const path = '/farmingTurnNot/selectFarmingTurnNotList'
    if (!(await finds(path, request, '请选择', 200))) return
    keep()
    if (query.shown === 'map') return open('/mode_map')
    // From here on only the list is concerned; the map has already returned.
    housingListBy.set(1)
    // The narrowest area that was really chosen gives the name: with 不限 as community and a named
    // street it is the street, and with neither it is empty.
    housingCommunityName.set(
      [query.community, query.street].find((name) => name && name !== '不限') ?? '',
    )
    areaWord.set(kindAs('nzf', 'label'))
    return open('/nzf_list')
  },
}
