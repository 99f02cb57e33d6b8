// Saves the record of an archive form; asks first when there is such an object already.
import { refusalOf } from '@/common/asking/ask'
import { isTaken, Lost, submit } from '@/common/asking/submit'
import { look, sendOnce, type Sending } from '@/common/asking/sendOnce'
import { choose } from '@/common/choosing/sheets'
import { thisStay } from '@/common/moving/stay'
import { hasMedia } from '@/common/recording/finding'
import { confirm, notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { findAlike, knownFiles } from './arrived'
import { noteChange } from './changes'
import { nameIn, type FormDefinition } from './definitions/definition'
import { plain, type Saving, type Written } from './definitions/requests'
import type { SavedArchive } from './replies'

/** Answers the record with the id that it has now, or nothing when the user has been told why not. */
export async function saveArchive<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  saving: Saving<Archive>,
  sending: Sending,
): Promise<Archive | undefined> {
  const { record } = saving
  /** One that an earlier try has brought has its number by now. */
  const isNew = () => saving.isNew && record.id === undefined
  /** What may stand there already, though nobody has said so. */
  const before = sending.tried?.sent as Written<Archive> | undefined
  let repeats = false
  const stillHere = thisStay()

  async function send() {
    const now = { ...saving, isNew: isNew() }
    if (before && !now.isNew) {
      const files = await look(() => knownFiles(definition, saving, before.files))
      if (files === 'unreached') return new Lost(() => notice('网络异常!'))
      if (files) now.files = files
    }
    const { path, ...options } = definition.request(now)
    const fate = await submit<SavedArchive | null>(path, {
      ok: 0,
      other(refused) {
        repeats = Boolean(definition.mayRepeat && refused.msg?.includes('档案已存在'))
        if (!repeats) void notice(refusalOf(refused))
      },
      ...options,
    })
    return isTaken(fate) ? { id: fate.rows?.id } : fate
  }

  const saved = await sendOnce(sending, plain(saving), send, {
    arrived: async (sent) => (isNew() ? findAlike(definition, sent) : ('replaced' as const)),
    async found({ id }, changed) {
      // Only a photo tells that it isn't somebody else's.
      if (changed && !hasMedia(before!.files)) {
        stillHere()
        const changes = {
          id: '修改这份档案',
          name: '修改这份档案',
          note: nameIn(definition, before!.record),
        }
        const title = '已有一份和上次提交相同的档案'
        const choice = await choose({ title, choices: [changes, '新建一份档案'] })
        if (choice?.id !== changes.id) return !!choice
      }
      record.id = id
    },
  })
  if (saved) {
    noteChange()
    return { ...record, id: saved.id ?? record.id ?? '' }
  }
  if (repeats && (await confirm({ message: '该档案名称或地址已有，是否新增？' })))
    return saveArchive(definition, { ...saving, anyway: true }, sending)
}
