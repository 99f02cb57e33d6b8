import { expect, test } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { followApproval, followTask, openApproval, openTask, taskListLinks } from './open'

/** What the issuing side and a score leave. */
const left = {
  saved: { rwjbDwType: 1, ckrw_dwid: 12, isPfjg: 'Y', rwjb_sx_params: {}, rwjb_ysh: 'Y' },
}

test('a received task opens as received, with the own receipt', async () => {
  const seen = await watchHandover(() => openTask({ id: 7, side: 0 }), left)
  expect(seen.route).toBe('/ckrw?id=7')
  expect(seen.saved).toEqual({ rwjbDwType: 0, rwjb_sx_params: {}, rwjb_ysh: 'Y' })
})

test('an approval from a message has no side', async () => {
  const { saved } = await watchHandover(
    () => openApproval({ task: 7, kind: '会议通知', record: 3 }),
    left,
  )
  expect(saved).toMatchObject({ rwjbId: 7, sh_taskType: '会议通知', hqSjshrId: 3 })
  expect(saved).not.toHaveProperty('rwjbDwType')
  expect(saved).not.toHaveProperty('ckrw_dwid')
})

const special = { id: 7, taskDictionaryId: 2, taskName: '防汛' }
const meeting = { id: 7, taskDictionaryId: 1, taskName: '例会' }
test.each([
  ['a special task to read', () => followTask(special), '/table_list', 0],
  ['a notice to read', () => followTask(meeting), '/table_listhree', 0],
  ['a notice to approve', () => followApproval(meeting, 3, false), '/rwjb_sh', undefined],
  ['an approved notice', () => followApproval(meeting, 3, true), '/table_listhree', 1],
])('the work list leads to %s by way of the task list', async (_, follow, route, side) => {
  const seen = await watchHandover(async () => {
    await follow()
    await taskListLinks[localStorage.getItem('workListGo') as 'rwjb_sh' | 'rwjb_detail']()
  }, left)
  expect(seen.route).toBe(route)
  expect(seen.saved).toMatchObject({ rwjbId: 7 })
  expect(seen.saved.rwjbDwType).toBe(side)
})
