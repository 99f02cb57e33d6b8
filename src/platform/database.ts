// The browser's database: boxes that hold anything under a key, for what its small stores can't take.
// Some phones have none, others no room: then nothing is kept, and `put` says so.

/** Nobody knows what the box holds: the phone is too busy to answer, or its database does not open. */
export class Unknown extends Error {
  constructor() {
    super('手机正忙，保存的内容暂时读不出来')
  }
}

export interface Box<Value> {
  /** Answers whether the value is kept, also when the phone is switched off. */
  put(key: string, value: Value): Promise<boolean>
  /** Answers nothing where there is nothing; fails with `Unknown` where nobody knows, as `keys` does. */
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

  /** Fails also when it takes too long: some phones have a database that never answers. */
  function run<Result>(...how: Parameters<typeof attempt<Result>>): Promise<Result> {
    const again = () => {
      // Phones close the database of an app that was in the background.
      database = undefined
      return attempt(...how)
    }
    return new Promise((resolve, reject) => {
      const giveUp = () => reject(new Unknown())
      setTimeout(giveUp, 4000)
      attempt(...how)
        .catch(again)
        .then(resolve, giveUp)
    })
  }
  const write = (act: (box: IDBObjectStore) => IDBRequest) =>
    run('readwrite', act).then(
      () => true,
      () => false,
    )

  return {
    put: (key, value) => write((box) => box.put(value, key)),
    get: (key) => run('readonly', (box) => box.get(key)),
    drop: (key) => write((box) => box.delete(key)),
    keys: () => run('readonly', (box) => box.getAllKeys()) as Promise<string[]>,
    clear: () => write((box) => box.clear()),
  }
}
