import { expect, test } from 'vitest'
import { sheets } from '../showing/openedSheets'
import { openSheet } from './sheets'

test('a sheet above another one leaves it open, and each gets its own answer', async () => {
  const people = openSheet({ name: 'People' })
  const day = openSheet({ name: 'Day' })
  expect(sheets.map(({ component }) => component.name)).toEqual(['People', 'Day'])
  sheets[1]!.done('2026-05-04')
  await expect(day).resolves.toBe('2026-05-04')
  expect(sheets).toHaveLength(1)
  sheets[0]!.done()
  await expect(people).resolves.toBeUndefined()
})
