// The notes of a patrol that is walked: a new one is shown at once, and waits on the phone for the backend.
import { computed, ref } from 'vue'
import { enqueue, replay, useTaken, waitingIn } from '@/common/asking/outbox'
import { dropKeptFile, filesLast, keepFile, keptFile } from '@/common/recording/keptFiles'
import { giveBack, keepOwn, moveOwn } from '@/common/recording/ownFiles'
import { notice } from '@/common/showing/notices'
import { fileOf } from './delivery'
import { keptNotes, keptPositions, type KeptNote } from './kept'
import type { PatrolNote } from './replies'
import { sameId } from './stops'
import type { Patrol } from './usePatrol'

export function useNotes({ record, title, patrol, change, refresh }: Patrol) {
  const kept = computed(() =>
    waitingIn(keptNotes).filter(({ entry }) => sameId(entry.record, record)),
  )
  /** Files of an earlier start have lost their addresses; until they have new ones nothing is shown. */
  const ready = ref(false)

  /**
   * Whether the patrol lists a note already: it may have been asked for while the answer to the note was on
   * its way.
   */
  const isListed = ({ type, FilePath }: PatrolNote, { earlier }: KeptNote) =>
    (patrol.value?.spotInspectionRecordFive ?? []).filter(
      (one) => one.type === type && one.FilePath === FilePath,
    ).length > earlier

  const unlisted = () =>
    kept.value.flatMap(({ entry, refused }): PatrolNote[] =>
      refused || !isListed(entry, entry) ? [entry] : [],
    )
  const notes = computed(() => [
    ...(ready.value ? unlisted().reverse() : []),
    ...(patrol.value?.spotInspectionRecordFive ?? []),
  ])

  async function arrive() {
    // From here on it is known what waits.
    void replay(false, keptNotes)
    for (const { entry } of kept.value) {
      // A busy phone shows the note without its picture.
      const kept = entry.type === 1 ? undefined : keptFile(entry.FilePath)
      const file = await kept?.catch(() => undefined)
      if (file) keepOwn(entry.FilePath, URL.createObjectURL(file))
    }
    ready.value = true
  }

  /** A text, or a file; `times` is the length of a recording in seconds. */
  async function add(type: PatrolNote['type'], content: string | File, times?: number) {
    const isText = typeof content === 'string'
    const FilePath = isText ? content : URL.createObjectURL(content)
    if (!isText) keepFile(FilePath, content)
    // Ten photos as they were taken are more than a cheap phone can show: the tile waits for a small one.
    if (type === 3) URL.revokeObjectURL(FilePath)
    if (!isText) keepOwn(FilePath, type === 3 ? '' : FilePath)
    const earlier = notes.value.filter((one) => one.type === type && one.FilePath === FilePath)
    const entry = { record, type, FilePath, times, time: Date.now(), earlier: earlier.length }
    // It belongs to whoever is signed in now.
    const listed = enqueue(keptNotes, entry, `${title}的记录`)
    const photo = type === 3 && (await fileOf(entry))
    if (photo) keepOwn(FilePath, URL.createObjectURL(photo))
    else if (type === 3) giveBack(FilePath)
    if (!(await filesLast(FilePath)) || !(await listed))
      void notice('手机存储已满，请等上传完成后再关闭应用')
    await replay(false, keptNotes)
    const waits = kept.value.some(({ entry: { time } }) => time === entry.time)
    if (waits) void notice('上传失败！记录已存在手机上')
  }

  useTaken(keptNotes, (entry, reply) => {
    const { record: of, type, FilePath, times } = entry
    if (type !== 1) void dropKeptFile(FilePath)
    // The last point may have waited for it.
    void replay(false, keptPositions)
    if (!sameId(of, record) || !patrol.value) return
    // Where its file lies tells the patrol.
    if (!reply || (type !== 1 && !reply.rows)) return refresh()
    const note = { type, FilePath: type === 1 ? FilePath : String(reply.rows), times }
    if (type !== 1) moveOwn(FilePath, note.FilePath)
    // Or somebody else has written the same.
    if (isListed(note, entry)) return refresh()
    change({ spotInspectionRecordFive: [note, ...patrol.value.spotInspectionRecordFive] })
  })

  return { notes, kept, arrive, add }
}
