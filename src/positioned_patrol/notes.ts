// The notes of a patrol: a text, a recording, a photo or a video each.
import { newFinding, type Finding } from '@/common/recording/finding'
import type { PatrolNote } from './replies'

const findings = new WeakMap<PatrolNote, Finding>()

/** A note as the blocks show what was recorded: the same finding each time, so that its photo stays. */
export function findingOf(note: PatrolNote): Finding {
  const known = findings.get(note)
  if (known) return known
  const path = note.FilePath
  const finding = newFinding()
  if (note.type === 1) finding.text = path
  if (note.type === 2) finding.voice = { url: path, label: `${note.times ?? 0}"` }
  if (note.type === 3) finding.photos = [{ path, caption: '' }]
  if (note.type === 4) finding.videos = [{ path }]
  findings.set(note, finding)
  return finding
}
