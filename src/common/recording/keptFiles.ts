// Photos, videos and recordings that have not arrived yet, in the browser's database: neither a reload
// nor a phone that was switched off loses them.
import { openBox, Unknown } from '@/platform/database'
import { waitFor } from '../asking/waitFor'
import { confirm } from '../showing/notices'
import { launch, saved } from '../store'

const files = openBox<Blob>('files')

/** Whether something that outlives its screen needs the file of this address: a draft, or what waits. */
export const isNeeded = saved.mentions

/** Set as long as the app runs. */
const running = launch.text<'Y'>('keptFiles')

/** Of an earlier start only what is needed is left. */
async function sweep() {
  if (running.get()) return
  running.set('Y')
  // A busy phone has another start to do it.
  const all = await files.keys().catch(() => [])
  await Promise.all(all.filter((address) => !isNeeded(address)).map(files.drop))
}
let swept: Promise<unknown> | undefined
/** Called at every start: whoever left these files may never take a photo again. */
export const filesSwept = () => (swept ??= sweep())

/** Until the database has them; on phones without room or a database, until the app ends. */
const held = new Map<string, { file: Blob; lasts: Promise<boolean> }>()

/** Keeps a file; one that had the same address before is gone then. */
export function keepFile(address: string, file: Blob) {
  const one = { file, lasts: filesSwept().then(() => files.put(address, file)) }
  held.set(address, one)
  void one.lasts.then((kept) => kept && held.get(address) === one && held.delete(address))
}

/** Ends when the database has taken what it was given, or refused it. */
export const filesWritten = () => Promise.all([...held.values()].map(({ lasts }) => lasts))

/** Whether the files that a text names are still there after a restart. */
export async function filesLast(text: string): Promise<boolean> {
  const named = [...held].filter(([address]) => text.includes(address))
  return (await Promise.all(named.map(([, { lasts }]) => lasts))).every(Boolean)
}

/** Fails with `Unknown` while a busy phone doesn't tell whether it has the file: whoever needs it waits. */
export const keptFile = async <Kept extends Blob = File>(address: string) =>
  (held.get(address)?.file ?? (await filesSwept().then(() => files.get(address)))) as
    Kept | undefined

/** One question for all files of a form. */
let asking: Promise<boolean> | undefined
const askToDoWithout = () =>
  (asking ??= confirm({
    message: '手机正忙，之前添加的文件还没有读出来。',
    yes: '不要这些文件',
    no: '继续等待',
  }).finally(() => (asking = undefined)))

/** A kept file for a form that is back: only its user can say that it goes on without one. */
export async function fileOfForm<Kept extends Blob = File>(address: string) {
  for (;;)
    try {
      return await waitFor(keptFile<Kept>(address))
    } catch (cause) {
      if (!(cause instanceof Unknown)) throw cause
      if (await askToDoWithout()) return undefined
    }
}

export async function dropKeptFile(address: string) {
  held.delete(address)
  await filesSwept()
  return files.drop(address)
}
