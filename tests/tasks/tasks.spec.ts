// An assigned task through all hands: approved, received, answered, seen by whoever issued it.
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { openWork } from '../work'

/**
 * The world must hold a task of this name, and its attachment is expected to be called the same
 * with .txt added.
 */
const meeting = '春季森林防火工作会'

async function openMessage(phone: Phone, text: string) {
  // The same text may stand in several messages, and a tap on a locator with more than one match
  // would fail, so the first is taken.
  await phone.tap('消息')
  await phone.page.getByRole('button', { name: text }).first().tap()
}

test('a meeting is approved twice, announced, answered, and the district reads the answer', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  // This is the district's own object and not a copy for the test: `sent` and `receipts` are read
  // from it later, after the steps in between have changed it.
  const task = world.assignments.find(({ name }) => name === meeting)!

  await test.step('the section hands it on, with a spoken opinion', async () => {
    await phone.signIn('section inspector')
    await openMessage(phone, meeting)
    await phone.sees('是(截止日期')
    await phone.sees('周建国')
    // The first attempt has no opinion on purpose. It must be stopped by a dialog, which has to be
    // closed before anything else can be tapped.
    await phone.tap('呈上级审核')
    await phone.sees('审核意见必填')
    await phone.choose('确定')
    // The opinion is given twice, as speech and as text, because the next step checks that both
    // reach the district leader.
    await phone.speak()
    await phone.type('请输入文字内容(100字以内)', '请各街道带好火源台账')
    await phone.tap('呈上级审核')
    await phone.notice('审核成功')
    await expect(page).toHaveURL(/#\/message$/)
  })

  await test.step('the district leader approves it from the list', async () => {
    await phone.signIn('district leader')
    await phone.tap('任务交办')
    await phone.sees('任务下发')
    // The tab carries a count behind its name, so a pattern for the beginning is used; the exact
    // text would change with each approval.
    await phone.tap(/^待审/)
    await page.getByRole('button', { name: meeting }).tap()
    await phone.sees('请各街道带好火源台账')
    await expect(page.getByRole('button', { name: /^播放录音/ })).toBeVisible()
    await phone.type('请输入文字内容(100字以内)', '同意')
    await phone.tap('通过')
    await phone.notice('审核成功')
    // After the decision the leader is back on the tab he came from, and the approved task has
    // left it. Checking the tab first matters, as the task would also be missing on a wrong one.
    await expect(page.getByRole('tab', { selected: true })).toHaveText(/^待审/)
    await phone.doesNotSee(meeting)
    // The street can be expected to find the meeting in the next step because both approvals
    // together have sent it out.
    expect(task.sent).toBeTruthy()
  })

  await test.step('the street reads it with its attachment, and answers', async () => {
    await phone.signIn('street worker')
    await openWork(phone, meeting)
    await expect(page).toHaveURL(/#\/ckrw/)
    await phone.sees('任务接收')
    const download = page.waitForEvent('download')
    await phone.tap(new RegExp(`${meeting}.txt`))
    expect((await download).suggestedFilename()).toBe(`${meeting}.txt`)

    // Neither text nor photo has been given yet, so this tap must end in a dialog and send
    // nothing; the count of requests below relies on that.
    await phone.tap('确认')
    await phone.sees('请上传图片或填写回执内容')
    await phone.choose('确定')
    await phone.type('请输入回执内容(500字以内)', '林秀英主任参加')
    await phone.tap('添加图片或视频')
    await phone.pick('从手机相册选择', 'shop.jpg')
    await phone.settles()
    // From here on each receipt is refused, until `undo` takes the set answer away again.
    const undo = district.reply('/meetingReturnReceipt/insert', { code: 500, msg: '系统繁忙' })
    await phone.tap('确认')
    await phone.notice('系统繁忙')
    undo()
    // What was refused is still there after a restart.
    await phone.reload()
    await phone.sees('已恢复上次未提交的内容')
    await phone.sees('林秀英主任参加')
    // This time the receipt arrives but its answer does not. The user must still be told that it
    // was saved, without a second sending.
    await phone.losesAnswer('/meetingReturnReceipt/insert')
    await phone.tap('确认')
    await phone.notice('保存成功')
    // One request was refused with code 500 and one lost its answer. A repeat after the loss would
    // make it three.
    expect(district.sent('/meetingReturnReceipt/insert')).toHaveLength(2)
    // An array has to match in length too, so this also proves that the refused request left no
    // receipt behind.
    expect(task.receipts).toMatchObject([
      { unit: 11, text: '林秀英主任参加', photos: [{ path: expect.stringMatching(/^\/upload/) }] },
    ])
    // The way back passes what lies between the work list and the task.
    await expect(page).toHaveURL(/#\/table_listhree$/)
    await phone.back()
    const row = page.getByRole('button', { name: meeting })
    await expect(row.getByLabel('已完成')).toBeVisible()
    await phone.back()
    await expect(page).toHaveURL(/#\/index$/)
  })

  await test.step('the district sees who answered what', async () => {
    await phone.signIn('district leader')
    await phone.tap('任务交办')
    await phone.tap(meeting)
    await phone.tap('柳岸街道')
    await phone.sees('任务下发')
    await phone.sees('柳岸街道 陈晓燕')
    await phone.sees('林秀英主任参加')
    await expect(page.getByRole('button', { name: '图片1' })).toBeVisible()
    await phone.sees('赵敏')
    await phone.back()
    await phone.tap('查看任务')
    // 赵敏 shows on both pages, so her name tells that the task has loaded. Only then does the
    // missing answer of the street mean anything.
    await phone.sees('赵敏')
    await phone.doesNotSee('林秀英主任参加')
  })
})

test('a street reads the receipts of its communities, and writes only its own', async ({
  phone,
}) => {
  await phone.signIn('street worker')
  await phone.tap('任务交办')
  await phone.tap('近期安全生产情况通报')
  await phone.tap('桥头社区')
  await phone.sees('扣分分值')
  // The deduction is awaited first, because a button that is missing from a page still loading
  // would prove nothing.
  await phone.doesNotSee('确认')
  await phone.back()
  await phone.tap('柳岸街道')
  await phone.sees('确认')
})

test('a receipt whose answer got lost goes out again when it changed, and not unasked while nobody can tell', async ({
  phone,
  district,
}) => {
  const [sending, asking] = ['/meetingReturnReceipt/insert', '/taskAssign/queryTaskAssignById']
  await phone.signIn('grid worker')
  await openMessage(phone, '第一季度安全生产例会')
  await phone.tap('添加图片或视频')
  await phone.pick('从手机相册选择', 'shop.jpg')
  // With 502 for the query of the task, the phone cannot find out whether the lost receipt was
  // stored. That is what forces the question to the user at the second attempt.
  const undo = district.status(asking, 502)
  await phone.losesAnswer(sending)
  await phone.tap('确认')
  await phone.notice('网络异常')
  await phone.tap('确认')
  await phone.sees('上次提交没有收到答复')
  await phone.choose('取消')
  // Still one request: the second tap on 确认 asked first, and 取消 kept the receipt from going out.
  expect(district.sent(sending)).toHaveLength(1)
  undo()
  // A description makes the receipt differ from the one that was sent, so even though the task can
  // be queried again, it has to go out once more.
  await phone.page.getByTitle('描述').tap()
  await phone.type('请输入描述', '会场')
  await phone.tap('确认')
  await phone.choose('再次提交')
  await phone.notice('保存成功')
  // Relies on the notice opened above being the first assignment of the world. The search runs
  // from the end, since the earlier sending may have left a receipt of unit 111 without the
  // description.
  const { receipts } = district.world.assignments[0]!
  expect(receipts.findLast(({ unit }) => unit === 111)?.photos).toMatchObject([{ remark: '会场' }])
})

test('a receipt with a described photo is stored once, though its answer got lost', async ({
  phone,
  district,
}) => {
  const sending = '/meetingReturnReceipt/insert'
  await phone.signIn('grid worker')
  await openMessage(phone, '第一季度安全生产例会')
  await phone.tap('添加图片或视频')
  await phone.pick('从手机相册选择', 'shop.jpg')
  await phone.page.getByTitle('描述').tap()
  await phone.type('请输入描述', '会场')
  await phone.losesAnswer(sending)
  await phone.tap('确认')
  await phone.notice('保存成功')
  // Unlike in the test before, the task can be queried here, so the loss is cleared up without
  // asking the user and without a second request.
  expect(district.sent(sending)).toHaveLength(1)
})

test('a decision whose answer got lost counts once, and does not seem refused', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.tap('任务交办')
  await phone.tap(/^待审/)
  await phone.tap('地下空间消防安全整治')
  await phone.type('请输入文字内容(100字以内)', '请补充期限')
  await phone.losesAnswer('/taskAssign/approval')
  await phone.tap('退回')
  await phone.notice('退回成功')
  // A repeated decision would be a second entry here, and the user could be told that the task was
  // already decided, though the decision was his own.
  expect(district.sent('/taskAssign/approval')).toHaveLength(1)
})

// Shows how values turn into form text: null and false become empty, but the level 0 stays '0', so
// a plain test for falsy values would be wrong. Without a record no field of it may be sent, not
// even an empty one.
for (const [what, approvalRecord, sent] of [
  [
    'with an empty text for what it lacks',
    { id: 7, taskName: '排查', remark: null, isLast: false, level: 0 },
    { id: '7', taskName: '排查', remark: '', isLast: '', level: '0' },
  ],
  ['also where it has none', undefined, {}],
] as const)
  test(`the record of an approval goes back whole, ${what}`, async ({ phone, district }) => {
    district.reply('/approval/getApprovalRecord', { code: 0, rows: { approvalRecord } })
    district.reply('/taskAssign/approval', { code: 0 })
    await phone.signIn('district leader')
    await phone.tap('任务交办')
    await phone.tap(/^待审/)
    await phone.tap('地下空间消防安全整治')
    await phone.type('请输入文字内容(100字以内)', '请补充期限')
    await phone.tap('退回')
    await phone.notice('退回成功')
    // The comparison is for the whole form, so a surplus field fails as well. The three fields
    // below come from the decision itself, with status '2' for 退回.
    expect(district.sent('/taskAssign/approval')[0]!.form).toEqual({
      ...sent,
      approvalComments: '请补充期限',
      status: '2',
      relationId: expect.any(String),
    })
  })

test('a task on which somebody else has decided leaves the list', async ({ phone, district }) => {
  const task = '地下空间消防安全整治'
  await phone.signIn('district leader')
  await phone.tap('任务交办')
  await phone.tap(/^待审/)
  await phone.tap(task)
  await phone.type('请输入文字内容(100字以内)', '请补充期限')
  // Somebody else decides while the task is open on this phone, so the tap that follows comes too
  // late and must be told apart from a success.
  for (const approval of district.world.approvals) approval.state = 'approved'
  await phone.tap('退回')
  await phone.notice('该任务已审批')
  await phone.back()
  await phone.doesNotSee(task)
})

test('the list shows both sides, narrowed by what the user wants to see', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const rows = page.locator('main li')
  await phone.signIn('street worker')
  await phone.tap('任务交办')
  await phone.sees('任务接收')
  await expect(page.getByRole('tab')).toHaveText([/^接收/, /^未完/])
  await phone.tap('切换')
  await phone.sees('任务下发')
  // From home one begins with what one's own role mostly needs.
  await phone.tap('返回')
  await phone.tap('任务交办')
  await phone.sees('任务接收')
  await phone.tap('切换')
  await expect(page.getByRole('tab')).toHaveText([/^待审\s*0$/, /^下发/, /^未完/])

  await phone.tap('筛选')
  await phone.choose('专项任务')
  // Closing the filter drops the choice of 专项任务: all three rows remain, and the request checked
  // further down names 情况通报 alone.
  await phone.tap('关闭')
  await expect(rows).toHaveCount(3)
  await phone.tap('筛选')
  await phone.choose('情况通报')
  await phone.choose('确定')
  await expect(rows).toHaveText([/社区微型消防站抽查通报/])

  // The filter stays for the next visit from below, and a new one from home begins without.
  const asked = () => district.sent('/taskAssign/show').at(-1)!.query
  await phone.reload()
  expect(asked()).toMatchObject({ taskDictionaryNames: '情况通报' })
  await phone.tap('返回')
  await phone.tap('任务交办')
  await phone.settles()
  // An exact comparison, in contrast to the one above: a filter name left over from the last visit
  // would be a surplus field and fail.
  expect(asked()).toEqual({ userId: expect.anything(), type: '0', status: '0' })
})

test('the way back from the work list leads to the list of tasks, with both its sides', async ({
  phone,
  district,
}) => {
  const { page } = phone
  /** Opens the task in the work list, and steps back to the list of tasks. */
  async function passes(through: RegExp) {
    await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
    await phone.open('/index')
    await phone.readsWork()
    // The answer is held back until the address and the task have been seen, so the page has to
    // open without it. It then arrives just before the step back.
    const answer = district.hold('/taskAssign/isPostOrGet')
    await page.getByRole('button', { name: meeting }).tap()
    await expect(page).toHaveURL(through)
    await phone.sees(meeting)
    answer()
    await phone.back()
    // Depending on the way in, a page may lie between the task and the list, so a second step is
    // taken when the first has not reached it.
    if (!page.url().endsWith('#/rwjb_list')) await phone.back()
    await expect(page).toHaveURL(/#\/rwjb_list$/)
    await phone.sees('切换')
    await phone.doesNotSee('加载失败')
  }
  district.reply('/taskAssign/isPostOrGet', { code: 200, rows: 1 })
  await phone.signIn('section inspector')
  await passes(/#\/rwjb_sh$/)
  await phone.sees(meeting)
  // With the approvals done, the same entry opens the task itself and no longer its approval. It
  // is passed twice, so that what the first round leaves behind cannot spoil the second.
  for (const approval of district.world.approvals) approval.state = 'approved'
  await passes(/#\/ckrw/)
  await passes(/#\/ckrw/)
})
