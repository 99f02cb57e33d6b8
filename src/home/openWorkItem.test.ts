/*
 * Hands sample work items to openWorkItem and compares the route and stored values that
 * watchHandover reports. Requests, position and notices are mocked, so the outcome depends on the
 * item and the seeded storage. A table covers the item types; the single tests after it cover
 * branches that need another rank, kind or missing relation.
 */
import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { openWorkItem, type WorkItem } from './openWorkItem'

/**
 * Hoisted because vi.mock factories run before the imports and could not reach an ordinary
 * constant yet.
 */
const told = vi.hoisted(() => ({ rows: {} as object, notices: [] as string[] }))
vi.mock('@/common/asking/ask', () => ({ ask: async () => told, at: String.raw }))
vi.mock('@/common/places/whereabouts', () => ({
  whereabouts: async () => ({ jwd: '3,3', address: '桥头路2号' }),
}))
// The list is not emptied between tests, so the exact comparison in the last one holds only while
// no earlier case raises a notice.
vi.mock('@/common/showing/notices', () => ({ notice: (text: string) => told.notices.push(text) }))

const task = { id: 7, taskDictionaryId: 2, taskName: '防汛' }
/**
 * The map position 2,2 differs from the mocked 3,3, so a planned shop shows which one ends up in
 * jwd and which in oldjwd.
 */
const shop = { id: 9, typeId: 3, typeName: '小餐饮场所', mc: '小面馆', map: '2,2' }

// Zero matters twice: patrolTroubleshootId 0 is no id and leads to the ordinary record, while
// relationId 0 still counts as an uploaded plan.
test.each<[string, Partial<WorkItem>, string, object]>([
  ['a patrol', { type: 1 }, '/xcdx_map', {}],
  [
    'a hazard',
    { type: 2, patrolTroubleshootId: 40, patrolTroubleshootInfoId: 5, patrolCategories: 1 },
    '/yhzz_detail',
    { yh_detail_patrolTroubleshootId: 40, yh_detail_from: '/index' },
  ],
  [
    'a hazard that a leader found',
    { type: 2, patrolTroubleshootId: 40, patrolCategories: 2, dwId: 12 },
    '/yhzz_ldlz',
    { yhzz: { shequid: 12 } },
  ],
  [
    'an ordinary record',
    { type: 2, patrolTroubleshootId: 0, relationId: 6 },
    '/ptlook?id=6&ids=14&isYh=true',
    {},
  ],
  [
    'a three-year task',
    { type: 3, relationId: 6, dwId: 12, dwName: '柳岸街道' },
    '/index',
    { workListGo: 'snxdxq', liebiaoid: 6, snxd_otherInfo: { jc: '柳岸街道', dwId: 12 } },
  ],
  [
    'a planned shop',
    { type: 4, relationId: 0, archivesVo: { ...shop, fileCategory: '九小门店' } },
    '/index',
    {
      fgddxcpc_isZhzf: 'Y',
      xcdx_map_xcdxObj: { id: 9, b_type: 'jxmd', s_type: 3, jwd: '3,3', address: '桥头路2号' },
      xcpc_da_obj: { id: 9, type: 'jxmd', jwd: '3,3', oldjwd: '2,2' },
    },
  ],
  [
    'a planned category',
    { type: 4, relationId: 1, patrolBroadHeading: { id: 8, broadHeadingName: '森林防火' } },
    '/index',
    { fgddxcpc_isZhzf: 'N', xcdx_map_xcdxObj: { b_type: 8, mc: '临时巡查' } },
  ],
  ['a plan that leaves it open', { type: 4, relationId: 1 }, '/xcdx_map', {}],
  [
    'a task',
    { type: 5, theNewTaskAssign: task },
    '/index',
    { workListGo: 'rwjb_detail', rwjbId: 7, rwjb_detail_taskType: '专项任务' },
  ],
  [
    'an approval',
    { type: 6, theNewTaskAssign: task, relationId: 3, status: 1 },
    '/index',
    { workListGo: 'rwjb_sh', hqSjshrId: 3, rwjb_ysh: 'Y' },
  ],
  [
    'photos of a vote',
    { type: 8, relationId: 6, status: 1 },
    '/batch_upload_adjunct?ysc=Y',
    { relationId: 6, taskListId: 1 },
  ],
  ['nothing known', { type: 9 }, '', {}],
])('%s', async (_, item, route, saved) => {
  // The item is spread last, so its type replaces 0 while id 1 stays, which is the taskListId
  // expected for the vote.
  const way = () => openWorkItem({ id: 1, type: 0, content: '', ...item })
  const told = { appType: 'SECURITY_SUNMERE' }
  // A partial match: an empty object for saved accepts whatever else was stored.
  expect(await watchHandover(way, { saved: told })).toMatchObject({ route, saved })
})

test('an archive of a kind that no patrol knows is patrolled without one', async () => {
  const archivesVo = { ...shop, fileCategory: '小区' }
  const way = () => openWorkItem({ id: 1, type: 4, content: '', relationId: 1, archivesVo })
  const { saved } = await watchHandover(way)
  expect(saved.xcdx_map_xcdxObj).toMatchObject({ id: 9, mc: '小面馆' })
  expect(saved.xcdx_map_xcdxObj).not.toHaveProperty('b_type')
})

test('a community, which has no list of them, gets straight to its three-year task', async () => {
  const way = () => openWorkItem({ id: 1, type: 3, content: '', relationId: 6 })
  // Rank 3 is above 2, so the detour through the lists is skipped.
  const seen = await watchHandover(way, { launch: { index_rank: 3 } })
  expect(seen).toMatchObject({ route: '/snxd_detail', saved: { liebiaoid: 6 } })
})

test('a plan that was not uploaded yet stays closed', async () => {
  const { route, saved } = await watchHandover(() => openWorkItem({ id: 1, type: 4, content: '' }))
  expect(told.notices).toEqual(['请到电脑端上传监督检查计划'])
  expect({ route, saved }).toEqual({ route: '', saved: {} })
})
