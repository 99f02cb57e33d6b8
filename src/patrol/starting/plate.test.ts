/*
 * Checks that a text names an object only when "+" splits it into four or five parts, line breaks
 * left out.
 */
import { expect, test } from 'vitest'
import { readPlate } from './plate'

test.each([
  ['a+b+c+57+3', { id: '57', type: '3' }],
  ['a+b+57+2', { id: '57', type: '2' }],
  ['a+b+5\n7+2', { id: '57', type: '2' }],
  ['a+b+57+2\r\n', { id: '57', type: '2' }],
  ['57+2', undefined],
  ['a+b+c+d+57+2', undefined],
  ['https://example.com', undefined],
])('%j is the plate of %j', (text, plate) => expect(readPlate(text)).toEqual(plate))
