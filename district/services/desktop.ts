// The desktop system's sign-in page: shows a QR code, and waits until a phone has confirmed it.
import { randomUUID } from 'node:crypto'
import { bare, refuse, type Operations } from '../http/operations'
import { Content } from '../http/send'
import { family } from '../world/family'
import { drawCode } from './qrCode'

const codeLasts = 2 * 60 * 1000

interface SignIn {
  /** Until when, in milliseconds. */
  until: number
  scannedBy?: number
  signedIn?: boolean
}
/** Those that wait for a phone, by the id in their QR code. */
export const desktopSignIns = family(() => new Map<string, SignIn>())

const page = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8" />
<title>安全生产监管系统</title>
<style>
  body { font: 18px sans-serif; text-align: center; margin: 10vh auto; max-width: 36em }
  svg { width: 300px; height: 300px }
  code { font-size: 13px; word-break: break-all }
</style>
<h1>安全生产监管系统</h1>
<p id="state">请用手机端“扫一扫”登录</p>
<div id="code"></div>
<p><code id="text"></code></p>
<script type="module">
  const show = (id, text) => (document.getElementById(id).textContent = text)
  const read = async (path) => (await fetch(path)).json()
  for (;;) {
    const { uuid, text, svg } = await read('/desktop/code?root=' + encodeURIComponent(location.origin))
    document.getElementById('code').innerHTML = svg
    show('text', text)
    let state
    do {
      await new Promise((done) => setTimeout(done, 1000))
      state = await read('/desktop/state?uuid=' + uuid)
      if (state.name) show('state', state.name + (state.signedIn ? ' 已登录' : ' 已扫码，请在手机上确认'))
    } while (!state.over)
    if (state.signedIn) break
    show('state', '请用手机端“扫一扫”登录')
  }
</script>
</html>`

/** What the page shows. */
interface Code {
  uuid: string
  text: string
  svg: string
}
/** What became of it. */
interface State {
  /** Who has scanned it. */
  name?: string
  signedIn?: boolean
  /** The page needs another one, or none any more. */
  over: boolean
}

export default {
  desktop: () => new Content({ type: 'text/html; charset=utf-8', body: page }),

  async 'desktop/code'({ world, text: parameter }) {
    if (!/^https?:\/\/[\w.:[\]-]+$/.test(parameter('root'))) return refuse('地址无效')
    const uuid = randomUUID()
    desktopSignIns(world).set(uuid, { until: Date.now() + codeLasts })
    const text = `${parameter('root')}/desktop?type=1&uuid=${uuid}`
    return bare<Code>({ uuid, text, svg: await drawCode(text) })
  },

  'desktop/state'({ world, text }) {
    const waiting = desktopSignIns(world).get(text('uuid'))
    return bare<State>({
      name: waiting?.scannedBy ? world.nameOf(waiting.scannedBy) : undefined,
      signedIn: waiting?.signedIn,
      over: !waiting || waiting.signedIn || waiting.until < Date.now(),
    })
  },

  /** The phone's confirmation; it counts only from whoever has scanned the code. */
  'POST desktop'({ world, user, text }) {
    const waiting = desktopSignIns(world).get(text('uuid'))
    const valid = waiting && waiting.until > Date.now() && waiting.scannedBy === user.id
    if (!valid || user.phone !== text('phone')) return bare<'ok' | 'timeout'>('timeout')
    waiting.signedIn = true
    return bare<'ok' | 'timeout'>('ok')
  },
} satisfies Operations
