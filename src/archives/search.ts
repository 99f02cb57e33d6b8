// The search over the archives of all kinds: one hit opens its record, several a list or the map.
import type { FoundArchive } from '@/archive_stats/replies'
import { ask, at, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { changedRecord, listOffset } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { notice, say } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import { kindAs, kindFrom } from '@/common/words/kinds'
import { areaKind, archiveParams } from './keys'
import { isArchiveIn } from './kinds'
import { openArchive } from './open'
import type { ArchiveQuery, Query } from './query'
import type { ArchiveClass } from './replies'

const area = (id?: number) => (id === undefined || id === -1 ? '' : id)

/** The request for what a search finds, which the mixed list repeats page by page. */
export const searchQuery = (query: Query): Fields => ({
  streetId: area(query.streetId),
  communityId: area(query.communityId),
  filetype: query.filetype ?? '',
  person: query.person ?? '',
  nameOrAddress: query.nameOrAddress ?? '',
  phone: query.phone ?? '',
  haveMap: query.haveMap ?? '',
  haveFile: query.haveFile ?? '',
  page: 1,
  pageSize: 50,
  userId: user.id,
})

/** 0 any, 1 those that have one, 2 those without. */
const withOrWithout = ['不限', '有', '无'].map((name, id) => ({ id, name }))
/** The searches of single kinds count otherwise: -1 any, 1 with, 0 without. */
const inOneKind = (choice?: Query[string]) => (choice === undefined ? '' : [-1, 1, 0][+choice]!)

/** A search as the map of one kind asks for it. */
function mapQuery(query: Query): { cx_type: string; cs_cx: Fields } | undefined {
  const { streetId = '', communityId = '', nameOrAddress: text, person: dwMc, phone } = query
  const haveMap = inOneKind(query.haveMap)
  const marks = { haveMap, haveFj: inOneKind(query.haveFile) }
  switch (kindFrom('archiveClass', query.filetype)) {
    case 'jxmd': {
      const cs_cx = { streetId, communityId, dwMc, addrOrname: text, phone, ...marks }
      return { cx_type: 'jxmd', cs_cx }
    }
    case 'jzw': {
      const cs_cx = { dwStreetId: streetId, dwCommunityId: communityId, address: text, ...marks }
      return { cx_type: 'jzw', cs_cx }
    }
    case 'zgf': {
      const cs_cx = { dwid: streetId, sqid: communityId, addrOrName: text, ...marks }
      return { cx_type: 'zgf', cs_cx }
    }
    case 'zdqy': {
      const any = (id: number | '') => (id === -1 ? null : id)
      const cs_cx = { streetId: any(streetId), communityId: any(communityId), haveMap }
      return { cx_type: 'qy', cs_cx }
    }
  }
}

/** Several hits, in the list of all kinds or on the map of one. */
function openFound(query: Query) {
  drop(listOffset, changedRecord)
  const onMap = query.shown === 'map' ? mapQuery(query) : undefined
  if (!onMap) {
    archiveParams.set(searchQuery(query))
    return open('/mode_list_obj')
  }
  areaKind.set(kindAs(kindFrom('archiveClass', query.filetype), 'deletion'))
  archiveParams.set({ path: '/file_query1', ...onMap })
  return open('/mode_map')
}

export const Mhss: ArchiveQuery = {
  street: '街道/部门',
  fields: [
    { label: '档案类别', field: 'kind', id: 'filetype' },
    { label: '名称/地址', field: 'nameOrAddress', input: 'text' },
    { label: '姓名', field: 'person', input: 'text' },
    { label: '联系方式', field: 'phone', input: 'numeral' },
    { label: '定位', field: 'located', id: 'haveMap', from: { list: withOrWithout } },
    { label: '附件', field: 'attached', id: 'haveFile', from: { list: withOrWithout } },
  ],
  asked: {
    id: 'filetype',
    async load(options) {
      const path = at`/JurisdictionArchives/archivesTypeList/${user.id}`
      const reply = await ask<ArchiveClass[]>(path, { ...options, ok: 'read' })
      return reply && listIn(reply.rows).map(({ id, broadHeadingName: name }) => ({ id, name }))
    },
  },
  kept: 'jxmd',
  // Two of the places belong to the search for small shops, which asks for more.
  order: 'streetId communityId filetype haveMap haveFile - person - nameOrAddress phone'.split(' '),
  dropsTexts: true,

  async find(query, keep) {
    if (query.shown === 'map' && !mapQuery(query))
      return notice('地图模式需要选择建筑物、九小门店、住改非或企业')
    const reply = await ask<FoundArchive[]>('/JurisdictionArchives/selectArchivesByExample', {
      query: searchQuery(query),
      ok: 0,
    })
    if (!reply) return
    const [first] = listIn(reply.rows)
    if (!first) return void say('查询无数据！')
    const kind = kindFrom('archiveClass', first.oneType)
    if (reply.total === 1 && kind && isArchiveIn(kind, 'viewer'))
      return openArchive(kind, first.id, { carried: { ...first }, patrol: true })
    keep()
    return openFound(query)
  },
}
