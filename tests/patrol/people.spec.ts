// Who and what a patrol is about: its people, its special tasks, and those who take a hazard over.
import { commonPoints } from '../../district/patrol/commonPoints'
import type { District } from '../../district/server'
import { newHazard, newInspection } from '../../district/world/inspections'
import { factsOf } from '../../src/archives/kinds'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const register = '/Xx/insertPersonnelLevel'

/**
 * Opens the patrol of the first shop; entries in more win over the archive's facts, as they are
 * spread last. 已检查 appears with the check list, so only then is the last inspection of the world
 * the one just begun. The user must have signed in before.
 */
async function startPatrol(phone: Phone, { world }: District, more: Record<string, unknown> = {}) {
  const { kind, record } = world.archives.find(({ kind }) => kind === 'jxmd')!
  const object = { ...factsOf(kind, record), b_type: kind, ...more }
  await phone.open('/feiguding', { saved: { xcdx_map_xcdxObj: object } })
  await phone.sees('已检查')
  return world.inspections.at(-1)!
}

/**
 * Nothing saved reads as an empty object, so a check fails on the missing names and not in the
 * parser.
 */
const team = async (phone: Phone) => JSON.parse((await phone.saved('param_fgd')) ?? '{}')

test('people and tasks are chosen once there is an object to patrol', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  // Its tasks are known from then on.
  await startPatrol(phone, district)
  // The lists have to be in before the object is dropped; a field that then refuses does so for
  // lack of the object alone.
  await phone.settles()
  await phone.open('/non_fixed_point', { saved: { xcdx_map_xcdxObj: '' } })
  for (const field of ['参加人员', '专项任务']) {
    await phone.tap(field)
    await phone.notice('请先选择巡查对象!')
    // Both fields raise the same words, so the first notice has to be gone or it would pass for
    // the second.
    await expect(phone.page.getByRole('alert')).toHaveCount(0)
  }
})

test('colleagues are tapped, others typed, and all of them are still there later', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const inspection = await startPatrol(phone, district)
  await phone.tap('参加人员')
  await phone.tap('街道/部门')
  await phone.tap('林秀英')
  await phone.tap('马超')
  await expect(phone.page.getByLabel('人数')).toHaveValue('2')
  // The comma divides people: this is two, 电工:张三 and 李四. Half-width marks are turned into
  // full-width ones, as a plain colon and a plain comma serve as dividers in what is sent and
  // saved.
  await phone.type('其他人员', '电工:张三,李四')
  await phone.sees('电工：张三，李四')
  // A call ends the client in the middle: what was tapped is not lost.
  expect(await team(phone)).toMatchObject({ Street: ['林秀英', '马超'], personnum: 2 })
  await phone.type('搜索', '周')
  await phone.tap('周建国')
  await phone.tap('确定')
  // Two tapped, two typed and 周建国 make five. He was tapped last but is named first.
  await phone.sees('周建国等5人')
  await phone.settles()
  // Only the typed people are registered, in one request: a colon stands between two people and
  // three commas between the fields of one.
  expect(district.sent(register).map(({ query }) => query)).toEqual([
    {
      patrolTroubleshootId: `${inspection.id}`,
      newUserInfoVos: '1,,,电工：张三:1,,,李四',
      type: '0',
      userId: `${inspection.user}`,
    },
  ])

  await phone.reload()
  await phone.tap('周建国等5人')
  await phone.tap('去掉马超')
  await phone.tap('去掉李四')
  // Each tap has counted already, so the back key has nothing to discard.
  await phone.back()
  await phone.sees('周建国等3人')
  const { personnel, ...chosen } = await team(phone)
  // Five less two. Streets holds tapped and typed names alike, while commonPersonnelText has just
  // the typed one that is left.
  expect(chosen).toMatchObject({
    Districts: '周建国',
    Streets: '林秀英,电工：张三',
    commonPersonnelText: ['null,,,1,,,电工：张三,,,null,,,null'],
    personnum: 3,
  })
  expect(personnel).toHaveLength(3)
})

test('somebody who was typed is on the list from then on, and counts once', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await startPatrol(phone, district)
  // Most editions write their numbers as texts.
  district.reply(register, { code: 0, rows: ['9001'] })
  await phone.tap('参加人员')
  await phone.tap('街道/部门')
  await phone.type('其他人员', '张三')
  await phone.tap('确定')
  await phone.settles()

  // The list now has the person typed before, under the id that registering gave him. It is
  // replaced only after that has settled, so he was typed while not yet on it.
  const dePartMent = [{ id: '9001', username: '张三', lev: '1', dwid: '11', teamUser: null }]
  const offer = { lev: '2', levs: '3', fid: '11', isxiaoqu: '0', dePartMent }
  district.reply('/partroInspection/deploymentChoosePeople', { code: 200, rows: offer })
  await phone.tap('张三')
  await phone.tap('街道/部门')
  // Being pressed shows that the typed and the listed person were taken for one; exact keeps out
  // the button that removes him. One tap must then leave nobody.
  const listed = phone.page.getByRole('button', { name: '张三', exact: true, pressed: true })
  await listed.tap()
  await phone.tap('关闭')
  await phone.sees('参加人员')
  expect(await team(phone)).toMatchObject({ Streets: '', personnel: [] })
})

test('a task with experts asks how many come, and is reported only while it is chosen', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const experts = async () => [await phone.launch('zjfwdy'), await phone.launch('cdzj')]
  const answer = (name: string) => phone.choose(name)
  const group = district.world.assignments.find(({ name }) => name === '安全生产百日攻坚行动')!
  await phone.signIn('grid worker')
  // Asked for ahead, in vain.
  district.status('/partroInspection/selectTask', 502, 1)
  await startPatrol(phone, district)

  // The early request failed, so opening the field has to ask again.
  await phone.tap('专项任务')
  await phone.tap(group.name)
  await phone.tap('企业自查督导')
  await phone.tap('专家服务')
  // Closes the question alone, not the list below it.
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: '去掉专家服务' })).toBeHidden()
  await phone.tap('专家服务')
  // Confirming without a figure must not close the question, as the field is filled in right
  // after; 03 then counts as 3.
  await answer('确定')
  await phone.type('出动专家(人次):', '03')
  await answer('确定')
  await phone.tap('确定')
  await phone.sees('专家服务等2项')
  expect(await experts()).toEqual(['2', '3'])
  const [first, second] = group.parts
  expect(await team(phone)).toMatchObject({
    renwuchuan: `${group.id},,${first!.id},${second!.id}`,
    zhuanname: group.name,
    juname: '专家服务,企业自查督导',
  })

  // Unlike the people, tasks wait for 确定: taking one out and leaving by 关闭 changes nothing, and
  // only the second time round are both values removed.
  await phone.reload()
  await phone.tap('专家服务等2项')
  await phone.tap('去掉专家服务')
  await phone.tap('关闭')
  expect(await experts()).toEqual(['2', '3'])
  await phone.tap('专家服务等2项')
  await phone.tap('去掉专家服务')
  await phone.tap('确定')
  await phone.sees('企业自查督导')
  expect(await experts()).toEqual([null, null])
})

test('the people last loaded can be chosen without a network', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  await startPatrol(phone, district)
  await phone.tap('参加人员')
  // Opening the list once is enough to keep it for later.
  await phone.tap('关闭')
  await phone.offline()
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('彭慧')
  await phone.tap('确定')
  await phone.sees('彭慧')
  expect(await team(phone)).toMatchObject({ communitys: '彭慧', personnum: 1 })
})

test('the object is kept at hand, and its address corrected', async ({ phone, district }) => {
  await phone.signIn('Ostrin worker')
  await startPatrol(phone, district, { s_type_mc: '小餐饮场所', mc: '老街坊面馆' })
  await phone.tap('小餐饮场所-老街坊面馆')
  await phone.tap('设为常用')
  await phone.sees('取消常用')
  expect(commonPoints(district.world)).toHaveLength(1)
  await phone.type('地址', '桥头路14号')
  await phone.settles()
  // The saved copy of the object has to follow the typed address, since a patrol is opened from
  // that copy.
  expect(JSON.parse((await phone.saved('xcdx_map_xcdxObj'))!).address).toBe('桥头路14号')
})

test('a hazard goes to one section and one community, each with one person', async ({
  phone,
  district,
}) => {
  const { world } = district
  await phone.signIn('grid worker')
  const { id: user, unit } = world.person('grid worker')
  const place = { name: '老街坊面馆', address: '桥头路12号', position: '' }
  const item = {
    id: world.newId(),
    question: 1,
    standard: 0 as const,
    name: '通道',
    answer: 1 as const,
  }
  const inspection = newInspection(world.newId, {
    ...place,
    kind: 'jxmd',
    unit,
    user,
    items: [item],
  })
  const receivers = [{ unit: 21, user: world.person('department inspector').id }]
  const hazard = { item: item.id, disposition: 105 as const, receivers }
  world.inspections.push(inspection)
  world.hazards.push(newHazard(world.newId, inspection, hazard))
  await phone.open('/trouble_list', { saved: { patrolTroubleshootId: inspection.id } })

  await phone.tap(/接收单位/)
  await phone.sees('应急管理局 王海涛')
  await phone.tap('曹阳')
  await phone.tap('社区')
  await phone.tap('河湾社区')
  await phone.tap('确定')
  await phone.settles()
  const [caoyang] = world.people.filter(({ name }) => name === '曹阳')
  const sent = district.sent('/partroInspection/saveDangerType').at(-1)!
  // Tapping 曹阳 puts section 22 in the place of 21. Each receiver is unit, comma, person; nobody
  // was tapped for community 112, so nothing follows its comma.
  expect(sent.query).toMatchObject({ type: '105', yhPeople: `22,${caoyang!.id};112,` })
})

test('people and tasks are chosen also where the backend leaves lists out', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const person = { dwid: 11, lev: 1, username: '林秀英', teamUser: 2, id: 7 }
  const rows = { lev: 2, levs: 0, fid: 1, isxiaoqu: 0, dePartMent: null, street: [person] }
  // Replies are set before the patrol starts, since lists are asked for ahead. Here ids are
  // numbers, and people come under street while dePartMent is null.
  district.reply('/partroInspection/deploymentChoosePeople', { code: 200, rows })
  const tasks = [
    { id: 1, name: '汛期', list: null },
    { id: 2, name: '冬春', list: [{ id: 3, name: '用电' }] },
  ]
  district.reply('/partroInspection/selectTask', { code: 200, rows: { task: tasks, task1: null } })
  await startPatrol(phone, district)
  await phone.tap('参加人员')
  await phone.tap('街道/部门')
  await phone.tap('林秀英')
  // A new figure takes the place of the old one.
  await phone.tap('人数')
  await phone.settles()
  // Typed key by key: filling the field would clear it by itself, and an old 1 that stays in
  // front, making 15, would go unnoticed.
  await phone.page.keyboard.type('5')
  await expect(phone.page.getByLabel('人数')).toHaveValue('5')
  await phone.tap('确定')
  await phone.tap('专项任务')
  await phone.tap('冬春')
  await phone.tap('用电')
  await phone.tap('确定')
  await phone.sees('用电')
})
