import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { openHazard, openHazardFigures } from './open'

const reply = vi.hoisted(() => ({ rows: 0 }))
vi.mock('@/common/asking/ask', () => ({ ask: async () => reply }))

/** What the hazard lists and figures of an earlier visit leave. */
const left = {
  saved: {
    yh_detail_isBenji: 1,
    yh_detail_from: '/yhzz_list',
    yhzz_params: {},
    yhzz: { shequid: 3 },
  },
  launch: { sssbyhzz_detail: 1, isbenji: 1, jdnum: 2, time: { years: 2020 } },
}

test.each([
  ['message', { inspection: 40, item: 5 }, '/yhzz_detail', {}],
  [
    'work item',
    { inspection: 40, item: 5, ownLevel: '', from: '/index' },
    '/yhzz_detail',
    { yh_detail_isBenji: '', yh_detail_from: '/index' },
  ],
  [
    'work item of a leader',
    { inspection: 40, item: 5, ownLevel: '', from: '/index', leader: { unit: 12 } },
    '/yhzz_ldlz',
    { yh_detail_isBenji: '', yh_detail_from: '/index', yhzz: { shequid: 12 } },
  ],
])('a hazard from a %s is asked for by its own ids', async (_, hazard, route, saved) => {
  const seen = await watchHandover(() => openHazard(hazard), left)
  expect(seen.route).toBe(route)
  expect(seen.saved).toEqual({
    yh_detail_patrolTroubleshootId: 40,
    yh_detail_patrolTroubleshootInfoId: 5,
    yhzz_params: {},
    yhzz: { shequid: 3 },
    ...saved,
  })
  expect(seen.launch).not.toHaveProperty('sssbyhzz_detail')
})

test.each([
  [0, '/yhzz_btn'],
  [3, '/yhzz_btn1'],
  [6, '/yhzz_btn2'],
  [5, '/yhzz_keshi'],
])('role %i sees its own figures of the current period', async (role, route) => {
  reply.rows = role
  const seen = await watchHandover(openHazardFigures, left)
  expect(seen.route).toBe(route)
  expect(seen.saved).toEqual({
    yh_detail_isBenji: 1,
    yh_detail_from: '/yhzz_list',
    yhzz_quanxian: role,
  })
  expect(seen.launch).toEqual({ sssbyhzz_detail: 1 })
})

test('a role without figures opens nothing', async () => {
  reply.rows = 7
  expect((await watchHandover(openHazardFigures)).route).toBe('')
})
