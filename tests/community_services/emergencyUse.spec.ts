// The maintenance fund in an emergency: a request, the steps that it takes, and its end.
import { emergenciesOf } from '../../district/world/emergencies'
import type {
  EmergencySubmission,
  StepSubmission,
} from '../../src/community_services/emergencyForm'
import { expect, test } from '../fixtures'

/**
 * Raises the request itself. Its steps are recorded and changed under the two paths below, and the
 * tests count the requests to each to prove that nothing is sent twice.
 */
const raise = '/emergencyUse/addEmergencyUse'
const record = '/emergencyUse/addEmergencyUseRecord'
const change = '/emergencyUse/editEmergencyUseRecord'
/**
 * One text names the description in both forms, that of a request and that of a step.
 */
const field = '请输入描述内容(500字以内)'

test('a request is raised while its photo travels, outlasts a refusal and the page', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/jjdy_list')
  await phone.tap('新增')
  // An empty request is stopped by the form. The dialog has to be closed before the form can be
  // used again.
  await phone.tap('上报')
  await phone.sees('情况说明未填写')
  await phone.choose('确定')
  // Held until arrive(). This keeps the photo on its way while the rest is filled in, the page is
  // reloaded and 上报 is tapped.
  const arrive = district.hold('/emergencyUse/uploadFile')
  await phone.tap('添加图片或视频')
  await phone.pick('拍照', 'shop.jpg')
  await phone.type(field, '水管爆裂')
  await phone.type('具体位置', '云栖苑8栋')
  // The photo goes out again, and is held.
  await phone.page.reload()
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('上报')
  await phone.waits('正在上传...')
  // The tap is remembered, but the request can't go out yet: it names the photo by an id that only
  // the finished upload brings.
  expect(district.sent(raise)).toEqual([])
  // Set before the photo arrives, because the waiting request goes out by itself right after that
  // and has to meet this refusal.
  district.reply(raise, { code: 500, msg: '系统维护中' }, 1)
  arrive()
  await phone.notice('系统维护中')
  await phone.tap('上报')
  await phone.sees(/水管爆裂[^]*处理中/)
  const [refused, sent] = district.sent(raise).map(({ json }) => json as EmergencySubmission)
  // The second try repeats the first in every field, the id of the photo included, so nothing was
  // uploaded or made up anew for it.
  expect(sent).toEqual(refused)
  expect(sent).toMatchObject({ address: '云栖苑8栋', content: '水管爆裂' })
  expect(sent!.fileList).toEqual([{ id: expect.any(Number) }])

  // What was sent does not come back.
  await phone.tap('新增')
  // The counter of the description stands at zero, so the new form is empty.
  await phone.sees('0/500')

  // One whose answer was lost is not raised twice.
  await phone.type(field, '路面塌陷')
  await phone.tap('添加图片或视频')
  await phone.pick('拍照', 'shop.jpg')
  // The answer is lost, not the request. The app has to find out that the request exists and show
  // it in the list, instead of sending it again.
  await phone.losesAnswer(raise)
  await phone.tap('上报')
  await phone.sees(/路面塌陷[^]*处理中/)
  // The refused one, its repetition, and this one: a repeated 路面塌陷 would make four.
  expect(district.sent(raise)).toHaveLength(3)

  // Whoever doesn't wait for the answer finds it in the list all the same.
  await phone.tap('新增')
  await phone.type(field, '围墙倾斜')
  await phone.tap('添加图片或视频')
  await phone.pick('拍照', 'shop.jpg')
  // Lets the photo finish first, so that only the request itself is still open when the user
  // leaves.
  await phone.settles()
  const answer = district.hold(raise)
  await phone.tap('上报')
  await phone.waits()
  await phone.back()
  await phone.sees('路面塌陷')
  answer()
  await phone.sees('围墙倾斜')
})

test('a photo keeps the number that it was stored under, however long that is', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/jjdy_list')
  await phone.tap('新增')
  // Written as text, because the number is above 9007199254740991, up to which JavaScript holds
  // whole numbers exactly. Parsed as a number, 12345678901234833 would become 12345678901234832
  // and name another file.
  const body = '{"code":0,"rows":[{"id":12345678901234833,"path":"/upload/1.jpg"}]}'
  await phone.page.route('**/emergencyUse/uploadFile/**', (route) => route.fulfill({ body }))
  await phone.type(field, '水管爆裂')
  await phone.type('具体位置', '云栖苑8栋')
  await phone.tap('添加图片或视频')
  await phone.pick('拍照', 'shop.jpg')
  await phone.tap('上报')
  // A long id goes out as a string with all its digits. The ids in the first test are short enough
  // to stay numbers.
  await expect
    .poll(() => district.sent(raise).map(({ json }) => (json as EmergencySubmission).fileList))
    .toEqual([[{ id: '12345678901234833' }]])
})

test('a spoken request is understood after the first try', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  await phone.open('/jjdy_xzjjdy')
  await phone.speak()
  await phone.tap('添加图片或视频')
  await phone.pick('上传视频', 'street.webm')
  // Too early: the speech has not become text yet, so the form still counts as empty.
  await phone.tap('上报')
  await phone.sees('情况说明未填写')
  // The text arrives while the dialog is open. After it the same button is enough, with nothing
  // spoken or typed again.
  await phone.settles()
  await phone.choose('确定')
  await phone.tap('上报')
  await phone.sees('处理中')
  const [sent] = district.sent(raise)
  expect((sent!.json as EmergencySubmission).content).toMatch(/.{5,}/)
  // The recording only served to get the text. It isn't sent along with a request, unlike the
  // voice note of a step below.
  expect(sent!.files).toEqual([])
})

test('a step is recorded with a voice note and put right; the next one ends the request', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/jjdy_list')
  await phone.tap(/屋面渗水/)
  await phone.tap('组织抢修')
  await phone.tap(/^受理申请/)
  await phone.speak()
  await phone.tap('转文字')
  await phone.sees(/[^0]\d*\/500/)
  await phone.tap('添加图片或视频')
  await phone.pick('从手机相册选择', ['shop.jpg', 'switchboard.jpg'])
  await phone.tap('确认上传')
  await phone.notice('上传成功')
  await phone.sees('申请状态')
  const [first] = district.sent(record)
  // The fields of a step travel as JSON inside one form field, beside the file.
  const written = JSON.parse(first!.form.params!) as StepSubmission
  expect(written).toMatchObject({ type: 1, deleteFileIds: [] })
  expect(written.voiceDuration).toBeGreaterThan(1000)
  // One file, the recording. The two photos were uploaded before and are only named in fileList.
  expect(first!.files).toHaveLength(1)

  // The stored recording stays without being sent again.
  await phone.tap(/^受理申请/)
  await phone.tap('编辑')
  // Takes out the first of the two photos. In the change its id has to appear in deleteFileIds,
  // and fileList keeps just the other.
  await page.getByRole('button', { name: 'X' }).first().tap()
  await phone.type(field, '已受理')
  await phone.tap('确认上传')
  // The notice of the first save may still be there.
  await expect(page).toHaveURL(/#\/jjdy_sqzt/)
  await phone.notice('上传成功')
  const [second] = district.sent(change)
  const [gone, kept] = written.fileList
  expect(second!.files).toEqual([])
  // The length of the stored recording goes back as text, though it was sent as a number the first
  // time.
  expect(JSON.parse(second!.form.params!)).toMatchObject({
    content: '已受理',
    fileList: [kept],
    deleteFileIds: [gone!.id],
    voiceDuration: String(written.voiceDuration),
  })

  await phone.back()
  await phone.tap(/电梯同时停运/)
  await phone.tap(/^查勘结果/)
  await phone.type(field, '不符合条件')
  await phone.tap('添加图片或视频')
  await phone.pick('拍照', 'shop.jpg')
  // The step is stored, but its answer is lost and the network stays away, so the app can't ask
  // either. It says so, and online() ends that state before the next try.
  await phone.losesAnswer(record, { offline: true })
  await phone.tap('终止紧急动用')
  await phone.notice('网络异常')
  await phone.online()
  // The user leaves while the phone asks whether it has arrived.
  const answer = district.hold(`/emergencyUse/getRecord/${await phone.saved('jjdy_ids')}`)
  await phone.tap('终止紧急动用')
  await phone.waits()
  await phone.back()
  answer()
  await phone.sees('申请状态')
  // The request has ended, so the step that would have come next is no longer offered.
  await phone.doesNotSee('组织抢修')
  await phone.settles()
  // One record for 受理申请 and one for the end of the other request: the second tap on 终止紧急动用 sent
  // none.
  expect(district.sent(record)).toHaveLength(2)
})

test('a change that was accepted after its user had left is none that waits to be submitted', async ({
  phone,
  district,
}) => {
  const { world } = district
  // The first step of that request, taken from the data behind the backend. Giving it a record
  // directly saves the test from writing one through the form.
  const [step] = emergenciesOf(world).find(({ content }) => content.includes('屋面渗水'))!.steps
  const { id: user } = world.person('grid worker')
  const files = [{ id: world.newId(), path: '/upload/img/roof.jpg' }]
  step!.record = { user, time: '2027-01-01 10:00:00', content: '已受理', files }
  // The stored photo has only a made-up path, so its request needs an answer of its own.
  district.reply('/upload/img/roof.jpg', '')
  await phone.signIn('grid worker')
  await phone.open('/jjdy_list')
  await phone.tap(/屋面渗水/)
  await phone.tap(/^受理申请/)
  await phone.tap('编辑')
  await phone.type(field, '明天处理')
  const accept = district.hold(change)
  await phone.tap('确认上传')
  await phone.waits()
  await phone.back()
  await phone.tap(/^受理申请/)
  // The change is still under way, so what was written counts as not submitted and is offered
  // again.
  await phone.sees('已恢复上次未提交的内容')
  accept()
  // The acceptance has to be dealt with before the step is opened again, as that is when the
  // stored text must be gone.
  await phone.settles()
  await phone.back()
  await phone.tap(/^受理申请/)
  await phone.sees('明天处理')
  await phone.doesNotSee('已恢复上次未提交的内容')
})

test('what somebody had begun to write is no part of what others record of the step', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/jjdy_list')
  await phone.tap(/屋面渗水/)
  await phone.tap(/^受理申请/)
  await phone.type(field, '明天处理')
  const { world } = district
  const steps = emergenciesOf(world).flatMap((emergency) => emergency.steps)
  // Opening the step has left its id in jjdy_ids. It leads to the same step in the data of the
  // backend.
  const id = Number(await phone.saved('jjdy_ids'))
  const { id: user } = world.person('street worker')
  const written = { user, time: '2027-01-01 10:00:00', content: '已经受理', files: [] }
  // Somebody else records the step while this user has only begun to write. The app isn't told,
  // and learns of it on the next visit.
  steps.find((step) => step.id === id)!.record = written
  await phone.back()
  await phone.tap(/^受理申请/)
  await phone.sees('已经受理')
  await phone.doesNotSee('明天处理')
})

test('whoever comes from a message goes back there, and from the list to the list', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const { id } = district.world.person('grid worker')
  await phone.open('/jjdy_list')
  await phone.tap(/屋面渗水/)
  await phone.sees('申请状态')
  const request = await phone.saved('jjdy_id')
  // The address ends with the id of the request, then that of the user, and it is asked for once.
  expect(district.sent(`/emergencyUse/get/${request}/${id}`)).toHaveLength(1)
  await phone.open('/message')
  // The flag decides where 返回 leads: with it to the messages, without it to the list.
  await phone.open('/jjdy_sqzt', { saved: { backMessage: 'Y' } })
  await phone.tap('返回')
  await phone.sees('本页已读')
  // Used up by going back. If it stayed, the next visit from the list would end at the messages
  // too.
  expect(await phone.saved('backMessage')).toBeNull()
  await phone.open('/jjdy_sqzt')
  await phone.tap('返回')
  await phone.sees(/屋面渗水/)
})
