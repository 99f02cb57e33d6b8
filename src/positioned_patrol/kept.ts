// What the phone keeps of a walk: the patrol itself, and what of it the backend doesn't have yet. Apart from
// the keys that the home screen needs, so that a start doesn't load the queues.
import { declareQueue, type Owner, type Queue } from '@/common/asking/outbox'
import { sharedDraft } from '@/common/asking/useDraft'
import { saved, type Id } from '@/common/store'
import type { LivePatrol, PatrolNote } from './replies'

/** The patrol as it was loaded last: without a network the walk goes on with it. */
export const loadedPatrol = saved.json<{ record: Id; patrol: LivePatrol }>('dwxc_5_patrol')

/** When the walk had its last position. */
export const lastFix = saved.json<{ record: Id; time: number }>('dwxc_5_fix')

/** A note on its way; the text or the local address of the file stands in `FilePath`. */
export interface KeptNote extends PatrolNote {
  record: Id
  time: number
  /** How many notes with the same content there were before. */
  earlier: number
}
/** They go ahead of the positions, the last of which ends the patrol. */
export const keptNotes = declareQueue<KeptNote>({
  name: '点位巡查的记录',
  list: saved.list('dwxc_5_notes'),
  inOrder: true,
  urgent: true,
  arrived: async (note, owner) => (await import('./delivery')).hasNote(note, owner),
  request: async (...note) => (await import('./delivery')).noteRequest(...note),
})

/** A position on its way: one of the track, or the one from which a point was reached. */
export interface KeptPosition {
  record: Id
  /** The point that was reached; for the track the one in whose reach it lies, if there is any. */
  point: Id
  reached: boolean
  /** No other point was open: the patrol ends when it arrives. */
  last: boolean
  jwd: string
  time: number
}
export const keptPositions: Queue<KeptPosition> = declareQueue<KeptPosition>({
  name: '点位巡查的轨迹',
  list: saved.list('dwxc_5_positions'),
  inOrder: true,
  urgent: true,
  arrived: async (position, owner) => (await import('./delivery')).hasPosition(position, owner),
  request: async (...position) => (await import('./delivery')).positionRequest(...position),
})

/** What is typed and not sent yet: the last point waits for it too. */
export const typedNote = (record: Id) => `patrol note ${record}`
export const isTyping = (record: Id, owner?: Owner) => !!sharedDraft(typedNote(record), owner).get()

/** Patrols that their user ends though notes don't arrive: the last point waits for them no longer. */
export const endsWithout = new Set<Id>()
