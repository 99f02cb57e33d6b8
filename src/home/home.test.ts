// The rules behind the home screen that can be wrong without anybody seeing it.
import { expect, test } from 'vitest'
import { rankOf, type UserUnit } from '@/common/user'
import { isNewer } from '@/frame/updater'
import { foldedTop } from './folding'
import { isForgotten } from './isForgotten'
import { classOf, titleOf, type PlanUnit } from './rights'

// The level alone separates some of these: a department and an estate share `fid` 1 and `dwlxid`
// 1, yet level 1 gives place 4 and level 3 gives 7.
test.each([
  ['the district', { fid: 1, lev: 0, dwlxid: 100 }, 2],
  ['a section of the district', { fid: 1, lev: 2, dwlxid: 100 }, 3],
  ['a department', { fid: 1, lev: 1, dwlxid: 1 }, 4],
  ['a section of a department', { fid: 21, lev: 2, dwlxid: 1 }, 5],
  ['a community', { fid: 11, lev: 2, dwlxid: 98 }, 6],
  ['an estate', { fid: 1, lev: 3, dwlxid: 1 }, 7],
  ['a unit without a place', { fid: 11, lev: 1, dwlxid: 5 }, undefined],
])('%s has its place in the district', (_, unit, place) => {
  expect(classOf(unit as UserUnit)).toBe(place)
})

// The two sections with level 2 and type 100 differ only in `fid`: 11 takes the name of the
// parent, 1 its own.
test.each([
  ['the district', { dwlev: 0, dwlxid: 100, fid: 1 }, 1, 'own'],
  ['a street', { dwlev: 1, dwlxid: 100, fid: 1 }, 2, 'own'],
  ['a section of a street', { dwlev: 2, dwlxid: 100, fid: 11 }, 2, 'parent'],
  ['a section of the district', { dwlev: 2, dwlxid: 100, fid: 1 }, 2, 'own'],
  ['a section of a department', { dwlev: 2, dwlxid: 1, fid: 21 }, 2, 'parent'],
  ['a community', { dwlev: 2, dwlxid: 2, fid: 11 }, 3, 'own'],
  ['an estate', { dwlev: 3, dwlxid: 6, fid: 111 }, 4, 'own'],
])('%s has its rank, and the name that heads its figures', (_, unit, rank, title) => {
  // The two names differ, so the title shows which field it was taken from.
  const record = { ...unit, mc: 'own', fjc: 'parent' } as PlanUnit
  expect([rankOf(unit.dwlev, unit.dwlxid), titleOf(record)]).toEqual([rank, title])
})

// Parts compare as numbers, since as text "10" would come before "9". A missing part counts as 0,
// so 1.0.0 is not newer than 1.0.
test.each([
  ['1.0.10', '1.0.9', true],
  ['1.0.9', '1.0.10', false],
  ['1.1', '1.0.9', true],
  ['1.0.0', '1.0', false],
  ['1.0', '1.0.1', false],
  [null, '1.0.0', false],
])('version %s is newer than %s: %s', (version, than, newer) => {
  expect(isNewer(version, than)).toBe(newer)
})

const now = Date.parse('2024-03-12T08:00:00+0800')
// From 09:00 it is 6 days and 23 hours, cut to 6; from 08:00 it is exactly 7, which ends it. Text
// that is no date, or none at all, gives NaN, which is not below 7 and so ends it too.
test.each([
  ['Tue Mar 05 2024 09:00:00 GMT+0800 (中国标准时间)', false],
  ['Tue Mar 05 2024 08:00:00 GMT+0800 (中国标准时间)', true],
  ['yesterday', true],
  [undefined, true],
])('a sign-in last used %s has ended: %s', (lastVisit, ended) => {
  expect(isForgotten(lastVisit, now)).toBe(ended)
})

test('the tiles go away with the news, and come back on the way up', () => {
  const offsets = [0, 100, 900, 850, 700, 720, 300, 0]
  // Each step starts from the result of the one before: at 850 the block has moved from -200 by 50
  // to -150, and at 700 it stops at 0.
  let [top, before] = [0, 0]
  const tops = offsets.map((offset) => {
    top = foldedTop(top, before, offset, 200)
    before = offset
    return top
  })
  expect(tops).toEqual([0, -100, -200, -150, 0, -20, 0, 0])
})
