import { expect, test } from 'vitest'
import { beginActivity } from './activity'

test.each([
  ['a new record', null, '0"'],
  ['one that had a recording', { contractime: '4"' }, '0"'],
  ['one that never had any', {}, ''],
])('without a recording %s goes out with its own length', (_, content, sent) => {
  const stored = content && { NoweInfo: [{ id: 1, ptInfoId: 2, ...content }] }
  expect(beginActivity(stored).unspoken).toBe(sent)
})
