// Photos, videos and recordings that have not arrived yet, in the browser's database: neither a reload
// nor a phone that was switched off loses them.
import { openBox } from '@/platform/database'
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
  const left = (await files.keys()).filter((address) => !isNeeded(address))
  await Promise.all(left.map(files.drop))
}
let swept: Promise<unknown> | undefined
const ready = () => (swept ??= sweep())

/** Until the database has them; on phones without room or a database, until the app ends. */
const held = new Map<string, { file: Blob; lasts: Promise<boolean> }>()

export function keepFile(address: string, file: Blob) {
  const lasts = ready().then(() => files.put(address, file))
  held.set(address, { file, lasts })
  void lasts.then((kept) => kept && held.delete(address))
}

/** Whether the files that a text names are still there after a restart. */
export async function filesLast(text: string): Promise<boolean> {
  const named = [...held].filter(([address]) => text.includes(address))
  return (await Promise.all(named.map(([, { lasts }]) => lasts))).every(Boolean)
}

export const keptFile = async <Kept extends Blob = File>(address: string) =>
  (held.get(address)?.file ?? (await ready().then(() => files.get(address)))) as Kept | undefined

export async function dropKeptFile(address: string) {
  held.delete(address)
  await ready()
  return files.drop(address)
}
