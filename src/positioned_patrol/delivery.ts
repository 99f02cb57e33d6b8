// How what was walked and noted reaches the backend: once, also when an answer got lost.
import { send, type Reply } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { entriesWith, type Owner } from '@/common/asking/outbox'
import { hostOf } from '@/common/edition'
import { keepFile, keptFile } from '@/common/recording/keptFiles'
import { uploading } from '@/common/recording/uploads'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { host } from '@/platform/host'
import { hasContent } from '@/platform/sameContent'
import {
  endsWithout,
  isTyping,
  keptNotes,
  keptPositions,
  type KeptNote,
  type KeptPosition,
} from './kept'
import type { LivePatrol, WalkedPatrol } from './replies'
import { isReached, sameId } from './stops'

/** What the backend has of a patrol; nothing if it doesn't tell. */
async function stored<Rows>(record: Id, isType: 1 | 2, { userId, edition }: Owner) {
  const reply = (await send('/DotPlacePatrol/getSpotInspectionRecord', {
    root: hostOf(edition),
    form: { userId, dwId: '', dataId: record, isType },
  })) as Reply<Partial<Rows> | null>
  return reply?.code === 200 ? reply.rows : undefined
}

export async function hasPosition({ record, point, reached, jwd }: KeptPosition, owner: Owner) {
  if (!reached) {
    const walked = await stored<WalkedPatrol>(record, 2, owner)
    return listIn(walked?.spotInspectionRecordFour).some(({ sr_jwd }) => sr_jwd === jwd)
  }
  const patrol = await stored<LivePatrol>(record, 1, owner)
  return listIn(patrol?.isEnd).some((one) => sameId(one.dataid, point) && isReached(one))
}

/** Whether notes are still to come, or to be made: typed, spoken or photographed at this moment. */
const lacksNotes = (record: Id, owner: Owner) =>
  uploading() ||
  isTyping(record, owner) ||
  entriesWith(keptNotes, owner).some(
    ({ entry, refused }) => sameId(entry.record, record) && !refused,
  )

/** Whether an earlier position has to arrive before: the track is a line, and the last one ends it. */
const lacksEarlier = ({ record, time, last }: KeptPosition, owner: Owner) =>
  entriesWith(keptPositions, owner).some(
    ({ entry, refused, tried }) =>
      sameId(entry.record, record) && entry.time < time && !refused && (last || !!tried),
  )

export function positionRequest(position: KeptPosition, owner: Owner) {
  const { record, point, jwd, last } = position
  if (lacksEarlier(position, owner)) throw new Error('What went before goes first')
  if (last && !endsWithout.has(record) && lacksNotes(record, owner))
    throw new Error('Its notes go first')
  return {
    path: '/DotPlacePatrol/addSpotInspectionRecordAddress',
    form: {
      spotinspectionRecordDataid: record,
      spotinspectionLocationDataid: point,
      srJwd: jwd,
      dwId: owner.userId,
    },
    ok: [201, 200, 0],
  }
}

/** The file of a note, a photo made small once and for all; where there is none, the user is told. */
export async function fileOf({ type, FilePath }: KeptNote) {
  const file = await keptFile(FilePath)
  if (!file) return void notice('一个文件已不在手机上，请重新添加')
  if (type !== 3) return file
  const small = await host.shrinkPhoto(file).catch((cause: Error) => void notice(cause.message))
  if (small && small !== file) keepFile(FilePath, small)
  return small
}

/** Texts are counted, since the same one is often written at several points. */
export async function hasNote(note: KeptNote, owner: Owner) {
  const { record, type, FilePath, earlier } = note
  const patrol = await stored<LivePatrol>(record, 1, owner)
  const notes = listIn(patrol?.spotInspectionRecordFive).filter((one) => one.type === type)
  if (type === 1) return notes.filter((one) => one.FilePath === FilePath).length > earlier
  const file = await fileOf(note)
  for (const { FilePath: path } of file ? notes : [])
    // One that can't be compared goes out again: twice is better than never.
    if (path && (await hasContent(hostOf(owner.edition) + path, file!).catch(() => false)))
      return true
  return false
}

export async function noteRequest(note: KeptNote, owner: Owner) {
  const { record, type, FilePath, times } = note
  const path = '/DotPlacePatrol/uploadPointLocation'
  const { userId } = owner
  const form = { userId, dwId: userId, dataId: record, type }
  if (type === 1) return { path, form: { ...form, content: FilePath }, ok: 200 }
  const multipartFile = await fileOf(note)
  if (!multipartFile) return
  return { path, form: { ...form, time: times }, files: { multipartFile }, ok: 200 }
}
