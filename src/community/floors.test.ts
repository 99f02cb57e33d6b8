/*
 * Checks that flats are grouped by floor in order of arrival, and that the number 3 and the text
 * '3' end up in one group.
 */
import { expect, test } from 'vitest'
import { floorsOf } from './floors'
import type { Flat } from './records'

const flat = (floor: number | string, room: string) => ({ floor, room_number: room }) as Flat

test('floors stand in the order of their first flats', () => {
  const flats = [flat(3, '1'), flat(1, '2'), flat('3', '3'), flat('B1', '4')]
  const floors = floorsOf(flats).map(({ name, flats }) => [
    name,
    flats.map((one) => one.room_number),
  ])
  expect(floors).toEqual([
    ['3', ['1', '3']],
    ['1', ['2']],
    ['B1', ['4']],
  ])
})
