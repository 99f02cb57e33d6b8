/*
 * Checks how a scanned text is split into address and uuid, and which addresses count as lying on
 * the own servers, all on plain strings without a network.
 */
import { expect, test } from 'vitest'
import { isAmong, readSignInCode } from './signInCode'

// Line breaks go first; of several uuid items the last counts, up to its second equals sign:
// uuid=2=3 gives 2.
test.each([
  ['https://a.cn/login?type=1&uuid=7f-3', 'https://a.cn/login', '7f-3'],
  ['https://a.cn/lo\ngin?type=1&uu\nid=7f', 'https://a.cn/login', '7f'],
  ['https://a.cn/login?type=1&uuid=1&uuid=2=3', 'https://a.cn/login', '2'],
  // Directly behind the address it is no item of its own.
  ['https://a.cn/login?uuid=7f', 'https://a.cn/login', ''],
  ['6901234567892', '6901234567892', ''],
])('reads the sign-in in %j', (text, address, uuid) => {
  expect(readSignInCode(text)).toEqual({ address, uuid })
})

test.each([
  ['https://a.cn/login', true],
  ['https://A.cn:443/x', true],
  ['https://b.cn:8443/x', true],
  ['http://a.cn/login', false],
  ['https://a.cn:8443/login', false],
  ['https://a.cn@evil.cn/login', false],
  ['https://a.cn.evil.cn/login', false],
  ['javascript:alert(1)', false],
  ['/login', false],
  ['6901234567892', false],
  ['https://a.cn/app/logoutUser', false],
  ['https://a.cn/%6CogoutUser;v=1', false],
  ['https://b.cn:8443/ChangeUser/', false],
  // Where a path is named, it has to lie below that.
  ['https://c.cn/desk/login', true],
  ['https://c.cn/desk', true],
  ['https://c.cn/desktop', false],
  ['https://c.cn/desk/..%2fother', false],
])('%s belongs to the own servers: %s', (address, own) => {
  expect(isAmong(['https://a.cn/', 'https://b.cn:8443', 'https://c.cn/desk/'], address)).toBe(own)
})

test('a path can narrow the first server too', () => {
  // /desk resolves against the first server and then limits it; the first root's own path /app
  // opens nothing.
  const roots = ['https://a.cn/app', '/desk']
  expect(isAmong(roots, 'https://a.cn/desk/login')).toBe(true)
  expect(isAmong(roots, 'https://a.cn/app/login')).toBe(false)
})
