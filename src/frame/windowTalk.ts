// How windows agree on which one works, where the browser has no locks: whoever works answers.
import { aside, putAside, type Claim } from './oneWindow'

export function byTalk(): Claim {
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
