// The records of the backend before this one, as its reply holds them.
import { edition } from '@/common/edition'
import { rootOf, settings } from '@/platform/settings'

interface OlderEntry {
  title?: string | null
  contract?: string | null
  contractime?: string | null
  imgurl?: string | null
  videourl?: string | null
  dwmc?: string | null
  /** A handling spells it in small letters. */
  userName?: string | null
  username?: string | null
  persons?: number | string | null
  /** "2019-03-05T08:09:10.123". */
  addtime?: string | null
}

interface OlderRecord extends OlderEntry {
  lev1mc?: string | null
  lev2mc?: string | null
  /** 0 is open. */
  status?: number | null
  /** 0 no hazard. */
  yhlb?: number | null
}

export interface OlderReply {
  Data?: OlderRecord[] | null
  /** What was found, joined by "、". */
  jgmxtext?: string | null
  /** Empty when there is no such record. */
  Result?: string | null
  Nowe_info_chuzhi?: OlderEntry[] | null
}

const below = (root: string | undefined, paths: string | null | undefined) =>
  (paths ?? '')
    .split(',')
    .filter(Boolean)
    .map((path) => root + path)
    .join()

/** An older record with whole addresses: its photos lie elsewhere than its recordings and videos. */
export const olderFinding = ({ title, contract, contractime, imgurl, videourl }: OlderEntry) => ({
  title,
  contract: below(edition.newsRoot, contract),
  contractime,
  imgurl: below(rootOf(settings.olderPhotos), imgurl),
  videourl: below(edition.newsRoot, videourl),
})

/** Who recorded it, and when. */
export const olderAuthor = ({ dwmc, userName, username, persons, addtime }: OlderEntry) => [
  [userName ?? username, dwmc, persons && `${persons}人`].filter(Boolean).join(' · '),
  (addtime ?? '').replaceAll('T', ' ').replace(/\..*/, ''),
]

/** The line that says what was found; nothing where there is nothing to say. */
export function foundBefore({ jgmxtext, Data }: OlderReply) {
  const { status, yhlb } = Data?.[0] ?? {}
  if (!jgmxtext && status === 0) return
  return { text: (jgmxtext ?? '').replaceAll('、', ' '), hazard: yhlb !== 0 }
}
