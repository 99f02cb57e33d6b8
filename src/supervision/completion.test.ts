/*
 * Complete, empty and null counts go through barsOf: done and open values add up to the total,
 * with missing figures as 0.
 */
import { expect, test } from 'vitest'
import { barsOf } from './completion'

test('a bar is as long as what is planned; without a plan there is nothing to say', () => {
  const [done, open] = barsOf([{ total: 8, num: 3 }, { total: 5, num: 5 }, {}, null], {
    name: '重点检查',
    color: '#000',
  })
  expect(done!.values).toEqual([3, 5, 0, 0])
  expect(open!.values).toEqual([5, 0, 0, 0])
  expect(open!.texts).toEqual(['(3/8)', '(5/5)', '', ''])
})
