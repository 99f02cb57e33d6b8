// Ways to the owners' votes and to the households of residential communities.
import type { ArchiveUser } from '@/archives/replies'
import { ask } from '@/common/asking/ask'
import { open } from '@/common/moving/navigation'
import { say } from '@/common/showing/notices'
import { drop, isId, type Id } from '@/common/store'
import { rights, user } from '@/common/user'
import type { ScreenPath } from '@/frame/routes'
import type { EmergencyStep } from './emergencyUse'
import { askLevel, type RoomRow } from './households'
import {
  emergencyStep,
  emergencyUse,
  household,
  paperOwner,
  registeredOwner,
  registerVote,
  roomForm,
  voteBatch,
  voteListOffset,
  voteWorkItem,
} from './keys'
import type { RegisterEntry } from './register'
import type { VoteChoice, VoteRow } from './votes'

/** The votes of the user's own residential community; everybody else sees them counted by unit. */
export async function openVotes() {
  const reply = await ask<ArchiveUser | null>('/archives/getUser', {
    query: { userid: user.id },
    ok: 'read',
  })
  if (!reply) return
  const { lev, dwlxid, dwid: id = '', mc: title = '' } = reply.rows ?? {}
  if (lev !== 3 || dwlxid !== 6) return open('/tpgl_tj')
  return openVotesOf({ id, title }, { year: new Date().getFullYear() })
}

/** The votes of a unit in a year, or in one month of it. */
export function openVotesOf(
  { id: dwId, title }: { id: Id; title: string },
  { year, month = '' }: { year: number; month?: number | '' },
) {
  voteListOffset.drop()
  return open('/tpgl_list', { year, month, dwId, title })
}

/** What is announced of a vote, or the same in a short table. */
export function openVote(vote: VoteRow, unit: string, path: ScreenPath = '/tpgl_gsb') {
  const { id: vbId, xqName: xqmc, title, isOverTime, startTime, endTime, name: type } = vote
  return open(path, { vbId, dwmc: unit, xqmc, title, isOverTime, startTime, endTime, type })
}

/** How each owner has voted: on everything, on one question, or with one answer to it. */
export const openAnswers = (vbId: Id, candidateId?: Id, checkType?: VoteChoice) =>
  open('/tpjgmx_list', { vbId, candidateId, checkType })

// --- Votes on paper ---

/** The photos of a batch of votes on paper, which a work item asks for. */
export function openVoteBatch(
  batch: Id,
  { workItem, uploaded }: { workItem: Id; uploaded: boolean },
) {
  voteBatch.set(batch)
  voteWorkItem.set(workItem)
  return open('/batch_upload_adjunct', { ysc: uploaded ? 'Y' : 'N' })
}

/** The owners of a vote whose papers have yet to be photographed. */
export function openMissingPapers(vote: Id) {
  voteBatch.set(vote)
  return open('/tp_list')
}

/** The vote paper of one of them. */
export function openVotePaper(owner: Id) {
  paperOwner.set(owner)
  return open('/tp_qrtp')
}

/** An owner in the register of a vote confirms it: with a photo, and then a signature. */
export function openConfirmation(vote: Id, owner: Id) {
  registerVote.set(vote)
  registeredOwner.set(owner)
  return open('/tp_tpcj')
}

/** The signature that follows the photo. */
export const openSignature = () => open('/tp_qm')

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
  const sent = isId(poId) ? poId : undefined
  const returned = isCommit === 3 ? sent : undefined
  household.room.set({ xqId: id, unit, floor, roomNumber, id, poId: sent, xgid: returned })
  drop(...Object.values(roomForm))
  return open('/rhmk_xg')
}

/** The form of the room on display, to change it; `certificate` are the photos that it shows. */
export async function changeRoom(certificate: string[]) {
  const room = household.room.get()!
  const { xqid: xqId, unit, floor } = household.floor.get()!
  const rows = await askLevel(4, { xqId, unit, floor, phone: user.phone })
  if (!rows) return
  // What is sent without its id belongs to no room.
  const row = rows.find(({ roomNumber }) => String(roomNumber) === String(room.roomNumber))
  if (!row) return say('没有找到该房屋，无法修改')
  household.room.set({ ...room, id: row.id })
  drop(...Object.values(roomForm))
  roomForm.certificate.set(certificate)
  return open('/rhmk_xg')
}

/** The room of an owner in the register of a vote, who is also who confirms that vote from now on. */
export function openRegistered(entry: RegisterEntry) {
  const { floor, room: roomNumber } = entry
  // An entry names neither its house nor the community in which that was chosen.
  const unit = household.house.get() ?? ''
  const xqId = household.community.get()?.xqid ?? ''
  registerVote.set(entry.voteCheckBaseId)
  registeredOwner.set(entry.id)
  household.room.set({ xqId, unit, floor, roomNumber })
  household.floor.set({ unit, xqid: xqId, floor, type: 4 })
  return open('/rhmk_xq')
}

// --- Emergency use of the maintenance fund ---

/** The requests of the user's area. */
export const openEmergencyUses = () => open('/jjdy_list')

/** How far a request is; the way back from there leads to the messages if one has led to it. */
export function openEmergencyUse(id: Id, fromMessage = false) {
  emergencyUse.id.set(id)
  emergencyUse.fromMessage.set(fromMessage ? 'Y' : undefined)
  return open('/jjdy_sqzt')
}

/** Whether a step leads anywhere: what others have to record, or later, does not. */
export const leadsOn = ({ status, canInsert }: EmergencyStep) => status === 1 || canInsert === 1

/** What was recorded of a step, or its form. */
export function openStep(step: EmergencyStep) {
  const { id, canEdit, status, processName } = step
  emergencyStep.id.set(id)
  emergencyStep.canEdit.set(canEdit === true ? 'true' : 'false')
  if (!leadsOn(step)) return
  emergencyStep.name.set(processName)
  return open(status === 1 ? '/jjdy_cxxgjjdy' : '/jjdy_ckxqlist')
}
