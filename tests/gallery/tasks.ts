// Pictures of the assigned tasks.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

/** Opens what a message is about. */
const read =
  (text: string, at: 'top' | 'end' = 'top') =>
  async (phone: Phone) => {
    await phone.open('/message')
    await phone.page.getByRole('button', { name: text }).first().tap()
    await phone.settles()
    // Without a task there was nothing to show at first.
    await phone.page.getByRole('alert').first().waitFor({ state: 'hidden' })
    if (at === 'end')
      await phone.page.locator('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
  }

/** Opens the table of a task that the user's unit has given out, and goes on from there. */
const openIssued =
  (task: string, ...taps: (string | RegExp)[]) =>
  async (phone: Phone) => {
    await phone.open('/rwjb_list')
    for (const text of [task, ...taps]) {
      await phone.settles()
      await phone.page.getByRole('button', { name: text }).first().tap()
    }
  }
const campaign = '安全生产百日攻坚行动'

/** What only other programs of the host open: a part of the task whose grid was looked at. */
const openPart = (path: string) => async (phone: Phone) => {
  await openIssued(campaign, '街道', '桥头社区 专家服务')(phone)
  const rwjb_taskSpecialId = await phone.saved('taskSpecialId')
  const rwjb_theNewTaskAssignId = await phone.saved('theNewTaskAssignId')
  await phone.open(path, { saved: { rwjb_taskSpecialId, rwjb_theNewTaskAssignId } })
}

export default [
  { path: '/rwjb_list' },
  { path: '/rwjb_list', title: 'filter', after: (phone: Phone) => phone.tap('筛选') },
  { path: '/rwjb_list', title: 'issued', as: 'street worker', after: (phone) => phone.tap('切换') },
  { path: '/ckrw', after: read('第一季度安全生产例会') },
  { path: '/ckrw', title: 'answered', after: read('网格员月度例会', 'end') },
  { path: '/ckrw', title: 'special task', after: read('冬春火灾防控专项检查') },
  {
    path: '/ckrw',
    title: 'approved',
    as: 'district leader',
    after: read('冬春火灾防控专项检查', 'end'),
  },
  { path: '/rwjb_sh', as: 'section inspector', after: read('春季森林防火工作会') },
  {
    path: '/rwjb_sh',
    title: 'opinion',
    as: 'district leader',
    after: read('地下空间消防安全整治', 'end'),
  },
  { path: '/table_list', as: 'district leader', after: openIssued(campaign, '街道') },
  { path: '/table_listhree', as: 'district leader', after: openIssued('安全生产例会', '街道') },
  { path: '/cqDetail', as: 'district leader', after: openIssued(campaign, /红色/) },
  {
    path: '/gzzj',
    as: 'district leader',
    after: openIssued(campaign, '街道', '桥头社区 专家服务'),
  },
  {
    path: '/rwzjxq',
    as: 'district leader',
    after: openIssued(campaign, '街道', '桥头社区 专家服务', /台账已更新|日常巡查/),
  },
  { path: '/list_rwzj', as: 'district leader', after: openPart('/list_rwzj') },
  { path: '/table_listtwo', as: 'district leader', after: openPart('/table_listtwo') },
] satisfies Picture[]
