/*
 * Runs fileUrl over a table: a bare path gets the base of edition 1, addresses on our own hosts
 * lose their query, and foreign, data or unparsable ones stay whole.
 */
import { expect, test, vi } from 'vitest'
import { fileUrl } from './edition'

/**
 * Hoisted too, since the mock factory runs before the rest of this module and reads it.
 */
const root = vi.hoisted(() => 'https://gate.test/app')
vi.stubGlobal('location', { origin: 'https://client.test', href: 'https://client.test/m/' })
vi.stubGlobal('localStorage', { getItem: () => '1' })
vi.mock('@/platform/settings', () => ({
  settings: { server: root },
  rootOf: (address: string) => address,
  ownRoots: () => [root, 'http://10.0.0.5:8015'],
}))

const request = 'logoutUser?userId=502'
test.each([
  ['/upload/1.jpg', `${root}/SecurityKelmor/upload/1.jpg`],
  [`/${request}`, `${root}/SecurityKelmor/logoutUser`],
  [`https://client.test/${request}`, 'https://client.test/logoutUser'],
  // A page that came by https asks for these by https too.
  [`http://gate.test/${request}`, 'http://gate.test/logoutUser'],
  [`http://gate.test:443/${request}`, 'http://gate.test:443/logoutUser'],
  [`http://10.0.0.5/${request}`, 'http://10.0.0.5/logoutUser'],
  ['https://pictures.test/1?type=png', 'https://pictures.test/1?type=png'],
  ['data:image/svg+xml,<a>?</a>', 'data:image/svg+xml,<a>?</a>'],
  ['https://?', 'https://?'],
])('the file %s is asked for as %s', (path, address) => {
  expect(fileUrl(path)).toBe(address)
})
