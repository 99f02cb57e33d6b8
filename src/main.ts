// Start-up of the client, in order.
import { createApp } from 'vue'
import '@/common/theme.css'
import { askSpecialStreet } from '@/common/asking/specialStreet'
import { edition } from '@/common/edition'
import { dropStrayTaps } from '@/common/moving/doubleTap'
import { hearFaults } from '@/common/moving/stay'
import { link } from '@/common/moving/useDeepLink'
import { untilItComes } from '@/common/showing/later'
import { confirm, notice } from '@/common/showing/notices'
import { saved } from '@/common/store'
import { readSettings } from '@/platform/settings'
import { unheard } from '@/platform/unheard'
import App from '@/frame/App.vue'
import { networkState } from '@/home/keys'
import { writeLayout } from '@/frame/layout'
import { workAlone } from '@/frame/oneWindow'
import { createAppRouter } from '@/frame/router'
import { standing, stands } from '@/frame/standing'

/** Whether the server has another client by now: the parts of this one are gone from there. */
async function isReplaced() {
  const script = document.querySelector<HTMLScriptElement>('script[type=module][src]')!
  const page = await fetch(location.pathname, { cache: 'no-store' })
  return page.ok && !(await page.text()).includes(script.getAttribute('src')!)
}

/** Parts that did not come. Older browsers never ask again for one of them while the page lasts. */
const missed = new Set<string>()
/** One question at a time, however many parts are missing. */
let asks = false

// A part of the client did not come: whoever has just tapped waits for it.
addEventListener('vite:preloadError', async ({ payload }) => {
  // Whoever fetches it again says so when they hear of it, which is later.
  await new Promise((resolve) => setTimeout(resolve))
  if (unheard.has(payload)) return
  const { message: cause } = payload
  // Its style and its code are files of one name, each with a mark of its own.
  const part = /[^/]+(?=-.{8}\.\w+$)/.exec(cause)?.[0] ?? cause
  const again = missed.has(part)
  missed.add(part)
  if (!(navigator.userActivation?.isActive ?? true)) return
  const replaced = await isReplaced().catch(() => undefined)
  if (replaced === undefined || !(replaced || again)) return void notice('网络异常!')
  const message = replaced
    ? 'Orvanta 已更新，重新打开后即可继续使用。'
    : '这部分内容没有加载成功，重新打开后即可继续使用。'
  if (asks) return
  asks = true
  if (await confirm({ message, yes: '重新打开' })) location.reload()
  asks = false
})

const page = document.querySelector('#app')!

/** Stands in the place of the client; ends with a tap on the button. */
const tell = (message: string, label: string) =>
  new Promise<void>((resolve) => {
    const before = [...page.childNodes]
    page.replaceChildren(document.querySelector('template')!.content.cloneNode(true))
    page.removeAttribute('aria-busy')
    page.querySelector('p')!.textContent = message
    const button = page.querySelector('button')!
    button.textContent = label
    button.onclick = () => {
      page.replaceChildren(...before)
      resolve()
    }
  })

const elsewhere = 'Orvanta 已在另一个窗口中打开。为避免记录混在一起，同一时间只能在一个窗口中使用。'

async function start() {
  // What lies over the screens comes beside the first one.
  void untilItComes(() => import('@/common/showing/Overlays.vue'))
  const alone = workAlone(() => tell(elsewhere, '在此窗口使用'))
  await Promise.all([readSettings(), alone.then(() => saved.restore())])
  edition.startHost = edition.host
  void writeLayout()
  networkState.set(navigator.onLine)
  // Whoever starts anew has given up where a link was leading.
  link.drop()
  void askSpecialStreet()
  const router = createAppRouter()
  const app = createApp(App).use(router)
  hearFaults(app)
  // Until there is a screen, the start page shows that one is coming.
  await router.isReady().catch((cause) => {
    throw new Error('网络异常!', { cause })
  })
  app.mount(page)
  dropStrayTaps()
  // The home screen tells by itself when it has what it needs.
  if (router.currentRoute.value.path !== '/index') stands()
  await standing
  void untilItComes(() => import('@/frame/background')).then((it) => it.startBackground())
  if (import.meta.env.PROD) keepClient()
}

/**
 * Keeps the whole client on the phone, so that it opens without a network; on a bad one that takes
 * several tries. A newer client takes over when it is started again, never while somebody works.
 */
function keepClient() {
  const { serviceWorker: worker } = navigator
  worker?.register('sw.js').catch(() => {})
  if (worker && !worker.controller) setTimeout(keepClient, 60_000)
}

start().catch((cause: Error) =>
  tell(`无法启动：${cause.message}`, '重试').then(() => location.reload()),
)
