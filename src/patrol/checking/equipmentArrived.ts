// Inspections carry no mark of their own: whether one arrived, when no answer came back, shows in the records
// of its equipment. In doubt it goes out again, since twice is better than never.
import { at, isAnswer, send, type Fields, type Reply } from '@/common/asking/ask'
import { endRows } from '@/common/asking/endRows'
import { listIn } from '@/common/asking/listIn'
import type { Owner } from '@/common/asking/outbox'
import { newSince, type Known } from '@/common/asking/newSince'
import { hostOf } from '@/common/edition'
import type { Id } from '@/common/store'
import type { UserRecord } from '@/common/user'
import type { Reading } from '@/equipment/keys'
import type { EquipmentRecord, EquipmentRoom, StoredReading } from '@/equipment/replies'
import { equipmentRooms } from '@/home/keys'
import type { OfflinePatrol } from '../keys'
import type { InspectionRecord } from '../records/inspection'

/** A refusal tells nothing, though it may have an empty list. */
async function askFor<Rows>({ edition }: Owner, path: string, query?: Fields) {
  const reply = await send(path, { root: hostOf(edition), query })
  return ((isAnswer(reply) && reply) || {}) as Partial<Reply<Rows>>
}
const rowsOf = async <Rows>(...asked: Parameters<typeof askFor>) =>
  (await askFor<Rows>(...asked)).rows

const same = (one: unknown, other: unknown) => String(one ?? '') === String(other ?? '')

/** The last inspections of an entry; nothing where the backend doesn't tell. */
export async function inspectionsOf(entry: OfflinePatrol['id'], owner: Owner) {
  const path = '/partroInspection/selectNoweInfo'
  const all = await endRows(10, async (page) => {
    const query = { id: entry, page, pageSize: 10 }
    const reply = await askFor<EquipmentRecord[]>(owner, path, query)
    return reply.rows && { rows: reply.rows, total: reply.total }
  })
  return all && [...new Set(all.map((one) => one.patrolTroubleshootId))]
}

/** What the owner has recorded of an entry since then, as `load` answers it by its id. */
async function recordedSince<Record extends { userName?: string | null }>(
  known: Known | undefined,
  owner: Owner,
  entry: OfflinePatrol['id'],
  load: (inspection: Id) => Promise<Record | null | undefined>,
) {
  const ids = newSince(known, (await inspectionsOf(entry, owner)) ?? [], (id) => id)
  if (!ids.length) return []
  const me = await rowsOf<UserRecord>(owner, at`/user/get/${owner.userId}`)
  const records = listIn(await Promise.all(ids.map(load))) as Record[]
  return records.filter(({ userName }) => same(userName, me?.username))
}

/** The entry to which a device belongs. Only the home screen of its keepers has written that down. */
async function roomOf(device: Reading['ptid'] | undefined, owner: Owner) {
  const isIn = ({ list }: EquipmentRoom) => listIn(list).some(({ id }) => same(id, device))
  const known = equipmentRooms.get()?.find(isIn)
  if (known) return known
  const all = { dwId: '', status: 0, page: '', pageSize: '', content: '' }
  const path = '/partroInspection/selectEquipmentVague'
  return listIn(await rowsOf<EquipmentRoom[]>(owner, path, all)).find(isIn)
}

/** What there is before readings go out, or a patrol. */
export async function knownReadings(readings: Reading[], owner: Owner) {
  const room = await roomOf(readings[0]?.ptid, owner)
  return room && inspectionsOf(room.id, owner)
}
export const knownPatrols = ({ id }: OfflinePatrol, owner: Owner) => inspectionsOf(id, owner)

/** Readings are known by their figures. */
export async function hasReadings(readings: Reading[], owner: Owner, known?: Known) {
  const figuresOf = (reading: Reading) =>
    Object.entries(reading).filter(([name]) => name !== 'ptid' && name !== 'checkType')
  if (!readings.some((reading) => figuresOf(reading).some(([, text]) => text))) return false
  const room = await roomOf(readings[0]?.ptid, owner)
  if (!room) return false
  const stored = await recordedSince(known, owner, room.id, async (id) => {
    const path = at`/partroInspection/getEquipmentInspectionInfo/${id}/${owner.userId}`
    return (await rowsOf<{ rows?: StoredReading }>(owner, path))?.rows
  })
  const isOf = (reading: Reading) => (one: StoredReading) =>
    same(one.ptId, reading.ptid) &&
    figuresOf(reading).every(([name, text]) => same(one[name], text))
  return readings.every((reading) => stored.some(isOf(reading)))
}

/** A patrol is known by its answers. */
export async function hasPatrol(patrol: OfflinePatrol, owner: Owner, known?: Known) {
  if (!listIn(patrol.yh).length) return false
  const stored = await recordedSince(known, owner, patrol.id, (ptId) => {
    const query = { ptId, ptInfoId: '', userId: owner.userId }
    return rowsOf<InspectionRecord>(owner, '/SearchScreen/selectTroubleShootById', query)
  })
  const answers = (items?: { name: string; isok: number | '' }[] | null) =>
    JSON.stringify(listIn(items).map(({ name, isok }) => [name, Number(isok === 1)]))
  return stored.some(
    (one) =>
      answers(one.jcxList) === answers(patrol.yh) &&
      same(one.participantNumber, patrol.number) &&
      same(one.temperature, patrol.temperature) &&
      same(one.humidity, patrol.humidity),
  )
}
