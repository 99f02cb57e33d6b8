// Households of residential communities: how a community, its houses, floors and rooms travel, and what a room
// says of its owners.
import { ask, type AskOptions, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { newFinding, type Finding } from '@/common/recording/finding'
import type { Id } from '@/common/store'

// --- From the community down to the room: one request, whose `type` is the level ---

export interface CommunityRow {
  id: Id
  name: string
}
export interface HouseRow {
  /** Its name or number. */
  unit: string
}
export interface FloorRow {
  floor: Id
}
export interface RoomRow {
  id: Id
  /** As the user knows it; requests carry `roomNumber`. */
  room: string
  roomNumber: Id
  /** 1 certified, 2 in audit, 3 returned; anything else: nobody has registered its owners. */
  isCommit?: number | null
  /** What was sent about it before. */
  poId?: Id | null
}

interface Levels {
  1: CommunityRow
  2: HouseRow
  3: FloorRow
  4: RoomRow
  5: RoomRecord
}

/** What lies on one level; nothing when the user has been told that it can't be loaded. */
export async function askLevel<Level extends keyof Levels>(
  type: Level,
  query: Fields,
  options?: AskOptions,
) {
  const path = '/vote/selectXqOrFloor'
  const reply = await ask<Levels[Level][]>(path, { query: { type, ...query }, ...options })
  return reply && (listIn(reply.rows) as Levels[Level][])
}

// --- A room ---

/** What is registered of a room, or was sent about it. Of several owners each text holds all, with commas. */
export interface RoomRecord {
  streetName?: string
  communityName?: string
  xqName?: string
  unit?: string
  floor?: Id
  roomNumber?: Id
  area?: Id | null
  name?: string | null
  certificatesNumber?: string | null
  phone?: string | null
  /** Both sides of each owner's identity card, the portrait first. */
  homePhoto?: (string | null)[] | null
  /** Of the property certificate. */
  peoplePhoto?: string[] | null
  /** Only what was sent has it. */
  propertyRightCertificateNo?: string | null
}

/** What was sent about a room, by its number. */
export const askSent = (id: Id, options?: AskOptions) =>
  ask<RoomRecord | null>('/vote/informationConfirmDec', { query: { id }, ...options })

/** An owner as the screens hand it to each other. */
export interface OwnerText {
  cqname: string
  cardId: string
  cqphone: string
  /** Not empty once there were photos of the card. */
  idPhoto: string[]
  idPhotoimg: { zm: string; fm: string }
}

/** One owner of a room, as the form holds them. */
export interface Owner {
  name: string
  number: string
  /** Only that of the first one is asked for. */
  phone: string
  /** Both sides of the identity card. */
  portrait: Finding
  emblem: Finding
  /** There is, or was, a photo of the card. */
  photographed: boolean
}

/** Paths in their places: a side that is missing has an empty one. */
const texts = (list: (string | null)[] | null | undefined) =>
  Array.isArray(list) ? list.map((path) => path ?? '') : []

/** Photos with these paths, as a `MediaField` holds them. */
export const photosAt = (paths: Parameters<typeof texts>[0]): Finding => ({
  ...newFinding(),
  photos: texts(paths)
    .filter(Boolean)
    .map((path) => ({ path, caption: '' })),
})
export const pathsOf = ({ photos }: Finding) => photos.map(({ path }) => path)

const ownerWith = (
  [name = '', number = '', phone = '']: (string | undefined)[],
  [portrait = '', emblem = '']: string[] = [],
): Owner => ({
  name,
  number,
  phone,
  portrait: photosAt([portrait]),
  emblem: photosAt([emblem]),
  photographed: !!(portrait || emblem),
})
export const newOwner = () => ownerWith([])

/** Whoever owns a room. What was `sent` about it can name several. */
export function ownersOf(room: RoomRecord, sent: boolean): Owner[] {
  const parts = (text?: string | null) => (sent ? (text ?? '').split(',') : [text ?? ''])
  const [names, numbers, phones] = [room.name, room.certificatesNumber, room.phone].map(parts)
  const photos = texts(room.homePhoto)
  return names!.map((name, place) =>
    ownerWith([name, numbers![place], phones![place]], photos.slice(place * 2, place * 2 + 2)),
  )
}

export const readOwner = ({ cqname, cardId, cqphone, idPhoto, idPhotoimg }: OwnerText): Owner => ({
  ...ownerWith([cqname, cardId, cqphone], [idPhotoimg.zm, idPhotoimg.fm]),
  photographed: idPhoto.length > 0,
})

export function writeOwner(owner: Owner): OwnerText {
  const [[zm = ''], [fm = '']] = [pathsOf(owner.portrait), pathsOf(owner.emblem)]
  const { name: cqname, number: cardId, phone: cqphone, photographed } = owner
  return { cqname, cardId, cqphone, idPhoto: photographed ? [zm, fm] : [], idPhotoimg: { zm, fm } }
}
