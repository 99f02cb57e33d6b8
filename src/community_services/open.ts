// Ways to the owners' votes and to the households of residential communities.
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { rights } from '@/common/user'
import type { RoomRow } from './households'
import * as keys from './keys'
import { household, roomForm } from './keys'

type Id = number | string

/** The photos of a batch of votes on paper, which a work item asks for. */
export function openVoteBatch(
  batch: number | string,
  { workItem, uploaded }: { workItem: number | string; uploaded: boolean },
) {
  keys.voteBatch.set(batch)
  keys.voteWorkItem.set(workItem)
  return open('/batch_upload_adjunct', { ysc: uploaded ? 'Y' : 'N' })
}

// --- Households ---

/** Whoever works for one residential community goes there, everybody else chooses one. */
export function openHouseholds(own?: { id: Id; name: string } | null) {
  if (rights.unitLevel.get() !== 3 || !own) return open('/rhmk_xzxq')
  return openHouses(own)
}

export function openHouses({ id: xqid, name }: { id: Id; name: string }) {
  household.community.set({ name, xqid })
  return open('/rhmk_lcs')
}

/** The rooms of one floor. */
export function openRooms(unit: string, floor: string) {
  const { xqid } = household.community.get()!
  household.floor.set({ unit, xqid, floor, type: 4 })
  return open('/rhmk_list')
}

/** The form of a room's owners; one that was returned is sent again. */
export function openRoomForm({ id, roomNumber, poId, isCommit }: RoomRow) {
  const { unit, floor } = household.floor.get()!
  const sent = poId ?? undefined
  const returned = isCommit === 3 ? sent : undefined
  household.room.set({ xqId: id, unit, floor, roomNumber, id, poId: sent, xgid: returned })
  drop(...Object.values(roomForm))
  return open('/rhmk_xg')
}

/** The same form for the room on display; `certificate` are the photos that it shows. */
export function changeRoom(certificate: string[]) {
  drop(...Object.values(roomForm))
  roomForm.certificate.set(certificate)
  return open('/rhmk_xg')
}
