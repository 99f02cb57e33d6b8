// Photos and videos that have not arrived yet, in the browser's database: a reload doesn't lose them.
import { launch } from './store'

/** Set as long as the app runs; what an earlier start left is of no use any more. */
const kept = launch.text<'Y'>('keptFiles')

let database: Promise<IDBDatabase> | undefined

const done = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

async function openDatabase() {
  const request = indexedDB.open('files', 1)
  request.onupgradeneeded = () => request.result.createObjectStore('files')
  const opened = await done(request)
  if (!kept.get()) await done(opened.transaction('files', 'readwrite').objectStore('files').clear())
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

export const keepFile = (address: string, file: File) =>
  run('readwrite', (files) => files.put(file, address))
export const keptFile = (address: string) =>
  run<File | undefined>('readonly', (files) => files.get(address))
export const dropKeptFile = (address: string) => run('readwrite', (files) => files.delete(address))
