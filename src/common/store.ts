// The two key-value stores that outlive a screen: `saved` lasts, `launch` lasts until the app ends.
//
// Keys and the text they hold are a contract with other programs of the host. Each key is declared
// once, in the `keys.ts` of the subsystem that writes it.

export interface StoreKey<T> {
  readonly key: string
  /** What is stored; a value that can't be read counts as absent. */
  get(): T | undefined
  /** Stores the value; nothing (null or undefined) removes the key. */
  set(value: T | null | undefined): void
  /** Reads and removes in one step. */
  take(): T | undefined
  drop(): void
}

function createStore(area: () => Storage) {
  /** What the phone has no room for lasts until the app ends. */
  const overflow = new Map<string, string>()

  const read = (key: string) => {
    const text = overflow.get(key) ?? area().getItem(key)
    // Other programs of the host have left these two words behind; they never were a value.
    return text === null || text === 'undefined' || text === 'null' ? undefined : text
  }

  function write(key: string, text: string) {
    try {
      area().setItem(key, text)
      overflow.delete(key)
    } catch {
      overflow.set(key, text)
    }
  }
  function remove(key: string) {
    overflow.delete(key)
    area().removeItem(key)
  }

  function declare<T>(
    key: string,
    encode: (value: T) => string,
    decode: (text: string) => T | undefined,
  ): StoreKey<T> {
    const entry: StoreKey<T> = {
      key,
      get() {
        const text = read(key)
        return text === undefined ? undefined : decode(text)
      },
      set(value) {
        if (value === null || value === undefined) remove(key)
        else write(key, encode(value))
      },
      take() {
        const value = entry.get()
        entry.drop()
        return value
      },
      drop: () => remove(key),
    }
    return entry
  }

  return {
    /** A plain text, stored as it is. */
    text: <T extends string = string>(key: string) => declare<T>(key, String, (text) => text as T),
    /** A number, stored as its digits. */
    number: (key: string) =>
      declare<number>(key, String, (text) =>
        text.trim() !== '' && Number.isFinite(Number(text)) ? Number(text) : undefined,
      ),
    /** An id as the backend gives it, stored as its text; one that is a number comes back as one. */
    id: (key: string) =>
      declare<number | string>(key, String, (text) =>
        Number.isSafeInteger(Number(text)) && String(Number(text)) === text ? Number(text) : text,
      ),
    /** Anything else, stored as JSON. */
    json: <T>(key: string) =>
      declare<T>(
        key,
        (value) => JSON.stringify(value),
        (text) => {
          try {
            return (JSON.parse(text) as T | null) ?? undefined
          } catch {
            return undefined
          }
        },
      ),
    clear() {
      overflow.clear()
      area().clear()
    },
  }
}

export const saved = createStore(() => localStorage)
export const launch = createStore(() => sessionStorage)

/** Drops several keys, of either store. */
export const drop = (...keys: { drop(): void }[]) => keys.forEach((key) => key.drop())
