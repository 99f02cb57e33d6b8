/*
 * Opens messages of the different kinds and compares the route and the values handed to the next
 * screen. watchHandover runs the opening and gives back what it set. Approvals have a table of
 * their own, since their way depends on a reply, which the mocked ask supplies.
 */
import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { openMessage, type Message } from './openMessage'

/**
 * vi.mock is lifted above the imports, so the object its factory uses is made in vi.hoisted; a
 * test changes its rows in place.
 */
const reply = vi.hoisted(() => ({ rows: null as object | null }))
vi.mock('@/common/asking/ask', () => ({ ask: async () => reply }))

const message = { id: 1, title: '', time: '', content: '', status: 2 }
const plan = {
  informationTypeId: 3,
  year: 2024,
  month: 3,
  timeType: 2,
  supervisionExaminePlanDetailId: 8,
  supervisionExamineUnitId: 111,
}
/**
 * openPlan shifts the names: the message's year 2024 becomes years, and its month 3 becomes year.
 */
const march = { years: 2024, year: 3, timeType: 2 }
const approval = { theNewTaskAssignId: 7, approvalRecordId: 9, taskDictionaryId: 2 }

test.each<[string, Partial<Message>, string, object, object]>([
  [
    'a hazard',
    { informationTypeId: 1, patrolTroubleshoot: 40, patrolTroubleshootInfoId: 5 },
    '/yhzz_detail',
    { yh_detail_patrolTroubleshootId: 40, yh_detail_patrolTroubleshootInfoId: 5 },
    {},
  ],
  [
    'a three-year task',
    { informationTypeId: 2, threeYearActionLogId: 6 },
    '/snxd_detail',
    { liebiaoid: 6 },
    {},
  ],
  [
    'a general plan',
    { ...plan, supervisionExamineType: 2 },
    '/jdjc_jcdx',
    { jdjc_jcdx_params: { id: 8, roomId: 111, type: 2 } },
    { time: march },
  ],
  [
    'a random plan',
    { ...plan, supervisionExamineType: 3 },
    '/jdjc_wd',
    {},
    { time: march, jdjc_table_active: { active: 2, jd: 111 } },
  ],
  ['a plan of another kind', { ...plan, supervisionExamineType: 4 }, '', {}, {}],
  ['a task', { informationTypeId: 4, taskAssignId: 7 }, '/ckrw?id=7', { rwjbDwType: 0 }, {}],
  [
    'an emergency',
    { informationTypeId: 6, relationId: 7 },
    '/jjdy_sqzt',
    { jjdy_id: 7, backMessage: 'Y' },
    {},
  ],
  ['a warning', { informationTypeId: 5, relationId: 7 }, '/ckrw?id=7', { rwjbDwType: 0 }, {}],
])('%s opens its own record', async (_, subject, route, saved, launch) => {
  const way = () => openMessage({ informationTypeId: 0, ...message, ...subject })
  // Only the keys that a row names are compared, so further values set on the way don't fail it.
  expect(await watchHandover(way)).toMatchObject({ route, saved, launch })
})

// Status 0 leads to the approval, another status to the task with side 1; without rows nothing
// opens and the route stays empty.
test.each([
  [{ ...approval, status: 0 }, '/rwjb_sh', { rwjbId: 7, hqSjshrId: 9, sh_taskType: '专项任务' }],
  [{ ...approval, status: 1 }, '/ckrw?id=7', { rwjbDwType: 1 }],
  [null, '', {}],
])('an approval with %o', async (rows, route, saved) => {
  reply.rows = rows
  const way = () => openMessage({ ...message, informationTypeId: 7, relationId: 9 })
  expect(await watchHandover(way)).toMatchObject({ route, saved })
})
