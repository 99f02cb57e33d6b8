/*
 * Checks that a kind needs a dot within the file name, with characters on both sides.
 */
import { expect, test } from 'vitest'
import { kindOf } from './attachments'

test.each([
  ['/files/2024/通知.DOCX', 'docx'],
  ['/files/a.b/report.v2.pdf', 'pdf'],
  ['/files/a.b/report', ''],
  ['/files/.profile', ''],
  ['/files/name.', ''],
])('the kind of %s is "%s"', (path, kind) => {
  expect(kindOf(path)).toBe(kind)
})
