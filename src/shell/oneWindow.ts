// One window works at a time: all windows share the stores, and two would mix people and patrols.

/** Set in a window that another one has taken over from. */
const aside = 'aside'
/** Set in a window that works: after a reload it goes on. */
const atWork = 'atWork'

/** Nothing that still runs may write from now on; the page begins anew, and finds out who works. */
function putAside() {
  sessionStorage.clear()
  sessionStorage.setItem(aside, 'Y')
  // An entry without a past: whoever comes back starts at the home screen.
  history.replaceState(null, '', '#/')
  const nothing = () => {}
  Object.assign(Storage.prototype, { setItem: nothing, removeItem: nothing, clear: nothing })
  Object.assign(IDBDatabase.prototype, { transaction: nothing })
  location.reload()
}

/** Asks for the right to work, or takes it from the window that has it; answers whether this one has it. */
type Claim = (takes?: boolean) => Promise<boolean>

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
    const patience = sessionStorage.getItem(atWork) ? 5000 : 300
    const options = steal ? { steal } : { signal: AbortSignal.timeout(patience) }
    navigator.locks
      .request('window', options, begin)
      .catch(() => (works ? putAside() : resolve(false)))
  })

/** Plain http addresses have no locks: there the windows talk to each other. */
function byTalk(): Claim {
  const others = new BroadcastChannel('window')
  let works = false
  let taken = () => {}
  others.onmessage = ({ data }) => {
    if (data === 'works') taken()
    else if (works && data === 'asks') others.postMessage('works')
    else if (works) putAside()
  }
  return (takes) =>
    new Promise((resolve) => {
      function begin() {
        works = true
        others.postMessage('takes')
        resolve(true)
      }
      if (takes) return begin()
      // The window that has just taken over is busy with its start.
      const silence = setTimeout(begin, sessionStorage.getItem(aside) ? 2000 : 200)
      taken = () => {
        clearTimeout(silence)
        resolve(false)
      }
      others.postMessage('asks')
    })
}

/** Ends when this window may work; `ask` ends when the user wants to go on here. */
export async function workAlone(ask: () => Promise<unknown>) {
  const claim = navigator.locks ? byLock : byTalk()
  if (!(await claim())) {
    await ask()
    await claim(true)
  }
  sessionStorage.removeItem(aside)
  sessionStorage.setItem(atWork, 'Y')
}
