import { expect, test } from 'vitest'
import { age } from './news'

const now = new Date('2024-03-05T12:00:00').getTime()

test.each([
  [-1, '刚刚', true],
  [1, '刚刚', true],
  [1.1, '1分钟前', true],
  [60, '60分钟前', true],
  [179, '2小时前', true],
  [180, '3小时前', false],
  [24 * 60, '24小时前', false],
  [36 * 60, '1天前', false],
  [3 * 24 * 60, '3月2日', false],
])('what is %d minutes old', (minutes, text, recent) => {
  expect(age(new Date(now - minutes * 60_000), now)).toEqual({ text, recent })
})
