// Photos, videos and recordings that have not arrived yet, in the browser's database: neither a reload
// nor a phone that was switched off loses them.
import { drafts } from '../keys'
import { launch } from '../store'

/** Set as long as the app runs. */
const kept = launch.text<'Y'>('keptFiles')

let database: Promise<IDBDatabase> | undefined

const done = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

/** Whether a draft that outlives its screen holds the file of this address. */
export const isDrafted = (address: string) => JSON.stringify(drafts.get() ?? '').includes(address)

async function openDatabase() {
  const request = indexedDB.open('files', 1)
  request.onupgradeneeded = () => request.result.createObjectStore('files')
  const opened = await done(request)
  // Of an earlier start only drafts are left.
  if (!kept.get()) {
    const files = opened.transaction('files', 'readwrite').objectStore('files')
    const addresses = (await done(files.getAllKeys())) as string[]
    addresses.filter((address) => !isDrafted(address)).forEach((address) => files.delete(address))
  }
  kept.set('Y')
  return opened
}

async function run<Result>(
  mode: IDBTransactionMode,
  act: (files: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result | undefined> {
  try {
    const opened = await (database ??= openDatabase())
    const transaction = opened.transaction('files', mode)
    const request = act(transaction.objectStore('files'))
    // That there is no room shows only at the end.
    await new Promise((resolve, reject) => {
      transaction.oncomplete = resolve
      transaction.onabort = reject
    })
    return request.result
  } catch {
    return undefined
  }
}

/** On phones without room or a database they last until the app ends. */
const inMemory = new Map<string, Blob>()

export async function keepFile(address: string, file: Blob) {
  const key = await run('readwrite', (files) => files.put(file, address))
  if (!key) inMemory.set(address, file)
}
export const keptFile = async <Kept extends Blob = File>(address: string) =>
  (inMemory.get(address) as Kept | undefined) ??
  (await run<Kept | undefined>('readonly', (files) => files.get(address)))
export function dropKeptFile(address: string) {
  inMemory.delete(address)
  return run('readwrite', (files) => files.delete(address))
}
