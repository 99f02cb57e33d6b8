// The notes of a patrol: a text, a recording, a photo or a video each.
import { newFinding, type Finding } from '@/common/recording/finding'
import type { PatrolNote } from './replies'

const findings = new WeakMap<PatrolNote, Finding>()

/** A note as the blocks show what was recorded; the same finding each time, so that its photo stays. */
export function findingOf(note: PatrolNote): Finding {
  const known = findings.get(note)
  if (known) return known
  const { type, FilePath: path, times } = note
  const finding = newFinding()
  if (type === 1) finding.text = path
  if (type === 2) finding.voice = { url: path, label: `${times ?? 0}"` }
  if (type === 3) finding.photos = [{ path, caption: '' }]
  if (type === 4) finding.videos = [{ path }]
  findings.set(note, finding)
  return finding
}
