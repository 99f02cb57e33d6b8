/*
 * Checks how the bars of a department add up their types and which type number stands behind a
 * bar. Both work on made-up types, matched by name and by number.
 */
import { expect, test } from 'vitest'
import { departmentBars, typeBehind } from './departmentBars'

const type = (id: number, mc: string, fxyp: number) => ({ id, mc, fxyp })

test('a type that matches a bar by name and by number counts once', () => {
  const types = [type(1040, '安排部署', 3), type(22, '协调会', 2), type(1056, '隐患协调', 4)]
  const counts = (special: boolean) =>
    Object.fromEntries(departmentBars(types, special).map(({ name, count }) => [name, count]))
  // Bar 安排部署 finds 1040 by name and by number, yet stays at 3, not 6. Number 22 adds 2 to the 4 of
  // 隐患协调; in the special street 1056 counts for 紧急处置 by number alone.
  expect(counts(false)).toMatchObject({ 安排部署: 3, 隐患协调: 6 })
  expect(counts(true)).toMatchObject({ 安排部署: 3, 紧急处置: 4 })
})

test.each([
  ['安排部署', ['安排部署', '入户安全宣传'], 1051],
  ['现场安全宣传', ['现场安全宣传', '入户安全宣传'], 1057],
  ['桌面推演', ['桌面推演', '安全培训'], 7],
  ['媒体宣传', ['安全培训'], undefined],
])('behind the bar %s', (bar, names, wanted) => {
  // Numbers start at 7, so a wanted 7 means that the first type's own id came through.
  const types = names.map((mc, place) => type(7 + place, mc, 1))
  expect(typeBehind(bar, types)).toBe(wanted)
})
