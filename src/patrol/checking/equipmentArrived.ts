// Inspections carry no mark of their own: whether one arrived, when no answer came back, shows in the records
// of its equipment. In doubt it goes out again, since twice is better than never.
import { at, send, type Fields, type Reply } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Owner } from '@/common/asking/outbox'
import { hostOf } from '@/common/edition'
import { readDate } from '@/common/words/dates'
import type { Reading } from '@/equipment/keys'
import type { EquipmentRecord, EquipmentRoom, StoredReading } from '@/equipment/replies'
import { equipmentRooms } from '@/home/keys'
import type { OfflinePatrol } from '../keys'
import type { InspectionRecord } from '../records/inspection'

/** The clocks of phone and backend may differ by so much. */
const tolerance = 600_000

const rowsOf = async <Rows>({ edition }: Owner, path: string, query?: Fields) =>
  ((await send(path, { root: hostOf(edition), query })) as Partial<Reply<Rows>> | null)?.rows

/** What was recorded of an entry since an inspection went out, as `load` answers it by its id. */
async function recordedSince<Record>(
  sent: number,
  owner: Owner,
  entry: OfflinePatrol['id'],
  load: (inspection: number) => Promise<Record | null | undefined>,
) {
  const query = { id: entry, page: 1, pageSize: 20 }
  const all = await rowsOf<EquipmentRecord[]>(owner, '/partroInspection/selectNoweInfo', query)
  const isNew = ({ addtime = '' }: EquipmentRecord) => +readDate(addtime) > sent - tolerance
  const ids = new Set(
    listIn(all)
      .filter(isNew)
      .map((one) => one.patrolTroubleshootId),
  )
  return listIn(await Promise.all([...ids].map(load))) as Record[]
}

const same = (one: unknown, other: unknown) => String(one ?? '') === String(other ?? '')

/** The entry to which a device belongs. Only the home screen of its keepers has written that down. */
async function roomOf(device: Reading['ptid'] | undefined, owner: Owner) {
  const isIn = ({ list }: EquipmentRoom) => listIn(list).some(({ id }) => same(id, device))
  const known = equipmentRooms.get()?.find(isIn)
  if (known) return known
  const all = { dwId: '', status: 0, page: '', pageSize: '', content: '' }
  const path = '/partroInspection/selectEquipmentVague'
  return listIn(await rowsOf<EquipmentRoom[]>(owner, path, all)).find(isIn)
}

/** Readings are known by their figures. */
export async function hasReadings(readings: Reading[], owner: Owner, sent: number) {
  const figuresOf = (reading: Reading) =>
    Object.entries(reading).filter(([name]) => name !== 'ptid' && name !== 'checkType')
  if (!readings.some((reading) => figuresOf(reading).some(([, text]) => text))) return false
  const room = await roomOf(readings[0]?.ptid, owner)
  if (!room) return false
  const stored = await recordedSince(sent, owner, room.id, async (id) => {
    const path = at`/partroInspection/getEquipmentInspectionInfo/${id}/${owner.userId}`
    return (await rowsOf<{ rows?: StoredReading }>(owner, path))?.rows
  })
  const isOf = (reading: Reading) => (one: StoredReading) =>
    same(one.ptId, reading.ptid) &&
    figuresOf(reading).every(([name, text]) => same(one[name], text))
  return readings.every((reading) => stored.some(isOf(reading)))
}

/** A patrol is known by its answers. */
export async function hasPatrol(patrol: OfflinePatrol, owner: Owner, sent: number) {
  if (!listIn(patrol.yh).length) return false
  const stored = await recordedSince(sent, owner, patrol.id, (ptId) => {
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
