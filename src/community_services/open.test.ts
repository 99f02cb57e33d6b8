/*
 * Checks where the ways in `open.ts` lead and what they leave in the stores for the next screen.
 * `watchHandover` takes an opener and what the stores hold beforehand; its result tells the route
 * and what `saved` and `launch` hold afterwards. Where a test leaves old values in them, it also
 * shows which of these are dropped.
 */
import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import type { EmergencyStep } from './emergencyUse'
import { openHouseholds, openRoomForm, openStep, openVotes } from './open'

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted too. Tests
 * change `rows` on this one object.
 */
const reply = vi.hoisted(() => ({ rows: {} as object | null }))
vi.mock('@/common/asking/ask', () => ({ ask: async () => reply }))

const year = new Date().getFullYear()
const left = { saved: { tpgl_list_scrollTop: 300 } }

test.each([
  [
    'a residential community',
    { lev: 3, dwlxid: 6 },
    `/tpgl_list?year=${year}&month=&dwId=7&title=A`,
  ],
  ['an enterprise', { lev: 3, dwlxid: 5 }, '/tpgl_tj'],
  ['a street', { lev: 1, dwlxid: 100 }, '/tpgl_tj'],
  ['nobody knows where', null, '/tpgl_tj'],
])('somebody of %s comes to %j', async (_, unit, route) => {
  reply.rows = unit && { ...unit, dwid: 7, mc: 'A' }
  const seen = await watchHandover(openVotes, left)
  expect(seen.route).toBe(route)
  // Only the way to the list drops the scroll offset, so the 300 from `left` must be gone there.
  if (route !== '/tpgl_tj') expect(seen.saved).toEqual({})
})

test.each([
  [3, { id: 7, name: 'A' }, '/rhmk_lcs', { thxzxqitem: { name: 'A', xqid: 7 } }],
  [3, null, '/rhmk_xzxq', {}],
  [2, { id: 7, name: 'A' }, '/rhmk_xzxq', {}],
])(
  'households at level %i, with the own community %o, begin at %s',
  async (lev, own, route, launch) => {
    const seen = await watchHandover(() => openHouseholds(own), { saved: { userInfolev: lev } })
    expect(seen).toMatchObject({ route, launch })
  },
)

test.each([
  [1, undefined],
  [3, 9],
])('a room in state %i is sent in place of %s', async (isCommit, xgid) => {
  const floor = { unit: '1栋', xqid: 7, floor: '4', type: 4 }
  // An owner and a certificate state from another room: `openRoomForm` has to drop both, or they
  // would turn up in `launch` below.
  const left = { launch: { rhfwxxlst: floor, cqrxxlist: [{ cqname: '别人' }], pdcqzsc: 2 } }
  const row = { id: 5, room: '1栋4-2', roomNumber: 2, poId: 9, isCommit }
  const { route, launch } = await watchHandover(() => openRoomForm(row), left)
  expect(route).toBe('/rhmk_xg')
  const room = { xqId: 5, unit: '1栋', floor: '4', roomNumber: 2, id: 5, poId: 9 }
  expect(launch).toEqual({ rhfwxxlst: floor, xxqzxqlist: xgid ? { ...room, xgid } : room })
})

// Even in state 3, neither 0 nor '' passes `isId`, so both `poId` and `xgid` stay out.
test.each([0, ''])('a room that was never registered has the number %j', async (poId) => {
  const left = { launch: { rhfwxxlst: { unit: '1栋', xqid: 7, floor: '4', type: 4 } } }
  const row = { id: 5, room: '1栋4-2', roomNumber: 2, poId, isCommit: 3 }
  const { launch } = await watchHandover(() => openRoomForm(row), left)
  expect(launch.xxqzxqlist).toEqual({ xqId: 5, unit: '1栋', floor: '4', roomNumber: 2, id: 5 })
})

test.each<[Partial<EmergencyStep>, string]>([
  [{ status: 1, canEdit: true }, '/jjdy_cxxgjjdy'],
  [{ canInsert: 1 }, '/jjdy_ckxqlist'],
  [{}, ''],
])('a step with %o opens "%s"', async (more, route) => {
  const step = { id: 5, processName: '查勘', status: 0, canEdit: false, canInsert: 0, ...more }
  const seen = await watchHandover(() => openStep(step))
  expect(seen.route).toBe(route)
  // Both are set before `leadsOn` is asked, so even the step that opens nothing leaves them.
  expect(seen.saved).toMatchObject({ jjdy_ids: 5, canEdit: step.canEdit })
})
