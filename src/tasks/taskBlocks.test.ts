/*
 * Feeds small tasks to both block builders and checks the outcome through `read`, which flattens
 * the rows of all blocks into one map from label to text. A label that several blocks share keeps
 * its last value. An absent value reads as an empty text, a row that isn't there as undefined.
 */
import { expect, test } from 'vitest'
import type { TaskKind } from './keys'
import { blocksOfSent, blocksOfSubmitted, type SentTask, type TaskBlock } from './taskBlocks'

/** What the rows of all blocks say, by their labels. */
const read = (blocks: TaskBlock[]) =>
  Object.fromEntries(
    blocks.flatMap(({ rows = [] }) => rows).map(({ label, value }) => [label, `${value ?? ''}`]),
  )
const files = [{ fileName: '附件.pdf', filePath: '/a.pdf' }]
const document = { path: '/b.pdf', name: '回执.pdf' }
const endTime = '2024-03-05 00:00:00'

test.each([
  [{ returnRecpet: '是', endTime }, '是(截止日期2024-03-05)'],
  [{ returnRecpet: '否', endTime }, '否'],
  [{}, ''],
])('a notice with %o asks for a receipt: %s', (item, receipt) => {
  // The deduction of 0 must survive as '0': `??` replaces only null and undefined.
  const task: SentTask = { taskType: '预警通知', listTask: [{ pointDeduction: 0, ...item }] }
  expect(read(blocksOfSent(task))).toMatchObject({ 扣分分值: '0', 回执: receipt })
})

test('a specific task says when it is due', () => {
  const listTask = [
    { name: '排查', cycle: 3, endTime, taskWorkInfos: [{ name: '登记', time: null }] },
  ]
  const blocks = blocksOfSent({ taskType: '专项任务', listTask })
  expect(read(blocks)).toMatchObject({ 具体任务1: '排查', 周期: '按季', 截止时间: '2024年3月5日' })
  expect(blocks[1]!.steps).toEqual([{ name: '登记', start: '', end: '' }])
  // A cycle of 6 has no entry in `cycles`, so its row stays without a value.
  const other = blocksOfSent({ taskType: '专项任务', listTask: [{ cycle: 6 }] })
  expect(read(other)).toMatchObject({ 周期: '' })
})

test.each([
  ['text', ['附件.pdf', '回执.pdf']],
  [null, ['附件.pdf', '回执.pdf']],
  // An item without text hides what hangs on it.
  ['', []],
])('an item with the text %o shows the files %o', (content, names) => {
  // Being the first item, it also gets the receipt's document, after its own files.
  const [, item] = blocksOfSent({ taskType: '会议通知', listTask: [{ content, files }] }, [
    document,
  ])
  expect(item!.files!.map(({ name }) => name)).toEqual(names)
})

test('a task without items is no error', () => {
  expect(blocksOfSent({ taskType: '会议通知', listTask: null }, [document])).toHaveLength(1)
})

// Without `taskSpecific` the receipt row is there but empty; a warning has no such row at all.
test.each([
  ['会议通知', { returnReceipt: 0, endTime }, '是(截止日期2024-03-05)'],
  ['情况通报', { returnReceipt: 1 }, '否'],
  ['会议通知', null, ''],
  ['预警通知', { returnReceipt: 1 }, undefined],
] as [TaskKind, object | null, string?][])(
  'who approves a %s with %o reads: %s',
  (kind, taskSpecific, receipt) => {
    expect(read(blocksOfSubmitted({ taskSpecific }, kind)).回执).toBe(receipt)
  },
)
