/*
 * Checks what judge makes of a single position: which open points it reaches, which point is
 * nearest, and whether it goes into the track. Positions are given as metres north of one spot, so
 * distances can be read off the numbers.
 */
import { expect, test } from 'vitest'
import type { LivePatrol } from './replies'
import { judge } from './stops'

/** 0.001° of latitude are 111.3 m. */
const at = (metres: number) => ({ lng: 106.63, lat: 29.72 + metres / 111_319.49 })
const point = (dataid: number, metres: number, addtime = '00:00') => {
  const { lng, lat } = at(metres)
  return { dataid, address: '', jwd: `${lng},${lat}`, addtime }
}
/**
 * With a reach of 50 metres the first two points overlap. The third was reached already, and the
 * last one has no position, so it can never be reached.
 */
const patrol: LivePatrol = {
  isEnd: [point(1, 0), point(2, 60), point(3, 100, '09:30'), { ...point(4, 0), jwd: '' }],
  spotInspectionRecordTime: { BeginDateTime: '2027-01-01 09:00:00' },
  spotInspectionRecordSix: [{ ScopeOfRecognition: 50, RunSecond: 3000, RecordGap: 3 }],
  spotInspectionRecordFive: [],
  spotInspectionRecordTwo: [],
}

// At 35 the first point is 35 metres away and the second 25: both are reached in route order, but
// the second is nearest. At 105 the third is nearest, yet only the second is still open.
test.each([
  ['at a point', 0, [1], 1],
  ['a centimetre within its reach', -49.99, [1], 1],
  ['at the edge of its reach', -50.01, [], ''],
  ['between two points, in the order of the route', 35, [1, 2], 2],
  ['at a point that was reached', 105, [2], 3],
])('%s', (_, metres, reached, nearest) => {
  const seen = judge(patrol, at(metres), 1, new Date(2027, 0, 1, 9, 0, 1))
  expect(seen.reached.map(({ dataid }) => dataid)).toEqual(reached)
  expect(seen.point).toBe(nearest)
})

test('before the patrol begins a position only belongs to the track', () => {
  // The clock stands exactly at the beginning, which still counts as before it.
  const seen = judge(patrol, at(0), 3, new Date(2027, 0, 1, 9))
  expect(seen).toEqual({ reached: [], inTrack: true, point: '' })
})

test('every third position belongs to the track, the first one never', () => {
  const inTrack = (number: number, of = patrol) => judge(of, at(0), number).inTrack
  expect([0, 1, 2, 3, 4, 5, 6].filter((number) => inTrack(number))).toEqual([3, 6])
  const silent = { ...patrol, spotInspectionRecordSix: [] }
  expect(inTrack(3, silent)).toBe(false)
  expect(judge(silent, at(0), 3).reached).toEqual([])
})
