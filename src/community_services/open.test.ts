import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { openVotes } from './open'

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
  if (route !== '/tpgl_tj') expect(seen.saved).toEqual({})
})
