// What becomes of a tap when the code or the styles that it needs did not come.
import { notice } from '@/common/notices'

/** The build asks for a style sheet only once, and goes on without it: it is fetched here until it is there. */
function fetchSheet(href: string, pause = 1000) {
  const link = document.createElement('link')
  link.rel = 'stylesheet'
  link.href = href
  link.onerror = () => {
    link.remove()
    setTimeout(fetchSheet, pause, href, Math.min(30_000, pause * 2))
  }
  document.head.append(link)
}

export function watchLateCode() {
  addEventListener('vite:preloadError', ({ payload }) => {
    void notice('网络异常!')
    const href = /\S+\.css/.exec(payload.message)?.[0]
    if (href) fetchSheet(href)
  })
}
