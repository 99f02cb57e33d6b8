/*
 * Checks how the findings of a record are sorted into hazards or a description, and how deadlines
 * and special tasks are put into words.
 */
import { expect, test } from 'vitest'
import { deadlineOf, sortFindings, taskLines, type StoredFinding } from './inspection'

/**
 * Empty string, null and a missing field all count as no content.
 */
const empty = { id: 1, yhlb: 0, contract: '', imgText: null, title: '' }
const described = { ...empty, id: 2, title: '一切正常' }
const hazard = { id: 3, yhlb: 100, title: '' }

// One empty finding is enough to suppress the description, even beside a filled one.
test.each<[string, StoredFinding[] | null, number[], number | undefined]>([
  ['nothing', null, [], undefined],
  ['an empty description', [empty], [], undefined],
  ['a description', [described], [], 2],
  ['an empty one among others', [empty, described], [], undefined],
  ['a hazard hides the description', [described, hazard], [3], undefined],
])('%s', (_, NoweInfo, hazards, description) => {
  const found = sortFindings({ NoweInfo })
  expect(found.hazards.map(({ id }) => id)).toEqual(hazards)
  expect(found.description?.id).toBe(description)
})

test('a deadline is a day, or the period that a leader named', () => {
  // Months count from 0, so 2 is March.
  const due = { ...hazard, rectificationTime: new Date(2027, 2, 5).getTime() }
  expect(deadlineOf(due)).toBe('2027-03-05')
  expect(deadlineOf(due, null, 'yyyy-M-d')).toBe('2027-3-5')
  expect(deadlineOf(due, 2)).toBe('本月')
  // Without a time there is no deadline, even if a period was named.
  expect(deadlineOf({ ...due, rectificationTime: 0 }, 2)).toBe('')
  // Only disposition 100 has a deadline.
  expect(deadlineOf({ ...due, yhlb: 102 })).toBe('')
})

test.each([
  ['numbered', ['具体任务1-查河', '具体任务2-查坡']],
  ['plain', ['具体任务-查河', '具体任务-查坡']],
  ['first', ['具体任务-查河']],
] as const)('the parts of a special task: %s', (parts, shown) => {
  // 'first' cuts the two parts to one and leaves it without a number.
  const child = [{ concretenessName: '查河' }, { concretenessName: '查坡' }]
  const lines = taskLines([{ taskName: '防汛', child }], parts)
  expect(lines.map((line) => line.join(''))).toEqual(['专项任务-防汛', ...shown])
})
