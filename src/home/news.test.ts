/*
 * Checks at which limits the wording of an age changes, and which title a card takes when a row
 * carries the fields of both sorts.
 */
import { expect, test } from 'vitest'
import { age, cardOf, type NewsItem, type StationCheck } from './news'

const now = new Date('2024-03-05T12:00:00').getTime()

// The limits themselves belong to the smaller unit: 60 minutes are still minutes, 24 hours still
// hours. Only `recent` ends exactly at 180.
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

test.each([
  ['news', { newsTitle: '新闻', title: undefined, noweInfoId: undefined }, '新闻'],
  ['news', { newsTitle: '新闻', title: '', noweInfoId: 0 }, '新闻'],
  ['a check', { title: '日检查', noweInfoId: undefined, newsTitle: undefined }, '日检查'],
])('%s: known by what it holds, not by the names of its fields', (_, row, title) => {
  expect(cardOf({ addtime: 0, ...row } as unknown as NewsItem | StationCheck).title).toBe(title)
})
