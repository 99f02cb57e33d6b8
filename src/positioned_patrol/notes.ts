// The notes of a patrol: a text, a recording, a photo or a video each.
import { newFinding, type Finding } from '@/common/recording/finding'
import type { PatrolNote } from './replies'

const findings = new WeakMap<PatrolNote, Finding>()

/**
 * A note as the blocks show what was recorded: the same finding each time, so that its photo stays. `path` is
 * where its file lies now, if that is not what the note says.
 */
export function findingOf(note: PatrolNote, path = note.FilePath): Finding {
  const known = findings.get(note)
  if (known) return known
  const finding = newFinding()
  if (note.type === 1) finding.text = path
  if (note.type === 2) finding.voice = { url: path, label: `${note.times ?? 0}"` }
  if (note.type === 3) finding.photos = [{ path, caption: '' }]
  if (note.type === 4) finding.videos = [{ path }]
  findings.set(note, finding)
  return finding
}

/** Lets a note look like another one that it takes the place of: nobody fetches their own photo. */
export const showLike = (note: PatrolNote, before: PatrolNote) =>
  findings.set(note, findingOf(before))
