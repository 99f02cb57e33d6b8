/*
 * Pins two rules of beginActivity: which unspoken length a record starts with, and that the author
 * is not taken out of the party.
 */
import { expect, test } from 'vitest'
import { beginActivity } from './activity'

test.each([
  ['a new record', null, '0"'],
  ['one that had a recording', { contractime: '4"' }, '0"'],
  ['one that never had any', {}, ''],
])('without a recording %s goes out with its own length', (_, content, sent) => {
  // For the null row the && yields null itself, so beginActivity gets no record at all and not one
  // with an empty finding.
  const stored = content && { NoweInfo: [{ id: 1, ptInfoId: 2, ...content }] }
  expect(beginActivity(stored).unspoken).toBe(sent)
})

test('its author stays among those who took part', () => {
  const person = [
    { level: 1, levelId: 11, name: '林秀英', lev: null, userId: 7 },
    { level: 2, levelId: 111, name: '吴桂芳', lev: null, userId: 8 },
  ]
  const { party } = beginActivity({ username: '林秀英', person, participantNumber: 3 })
  expect(party).toMatchObject({ people: [{ id: 7 }, { id: 8 }], headCount: 2 })
})
