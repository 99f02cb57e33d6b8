// The browser's database: boxes that hold anything under a key, for what its small stores can't take.
// Some phones have none, others no room: then nothing is kept, and `put` says so.

export interface Box<Value> {
  /** Answers whether the value is kept, also when the phone is switched off. */
  put(key: string, value: Value): Promise<boolean>
  get(key: string): Promise<Value | undefined>
  drop(key: string): Promise<unknown>
  keys(): Promise<string[]>
  clear(): Promise<unknown>
}

const done = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

export function openBox<Value>(name: string): Box<Value> {
  let database: Promise<IDBDatabase> | undefined

  function open() {
    const request = indexedDB.open(name, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(name)
    return done(request)
  }

  async function attempt<Result>(
    mode: IDBTransactionMode,
    act: (box: IDBObjectStore) => IDBRequest<Result>,
  ): Promise<Result> {
    const transaction = (await (database ??= open())).transaction(name, mode)
    const request = act(transaction.objectStore(name))
    // From here on it is done even if the page ends at this moment.
    transaction.commit?.()
    // That there is no room shows only at the end.
    await new Promise((resolve, reject) => {
      transaction.oncomplete = resolve
      transaction.onabort = reject
    })
    return request.result
  }

  /** Answers nothing when it failed, or took too long: some phones have a database that never answers. */
  function run<Result>(...how: Parameters<typeof attempt<Result>>) {
    const again = () => {
      // Phones close the database of an app that was in the background.
      database = undefined
      return attempt(...how)
    }
    const work = attempt(...how).catch(again)
    return Promise.race([
      work.catch(() => undefined),
      new Promise<undefined>((resolve) => setTimeout(resolve, 4000)),
    ])
  }

  return {
    put: async (key, value) => (await run('readwrite', (box) => box.put(value, key))) !== undefined,
    get: (key) => run('readonly', (box) => box.get(key)),
    drop: (key) => run('readwrite', (box) => box.delete(key)),
    keys: async () => ((await run('readonly', (box) => box.getAllKeys())) ?? []) as string[],
    clear: () => run('readwrite', (box) => box.clear()),
  }
}
