// A screen whose style sheet did not come is opened again without it: the build asks for each sheet
// only once. So the sheet is fetched here, until it is there.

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

export function fetchLateStyles() {
  addEventListener('vite:preloadError', ({ payload }) => {
    const href = /\S+\.css/.exec(payload.message)?.[0]
    if (href) fetchSheet(href)
  })
}
