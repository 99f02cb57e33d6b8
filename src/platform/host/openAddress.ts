// Hands an address to the phone: a page for the browser, or another app with something to show.

/** Answers whether the page or the app came up; an app that is missing says nothing, so it has a moment. */
export function openAddress(address: string): Promise<boolean> {
  if (/^https?:/.test(address)) {
    open(address, '_blank', 'noopener')
    return Promise.resolve(true)
  }
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer)
      document.removeEventListener('visibilitychange', end)
      resolve(document.hidden)
    }
    const timer = setTimeout(end, 2000)
    document.addEventListener('visibilitychange', end)
    location.href = address
  })
}
