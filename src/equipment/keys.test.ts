/*
 * Checks that entries kept for use without a network stay apart by type and by day. One test keeps
 * two types, then a later day in the general list, and at last notes an inspection for today.
 */
import { expect, test, vi } from 'vitest'
import { entriesByType, keepEntries, keptEntries, lastEntries, noteInspected } from './keys'

const texts = new Map<string, string>()
// A map stands in for the browser's storage; like the real one it answers null for an unknown key.
vi.stubGlobal('localStorage', {
  getItem: (key: string) => texts.get(key) ?? null,
  setItem: (key: string, text: string) => texts.set(key, text),
  removeItem: (key: string) => texts.delete(key),
})

const entry = (id: number, typeId: number, todayNum: number) => ({
  ...{ id, typeId, todayNum },
  ...{ typeName: '', serialNumber: `${id}`, address: '' },
})
const done = (type: number, day?: string) =>
  keptEntries(type, day).map(({ id, todayNum }) => [id, todayNum])

test('without a network each type has its own entries, and each day its own inspections', () => {
  const [lifts, rooms] = [entriesByType[1]!, entriesByType[3]!]
  keepEntries(lifts, [entry(1, 1, 1), entry(2, 1, 0)], '2024-03-05')
  keepEntries(rooms, [entry(3, 3, 2)], '2024-03-05')
  // The user looked at the next day, which tells nothing of this one.
  keepEntries(lastEntries, [entry(3, 3, 0)], '2024-03-06')
  expect([done(1, '2024-03-05'), done(3, '2024-03-05')]).toEqual([
    [
      [1, 1],
      [2, 0],
    ],
    [[3, 2]],
  ])
  // Noted for today, so the counts of 2024-03-05 start again from 0: entry 1 falls from 1 to 0,
  // entry 3 from 2 to 0, and entry 2 alone rises to 1.
  noteInspected(2)
  expect([done(1), done(3)]).toEqual([
    [
      [1, 0],
      [2, 1],
    ],
    [[3, 0]],
  ])
})
