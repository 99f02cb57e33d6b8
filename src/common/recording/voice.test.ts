/*
 * Checks how clip lengths read and how added speech meets a length limit.
 */
import { expect, test } from 'vitest'
import { addSpeech, lengthLabel } from './voice'

test.each([
  [1000, '1"'],
  [2300, '2.3"'],
  [61_400, '61.4"'],
])('a clip of %i ms is shown as %s', (duration, label) => expect(lengthLabel(duration)).toBe(label))

// The limit is 5: reaching it already warns, refusing takes a sixth character, and 'refuse long
// speech' counts the speech alone.
test.each([
  ['keep', 'abcd', 'efgh', 'abcdefgh', false],
  ['warn', 'abc', 'd', 'abcd', false],
  ['warn', 'abcd', 'e', 'abcde', true],
  ['refuse', 'abcd', 'e', 'abcde', false],
  ['refuse', 'abcd', 'ef', 'abcd', true],
  ['refuse long speech', 'abcd', 'efghi', 'abcdefghi', false],
  ['refuse long speech', '', 'efghij', '', true],
] as const)('%s: "%s" and "%s" give "%s"', (overflow, text, speech, whole, tell) =>
  expect(addSpeech(text, speech, 5, overflow)).toMatchObject({ text: whole, tell }),
)
