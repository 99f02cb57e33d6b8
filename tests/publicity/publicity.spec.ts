// Publicity records: written with their types, shown, changed and deleted; information reports; their figures.
import { activities, newActivity, reportType } from '../../district/world/activities'
import { daysAgo } from '../../district/world/clock'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/**
 * Leaves the form filled in but not saved, so that a test can still refuse, hold or lose the save
 * before it taps 确认. The form has to be open already.
 */
async function write(phone: Phone, text: string) {
  await phone.pick('相机', 'shop.jpg')
  await phone.type(/描述内容/, text)
}

test('a record of two types is written, found in the figures, changed and deleted', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // Empties the world's own array in place, so that the figures start from nothing: the totals of
  // 1 and later 0 then count this test's record alone.
  activities(district.world).length = 0
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  // Confirmed without a type first: that has to end in a notice and leave the choice open, as the
  // two types are then picked in the same place.
  await phone.tap('确定')
  await phone.notice('请选择方式')
  await phone.tap('现场安全宣传')
  await phone.tap('安全培训')
  await phone.tap('确定')
  await write(phone, '给商户讲解灭火器')
  await phone.type('主题', '消防开放日')
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('吴桂芳')
  await phone.tap('确定')
  // Refuses one save. The second tap on 确认 sends the same form again, and what was filled in must
  // have survived the refusal.
  district.reply('/partroInspection/deloymentSave', { code: 500 }, 1)
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.tap('确认')
  await phone.sees('信息报送')
  // Opening the form already posts to this path, before there is a title. Requests that carry a
  // title are the saves: the refused one and the one that was accepted.
  const sent = district.sent('/partroInspection/deloymentSave').filter(({ form }) => form.title)
  expect(sent).toHaveLength(2)
  // Two chosen types travel as one field, joined by a comma; the tests below that open the form
  // with 1052 alone stand for a single type.
  expect(sent[1]!.form).toMatchObject({ deployId: '1052,1057', theme: '消防开放日', number: '2' })
  // Tasks are asked for on behalf of the record behind the form, so its id must be known by then.
  // An empty or undefined id has no digit and fails here.
  for (const { query } of district.sent('/partroInspection/selectTask'))
    expect(query.patrolTroubleshootId).toMatch(/\d/)

  await phone.tap('切换')
  await phone.sees(/总数\s*1\s*次/)
  await phone.tap(/^社区本级/)
  await phone.sees('桥头社区宣传部署')
  await phone.tap(/^李明/)
  await phone.tap(/消防开放日/)
  await phone.sees('社区-吴桂芳')
  // The edit touches 受众 alone. The participant chosen when the record was written is looked for
  // again afterwards, because saving a change must not drop what was left as it was.
  await phone.tap('编辑')
  await phone.type('受众', '沿街商户')
  await phone.tap('确认')
  await phone.sees('受众-沿街商户')
  await phone.sees('社区-吴桂芳')
  await phone.tap('删除')
  await phone.tap('确定')
  // This waits until the list is empty, so the deletion is through before the way back leads to
  // the figures, which must then show 0.
  await expect(page.locator('main li button')).toHaveCount(0)
  await phone.back()
  await phone.sees(/总数\s*0\s*次/)
})

test('a record for a task is stored once, however often its link is refused', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const task = district.world.threeYearTasks.find(({ unit }) => unit === 111)!
  // Opens the form with its type given and the task's id in the phone's storage. The last line of
  // the test expects that id to be gone once the link is made.
  await phone.open('/xcbs_add', {
    launch: { xcbslistid: '1052' },
    saved: { threeYearActionLogId: task.id },
  })
  await write(phone, '专项培训')
  const link = '/ThreeYearsController/completeThreeYearAction'
  // The record itself is saved while its link to the task is refused once. What remains to be done
  // waits under 待上传 and is sent from there.
  district.reply(link, { code: 500, msg: '忙' }, 1)
  await phone.tap('确认')
  await phone.sees('三年行动任务的关联：忙')
  await phone.choose('确定')
  await phone.tap('我')
  await phone.tap('待上传')
  await phone.tap('立即上传')
  // The upload goes on after the tap, so the task is polled until the record stands in it;
  // settling afterwards gives a surplus request time to show up.
  await expect.poll(() => task.records.length).toBe(1)
  await phone.settles()
  const saves = district.sent('/partroInspection/deloymentSave').filter(({ form }) => form.title)
  // One save and two links: the link was refused on 确认 and accepted on 立即上传, and the second
  // attempt did not save the record again.
  expect([saves.length, district.sent(link).length]).toEqual([1, 2])
  expect(await phone.saved('threeYearActionLogId')).toBeNull()
})

test('special tasks can be chosen also where the record behind the form was refused at first', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  // Must be in place before the form opens, since opening it is what asks for the record. The tap
  // on 专项任务 then has to get one after all.
  district.reply('/partroInspection/deloymentSave', { code: 500, msg: '系统忙' }, 1)
  await phone.open('/xcbs_add', { launch: { xcbslistid: '1052' } })
  await phone.notice('系统忙')
  await phone.tap('专项任务')
  await phone.sees('安全生产百日攻坚行动')
})

test('whoever leaves while a record is being saved begins another one', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('安全培训')
  await phone.tap('确定')
  await write(phone, '第一场培训')
  // Lets the request that the form makes on opening finish first, so that the hold set next
  // catches the save and not that one.
  await phone.settles()
  const release = district.hold('/partroInspection/deloymentSave')
  await phone.tap('确认')
  await phone.waits('正在加载')
  await phone.back()
  await phone.tap('安全培训')
  await phone.tap('确定')
  // The first save is answered while the second form is already open. Its late answer must neither
  // close that form nor empty it, as the second text is written and saved right after.
  release()
  await write(phone, '第二场培训')
  await phone.tap('确认')
  await phone.sees('风险研判')
  // Both texts have to be in the list: had the second form taken over the record of the first, one
  // of them would be missing.
  await phone.open('/xcbs_list')
  await phone.sees('第一场培训')
  await phone.sees('第二场培训')
})

test('what is written over a record that may have arrived does not take its place', async ({
  phone,
  district,
}) => {
  const save = '/partroInspection/deloymentSave'
  await phone.signIn('grid worker')
  await phone.open('/xcbs_add', { launch: { xcbslistid: '1052' } })
  await write(phone, '第一场培训')
  // The answer to the save gets lost and the phone is offline until it is told otherwise, so the
  // app can't tell whether the record exists.
  await phone.losesAnswer(save, { offline: true })
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.online()
  // With this path failing, the reload brings the draft back. Where the record can be looked up,
  // as in the test of the long record below, the draft is dropped instead.
  district.status('/partroInspection/deploymentDec', 502)
  await phone.reload()
  await phone.sees('已恢复上次未提交的内容')
  await phone.type(/描述内容/, '第二场培训')
  await phone.tap('确认')
  // The draft now holds another text than the one that was sent, and the user is asked before it
  // goes out. Saying yes has to make a second record.
  await phone.choose('再次提交')
  await phone.notice('保存成功')
  const texts = activities(district.world).map(({ text }) => text)
  // The world holds other records too, so this asks that both texts be among them, not that they
  // be the only ones.
  expect(texts).toEqual(expect.arrayContaining(['第一场培训', '第二场培训']))
})

test('names that were typed belong to the record that is saved, whatever came between', async ({
  phone,
  district,
}) => {
  const begin = async () => {
    await phone.tap('安全培训')
    await phone.tap('确定')
  }
  // Types a name that is not in the list of people and confirms it. Settling at the end lets the
  // request that stores the name finish before the next step changes what the server does.
  const bring = async (name: string) => {
    await phone.tap('社区')
    await phone.type('其他人员', name)
    await phone.tap('确定')
    await phone.sees(name)
    await phone.settles()
  }
  const saves = '/partroInspection/deloymentSave'
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  // Set before the form opens, so the request for the record behind it hangs. The list of people
  // is tapped while no id is known yet and has to wait, or the typed name would belong to no
  // record.
  const release = district.hold(saves)
  await begin()
  await phone.tap('参加人员')
  await phone.waits()
  release()
  await bring('王工')
  await write(phone, '给商户讲解灭火器')
  // The refused save leaves the first form behind with 王工 in it; going back and beginning again is
  // what comes between the two names.
  district.reply(saves, { code: 500 }, 1)
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.back()
  await begin()
  // The name typed earlier stands where 参加人员 stood before, so tapping it opens the list once more.
  // That it can be tapped shows it outlived the first form.
  await phone.tap('王工')
  await bring('赵工')
  await phone.tap('确认')
  await phone.sees('信息报送')
  const saved = district.sent(saves).at(-1)!.form
  // Either order of the two names will do; what counts is that one save carries both.
  expect(saved.userInfoVos).toMatch(/王工.*赵工|赵工.*王工/)
  const names = district.sent('/Xx/insertPersonnelLevel').map(({ query }) => query)
  // Each name was stored by a request of its own, one before and one after the form was left. Both
  // must carry the id of the record that was finally saved, not that of an abandoned one.
  expect(names.map((one) => one.patrolTroubleshootId)).toEqual(
    Array(2).fill(saved.patrolTroubleshootId),
  )
})

test('the leader of a section stands among the departments, as in the list of people', async ({
  phone,
  district,
}) => {
  // Picked by unit and post, not by name, so the test needs somebody in unit 119 whose post
  // contains 主任.
  const leader = district.world.people.find(({ unit, post }) => unit === 119 && /主任/.test(post))!
  await phone.signIn('grid worker')
  await phone.open('/xcbs_add', { launch: { xcbslistid: '1052', allid: leader.id } })
  // Nothing but white space may stand between the heading and the name, so the test fails if the
  // leader is listed under another heading or after somebody else.
  await phone.sees(new RegExp(`街道部门\\s*${leader.name}`))
})

test('what is missing is told while a photo is still on its way, and a photo that never comes too', async ({
  phone,
  district,
}) => {
  const photos = '/partroInspection/uploadImg'
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('安全培训')
  await phone.tap('确定')
  // Keeps the photo under way while the form is confirmed without a text. The missing text has to
  // be told at once and not after the upload.
  const release = district.hold(photos)
  await phone.pick('相机', 'shop.jpg')
  await phone.tap('确认')
  await phone.sees('请输入内容')
  await phone.choose('确定')
  await phone.type(/描述内容/, '给商户讲解灭火器')
  // From here on uploads fail. The second tap waits for the photo, and after the release it has to
  // offer a way on without it.
  district.status(photos, 502)
  await phone.tap('确认')
  await phone.waits('正在上传...')
  release()
  // Going on without the file leaves a form with no picture at all, so the rule that one is needed
  // applies again and nothing is saved.
  await phone.choose('不带这些文件保存')
  await phone.sees('请添加图片或上传视频')
})

test('an information report needs its type, is stored once though the answer was lost, and is read as sent', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('信息报送')
  await phone.type(/描述内容/, '河边护栏被撞断')
  await phone.tap('确认')
  await phone.sees('请选择方式')
  await phone.tap('确定')
  await phone.tap('突发事件')
  // The phone stays online here, unlike in the next test: the app has to find out by itself that
  // the report arrived, and goes on to the home screen without a question.
  await phone.losesAnswer('/Information/submission')
  await phone.tap('确认')
  await phone.sees('风险研判')
  // One request in all, so the lost answer was not made good by sending the report a second time.
  expect(district.sent('/Information/submission')).toHaveLength(1)
  await phone.open('/xcbs_list')
  await phone.tap(/河边护栏被撞断/)
  await phone.sees('信息报送-突发事件')
})

test('an information report that has arrived does not come back as one that was not sent', async ({
  phone,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('信息报送')
  await phone.tap('突发事件')
  await phone.type(/描述内容/, '河边护栏被撞断')
  // Offline right after sending, the app can't look the report up, and so it first tells of a
  // failure. The reload with a network is where it finds the report and lets go of the draft.
  await phone.losesAnswer('/Information/submission', { offline: true })
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.online()
  await phone.reload()
  await phone.notice('上次提交的内容已经保存')
  await phone.doesNotSee('河边护栏被撞断')
})

test('a long publicity record that has arrived is known by the 500 characters that were sent', async ({
  phone,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/xcbs_add', { launch: { xcbslistid: '1052' } })
  await phone.pick('相机', 'shop.jpg')
  // Six characters 83 times make 498, so two are left up to the limit of 500. Dictated text then
  // runs over it and brings the notice.
  await phone.page.getByPlaceholder(/描述内容/).fill('讲解灭火器。'.repeat(83))
  await phone.speak()
  await phone.tap('转文字')
  await phone.notice('文字限制在500字以内!')
  await phone.losesAnswer('/partroInspection/deloymentSave', { offline: true })
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.online()
  await phone.reload()
  // The stored record holds the shortened text. A comparison with anything longer would not find
  // it, and the draft would come back after the reload.
  await phone.notice('上次提交的内容已经保存')
  await phone.doesNotSee('讲解灭火器')
})

test('the types of reports that were refused are asked for again by the tap that needs one', async ({
  phone,
  district,
}) => {
  const path = '/Information/getDictionariesList'
  await phone.signIn('grid worker')
  district.reply(path, { code: 500, msg: '系统忙' }, 1)
  await phone.open('/infobaosong')
  await phone.notice('系统忙')
  await phone.type(/描述内容/, '河边护栏被撞断')
  // Set after the first request was refused, so it catches the one that the tap on 确认 makes. The
  // tap has to wait for the types and then ask for one.
  const release = district.hold(path)
  await phone.tap('确认')
  await phone.waits()
  release()
  await phone.sees('请选择方式')
  await phone.choose('确定')
  await phone.tap('突发事件')
  await phone.tap('确认')
  await expect.poll(() => district.sent('/Information/submission')).toHaveLength(1)
})

const report = '河边护栏被撞断'
/**
 * Brings a report to the point where 确认 would send it. It settles at the end, so that failures set
 * afterwards meet the sending and not the requests of the form.
 */
async function writeReport(phone: Phone) {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('信息报送')
  await phone.tap('突发事件')
  await phone.type(/描述内容/, report)
  await phone.settles()
}

test('an earlier report of the same words is not taken for one that never arrived', async ({
  phone,
  district,
}) => {
  const { id } = district.world.person('grid worker')
  // Same person, same type, same text and today's date: by its content this report can't be told
  // from the one written below.
  const earlier = { information: 1, types: [reportType], text: report, time: daysAgo(0) }
  activities(district.world).push({ ...newActivity(1, id), ...earlier })
  // The list is refused once, before the form is used, so the app may not have learnt that an
  // equal report was there already. Finding one later then proves nothing.
  district.reply('/partroInspection/deploymentList', { code: 500, msg: '忙' }, 1)
  await writeReport(phone)
  district.status('/Information/submission', 502)
  await phone.tap('确认')
  // The failure has to be told. Taking the earlier report for the new one would bring a success
  // here, and the new one would be lost.
  await phone.notice('上传失败！')
})

test('whoever sends a report again is asked where nobody tells what has arrived', async ({
  phone,
  district,
}) => {
  await writeReport(phone)
  await phone.losesAnswer('/Information/submission', { offline: true })
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.online()
  // Given without a number of times, so the lookup keeps being refused. The network is back, but
  // the app can't learn whether the first sending arrived and has to leave the decision to the
  // user.
  district.reply('/Information/selectInformationById', { code: 500, msg: '忙' })
  await phone.tap('确认')
  await phone.sees('可能已经送达')
})

test('nobody is asked about an information report as long as no network reaches the phone', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('信息报送')
  await phone.tap('突发事件')
  await phone.type(/描述内容/, '河边护栏被撞断')
  await phone.settles()
  // No request gets through from here on. The second tap has to end in the network notice: asking
  // whether to send again would make no sense while nothing can be sent.
  district.down()
  await phone.tap('确认')
  await phone.notice('上传失败！')
  await phone.tap('确认')
  await phone.notice('网络异常!')
  await phone.doesNotSee('再次提交')
})

test('a search asks for the same again when a record behind it was changed', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  await phone.tap('安全培训')
  await phone.tap('确定')
  await write(phone, '讲解灭火器')
  await phone.tap('确认')
  await phone.tap('切换')
  await phone.tap('搜索')
  await phone.type(/^请输入业务类别/, '灭火器')
  await phone.tap('搜索')
  // The row shows type and text as long as there is no theme. With one it reads 消防开放日：讲解灭火器, which
  // tells below whether the search was asked anew.
  await phone.tap(/^\[安全培训\]讲解灭火器/)
  await phone.tap('编辑')
  await phone.type('主题', '消防开放日')
  await phone.tap('确认')
  await phone.sees('主题-消防开放日')
  await phone.back()
  await phone.sees('消防开放日：讲解灭火器')
  // The results are fresh, but the word that was searched for must still stand in its field.
  await expect(phone.page.getByPlaceholder(/^请输入业务类别/)).toHaveValue('灭火器')
})

test('whoever corrects a record stays among those who took part, and closing their list changes nothing', async ({
  phone,
  district,
}) => {
  const { world } = district
  const maker = world.person('grid worker').id
  const { id: user, unit, name } = world.person('community leader')
  const record = activities(world).find((one) => one.user === maker && !one.information)!
  // The user who edits is made the one participant, so the name in the saved form can come from
  // nowhere but this entry.
  record.people = [{ unit, level: 2, name, team: null, user }]
  await phone.signIn('community leader')
  await phone.open('/xcbs_edit', { launch: { todetail: { id: record.id } } })
  await phone.tap(name)
  await phone.tap('社区')
  await phone.tap('彭慧')
  await phone.type('其他人员', '王工')
  // Closes the list instead of confirming it: the person who was tapped and the name that was
  // typed both have to be forgotten.
  await phone.tap('关闭')
  await phone.doesNotSee('彭慧')
  await phone.type('主题', '消防开放日')
  await phone.tap('确认')
  await phone.notice('保存成功')
  expect(record.theme).toBe('消防开放日')
  const [saved] = district.sent('/partroInspection/deloymentupdate')
  expect(saved!.form.userInfoVos).toContain(name)
  // Typed names are stored by a request of their own. As the list was closed, none may have been
  // sent, even though the record was saved afterwards.
  expect(district.sent('/Xx/insertPersonnelLevel')).toEqual([])
})
