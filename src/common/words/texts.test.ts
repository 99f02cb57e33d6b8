/*
 * Pins the edge cases of the text helpers: splitting paths, judging identity numbers, cutting
 * names and masking numbers.
 */
import { expect, test } from 'vitest'
import { checkSfz, maskNumber, getFileInfo, qiegei_tongji } from './texts'

// The last dot separates the extension, but a file name that begins or ends with a dot counts as
// having none, and then `name` is empty too.
test.each([
  ['_doc/audio/a.amr', '_doc/audio/', 'a.amr', 'a', 'amr'],
  ['a.b.jpg', '', 'a.b.jpg', 'a.b', 'jpg'],
  ['x/.profile', 'x/', '.profile', '', ''],
  ['x/name.', 'x/', 'name.', '', ''],
  ['x/.a.b', 'x/', '.a.b', '', ''],
  ['plain', '', 'plain', '', ''],
])('the parts of %s', (fullPath, path, fileName, name, type) => {
  expect(getFileInfo(fullPath)).toMatchObject({ path, fileName, name, type })
})

// Month and day have upper bounds only, so 00 passes while 13 and 32 fail. The third row from the
// end of the region checks has 19 as its second pair, which lies between the accepted 01 to 18 and
// 21 to 99.
test.each([
  ['11010519491231002X', true],
  ['11010519491231002x', false],
  ['110105194900000021', true],
  ['110105194913310021', false],
  ['110105194912320021', false],
  ['710105194912310021', false],
  ['110119194912310021', false],
  ['110105 9491231002X', false],
  ['11010519491231002', false],
  ['11010519491231002X1', false],
])('identity number %s', (number, plausible) => {
  expect(checkSfz(number)).toBe(plausible)
})

test('cuts a long name at five characters', () => {
  expect(qiegei_tongji('应急管理局')).toBe('应急管理局')
  expect(qiegei_tongji('应急管理局办')).toBe('应急管理局...')
})

// The tail never starts before the fifth character, so '12345' gives '1234' and '5' with nothing
// repeated. Zero is a number with one digit to hide; null is no text.
test.each([
  ['500199196502031234', '5001**********1234'],
  ['123456789', '1234*6789'],
  ['12345', '12345'],
  ['123', '***'],
  [0, '*'],
  [null, ''],
])('the certificate number %s is shown as "%s"', (number, shown) => {
  expect(maskNumber(number)).toBe(shown)
})
