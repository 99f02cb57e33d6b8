// The three secondary pages, as their openers know them: values in, changes of the title out.
import { readFileSync } from 'node:fs'
import { Content } from '../../district/http/send'
import { expect, test } from '../fixtures'

/**
 * URLSearchParams escapes the values: 'A&B=2 100%+' becomes 'A%26B%3D2+100%25%2B', which the page
 * has to turn back.
 */
const page = (name: string, values: Record<string, string>) =>
  `/webview/${name}.html?${new URLSearchParams(values)}`

test('the card of an object shows its values whole and leads on', async ({ phone }) => {
  const { page: view } = phone
  const jzmc = '云栖大厦A&B座=2 100%+'
  // The words 'undefined' and 'null' arrive as plain text and must be hidden like values that were
  // never given.
  await view.goto(page('huaban', { cx_type: 'jzw', jzmc, cs: '12', cqxz: 'undefined', dz: 'null' }))
  await expect(view).toHaveTitle('显示')
  for (const text of ['建筑物', jzmc, '高层建筑']) await phone.sees(text)
  for (const text of ['undefined', 'null', '单位名称']) await phone.doesNotSee(text)
  await phone.tap('详情>')
  await expect(view).toHaveTitle('跳转')
  await view.touchscreen.tap(180, 100)
  await expect(view).toHaveTitle('关闭')

  // The same kind of object with 9 for cs is an ordinary building, where 12 above made it a high
  // one.
  await view.goto(page('huaban', { cx_type: 'jzw', cs: '9' }))
  await phone.sees('一般建筑')
  // For this kind, cs leads to no class of building, and xq isn't shown at all.
  await view.goto(page('huaban', { cx_type: 'qy', cs: '9', xq: '云栖苑' }))
  await phone.sees('企业名称:')
  await phone.doesNotSee(/建筑|云栖苑/)
})

test('the filter lists the types by number and tells which one is wanted', async ({ phone }) => {
  const { page: view } = phone
  // JavaScript walks such keys by number, so the text sent holds 2, 7, 10. A page that sorted them
  // as text would put 10 first and fail the pattern below.
  const types = { 10: '其他', 2: '小餐饮', 7: '小型生产加工企业' }
  const entries = Object.entries(types).map(([id, mc]) => [id, { mc, id, type_img_id: id }])
  await view.goto(page('type', { typeObj: JSON.stringify(Object.fromEntries(entries)) }))
  await expect(view).toHaveTitle('默认')
  await phone.doesNotSee('小餐饮')
  await phone.tap('类型')
  // A name of eight characters is cut to five and an ellipsis, while one of three stays whole.
  await phone.sees(/所有\s+小餐饮\s+小型生产加…\s+其他/)
  await phone.tap('小型生产加…')
  // The title carries the number of the chosen type, not its name; 默认 stands for all of them.
  await expect(view).toHaveTitle('7')
  await phone.tap('所有')
  await expect(view).toHaveTitle('默认')
  // The list stayed open through both choices, so this tap folds it.
  await phone.tap('类型')
  await phone.doesNotSee('小餐饮')

  await view.goto(page('type', { typeObj: '' }))
  await phone.tap('类型')
  await phone.sees('所有')
})

test('the player shows a stream until the backend ends it', async ({ phone, district }) => {
  const { page: view } = phone
  const film = new Content({ type: 'video/webm', body: readFileSync('tests/files/street.webm') })
  district.reply('/live/1.webm', film)
  // The address has a query of its own. Escaped as one value, its '&b=2' stays with the stream and
  // isn't read as a parameter of the page.
  await view.goto(page('looksp', { url: `${district.url}/live/1.webm?a=1&b=2` }))
  const video = view.locator('video')
  await expect.poll(() => video.evaluate((film: HTMLVideoElement) => film.currentTime)).not.toBe(0)
  expect(district.sent('/live/1.webm')[0]!.query).toEqual({ a: '1', b: '2' })
  await view.evaluate('notification()')
  await phone.sees('上级领导正在查看视频，请稍后查看。')
  await expect(video).toBeHidden()
  // The notice alone doesn't close the player: the title changes when the user taps.
  await expect(view).not.toHaveTitle('关闭')
  await phone.tap('关闭')
  await expect(view).toHaveTitle('关闭')
})

test('the player reads a live list, and a broken stream can be tried again', async ({
  phone,
  district,
}) => {
  // The end mark makes the list complete, so a player has no cause to load it again by itself, and
  // a further request points to the retry.
  const list = '#EXTM3U\n#EXT-X-TARGETDURATION:2\n#EXTINF:2,\n1.ts\n#EXT-X-ENDLIST'
  district.reply('/live/list.m3u8', list)
  district.reply('/live/1.ts', 'no film')
  await phone.page.goto(page('looksp', { url: `${district.url}/live/list.m3u8` }))
  await phone.sees('视频无法播放')
  // The segment was asked for, so the list had been read and it was the film that failed.
  expect(district.sent('/live/1.ts')).not.toEqual([])
  // Counted before the tap, since the first attempt may have asked more than once.
  const asked = district.sent('/live/list.m3u8').length
  await phone.tap('重试')
  await expect.poll(() => district.sent('/live/list.m3u8').length).toBeGreaterThan(asked)
})
