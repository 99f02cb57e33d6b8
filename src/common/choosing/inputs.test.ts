import { expect, test } from 'vitest'
import { decimal, digits, joined, numeral, reading, telephone } from './inputs'

/** Types one character after the other. */
const type = (text: string, accept: (text: string) => string | number) =>
  [...text].reduce<string | number>((typed, sign) => accept(`${typed}${sign}`), '')

test.each([
  [digits, '12a', 12],
  [digits, '007', 7],
  [digits, 'x', ''],
  [numeral, '0200-5', '02005'],
  [decimal, '05', '5'],
  [decimal, '0.5', '0.5'],
  [decimal, '00.5', '0.5'],
  [decimal, '.5', '5'],
  [decimal, '1..2.3', '1.23'],
  [decimal, '12.345', '12.34'],
  [reading, '-2', '-2'],
  [reading, '-0.55', '-0.55'],
  [reading, '2-1', '21'],
  [reading, '.985', '0.985'],
  [telephone, '0138', '138'],
  [telephone, '1a3-8', '138'],
  [joined, '李明,王芳', '李明，王芳'],
])('%o takes %s as %s', (accept, typed, kept) => expect(type(typed, accept)).toBe(kept))

test('what is pasted is cleaned as a whole', () => {
  expect(decimal('约00.50元')).toBe('0.50')
  expect(telephone('0200-555')).toBe('0200555')
})
