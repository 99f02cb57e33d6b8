// The form of a new patrol, and the work list of an inspection with its end.
import { expect, test } from '../fixtures'

/**
 * The screens find this as the text 24049, since the stores take anything but a string as JSON.
 */
const inspection = { jzw_inspect_detail_patrolTroubleshootId: 24049 }

test('a new patrol is put together, and its answers reach the inspection', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/xcpc_add')
  await phone.tap('巡查类别')
  await phone.tap('特种设备')
  await phone.tap('电梯')
  await phone.tap('即查即改')
  await phone.type('巡查对象', '桥头菜场')
  await phone.tap('参加人员')
  await phone.tap('区级')
  await phone.tap('高志远')
  await phone.tap('周建国')
  await phone.choose('确定')
  // 高志远 was tapped first, yet 周建国 leads here: the order does not follow the taps.
  await phone.sees('周建国,高志远')

  const item = page.getByRole('group').filter({ hasText: '疏散通道' })
  const yes = item.getByRole('button', { name: '是' })
  // The 1 is the number of requests refused. The first tap fails and leaves the button unpressed,
  // the second goes through.
  district.reply('/Xx/updateSearchInformation', { code: 500, msg: '检查项已删除' }, 1)
  await yes.tap()
  await phone.notice('检查项已删除')
  await expect(yes).toHaveAttribute('aria-pressed', 'false')
  await yes.tap()
  await expect(yes).toHaveAttribute('aria-pressed', 'true')
  // Looks the inspection up at each call, so a poll sees what the backend has written meanwhile.
  // In the answers 0 is 是 and 1 is 否.
  const stored = () => district.world.inspections.find(({ id }) => id === 24049)!.items
  await expect.poll(() => stored()[0]!.answer).toBe(0)

  // The hazard is of this inspection, whatever patrol there was before; the form waits for the user.
  const second = page.getByRole('button', { name: '是' }).nth(1)
  await second.tap()
  await expect(second).toHaveAttribute('aria-pressed', 'true')
  // nth counts from zero, so this is the second item, just answered with 是. Its 否 leads to the
  // form for the hazard, and the backend is expected to hold the 1 once that form is done.
  await page.getByRole('button', { name: '否' }).nth(1).tap()
  await expect(page).toHaveURL(/#\/yinhuanhard\?/)
  await phone.tap('应急照明灯不亮')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/xcpc_add')
  await expect.poll(() => stored()[1]!.answer).toBe(1)
  for (const kept of ['生产安全——特种设备', '桥头菜场', '周建国,高志远']) await phone.sees(kept)
  await expect(second).toHaveAttribute('aria-pressed', 'false')
  await expect(yes).toHaveAttribute('aria-pressed', 'true')

  // An answer stands, whatever becomes of the same one once more.
  district.reply('/Xx/updateSearchInformation', { code: 500, msg: '请稍后再试' }, 1)
  await yes.tap()
  await phone.notice('请稍后再试')
  await expect(yes).toHaveAttribute('aria-pressed', 'true')

  await phone.tap('下一步')
  await phone.sees('请完善巡查内容')
})

test('an inspection ends from its work list once every hazard has its photos', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const work = '/partroInspection/selectDangerIsNo'
  await phone.signIn('grid worker')
  // The refusal carries no msg, so the client has to show a text of its own.
  district.reply(work, { code: 500 }, 1)
  await phone.open('/hard_work', { saved: inspection })
  await phone.notice('获取数据失败！')
  await phone.tap('加载失败，点击重试')
  await phone.sees('巡查隐患')
  await phone.tap('结束巡查')
  await phone.sees('请上传附件')
  await phone.choose('确定')
  await phone.tap('返回')
  await expect(page).toHaveURL('#/detail_list')
  await phone.sees('疏散通道')
  const { items } = district.world.inspections.find(({ id }) => id === 24049)!
  // The answers change in the backend alone, and the screen learns of them by the reload. With no
  // 否 left, the next step leads on to /yinhuanhard_over.
  for (const item of items) item.answer = 0
  await phone.reload()
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/yinhuanhard_over')

  // Beside others the patrol as a whole holds nothing up.
  const rows = [
    { id: 1, name: '巡查', isNo: 1 },
    { id: 2, name: '消火栓', isNo: 0 },
  ]
  district.reply(work, { code: 200, rows })
  // No stores are given here: the id saved at the first opening is still there.
  await phone.open('/hard_work')
  await phone.sees('消火栓隐患')
  await phone.tap('结束巡查')
  await expect(page).toHaveURL('#/inspection')
  const { name, unit } = district.world.inspections.find(({ id }) => id === 24049)!
  // The store gives back text, so the number of the unit is made text too.
  expect(await phone.launch('jzw_community_list_shequ_id')).toBe(String(unit))
  await page.locator('main li button').filter({ hasText: name }).first().tap()
  await expect(page).toHaveURL('#/hard_detail')
  expect(await phone.launch('inspection_patrolTroubleshootId')).toBe('24049')
})
