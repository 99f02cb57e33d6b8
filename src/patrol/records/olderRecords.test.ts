/*
 * Checks how an older record is put into words: the line about what was found, and who recorded it
 * when.
 */
import { expect, test } from 'vitest'
import { foundBefore, olderAuthor } from './olderRecords'

// Status 0 without text gives no line; any `yhlb` but 0, such as 99, counts as a hazard.
test.each([
  [{ yhlb: 0, status: 0 }, '', undefined],
  [{ yhlb: 0, status: 1 }, '', { text: '', hazard: false }],
  [{ yhlb: 99, status: 0 }, '通道堵塞、灭火器过期', { text: '通道堵塞 灭火器过期', hazard: true }],
])('%o with "%s"', (record, jgmxtext, line) =>
  expect(foundBefore({ Data: [record], jgmxtext })).toEqual(line),
)

test('the time has no fraction', () => {
  const author = { dwmc: '桥头社区', userName: '李明', persons: 2 }
  for (const addtime of ['2019-03-05T08:09:10.123', '2019-03-05T08:09:10'])
    expect(olderAuthor({ ...author, addtime })).toEqual([
      '李明 · 桥头社区 · 2人',
      '2019-03-05 08:09:10',
    ])
})
