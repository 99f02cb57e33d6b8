/*
 * Holds `faultIn` against the real public/settings.json, so a setting added to `shape` must be
 * delivered there too or this fails.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { faultIn } from './settings'

const delivered = () =>
  JSON.parse(readFileSync(new URL('../../public/settings.json', import.meta.url), 'utf8'))

test('the delivered settings are complete; a fault is named by its path', () => {
  expect(faultIn(delivered())).toBeUndefined()
  expect(faultIn({ ...delivered(), server: undefined })).toBe('缺少“server”')
  expect(faultIn({ ...delivered(), server: 8080 })).toBe('“server”的类型不对')
  // The empty `kelmor` passes, as only its type counts; the walk then stops at the next account.
  expect(faultIn({ ...delivered(), accounts: { kelmor: '' } })).toBe('缺少“accounts.dravik”')
  expect(faultIn({ ...delivered(), desktopRoots: '' })).toBe('“desktopRoots”的类型不对')
  expect(faultIn(null)).toBe('缺少“server”')
})
