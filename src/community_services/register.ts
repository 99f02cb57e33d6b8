// The register of a vote's owners: what it says of a flat, and the way to its room.
import { open } from '@/common/moving/navigation'
import { household, registeredOwner, registerVote } from './keys'
import type { VoteOwner } from './votes'

/** A flat in the register, with what names its room and community where that is known. */
export interface RegisterEntry extends VoteOwner {
  roomId?: number
  roomNumber?: number | string
  xqId?: number | string
}

/** The flats of a house, line by line. */
export interface Register {
  /** The house. */
  unit?: { mc?: string | null } | null
  list?: RegisterEntry[][] | null
}

export const placeOf = ({ floor, room }: RegisterEntry) => `${floor} - ${room}`

/** Opens the room of an owner, who is also who confirms the vote from now on. */
export function openRegistered(entry: RegisterEntry) {
  const { building: unit, floor, room, roomNumber = room, roomId: id = '' } = entry
  // The house of the register was chosen in its community.
  const { xqId = household.community.get()?.xqid ?? '' } = entry
  registerVote.set(entry.voteCheckBaseId)
  registeredOwner.set(entry.id)
  household.room.set({ xqId, unit, floor, roomNumber, id })
  household.floor.set({ unit, xqid: xqId, floor, type: 4 })
  return open('/rhmk_xq')
}
