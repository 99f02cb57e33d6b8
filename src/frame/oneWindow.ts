// One window works at a time: all windows share the stores, and two would mix people and patrols.
import { beginAnew } from '@/platform/beginAnew'

/** Set in a window that another one has taken over from. */
export const aside = 'aside'

/** The page begins anew, and finds out who works. */
export function putAside() {
  sessionStorage.clear()
  sessionStorage.setItem(aside, 'Y')
  // An entry without a past: whoever comes back starts at the home screen.
  history.replaceState(null, '', '#/')
  void beginAnew()
}

/** Asks for the right to work, or takes it from the window that has it; answers whether this one has it. */
export type Claim = (takes?: boolean) => Promise<boolean>

const byLock: Claim = (steal = false) =>
  new Promise((resolve) => {
    let works = false
    const begin = () => {
      works = true
      resolve(true)
      // As long as the page lives.
      return new Promise(() => {})
    }
    // The page that this window has just left may take its time to go.
    const again = sessionStorage.length && !sessionStorage.getItem(aside)
    const patience = again ? 5000 : 300
    const options = steal ? { steal } : { signal: AbortSignal.timeout(patience) }
    navigator.locks.request('window', options, begin).catch(async () => {
      if (works) return putAside()
      // On a busy phone it takes its time to get one that nobody holds; one that came at the last moment
      // is still on its way back at the first question, and counts as held.
      await navigator.locks.query()
      const { held = [] } = await navigator.locks.query()
      resolve(held.some(({ name }) => name === 'window') ? false : byLock())
    })
  })

/** Ends when this window may work; `ask` ends when the user wants to go on here. */
export async function workAlone(ask: () => Promise<unknown>) {
  // Plain http addresses have no locks.
  const claim = navigator.locks ? byLock : (await import('./windowTalk')).byTalk()
  if (!(await claim())) {
    await ask()
    await claim(true)
  }
  sessionStorage.removeItem(aside)
}
