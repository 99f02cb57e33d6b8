// What the search over all archives asks for, and which lists and maps show what it found.
import type { Fields } from '@/common/asking/ask'
import type { Choice } from '@/common/choosing/sheets'
import { changedRecord, listOffset } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import { kindAs, kindFrom } from '@/common/words/kinds'
import { areaKind, archiveParams, lastCommunities, lastSearch } from './keys'

/** The form as it was filled in; an id that was not chosen is missing, -1 stands for any. */
export interface ArchiveSearch {
  street?: string
  streetId?: number
  community?: string
  communityId?: number
  kind?: string
  filetype?: number
  nameOrAddress?: string
  person?: string
  phone?: string
  /** 0 any, 1 those that have one, 2 those without. */
  located?: string
  haveMap?: number
  attached?: string
  haveFile?: number
  /** How several hits are shown. */
  mode?: string
  shown?: 'list' | 'map'
}

const bare = (text = '') => text.replace(/\s/g, '')
const area = (id?: number) => (id === undefined || id === -1 ? '' : id)

/** The request for what a search finds, which the mixed list repeats page by page. */
export const searchQuery = (search: ArchiveSearch): Fields => ({
  streetId: area(search.streetId),
  communityId: area(search.communityId),
  filetype: search.filetype ?? '',
  person: bare(search.person),
  nameOrAddress: bare(search.nameOrAddress),
  phone: bare(search.phone),
  haveMap: search.haveMap ?? '',
  haveFile: search.haveFile ?? '',
  page: 1,
  pageSize: 50,
  userId: user.id,
})

/** The searches of single kinds count otherwise: -1 any, 1 with, 0 without. */
const withOrWithout = (choice?: number) => (choice === undefined ? '' : [-1, 1, 0][choice]!)

/** The same search as the map of one kind asks for it. */
export function mapQuery(search: ArchiveSearch): { cx_type: string; cs_cx: Fields } | undefined {
  const { streetId = '', communityId = '' } = search
  const text = bare(search.nameOrAddress)
  const marks = {
    haveMap: withOrWithout(search.haveMap),
    haveFj: withOrWithout(search.haveFile),
  }
  switch (kindFrom('archiveClass', search.filetype)) {
    case 'jxmd': {
      const [dwMc, phone] = [bare(search.person), bare(search.phone)]
      const cs_cx = { streetId, communityId, dwMc, addrOrname: text, phone, ...marks }
      return { cx_type: 'jxmd', cs_cx }
    }
    case 'jzw': {
      const cs_cx = { dwStreetId: streetId, dwCommunityId: communityId, address: text, ...marks }
      return { cx_type: 'jzw', cs_cx }
    }
    case 'zgf':
      return {
        cx_type: 'zgf',
        cs_cx: { dwid: streetId, sqid: communityId, addrOrName: text, ...marks },
      }
    case 'zdqy': {
      const any = (id: number | '') => (id === -1 ? null : id)
      const cs_cx = {
        streetId: any(streetId),
        communityId: any(communityId),
        haveMap: marks.haveMap,
      }
      return { cx_type: 'qy', cs_cx }
    }
  }
}

/** Keeps a search for the next one; two of its places belong to forms that ask for more. */
export function keepSearch(search: ArchiveSearch, communities: Choice<number>[]) {
  const { streetId, communityId, filetype, haveMap, haveFile } = search
  const chosen = [streetId, communityId, filetype, haveMap, haveFile].map((id) => id ?? '')
  const [person, address, phone] = [search.person, search.nameOrAddress, search.phone].map((text) =>
    bare(text),
  )
  lastSearch.set([...chosen, '', person!, '', address!, phone!])
  if (communities.length) lastCommunities.set(communities.map(({ id, name: mc }) => ({ id, mc })))
}

/** Several hits, in the list of all kinds or on the map of one. */
export function openFound(search: ArchiveSearch) {
  drop(listOffset, changedRecord)
  const onMap = search.shown === 'map' ? mapQuery(search) : undefined
  if (!onMap) {
    archiveParams.set(searchQuery(search))
    return open('/mode_list_obj')
  }
  areaKind.set(kindAs(kindFrom('archiveClass', search.filetype), 'deletion'))
  archiveParams.set({ path: '/file_query1', ...onMap })
  return open('/mode_map')
}
