// Text fields, as an input method fills them in.
import { expect, test } from '../fixtures'

test('Chinese arrives as it was composed, also in the middle of a text', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // The arrow key puts the caret between 门 and 店, so the composed 你好 must land there and give
  // 门你好店. A field that loses its caret while composing would put the characters elsewhere.
  async function compose(field: string) {
    await phone.type(field, '门店')
    await page.keyboard.press('ArrowLeft')
    await phone.compose({ ni: '你', hao: '好' })
    await expect(page.locator(':focus')).toHaveValue('门你好店')
  }

  await phone.signIn('grid worker')
  await compose('搜索')
  await phone.open('/jzw_edit')
  await compose('建筑名称')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  await page.getByTitle('描述').tap()
  await compose('请输入描述')
  await phone.tap('物管名称')
  await phone.tap('新增')
  await compose('物管名称新增')
  await phone.choose('取消')

  const { id, kind } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open('/feiguding', { saved: { xcdx_map_xcdxObj: { id, b_type: kind } } })
  await phone.tap('参加人员')
  await phone.tap('街道/部门')
  await compose('其他人员')
})

test('who goes on to the next figure at once stays there', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/jzw_edit')
  const next = page.getByLabel('每层户数')
  // Both focus changes and the first digit happen in one go, leaving the client no time to react
  // in between. If it then pulled the focus back, 21 would land in the other field; staying put
  // gives 2 and 21, hence 221.
  await next.evaluate((field: HTMLTextAreaElement) => {
    const [first] = document.querySelectorAll('textarea[inputmode=numeric]')
    ;(first as HTMLElement).focus()
    field.focus()
    document.execCommand('insertText', false, '2')
  })
  await page.keyboard.type('21')
  await expect(next).toHaveValue('221')
})
