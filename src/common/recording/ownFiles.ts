// Files that were taken on this phone, by their path: nobody fetches their own photo. They are gone when
// the page ends, and with it the person's time at it.
import { shallowReactive } from 'vue'

const addresses = shallowReactive(new Map<string, string>())
/** More than a patrol has. The oldest go first, so that a long day fills no phone. */
const most = 100

/** Where a file of this phone can be seen, empty until it can be; nothing for those of others. */
export const ownAddress = (path: string) => addresses.get(path)

export function giveBack(path: string) {
  URL.revokeObjectURL(addresses.get(path) ?? '')
  addresses.delete(path)
}

/** From here on the file at a local address is shown wherever its path turns up. */
export function keepOwn(path: string, address: string) {
  giveBack(path)
  addresses.set(path, address)
  for (const oldest of [...addresses.keys()].slice(0, -most)) giveBack(oldest)
}

/** It has arrived, and is stored under another path. */
export function moveOwn(from: string, to: string) {
  const address = addresses.get(from)
  if (!address) return
  addresses.delete(from)
  keepOwn(to, address)
}
