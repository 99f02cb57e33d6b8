// Readings carry no mark of their own: whether they arrived when no answer came back shows in the records.
import { at, send, type Reply } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Owner } from '@/common/asking/outbox'
import { readDate } from '@/common/words/dates'
import { hostOf } from '@/common/edition'
import { equipmentRooms } from '@/shell/keys'
import type { Reading } from './keys'
import type { EquipmentRecord, StoredReading } from './replies'

/** The clocks of phone and backend may differ by so much. */
const tolerance = 600_000

/** Fields of a reading that its record has under other names, or not at all. */
const marks = ['checkType', 'ptid']

/** Whether the backend has recorded these readings since they went out. All are stored at once, or none. */
export async function isRecorded([reading]: Reading[], { userId, edition }: Owner, sent: number) {
  if (!reading) return false
  const device = String(reading.ptid)
  const has = ({ id }: { id: number }) => String(id) === device
  const room = equipmentRooms.get()?.find(({ list }) => listIn(list).some(has))
  if (!room) return false
  const get = async <Rows>(path: string, query = {}) =>
    ((await send(path, { root: hostOf(edition), query })) as Partial<Reply<Rows>> | null)?.rows

  const query = { id: room.id, page: 1, pageSize: 20 }
  const records = await get<EquipmentRecord[]>('/partroInspection/selectNoweInfo', query)
  for (const { patrolTroubleshootId, addtime = '' } of listIn(records)) {
    if (!(readDate(addtime).getTime() > sent - tolerance)) continue
    const path = at`/partroInspection/getEquipmentInspectionInfo/${patrolTroubleshootId}/${userId}`
    const record = (await get<{ rows?: StoredReading }>(path))?.rows
    const same = Object.entries(reading).every(
      ([name, text]) => marks.includes(name) || String(record?.[name] ?? '') === String(text),
    )
    if (same && String(record?.ptId) === device) return true
  }
  return false
}
