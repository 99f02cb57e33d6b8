// Start-up of the client, in order.
import { createApp } from 'vue'
import '@/common/theme.css'
import { inTime } from '@/common/asking/inTime'
import { edition } from '@/common/edition'
import { dropStrayTap } from '@/common/moving/navigation'
import { link } from '@/common/moving/useDeepLink'
import { notice } from '@/common/showing/notices'
import { saved } from '@/common/store'
import { readSettings } from '@/platform/settings'
import App from '@/shell/App.vue'
import { networkState } from '@/shell/keys'
import { writeLayout } from '@/shell/layout'
import { createAppRouter } from '@/shell/router'
import { askSpecialStreet } from '@/shell/specialStreet'

// A part of the client did not come: whoever has just tapped waits for it.
addEventListener('vite:preloadError', () => {
  if (navigator.userActivation?.isActive ?? true) void notice('网络异常!')
})

async function start() {
  await Promise.all([readSettings(), inTime(saved.restore())])
  edition.startHost = edition.host
  void writeLayout()
  networkState.set(navigator.onLine)
  // Whoever starts anew has given up where a link was leading.
  link.drop()
  void askSpecialStreet()
  createApp(App).use(createAppRouter()).mount('#app')
  addEventListener('click', dropStrayTap, true)
  void import('@/shell/background').then(({ startBackground }) => startBackground())
  // Keeps the whole client on the phone, so that it opens without a network. A newer one takes over
  // when the client is started again, never while somebody works with it.
  if (import.meta.env.PROD) navigator.serviceWorker?.register('sw.js').catch(() => {})
}

start().catch((cause: Error) => {
  const page = document.querySelector('#app')!
  const text = document.createElement('p')
  text.className = 'empty'
  text.setAttribute('role', 'alert')
  text.textContent = `无法启动：${cause.message}`
  const again = document.createElement('button')
  again.className = 'button quiet'
  again.textContent = '重试'
  again.onclick = () => location.reload()
  page.replaceChildren(text, again)
})
