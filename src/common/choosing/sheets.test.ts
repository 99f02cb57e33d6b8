import { expect, test } from 'vitest'
import { sheets } from '../showing/openedSheets'
import { moveOn, movedOn } from '../moving/stay'
import { openSheet } from './sheets'

const sheet = (name: string) => openSheet(() => Promise.resolve({ default: { name } }))
const names = () => sheets.map(({ component }) => component.name)

test('a sheet above another one leaves it open, and each gets its own answer', async () => {
  const [people, day] = [sheet('People'), sheet('Day')]
  await expect.poll(names).toEqual(['People', 'Day'])
  sheets[1]!.done('2026-05-04')
  await expect(day).resolves.toBe('2026-05-04')
  expect(sheets).toHaveLength(1)
  sheets[0]!.done()
  await expect(people).resolves.toBeUndefined()
})

test('a sheet whose code comes when the user has moved on opens nowhere', async () => {
  const people = sheet('People')
  moveOn()
  await expect(people).rejects.toBe(movedOn)
  expect(names()).toEqual([])
})
