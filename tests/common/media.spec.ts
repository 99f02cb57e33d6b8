// Photos and videos of a finding: taking, sending over a bad network, saving, looking at them again.
import type { District } from '../../district/server'
import { test as base } from '../fields/fixtures'
import { expect } from '../fixtures'
import type { Phone } from '../phone'

const test = base.extend<{ district: District; form: (field?: object) => Promise<void> }>({
  // Runs before the body of each test, so a test can set other answers afterwards. `saving` is
  // declared further down, which works because it is read only when a test runs.
  district: async ({ district }, use) => {
    district.reply(saving, { code: 200, rows: null })
    district.status('/gone.jpg', 404)
    await use(district)
  },
  /** Opens a form that records a finding, with a media field of these properties. */
  form: async ({ phone }, use) => {
    await phone.signIn('grid worker')
    // Signing in happens once, while the function handed to the test can open a form as often as
    // needed. The field travels as JSON in the address and has to be encoded for that.
    await use(async (field = {}) => {
      await phone.open(`/write?field=${encodeURIComponent(JSON.stringify(field))}`)
    })
  },
})

const sending = '/partroInspection/uploadImg'
const saving = '/partroInspection/uploadFiles'

async function pick(phone: Phone, ...files: string[]) {
  await phone.tap(/^添加图片/)
  await phone.pick('从手机相册选择', files)
}
/**
 * One digit only: the pattern finds up to nine photos and would pass over a tenth.
 */
const photos = ({ page }: Phone) => page.getByRole('button', { name: /^图片\d$/ })
const onTheWay = ({ page }: Phone) => page.getByRole('progressbar')

/** Width and height in the head of a JPEG. */
function size(jpeg: Buffer) {
  // A JPEG begins with a marker of two bytes, then come segments: two bytes of marker, two of
  // length. The length counts itself but not the marker, hence the 2 added: a segment at 2 with
  // length 16 leads to 20. The walk stops at the first frame header, 0xc0 to 0xc2.
  let at = 2
  while (jpeg[at + 1]! < 0xc0 || jpeg[at + 1]! > 0xc2) at += 2 + jpeg.readUInt16BE(at + 2)
  // In the frame header the height comes first, 5 bytes in, and the width 2 bytes later. They are
  // returned the other way round, width first. Data without such a header ends in a range error.
  return [jpeg.readUInt16BE(at + 7), jpeg.readUInt16BE(at + 5)]
}

test('photos travel small and upright; each keeps its caption, in the order of arrival', async ({
  phone,
  district,
  form,
}) => {
  let finish: (path: string) => void = () => {}
  const first = new Promise<object>((resolve) => (finish = (rows) => resolve({ code: 200, rows })))
  let count = 0
  // The first request gets a promise that stays open until `finish` is called. `count` is raised
  // before the path is built, so the second request gets `/late2.jpg` and the third `/late3.jpg`.
  district.reply(sending, () => (count++ ? { code: 200, rows: `/late${count}.jpg` } : first))
  await form({ captions: true })
  await pick(phone, 'shop.jpg', 'stairwell_turned.jpg', 'switchboard.jpg')
  await expect(photos(phone)).toHaveCount(3)
  await expect(onTheWay(phone)).toHaveCount(1)

  // The one on its way has moved to the end; what is typed stays with it.
  await phone.page.getByTitle('描述').last().tap()
  await phone.page.getByPlaceholder('请输入描述').tap()
  await phone.page.keyboard.type('前门,')
  // The photo arrives in the middle of typing. What is typed next must still reach the same
  // caption, so the field may not lose the focus.
  finish('/first.jpg')
  await expect(onTheWay(phone)).toHaveCount(0)
  await phone.page.keyboard.type('已锁')
  await phone.tap('保存')

  await expect.poll(() => district.sent(saving)).toHaveLength(1)
  // Paths and captions match by position: two empty captions stand before the third. A comma
  // separates them, so the one that was typed has to come out as a full-width comma, or it would
  // split the caption in two.
  expect(district.sent(saving)[0]!.form).toMatchObject({
    imgurl: '/late2.jpg,/late3.jpg,/first.jpg',
    imgText: ',,前门，已锁',
  })
  const sizes = district
    .sent(sending)
    .map(({ files }) => [files[0]!.field, ...size(files[0]!.data)])
  // The second photo is taller than wide in the frame header itself, so it is upright without any
  // note on how to turn it. No side exceeds 1600.
  expect(sizes).toEqual([
    ['multipartFile', 1600, 1066],
    ['multipartFile', 1066, 1600],
    ['multipartFile', 1200, 800],
  ])
})

test("a photo of one's own is shown small and never fetched; one of papers is not kept", async ({
  phone,
  district,
  form,
}) => {
  const picture = photos(phone).locator('img')
  for (const [target, fetched] of [
    ['patrol', 0],
    ['papers', 1],
  ] as const) {
    await form({ target })
    await pick(phone, 'shop.jpg')
    await expect(picture).toHaveJSProperty('naturalWidth', 1600)
    await phone.tap('保存')
    // Leaving the form shows that the save is through; only then is the latest request sure to be
    // the one of this round.
    await expect(phone.page).not.toHaveURL(/write/)
    const { imgurl } = district.sent(saving).at(-1)!.form
    await phone.open('/record', { saved: { record: { imgurl } } })
    await expect(picture).toHaveJSProperty('naturalWidth', 1600)
    // Counts how often the path of the photo was asked for: not at all for `patrol`, whose picture
    // is still at hand, and once for `papers`.
    expect(district.sent(imgurl!)).toHaveLength(fetched)
    await phone.back()
  }
})

test('a photo that fails keeps its picture and goes with a tap', async ({
  phone,
  district,
  form,
}) => {
  await form()
  await phone.type('请描述内容', '楼梯间堆放杂物')
  // Each failure holds for one answer only, which is the last argument, so the second attempt goes
  // through. The third case arrives as a proper answer with a code of its own, and its words are
  // shown; the fourth reports success but brings no path.
  for (const [name, fail, told] of [
    ['an error status', () => district.status(sending, 500, 1), '网络异常'],
    ['a page in place of an answer', () => district.reply(sending, '<html>', 1), '网络异常'],
    ['a refusal', () => district.reply(sending, { code: 500, msg: '存储已满' }, 1), '存储已满'],
    ['no path', () => district.reply(sending, { code: 200, rows: [{ id: 7 }] }, 1), '上传失败！'],
  ] as const)
    await test.step(name, async () => {
      fail()
      await pick(phone, 'switchboard.jpg')
      await phone.notice(told)
      await phone.tap('重新上传')
      await phone.doesNotSee('重新上传')
    })
  // The cases share one form, so four photos and the text typed before them show that no failure
  // cost anything.
  await expect(photos(phone)).toHaveCount(4)
  await phone.sees('楼梯间堆放杂物')
})

test('a save waits for photos, and asks about those that did not arrive', async ({
  phone,
  district,
  form,
}) => {
  await form()
  const release = district.hold(sending)
  await pick(phone, 'switchboard.jpg')
  await phone.tap('保存')
  await phone.waits('正在上传...')
  expect(district.sent(saving)).toEqual([])
  // Set while the request is still held, so that the failure is what comes at `release`. Two of
  // them cover the first sending and the retry from the question; the third attempt succeeds.
  district.status(sending, 500, 2)
  release()
  await phone.sees('1个文件没有上传成功')
  await phone.tap('取消')
  expect(district.sent(saving)).toEqual([])

  await phone.tap('保存')
  await phone.choose('重新上传')
  await phone.sees('1个文件没有上传成功')
  await phone.tap('不带这些文件保存')
  // The only file was left out, so the form has none and refuses to be saved.
  await phone.notice('请添加图片或上传视频')

  // Nothing was saved, so nothing is gone.
  await phone.tap('重新上传')
  await phone.doesNotSee('重新上传')
  await phone.tap('保存')
  // The list has a single entry, which shows that none of the earlier attempts reached the
  // backend.
  await expect
    .poll(() => district.sent(saving).map(({ form }) => form.imgurl))
    .toEqual([expect.stringMatching(/^\/upload\//)])
})

test('a photo that cannot be read is told in words that the user knows', async ({
  phone,
  form,
}) => {
  await form()
  // A video chosen by way of the photos stands for a picture that cannot be read.
  await pick(phone, 'leak.mp4')
  await phone.notice('图片压缩失败，无法读取这张图片')
})

test('what was taken without a network goes by itself when there is one', async ({
  phone,
  district,
  form,
}) => {
  await form()
  await pick(phone, 'switchboard.jpg')
  // The first photo has to reach the backend before the network goes. The two taken offline do not
  // count there, so 3 at the end means one and two, sent without a tap.
  await expect.poll(() => district.sent(sending)).toHaveLength(1)
  await phone.offline()
  await pick(phone, 'switchboard.jpg', 'switchboard.jpg')
  await phone.notice('网络异常')
  await expect(phone.page.getByText('重新上传')).toHaveCount(2)
  await phone.online()
  await expect.poll(() => district.sent(sending)).toHaveLength(3)
})

test('three at a time; those of a form that waits arrive, those of one that was left end', async ({
  phone,
  district,
  form,
}) => {
  await form()
  const release = district.hold(sending)
  await pick(phone, ...Array<string>(5).fill('switchboard.jpg'))
  await expect.poll(() => district.sent(sending)).toHaveLength(3)
  // Another screen opens over the form, which waits behind it. The remaining two uploads have to
  // start while it is out of view.
  await phone.tap('定位')
  await phone.sees('巡查记录')
  release()
  await expect.poll(() => district.sent(sending)).toHaveLength(5)
  await phone.back()
  await expect(photos(phone)).toHaveCount(5)
  await expect(onTheWay(phone)).toHaveCount(0)

  // What `hold` returns is dropped, so these requests are never answered. Three of the four start,
  // which makes 5 and 3; the fourth waits for a place.
  district.hold(sending)
  await pick(phone, ...Array<string>(4).fill('switchboard.jpg'))
  await expect.poll(() => district.sent(sending)).toHaveLength(8)
  await phone.tap('返回')
  await form({ gallery: 'one' })
  await phone.tap('保存')
  // A new form neither takes over the photos of the one that was left nor waits for them: it says
  // at once that it has none.
  await phone.notice('请添加图片或上传视频')
})

test('a video is sent as it is, unless it is too long', async ({ phone, district, form }) => {
  await form({ video: 'android' })
  // The video that is too long comes first, so the same form also shows that a refusal does not
  // stand in the way of the next one.
  for (const file of ['too_long.webm', 'leak.mp4']) {
    await phone.tap('添加图片或视频')
    await phone.pick('上传视频', file)
    if (file === 'too_long.webm') await phone.notice('上传的视频时间请在10秒以内')
  }
  await expect(phone.page.locator('video')).toHaveCount(1)
  await phone.tap('保存')
  await expect.poll(() => district.sent(saving)).toHaveLength(1)
  expect(district.sent(saving)[0]!.form.videourl).toMatch(/\.mp4$/)
  const sent = district.sent('/partroInspection/uploadMV')
  // Only one upload was made: the long video was turned away before anything was sent.
  expect(sent.map(({ files }) => files[0]!.name)).toEqual(['leak.mp4'])
})

test('a double tap takes out one photo, not the next one as well', async ({ phone, form }) => {
  await form()
  await pick(phone, 'switchboard.jpg', 'shop.jpg', 'switchboard.jpg')
  await expect(onTheWay(phone)).toHaveCount(0)
  // Measured once, while there are three photos. After the first tap the next photo moves up, and
  // its button may lie under the same point when the second tap comes.
  const box = (await phone.page.getByTitle('删除').first().boundingBox())!
  const tap = () => phone.page.touchscreen.tap(box.x + 30, box.y + 14)
  await tap()
  await tap()
  await expect(photos(phone)).toHaveCount(2)
  // The protection must wear off: after this pause a tap at the same point takes out a photo
  // again.
  await phone.page.waitForTimeout(300)
  await tap()
  await expect(photos(phone)).toHaveCount(1)
})

test('the removed photo goes with its caption; one place takes one photo', async ({
  phone,
  form,
}) => {
  await form({ captions: true, place: '身份证人像面', target: 'archive' })
  await phone.tap('身份证人像面')
  await phone.pick('拍照', 'switchboard.jpg')
  await expect(photos(phone)).toHaveCount(1)
  // The place is offered only as long as it is empty; once the photo is gone its name comes back.
  await phone.doesNotSee('身份证人像面')
  await phone.tap('A')
  await expect(phone.page.getByPlaceholder('请输入描述')).toBeFocused()
  await phone.page.keyboard.type('反光')
  // The camera's photo is nowhere else.
  await phone.tap('X')
  // Refusing the question has to keep the photo together with its caption.
  await phone.choose('取消')
  await phone.sees('反光')
  await phone.tap('X')
  await phone.choose('确定')
  await expect(photos(phone)).toHaveCount(0)
  await phone.doesNotSee('反光')
  await phone.sees('身份证人像面')
})

/**
 * Both lists are separated by commas and match by position. The second photo is answered with 404
 * by the fixture above and has an empty caption, which keeps `西侧` with the third.
 */
const record = {
  title: '灭火器过期',
  imgurl: '/photos/extinguisher-1.svg,/gone.jpg,/photos/exit-3.svg',
  imgText: '东侧,,西侧',
}

test('a tap shows a photo over the screen: swipe, enlarge, close', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open('/record', { saved: { record } })
  const { page } = phone
  const shown = page.getByRole('dialog', { name: '图片' })
  // Gives the number as it stands in the style, so it is compared as text. Without a scale in the
  // style there is no match and the call throws.
  const scale = () =>
    shown.locator('img[style]').evaluate((photo) => /scale\((.*)\)/.exec(photo.style.transform)![1])
  // `touchscreen` can only tap with one finger. Swiping and spreading need raw touch events, sent
  // over the protocol of Chromium.
  const client = await page.context().newCDPSession(page)
  // Each number is the x of one finger, all at y 400. Without numbers the list is empty, as the
  // protocol expects when the fingers are lifted.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    client.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: places.map((x, id) => ({ x, y: 400, id })),
    })
  const drag = async (from: number[], to: number[]) => {
    await touch('touchStart', ...from)
    // From 100 to 250 the finger passes 130 and 190, so the page sees a movement and not a jump.
    for (const share of [0.2, 0.6, 1])
      await touch('touchMove', ...from.map((x, finger) => x + (to[finger]! - x) * share))
    await touch('touchEnd')
  }

  await page.getByRole('button', { name: '图片3' }).tap()
  await expect(shown).toContainText('3/3')
  // Ten pixels are too few to change the photo, 150 are enough. To the right leads back, from 3 to
  // 2.
  await drag([200], [210])
  await expect(shown).toContainText('3/3')
  await drag([100], [250])
  await expect(shown).toContainText('2/3')
  await expect(shown).toContainText('图片加载失败')
  await drag([100], [250])
  // One drag more than there are photos: at the first one it stays, and does not go round to the
  // last.
  await drag([100], [250])
  await expect(shown).toContainText('1/3')

  // The fingers go from 20 pixels apart to 340, which is 17 times as far, yet the photo stops at 4
  // times its size.
  await drag([180, 200], [20, 360])
  expect(await scale()).toBe('4')
  await drag([100], [200])
  await expect(shown).toContainText('1/3')
  // The same way back would make it smaller than it was at first, 4 / 17, but it stops at 1.
  await drag([20, 360], [180, 200])
  expect(await scale()).toBe('1')

  await phone.back()
  await expect(shown).toHaveCount(0)
  await phone.sees('巡查记录')
  await page.getByRole('button', { name: '图片1' }).tap()
  await shown.locator('img').first().tap()
  await expect(shown).toHaveCount(0)
  // One step back leaves the record, so closing the photo with a tap must not leave a step of its
  // own behind.
  await phone.back()
  await expect(page).toHaveURL(/#\/index$/)
})

test('a photo over the screen stays when another one arrives, and so does its place', async ({
  phone,
  district,
  form,
}) => {
  const { page } = phone
  const answers: ((answer: object) => void)[] = []
  // Each upload waits until the test calls its entry in `answers`, so the second can be answered
  // before the first.
  district.reply(sending, () => new Promise((answer) => answers.push(answer)))
  await form()
  await pick(phone, 'shop.jpg', 'switchboard.jpg')
  await expect.poll(() => answers.length).toBe(2)
  const address = (await photos(phone).first().locator('img').getAttribute('src'))!
  await photos(phone).first().tap()
  const shown = page.getByRole('dialog', { name: '图片' }).locator('li')
  await expect(shown.first().locator('img')).toHaveAttribute('src', address)

  answers[1]!({ code: 200, rows: '/second.jpg' })
  // The second photo has arrived and moved ahead, so the first now stands last in the form. In the
  // open view it keeps the first place, and the count stays at 1/2.
  await expect(photos(phone).last().locator('img')).toHaveAttribute('src', address)
  await expect(shown.first().locator('img')).toHaveAttribute('src', address)
  await phone.sees('1/2')
  answers[0]!({ code: 200, rows: '/first.jpg' })
})

test('a photo that did not come is asked for again', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  district.status('/photos/exit-3.svg', 502, 1)
  await phone.open('/record', { saved: { record } })
  const tile = phone.page.getByRole('button', { name: '图片3' })
  await expect(tile.locator('img')).toHaveCount(0)
  await tile.tap()
  await phone.sees('3/3')
  await phone.back()
  await expect(tile.locator('img')).toHaveJSProperty('complete', true)
  // `complete` is also true for an image that failed to load; only a width other than 0 shows that
  // the picture came.
  await expect(tile.locator('img')).not.toHaveJSProperty('naturalWidth', 0)
})

test('a hold saves the photo that was held, or all; success means every one', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/record', { saved: { record } })
  const { page } = phone
  const saved: string[] = []
  page.on('download', (file) => saved.push(file.suggestedFilename()))
  const hold = async (name: string) => {
    const photo = page.getByRole('button', { name })
    // The finger goes down and is lifted only once the choice is seen, so the hold lasts as long
    // as the page needs, without a fixed time.
    await photo.dispatchEvent('pointerdown')
    await phone.sees('一键保存所有图片(3)')
    await photo.dispatchEvent('pointerup')
  }
  await hold('图片3')
  await phone.tap('保存图片')
  await phone.notice('保存成功')
  await expect.poll(() => saved).toEqual(['exit-3.svg'])

  await hold('图片1')
  await phone.tap('一键保存所有图片(3)')
  await phone.notice('下载失败，请重试')
  // The list goes on from the first save. The missing photo does not stop the other two from being
  // saved, but the notice speaks of a failure all the same.
  await expect.poll(() => saved).toEqual(['exit-3.svg', 'extinguisher-1.svg', 'exit-3.svg'])

  // Once the path answers, the same choice reports success.
  district.reply('/gone.jpg', 'found again')
  await hold('图片1')
  await phone.tap('一键保存所有图片(3)')
  await phone.notice('保存成功')
})
