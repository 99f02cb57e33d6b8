// The secondary pages of the folder "webview/", each in a frame over the screen.

const names = { huaban: '档案信息', looksp: '视频监控', type: '类型' }

interface OpenPage {
  close(): void
  /** Runs a function that the page offers. */
  run(name: string): void
}

/** Opens a page; it answers by changing its title, and `onTitle` hears every title from the first. */
export function openPage(
  page: keyof typeof names,
  query: Record<string, string | number | null | undefined>,
  onTitle: (title: string) => void,
): OpenPage {
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  const values = given.map(([name, value]) => [name, String(value)])
  const frame = document.createElement('iframe')
  frame.src = `webview/${page}.html?${new URLSearchParams(values)}`
  frame.title = names[page]
  frame.allow = 'autoplay; fullscreen'
  frame.style.cssText =
    'position: absolute; inset: 0; z-index: 1500; width: 100%; height: 100%; border: 0'

  const loaded = new Promise<void>((resolve) => {
    frame.onload = () => {
      const title = frame.contentDocument?.querySelector('title')
      if (!title) {
        // The browser's own error page would cover the screen for good.
        frame.remove()
        return onTitle('关闭')
      }
      const report = () => onTitle(title.text)
      new MutationObserver(report).observe(title, { childList: true })
      report()
      resolve()
    }
  })
  document.querySelector('#app')!.append(frame)

  return {
    close: () => frame.remove(),
    run: (name) =>
      void loaded.then(() =>
        (frame.contentWindow as unknown as Record<string, () => void>)?.[name]?.(),
      ),
  }
}
