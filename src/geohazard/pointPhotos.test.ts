/*
 * Compares whole notes for lists of recognised lines: plain and Chinese colons, day and hour run
 * together, and a line below that holds no time.
 */
import { expect, test } from 'vitest'
import { notesIn } from './pointPhotos'

test.each([
  [
    ['灾害点:某滑坡', '上传时间:2021-09-0708:30:15'],
    [{ name: '某滑坡', time: '2021-09-07 08:30:15' }],
  ],
  [
    ['某街道', '灾害点：某滑坡', '上传时间：2021-09-07 08:30'],
    [{ name: '某滑坡', time: '2021-09-07 08:30' }],
  ],
  [['灾害点某滑坡'], [{ name: '某滑坡' }]],
  [['灾害点:甲', '昨天'], [{ name: '甲' }]],
  // No point is meant here.
  [['某灾害点附近', '上传时间:2021-09-07 08:30:15'], []],
  [[], []],
])('%j', (lines, notes) => {
  expect(notesIn(lines)).toEqual(notes)
})
