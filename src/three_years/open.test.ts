/*
 * Runs the way into the three-year action once for each permission, with `ask` replaced by a
 * prepared reply, and checks the route and what was stored.
 */
import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { openThreeYearActions } from './open'

const reply = vi.hoisted(() => ({ rows: {} as object }))
vi.mock('@/common/asking/ask', () => ({ ask: async () => reply }))

test.each([
  [{ permission: 0 }, '/snxd_tongji', '区级'],
  [{ permission: '1' }, '/snxd_tongji', '街道'],
  [{ permission: 2 }, '', '社区'],
  [{ permission: 6 }, '/snxd_list', '部门'],
  [{ permission: 3, code: 1 }, '/snxd_tongji', '科室'],
  [{ permission: 3, code: '100' }, '/snxd_list', '科室'],
  [{ permission: 3, code: 5 }, '', undefined],
  [{ permission: 9 }, '', undefined],
])('the three-year action for %o', async (permission, route, role) => {
  reply.rows = { id: 11, mc: '柳岸街道', ...permission }
  const seen = await watchHandover(openThreeYearActions, { saved: { snxd_dwid: 99 } })
  expect(seen.route).toBe(route)
  expect(seen.saved.snxd_qx).toBe(role)
  // The earlier unit 99 is gone even for an unknown permission, because it is dropped before the
  // role is looked up.
  expect(seen.saved).not.toHaveProperty('snxd_dwid')
})
