/*
 * Runs the store on a fake phone whose text storage and database are two maps that the tests can
 * fill, block or edit by hand. The fakes look at the shared `phone` on every call, so its state
 * can change in the middle of a test. A restart loads the store module anew: its memory is gone,
 * while both maps stay.
 */
import { beforeEach, expect, test, vi } from 'vitest'

/** The phone: a store with room for so many characters, and a database. */
const phone = vi.hoisted(() => ({
  room: Infinity,
  database: true,
  busy: false,
  texts: new Map<string, string>(),
  box: new Map<string, unknown>(),
}))
vi.mock('@/platform/database', () => ({
  openBox: () => ({
    async put(key: string, value: unknown) {
      // A refused value answers false instead of throwing; the store passes that answer on through
      // `lasts`.
      if (phone.database) phone.box.set(key, value)
      return phone.database
    },
    get: async (key: string) => phone.box.get(key),
    drop: async (key: string) => phone.box.delete(key),
    async keys() {
      if (phone.busy) throw new Error('busy')
      return [...phone.box.keys()]
    },
    clear: async () => phone.box.clear(),
  }),
}))
vi.stubGlobal('localStorage', {
  getItem: (key: string) => phone.texts.get(key) ?? null,
  setItem(key: string, text: string) {
    // Room counts for one text, not for the sum: at 3, "newer" is refused while the store's
    // one-letter mark still fits.
    if (text.length > phone.room) throw new DOMException('', 'QuotaExceededError')
    phone.texts.set(key, text)
  },
  removeItem: (key: string) => phone.texts.delete(key),
  clear: () => phone.texts.clear(),
})

async function start() {
  // Without this the import would answer the module already loaded, whose memory still holds the
  // text.
  vi.resetModules()
  const { saved } = await import('./store')
  await saved.restore()
  return { saved, key: saved.text('key') }
}

beforeEach(() => {
  Object.assign(phone, { room: Infinity, database: true, busy: false })
  phone.texts.clear()
  phone.box.clear()
})

test('what the phone has no room for is back after a restart, and goes home when there is room', async () => {
  let { key } = await start()
  key.set('old')
  phone.room = 3
  key.set('newer')
  expect(await key.lasts()).toBe(true)
  // The first round fails to move "newer" home and boxes it again, the second moves it and empties
  // the box, the third reads it from the storage alone.
  for (const room of [3, Infinity, 3]) {
    phone.room = room
    ;({ key } = await start())
    expect(key.get()).toBe('newer')
  }
  expect([phone.texts.get('key'), phone.box.size]).toEqual(['newer', 0])
})

test('what was written or dropped later counts, even if the database was not told', async () => {
  let { saved, key } = await start()
  phone.room = 3
  key.set('first')
  // Goes past the store, so the box still expects an empty place under the key; finding "new"
  // there, `restore` drops "first".
  phone.texts.set('key', 'new')
  ;({ saved, key } = await start())
  expect([key.get(), phone.box.size]).toEqual(['new', 0])
  key.set('second')
  saved.clear()
  ;({ key } = await start())
  expect(key.get()).toBeUndefined()
})

test('a busy phone does not start without what it may have kept; one whose database never answers does', async () => {
  // No mark says yet that the box holds something, so this start goes on despite the failure.
  // Storing "long" sets the mark, and the same failure then stops the start.
  phone.busy = true
  const { key } = await start()
  phone.busy = false
  Object.assign(phone, { room: 3 })
  key.set('long')
  phone.busy = true
  await expect(start()).rejects.toThrow('busy')
  phone.busy = false
  expect((await start()).key.get()).toBe('long')
})

test('who asks learns that nothing can be kept', async () => {
  const { key } = await start()
  Object.assign(phone, { room: 3, database: false })
  key.set('long')
  expect([key.get(), await key.lasts()]).toEqual(['long', false])
  // Three characters fit, so the text goes to the storage and the refused one is forgotten.
  key.set('new')
  expect(await key.lasts()).toBe(true)
})

test('what does not fit its key is absent', async () => {
  const { saved } = await start()
  const record = saved.json<{ id: number }>('it')
  const list = saved.list<number>('it')
  const value = saved.value<number>('it')
  // Each row has the raw text, then what the record, the list and the value make of it.
  for (const [text, ...found] of [
    ['{"id":1}', { id: 1 }, undefined, undefined],
    ['[1,null]', undefined, [1], undefined],
    ['5', undefined, undefined, 5],
    ['""', undefined, undefined, ''],
    ['null', undefined, undefined, undefined],
    ['', undefined, undefined, undefined],
    ['{"id', undefined, undefined, undefined],
  ] as const) {
    phone.texts.set('it', text)
    expect([record.get(), list.get(), value.get()], text).toEqual(found)
  }
})

// An id turns into a number only if its digits survive the round trip: "007" would lose its zeros,
// and the 17 digits exceed the safe integers.
test.each([
  [7, 7, true],
  ['7', 7, true],
  ['T37', 'T37', true],
  ['007', '007', true],
  ['12345678901234833', '12345678901234833', true],
  [0, 0, false],
  ['0', 0, false],
  ['', '', false],
  [undefined, undefined, false],
  [null, undefined, false],
])('an id %j comes back as %j from a key of the phone; there is one: %j', async (id, found, is) => {
  const { saved } = await start()
  const { isId } = await import('./store')
  const key = saved.id('it')
  key.set(id)
  expect([key.get(), isId(id), isId(found)]).toEqual([found, is, is])
})
