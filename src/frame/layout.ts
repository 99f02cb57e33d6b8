// Heights of the status bar and the title bar, which every screen leaves free above its content.
// The stores hold them in tenths of the width.
import { saved } from '@/common/store'

const statusBarHeight = saved.number('statusBarHeight')
const titleHeight = saved.number('titleHeight')
const contentPadding = saved.number('contentPadding')

/** Writes the layout keys for a status bar of so many pixels. */
function write(pixels: number) {
  const statusBar = (pixels + 10) / 54
  const titleBar = 1.3
  statusBarHeight.set(statusBar)
  titleHeight.set(titleBar)
  contentPadding.set(statusBar + titleBar + 0.2)
  return statusBar
}

/** Twenty pixels until the phone has told its own height. */
export async function writeLayout() {
  write(20)
  const { host } = await import('@/platform/host')
  const pixels = await host.statusBar()
  const height = write(pixels)
  // Where it doesn't lie over the page, every title would begin below a strip of nothing.
  if (!pixels) return
  const free = `max(${height} * var(--tenth), env(safe-area-inset-top))`
  document.documentElement.style.setProperty('--status-bar', free)
}
