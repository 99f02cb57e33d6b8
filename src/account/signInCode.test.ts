import { expect, test } from 'vitest'
import { isAmong, readSignInCode } from './signInCode'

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
])('%s belongs to the own servers: %s', (address, own) => {
  expect(isAmong(['https://a.cn/', 'https://b.cn:8443'], address)).toBe(own)
})
