/*
 * Checks what the formatter writes for dates, numbers and texts: a text that is no whole date
 * comes back unchanged, and a missing or zero one is empty.
 */
import { expect, test } from 'vitest'
import { dateFormat } from './dates'

// A day alone loses the time part of its pattern, so the fourth row ends after the date.
test.each([
  ['2024-03-05 08:07:09', 'YYYY-MM-DD HH:mm:SS', '2024-03-05 08:07:09'],
  ['2024-03-05 08:07:09', 'YYYY/M/D h:m:s', '2024/3/5 8:7:9'],
  ['2024-03-05', 'yyyy年M月d日 周w', '2024年3月5日 周二'],
  ['2024-03-05', 'yyyy-MM-dd hh:mm:ss', '2024-03-05'],
  [new Date(2024, 11, 31, 23, 5), 'yy-MM-dd hh:mm', '24-12-31 23:05'],
  ['', 'yyyy', ''],
  ['0', 'yyyy', ''],
  [0, 'yyyy', ''],
  [null, 'yyyy', ''],
  ['2024.3.5 8:07', 'MM-dd hh:mm', '03-05 08:07'],
  ['2024-03-05T08:07:09', 'MM-dd hh:mm', '03-05 08:07'],
  [String(new Date(2024, 2, 5)), 'yyyy-MM-dd', '2024-03-05'],
  [`${+new Date(2024, 2, 5, 8, 7)}`, 'yyyy-MM-dd hh:mm', '2024-03-05 08:07'],
  ['05-07 08:07', 'yyyy-MM-dd', '05-07 08:07'],
  ['2024年5月7日 08:07', 'MM-dd', '2024年5月7日 08:07'],
  ['2024-05', 'yyyy-MM-dd', '2024-05'],
  ['不详', 'yyyy-MM-dd', '不详'],
])('%s as %s', (date, pattern, text) => {
  expect(dateFormat(date, pattern)).toBe(text)
})
