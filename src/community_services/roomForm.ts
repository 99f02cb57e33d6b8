// What the form of a room's owners holds, what is missing in it, and how it is sent.
import type { Fault } from '@/common/choosing/useCheck'
import { arrived, type Finding } from '@/common/recording/finding'
import type { Id } from '@/common/store'
import { newOwner, ownersOf, photosAt, type Owner, type RoomRecord } from './households'

export interface RoomForm {
  area: Id
  certificateNumber: string
  owners: Owner[]
  /** Photos of the property certificate. */
  certificate: Finding
  /** There are, or were, some. */
  photographed: boolean
}

export interface RoomSubmission {
  propertyOwnerList: { certificatesNumber: string; name: string }[]
  phone: string
  /** Of the property certificate. */
  cardPhotoList: string[]
  /** Both sides of each owner's identity card; empty where one is missing. */
  homePhotoList: string[]
  ownerInfoId: Id
  /** What was returned and is sent again; else empty. */
  propertyOwnerId: Id
  confirmType: 2
  propertyRightCertificateNo: string
  userId: string
  area: Id
}

/** The form as it begins, from what is registered or from what was `sent` before. */
export function beginRoom(room: RoomRecord, sent: boolean): RoomForm {
  const certificate = photosAt(room.peoplePhoto)
  return {
    area: room.area ?? '',
    certificateNumber: (sent && room.propertyRightCertificateNo) || '',
    owners: ownersOf(room, sent),
    certificate,
    photographed: sent && certificate.photos.length > 0,
  }
}

/** Whether all is there that the first owner alone has; then others can be added. */
export const isFirstComplete = ({ owners: [first], certificateNumber }: RoomForm) =>
  !!(first?.name && first.number && first.phone && certificateNumber)

export function faultsOfRoom({ area, certificateNumber, owners }: RoomForm): Fault[] {
  const [first] = owners
  const nothing = !certificateNumber && !first?.name && !first?.number && !first?.phone
  const missing = (value: unknown, field: string, text: string) => (value ? [] : [{ field, text }])
  return [
    ...missing(area, 'area', '请填写建筑面积'),
    ...(nothing ? [{ field: 'name0', text: '请填写完整产权人相关信息' }] : []),
    ...missing(certificateNumber, 'certificate', '请填写产权证'),
    ...missing(first?.phone, 'phone', '请填写联系电话'),
    ...owners.flatMap(({ name, number }, place) => [
      ...missing(name, `name${place}`, '请填写产权人'),
      ...missing(number, `number${place}`, '请填写身份证号'),
    ]),
  ]
}

const storedIn = (finding: Finding) => arrived(finding.photos).map(({ path }) => path)

export const writeRoom = (
  { area, certificateNumber, owners, certificate }: RoomForm,
  { room, returned, user }: { room: Id; returned?: Id; user: string },
): RoomSubmission => ({
  propertyOwnerList: owners.map(({ number, name }) => ({ certificatesNumber: number, name })),
  phone: owners[0]!.phone,
  cardPhotoList: storedIn(certificate),
  homePhotoList: owners.flatMap(({ portrait, emblem }) =>
    [portrait, emblem].map((side) => storedIn(side)[0] ?? ''),
  ),
  ownerInfoId: room,
  propertyOwnerId: returned ?? '',
  confirmType: 2,
  propertyRightCertificateNo: certificateNumber,
  userId: user,
  area,
})

// --- What outlasts the app: neither numbers nor photos of papers ---

/** Only what the user has changed: the rest may have been put right since. */
export interface RoomDraft {
  area?: Id
  certificateNumber?: string
  /** Photos of the property certificate were added or taken out, or papers are missing since an earlier draft. */
  rephotographed: boolean
  /** `card` tells the stored owner whose number and photos these still are; null: they were changed. */
  owners?: { name: string; phone: string; card?: Card | null }[]
}

/** Father and son may have one name: the card is that of the `nth` owner of it, `of` so many. */
interface Card {
  name: string
  nth: number
  of: number
}
const named = ({ owners }: RoomForm, name?: string) => owners.filter((one) => one.name === name)

const cardOf = ({ number, portrait, emblem }: Owner) =>
  JSON.stringify([number, portrait.photos, emblem.photos])

export function draftOfRoom(form: RoomForm, stored: RoomForm, incomplete = false): RoomDraft {
  const cardIn = (owner: Owner) => {
    const card = cardOf(owner)
    if (card === cardOf(newOwner())) return undefined
    const found = stored.owners.find((one) => cardOf(one) === card)
    if (!found) return null
    const namesakes = named(stored, found.name)
    return { name: found.name, nth: namesakes.indexOf(found), of: namesakes.length }
  }
  const differs = (field: keyof RoomForm) =>
    JSON.stringify(form[field]) !== JSON.stringify(stored[field])
  const owners = form.owners.map((one) => ({ name: one.name, phone: one.phone, card: cardIn(one) }))
  return {
    area: differs('area') ? form.area : undefined,
    certificateNumber: differs('certificateNumber') ? form.certificateNumber : undefined,
    rephotographed: incomplete || differs('certificate'),
    owners: differs('owners') ? owners : undefined,
  }
}

/** `incomplete`: a number or photos have to be entered once more. */
export function resumeRoom(stored: RoomForm, draft: RoomDraft) {
  let incomplete = draft.rephotographed
  const owners = draft.owners?.map(({ name, phone, card }) => {
    // Whoever was registered meanwhile lends nobody their card.
    const namesakes = named(stored, card?.name)
    const owner = namesakes.length === card?.of ? namesakes[card.nth] : undefined
    if (!owner && card !== undefined) incomplete = true
    return { ...(owner ?? newOwner()), name, phone }
  })
  const { area = stored.area, certificateNumber = stored.certificateNumber } = draft
  return {
    form: { ...stored, area, certificateNumber, owners: owners ?? stored.owners },
    incomplete,
  }
}
