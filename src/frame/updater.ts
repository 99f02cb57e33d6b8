// Newer packages of the client: whether there is one, and how it gets onto the phone.
import { ref } from 'vue'
import { ask, quietly, type AskOptions } from '@/common/asking/ask'
import { edition } from '@/common/edition'
import { notice, say, wait } from '@/common/showing/notices'
import { saved } from '@/common/store'
import { user } from '@/common/user'
import { dateFormat } from '@/common/words/dates'
import { host } from '@/platform/host'
import { exchangeFile } from '@/platform/exchangeFile'
import { ownRoots, settings } from '@/platform/settings'
import { Failure } from '@/platform/transfer'

export interface Packages {
  /** Version of the whole app, which only its store installs. */
  xzgxNumber: string
  /** Version and address of the newest package of pages and scripts. */
  zdgxNumber: string
  zdgxUrl: string
}

const numbersOf = (version?: string | null) =>
  String(version ?? '')
    .split('.')
    .map((part) => Number(/^\d+/.exec(part)?.[0] ?? 0))

/** Whether a version is newer than another: 1.0.10 is newer than 1.0.9. */
export function isNewer(version: string | null | undefined, than: string): boolean {
  const [one, other] = [numbersOf(version), numbersOf(than)]
  const place = one.findIndex((number, place) => number !== (other[place] ?? 0))
  return place >= 0 && one[place]! > (other[place] ?? 0)
}

/** Updates go on wherever the user is. */
const inBackground = { ...quietly, always: true }

/** What the backend offers: null where that is nothing, undefined where it doesn't tell. */
export async function askPackages(options: AskOptions = {}) {
  const query = { type: 2 }
  const reply = await ask<Packages | null>('/showedition', {
    ...inBackground,
    ...options,
    query,
    ok: 'read',
  })
  return reply && (reply.rows?.zdgxUrl ? reply.rows : null)
}

/** Tells the backend which version runs: 1 before an update, 2 after it. */
const report = (version: string, type: 1 | 2) =>
  ask('/user/userVersion', { ...inBackground, query: { phone: user.phone, version, type } })

// --- Installing ---

class Refusal extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

/** Code that will run here comes from our own servers only, */
function checkSource(address: string) {
  const { href } = new URL(address, location.href)
  if (!ownRoots().some((root) => href.startsWith(`${root}/`)))
    throw new Refusal('SOURCE', '更新包不是来自本系统的服务器')
}

/** is newer than what runs, whatever was said of it: a signature holds for an old package too, */
async function checkVersion(version: string) {
  const running = await host.version()
  if (!isNewer(version, running))
    throw new Refusal('VERSION', `更新包的版本${version}不比当前版本${running}新`)
}

/** and carries the signature of whoever publishes it: 64 bytes behind the archive. */
async function checkSignature(file: Blob): Promise<Blob> {
  const [archive, signature] = [file.slice(0, -64), file.slice(-64)]
  const method = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }
  const valid = await crypto.subtle
    .importKey('jwk', settings.packageKey, method, false, ['verify'])
    .then(async (key) =>
      crypto.subtle.verify(method, key, await signature.arrayBuffer(), await archive.arrayBuffer()),
    )
    .catch(() => false)
  if (!valid) throw new Refusal('SIGNATURE', '更新包的签名无效')
  return archive
}

/** What was refused today: it would be downloaded again at every start, only to be refused again. */
const refused = saved.text('refusedPackage')
const today = (version: string) => `${version} ${dateFormat(new Date(), 'yyyy-MM-dd')}`

/** Installs the offered package and starts the client anew; says so if that fails. */
export async function installPackage({ zdgxNumber, zdgxUrl }: Packages) {
  const share = ref(0)
  const done = wait('正在更新...\n请勿退出APP或进行其他任何操作', share)
  try {
    // Over plain http a browser checks no signatures.
    if (!isSecureContext) throw new Refusal('HTTP', '请用https地址打开后再更新')
    checkSource(zdgxUrl)
    void report(await host.version(), 1)
    const received = (now: number) => (share.value = now)
    const file = await exchangeFile(zdgxUrl, { received }, 'blob')
    const version = await host.install(await checkSignature(file), checkVersion)
    void report(version, 2)
  } catch (cause) {
    if (cause instanceof Failure) return say('配置出错,请检查网络链接！')
    refused.set(today(zdgxNumber))
    const { code = 'INSTALL', message } = cause as Refusal
    return say(`安装wgt文件失败[${code}]：${message}`)
  } finally {
    done()
  }
  await say('应用资源更新完成！')
  host.restart()
}

// --- By itself, from the home screen ---

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** The package that was tried in this launch: one that fails must not come back at every visit. */
let tried = ''

/** Installs a newer package, if the user is still `here` when it begins. */
export async function updateItself(here: () => boolean) {
  if (!isSecureContext) return
  const running = await host.version()
  const offer = await askPackages({ root: edition.startHost })
  if (!offer || isNewer(offer.xzgxNumber, running) || !isNewer(offer.zdgxNumber, running)) return
  if (offer.zdgxNumber === tried || refused.get() === today(offer.zdgxNumber) || !here()) return
  tried = offer.zdgxNumber
  void notice('有新版本可用')
  void ask('/addLogs', {
    ...inBackground,
    query: { userid: user.id, before: running, after: offer.zdgxNumber },
  })
  await pause(2000)
  if (here()) await installPackage(offer)
  else tried = ''
}
