// The two key-value stores that outlive a screen: `saved` lasts, `launch` lasts until the app ends.
//
// Keys and the text they hold are a contract with other programs of the host. Each key is declared
// once, in the `keys.ts` of the subsystem that writes it.
import { openBox, type Box } from '@/platform/database'

export interface StoreKey<T> {
  readonly key: string
  /** What is stored; whatever isn't what the key holds counts as absent. */
  get(): T | undefined
  /** Stores the value; nothing (null or undefined) removes the key. */
  set(value: T | null | undefined): void
  /** Reads and removes in one step. */
  take(): T | undefined
  drop(): void
  /** Whether what was stored is still there after a restart: for whoever says so to the user. */
  lasts(): Promise<boolean>
}

/** An id as the backend gives it: it may have letters, or more digits than a number holds. */
export type Id = number | string

/** An id from its text. Most are numbers: one that is comes back as one, whichever way it came. */
export const readId = (text: string): Id =>
  Number.isSafeInteger(Number(text)) && String(Number(text)) === text ? Number(text) : text

/** Whether there is one: a backend says 0 or an empty text where there is none. */
export const isId = (value: Id | null | undefined): value is Id => !(Number(value ?? 0) <= 0)

/** A text for which there was no room, and what stands in its place. */
interface Guest {
  text: string
  instead: string | null
}

/** Says "Y" once the box may hold something. It has its room from the start on, since later there may be none. */
const boxed = 'boxed'

function createStore(area: () => Storage, box?: Box<Guest>) {
  /** What the phone has no room for under its key: it is kept in the box, or until the app ends. */
  const guests = new Map<string, { text: string; kept: Promise<boolean> }>()

  const read = (key: string) => {
    const text = guests.get(key)?.text ?? area().getItem(key)
    // Other programs of the host have left these two words behind; they never were a value.
    return text === null || text === 'undefined' || text === 'null' ? undefined : text
  }

  function markBox(used: boolean) {
    try {
      if (box) area().setItem(boxed, used ? 'Y' : 'N')
    } catch {
      // It was full before there was a mark.
    }
  }
  function leaveBox(key: string) {
    if (guests.delete(key)) void box?.drop(key)
  }
  function write(key: string, text: string) {
    try {
      area().setItem(key, text)
      leaveBox(key)
    } catch {
      markBox(true)
      const kept = box?.put(key, { text, instead: area().getItem(key) })
      guests.set(key, { text, kept: kept ?? Promise.resolve(false) })
    }
  }
  function remove(key: string) {
    area().removeItem(key)
    leaveBox(key)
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
      lasts: async () => guests.get(key)?.kept ?? true,
    }
    return entry
  }

  /** A value stored as JSON; `read` answers nothing for what isn't one of its kind. */
  const declareJson = <T>(key: string, read: (value: unknown) => T | undefined) =>
    declare<T>(
      key,
      (value) => JSON.stringify(value),
      (text) => {
        try {
          return read(JSON.parse(text))
        } catch {
          return undefined
        }
      },
    )

  return {
    /** A plain text, stored as it is. */
    text: <T extends string = string>(key: string) => declare<T>(key, String, (text) => text as T),
    /** A number, stored as its digits. */
    number: (key: string) =>
      declare<number>(key, String, (text) =>
        text.trim() !== '' && Number.isFinite(Number(text)) ? Number(text) : undefined,
      ),
    /** An id as the backend gives it, stored as its text; one that is a number comes back as one. */
    id: (key: string) => declare<Id>(key, String, readId),
    /** A record, stored as JSON. */
    json: <T extends object>(key: T extends readonly unknown[] ? never : string) =>
      declareJson(key, (value) =>
        value instanceof Object && !Array.isArray(value) ? (value as T) : undefined,
      ),
    /** A list, stored as JSON. Without `gaps` what is missing in it is left out. */
    list: <Item>(key: string, gaps = false) =>
      declareJson(key, (value) =>
        Array.isArray(value)
          ? (value as Item[]).filter((item) => gaps || item !== null)
          : undefined,
      ),
    /** A number, a text, or yes and no, stored as JSON. */
    value: <T extends number | string | boolean>(key: string) =>
      declareJson(key, (value) =>
        value instanceof Object ? undefined : ((value as T) ?? undefined),
      ),

    /** Whether a text stands anywhere in the store: the address of a file that something still needs. */
    mentions: (text: string) =>
      [...Object.values(area()), ...[...guests.values()].map((guest) => guest.text)].some((one) =>
        String(one).includes(text),
      ),

    /** Ends when the box has taken what it was given, or refused it. */
    written: () => Promise.all([...guests.values()].map(({ kept }) => kept)),

    clear() {
      area().clear()
      guests.clear()
      void box?.clear()
    },

    /**
     * Brings back what the box keeps. Before anything is read: it fails while a busy phone doesn't tell, since
     * whatever is written by then would take the place of what is there.
     */
    async restore() {
      const mayHold = area().getItem(boxed) === 'Y'
      const keys = await box!.keys().catch((cause: unknown) => {
        // Some phones have a database that never answers, and so never kept anything.
        if (mayHold) throw cause
        return []
      })
      markBox(keys.length > 0)
      for (const key of keys) {
        const guest = await box!.get(key)
        if (guests.has(key) || !guest) continue
        // Otherwise it was written again when there was room.
        if (area().getItem(key) === guest.instead) {
          guests.set(key, { text: guest.text, kept: Promise.resolve(true) })
          write(key, guest.text)
        } else void box!.drop(key)
      }
    },
  }
}

export const saved = createStore(() => localStorage, openBox('texts'))
export const launch = createStore(() => sessionStorage)

/** Drops several keys, of either store. */
export const drop = (...keys: { drop(): void }[]) => keys.forEach((key) => key.drop())
