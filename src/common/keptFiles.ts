// Photos, videos and recordings that have not arrived yet, in the browser's database: neither a reload
// nor a phone that was switched off loses them.
import { drafts } from './keys'
import { launch } from './store'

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

/** Phones without room or a database go on without. */
async function run<Result>(
  mode: IDBTransactionMode,
  act: (files: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result | undefined> {
  try {
    const opened = await (database ??= openDatabase())
    return await done(act(opened.transaction('files', mode).objectStore('files')))
  } catch {
    return undefined
  }
}

export const keepFile = (address: string, file: Blob) =>
  run('readwrite', (files) => files.put(file, address))
export const keptFile = <Kept extends Blob = File>(address: string) =>
  run<Kept | undefined>('readonly', (files) => files.get(address))
export const dropKeptFile = (address: string) => run('readwrite', (files) => files.delete(address))
