// A newer package of the client: installed when it comes from our servers and is signed, else refused.
import { readFileSync } from 'node:fs'
import { Content } from '../../district/http/send'
import type { District } from '../../district/server'
import { newKey, publicPart, signedPackage } from '../../scripts/package.js'
import { changeSettings, expect, test } from '../fixtures'

// beforeEach waits for navigator.serviceWorker.ready, which never resolves where service workers
// are blocked.
test.use({ serviceWorkers: 'allow' })

/**
 * The built client must lie in dist before this file is loaded; it is read here, ahead of the
 * first test.
 */
const page = readFileSync('dist/index.html', 'utf8')
/**
 * The pattern has one group, so $11 means group 1 followed by the digit 1, and the version becomes
 * 1.0.10. With eleven groups it would mean the last of them. The new name is what the check of the
 * title looks for.
 */
const next = page.replace(/(name="version" content=")[^"]*/, '$11.0.10').replace('Orvanta', 'Next')
const key = newKey()
/**
 * Both are signed with the same key, so old differs from body in version and name alone, and its
 * refusal can't come from the signature.
 */
const [body, old] = [next, page].map((start) =>
  signedPackage({ 'index.html': Buffer.from(start) }, key),
) as [Buffer, Buffer]

/** Publishes a newer version at an address; what lies there is `content`. */
function publish(district: District, content: Buffer, address = '/packages/next.wgt') {
  const rows = { xzgxNumber: '1.0.0', xzgxUrl: '', zdgxNumber: '1.0.10', zdgxUrl: address }
  // The file lies at this path whatever address is offered. An address such as /packages/none.wgt
  // therefore leads to nothing.
  district.reply('/packages/next.wgt', new Content({ type: 'application/zip', body: content }))
  district.reply('/showedition', { code: 200, rows })
}

test.beforeEach(async ({ phone, district }) => {
  district.reply('/taskList/get', { code: 0, rows: [] })
  // The key has to be in the settings before the client starts, or it would have nothing to check
  // the signatures made above against.
  changeSettings(district, { packageKey: publicPart(key) })
  await phone.signIn('grid worker')
  await phone.page.evaluate(() => navigator.serviceWorker.ready)
})

test('a newer package is installed and runs after the restart', async ({ phone, district }) => {
  publish(district, body)
  await phone.reload()
  await phone.notice('有新版本可用')
  await phone.sees('应用资源更新完成！')
  await phone.tap('确定')
  await expect(phone.page).toHaveTitle('Next开发')
  await phone.sees('巡查排查')
  const policy = () =>
    phone.page.evaluate(async () => (await fetch('')).headers.get('Content-Security-Policy'))
  expect(await policy()).toBe("frame-ancestors 'self'")
  const reported = district.sent('/user/userVersion').map(({ query }) => query.version)
  expect(reported).toEqual(['1.0.0', '1.0.10'])
})

const changed = Buffer.from(body)
// body was copied first and stays whole. Flipping the last bit of a byte is sure to change it,
// whatever its value.
changed[40]! ^= 1
/**
 * An undefined address makes publish fall back to its default, where the package lies.
 */
const refused: [what: string, content: Buffer, address: string | undefined, told: string][] = [
  ['that was changed', changed, undefined, '安装wgt文件失败[SIGNATURE]'],
  ['that is no newer than what runs', old, undefined, '安装wgt文件失败[VERSION]'],
  ['of a foreign server', body, 'https://example.com/next.wgt', '安装wgt文件失败[SOURCE]'],
  ['that is not there', body, '/packages/none.wgt', '配置出错,请检查网络链接！'],
]
for (const [what, content, address, told] of refused)
  test(`a package ${what} is refused, once`, async ({ phone, district }) => {
    publish(district, content, address)
    await phone.reload()
    await phone.sees(told)
    await phone.tap('确定')
    await phone.tap('消息')
    await phone.tap('主页')
    await phone.page.waitForTimeout(1000)
    await phone.doesNotSee('有新版本可用')
    await phone.tap('数据查询')
    await expect(phone.page).toHaveTitle('Orvanta开发')
  })

test('a package that was refused is not downloaded again at the next start', async ({
  phone,
  district,
}) => {
  publish(district, old)
  await phone.reload()
  await phone.sees('安装wgt文件失败[VERSION]')
  const asked = district.sent('/showedition').length
  await phone.reload()
  // The second start must have asked for the version before the missing notice means anything.
  await expect.poll(() => district.sent('/showedition').length).toBeGreaterThan(asked)
  await phone.settles()
  await phone.doesNotSee('有新版本可用')
  expect(district.sent('/packages/next.wgt')).toHaveLength(1)
})

for (const [what, answer] of [
  ['the sign-in page of a gateway', new Content({ type: 'text/html', body: '<!doctype html>' })],
  ['a typing error', { server: 5 }],
] as const)
  test(`${what} takes the place of no sound settings`, async ({ phone, district }) => {
    // The first reload starts with sound settings, the second meets the bad answer. Offline, the
    // third can live only on what was kept, and that must still be the sound ones.
    await phone.reload()
    district.reply('/settings.json', answer)
    await phone.reload()
    await phone.offline()
    await phone.reload()
    await phone.sees('巡查排查')
  })

test('a browser that keeps nothing of its own starts without a network too', async ({ phone }) => {
  await phone.reload()
  const browser = await phone.page.context().newCDPSession(phone.page)
  await browser.send('Network.enable')
  // With the browser's own cache switched off, the start can't be served from there and has to
  // come from what the client itself has put by.
  await browser.send('Network.setCacheDisabled', { cacheDisabled: true })
  await phone.offline()
  await phone.reload()
  await phone.sees('巡查排查')
})

test('changed settings are there for the start after the next', async ({ phone, district }) => {
  const videoPage = () =>
    phone.page.evaluate(async () => (await (await fetch('settings.json')).json()).videoPage)
  await phone.reload()
  changeSettings(district, { packageKey: publicPart(key), videoPage: 'http://video.test' })
  // The change shows late: this fetch still gives the settings from before, and the poll after the
  // reload waits for the new ones.
  expect(await videoPage()).toBe('')
  await phone.reload()
  await expect.poll(videoPage).toBe('http://video.test')
})
