// Speaking instead of typing: recording, playing, taking out, turning into text.
import type { Page } from '@playwright/test'
import { readFile } from 'node:fs/promises'
import { decode } from '../../src/platform/host/amr/codec'
import { expect, test } from '../fixtures'

const complaints = '/hzController/hzInsertComPlain'
const field = '请输入内容(100字以内)'
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

/**
 * Returns with the mouse button still down, so the caller decides when and where it is lifted.
 */
async function press(page: Page) {
  await button(page, '按住说话').hover()
  await page.mouse.down()
  await page.getByText('正在录音').waitFor()
}

/** Speaks for so many milliseconds; the finger slips off the button before it is lifted. */
async function speak(page: Page, milliseconds = 1200) {
  await press(page)
  // The pointer leaves the button before the waiting starts. Recording has to go on all the same,
  // and end when the button is lifted somewhere else.
  await page.mouse.move(5, 700)
  await page.waitForTimeout(milliseconds)
  await page.mouse.up()
}

test.beforeEach(async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open('/complain')
})

test('a complaint is spoken, heard, turned into text and sent', async ({ phone, district }) => {
  const { page } = phone
  await phone.type(field, '您好，')
  await speak(page)
  await phone.tap(/^播放录音 [1-9](\.\d)?"$/)
  // The button changes its name while the sound plays. Its old name must come back without a tap,
  // when the recording has come to its end.
  await button(page, '停止录音').waitFor()
  await button(page, '播放录音').waitFor()
  await phone.tap('转文字')
  // The recognised words are added after the typed ones and do not replace them.
  await phone.sees(/您好，.{10,}。/)
  const text = await page.getByPlaceholder(field).inputValue()
  await phone.tap('提交')
  await phone.notice('提交成功!')
  await expect(page).toHaveURL(/#\/me$/)

  const { form, files } = district.sent(complaints)[0]!
  const { id } = district.world.person('grid worker')
  // `fileSize` counts only the recognised characters: the typed 您好， has three, so a text of 20
  // gives 17.
  expect(form).toEqual({ personAppId: `${id}`, fileSize: `${text.length - 3}`, mc: text })
  expect(files).toMatchObject([
    { field: 'multipartFile', name: expect.stringMatching(/\.amr$/), type: 'audio/amr' },
  ])
  // The sent file is decoded with the client's own codec. The path is relative, so the tests must
  // be started from the root of the project.
  const codec = await readFile('src/platform/host/amr/amr.wasm')
  const { instance } = await WebAssembly.instantiate(codec, {})
  const { samples, rate } = decode(instance, files[0]!.data)
  expect(rate).toBe(16_000)
  // About 1.2 seconds were spoken; the limit of 1.1 leaves a little room for the start and the
  // end.
  expect(samples.length / rate).toBeGreaterThan(1.1)
  // Silence of the right length would pass the check above, so the samples must also reach a real
  // loudness.
  expect(Math.max(...samples)).toBeGreaterThan(1000)
})

test('nothing is lost when a complaint is refused; a recording taken out is not sent', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.tap('提交')
  await phone.notice('请输入内容!')
  await phone.type(field, '路'.repeat(99))
  // 99 characters and three more make 102, beyond the hundred allowed. The patterns below ask only
  // for the first of the three, followed by the recognised words.
  await page.keyboard.type('灯坏了')
  await speak(page)
  await phone.tap('转文字')
  await phone.notice('文字限制在100字以内!')
  await phone.sees(/路{99}灯.{10,}/)

  // Two kinds of failure follow, each for one request: an answer whose body reports an error, then
  // one with a failing HTTP status. Both must be told alike and leave the form as it was.
  district.reply(complaints, { code: 500, msg: '系统异常' }, 1)
  await phone.tap('提交')
  await phone.notice('提交失败！')
  district.status(complaints, 502, 1)
  await phone.tap('提交')
  await phone.notice('提交失败！')
  await expect(page).toHaveURL(/#\/complain$/)
  // After a reload the text can come only from what the client has stored.
  await phone.reload()
  await phone.sees(/路{99}灯.{10,}/)

  await phone.tap('删除录音')
  await button(page, '按住说话').waitFor()
  await phone.tap('提交')
  // Nobody has said what became of the last try.
  await phone.tap('再次提交')
  await expect(page).toHaveURL(/#\/me$/)
  // The first two attempts carried the recording, the third, after it was taken out, none.
  expect(district.sent(complaints).map(({ files }) => files.length)).toEqual([1, 1, 0])
})

test('a complaint is written while the one before it is on its way; neither touches the other', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.type(field, '路灯坏了')
  const answer = district.hold(complaints)
  await phone.tap('提交')
  await phone.tap('返回')
  await phone.tap('投诉建议')
  // The complaint on its way must not turn up in the new form, or it could be sent twice.
  await expect(page.getByPlaceholder(field)).toHaveValue('')
  await phone.type(field, '井盖松动')
  // Set before the release, so that the refusal hits the held first complaint; being good for one
  // reply only, it leaves the second to succeed.
  district.reply(complaints, { code: 500, msg: '系统异常' }, 1)
  answer()
  await phone.notice('提交失败！')
  await phone.tap('提交')
  await phone.notice('提交成功!')

  // What was refused is there the next time.
  await phone.tap('投诉建议')
  await phone.sees('路灯坏了')
  await phone.tap('提交')
  await expect(page).toHaveURL(/#\/me$/)
  expect(district.sent(complaints).map(({ form }) => form.mc)).toEqual([
    '路灯坏了',
    '井盖松动',
    '路灯坏了',
  ])
  // Once everything has been accepted, the whole entry is gone and not merely emptied.
  expect(await phone.saved('drafts')).toBeNull()
})

test('who leaves does not wait for the words', async ({ phone, district }) => {
  await speak(phone.page)
  const answer = district.hold('/speech/pro_api')
  await phone.tap('转文字')
  await phone.waits('正在加载')
  await phone.tap('返回')
  await expect(phone.page.getByRole('status')).toHaveCount(0)
  answer()
  // The alerts are read once, without waiting, so the late answer must have been dealt with
  // before.
  await phone.settles()
  expect(await phone.page.getByRole('alert').allInnerTexts()).toEqual([])
})

test('whoever speaks and taps at once is not told that nothing was said', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // A long recording on a cheap phone takes a while to write.
  await page.addInitScript(() => {
    const decode = OfflineAudioContext.prototype.decodeAudioData
    // An ordinary function is needed here, because the original must be called on the same audio
    // context.
    OfflineAudioContext.prototype.decodeAudioData = async function (sound) {
      await new Promise((resolve) => setTimeout(resolve, 1500))
      return decode.call(this, sound)
    }
  })
  await phone.signIn('district leader')
  const object = { id: 1, b_type: 'jxmd', s_type: 3, s_type_mc: '餐饮', mc: '家家福餐馆' }
  await phone.open('/leader', {
    saved: { xcdx_map_xcdxObj: object, patrolTroubleshootId_FGD: 7 },
  })
  await phone.type('地址', '桥头路12号')
  await page
    .getByPlaceholder(/描述内容/)
    .first()
    .fill('灭火器过期')
  district.reply('/partroInspection/saveLdlz', { code: 200 })
  await button(page, '按住说话').last().hover()
  await page.mouse.down()
  await page.getByText('正在录音').waitFor()
  await page.waitForTimeout(1200)
  await page.mouse.up()
  // The tap follows the release at once, while decoding still takes a second and a half. The form
  // has to wait for the recognised words, which the requirement checked below consists of.
  await button(page, '确认').tap()
  await expect(page).not.toHaveURL(/leader/)
  expect(district.sent('/partroInspection/saveLdlz')[0]!.form).toMatchObject({
    requirement: '灭火器压力不足，请及时更换。',
  })
})

test('a press that is too short, or held on the keyboard', async ({ phone }) => {
  const { page } = phone
  await speak(page, 300)
  await phone.notice('说话时间太短')
  await button(page, '按住说话').focus()
  // Holding the space bar must work like holding the finger on the button, from key down to key
  // up.
  await page.keyboard.down('Space')
  await page.waitForTimeout(1500)
  await page.keyboard.up('Space')
  await button(page, /播放录音 1/).waitFor()
})

test('a form does not go without what was said before the microphone was open', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await page.evaluate(() => {
    const { mediaDevices } = navigator
    // Bound to its object, since the browser refuses to run getUserMedia without it.
    const open = mediaDevices.getUserMedia.bind(mediaDevices)
    mediaDevices.getUserMedia = async (wanted) => {
      await new Promise((resolve) => setTimeout(resolve, 1000))
      return open(wanted)
    }
  })
  await phone.type(field, '路灯坏了')
  await button(page, '按住说话').hover()
  await page.mouse.down()
  await page.getByText('请稍候').waitFor()
  // The button is lifted while the microphone is still opening, so nothing has been recorded.
  await page.mouse.up()
  await phone.tap('提交')
  await phone.waits('正在上传...')
  await phone.notice('说话时间太短')
  await phone.settles()
  // The first tap on 提交 ends with the notice and sends nothing, so that the user learns the words
  // are missing. A second tap then sends the text alone.
  expect(district.sent(complaints)).toEqual([])
  await phone.tap('提交')
  await phone.notice('提交成功!')
})

test('what was said before a phone call is kept', async ({ phone }) => {
  const { page } = phone
  await page.evaluate(() => {
    const { mediaDevices } = navigator
    const open = mediaDevices.getUserMedia.bind(mediaDevices)
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted)
      // All tracks stop after a second and a half, while the button is still held. It is never
      // lifted in this test, so the recording must be finished without that.
      setTimeout(() => stream.getTracks().forEach((track) => track.stop()), 1500)
      return stream
    }
  })
  await press(page)
  await button(page, /播放录音 1/).waitFor()
})

for (const [fault, told] of [
  ['NotAllowedError', '权限被拒绝 麦克风'],
  ['NotFoundError', '录音失败: 没有找到麦克风'],
  ['NotReadableError', '录音失败: 麦克风正被其他应用占用'],
] as const)
  test(`without a microphone (${fault}) the user learns why`, async ({ phone }) => {
    await phone.page.evaluate((name) => {
      // The message is left empty, so the client has only the name of the error to tell the cases
      // apart.
      navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', name))
    }, fault)
    await phone.tap('按住说话')
    await phone.sees(told)
    await phone.tap('确定')
    // A failed opening must also take back the waiting label, or the button would look busy for
    // good.
    await phone.doesNotSee('请稍候')
  })

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605' })

  test('the recording is a wav file of 16 kHz, for the speech service too', async ({
    phone,
    district,
  }) => {
    await speak(phone.page)
    await phone.tap('转文字')
    await phone.sees(/.{10,}。/)
    await phone.tap('提交')
    await phone.notice('提交成功!')
    const [file] = district.sent(complaints)[0]!.files
    expect(file).toMatchObject({ name: expect.stringMatching(/\.wav$/), type: 'audio/wav' })
    // A wav file begins with RIFF and keeps its sample rate as a little-endian number at byte 24.
    expect(file!.data.toString('latin1', 0, 4)).toBe('RIFF')
    expect(file!.data.readUInt32LE(24)).toBe(16_000)
  })
})
