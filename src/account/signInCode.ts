// The QR code of the desktop system's sign-in page, and whether it may be trusted with a user.

interface SignInCode {
  /** Where the desktop system waits for the user's confirmation. */
  address: string
  /** The sign-in that waits. */
  uuid: string
}

export function readSignInCode(scanned: string): SignInCode {
  const text = scanned.replaceAll('\n', '')
  const items = text.split('&').map((item) => item.split('='))
  // The first item begins with the address.
  const uuid = items.filter(([name]) => name === 'uuid').at(-1)?.[1] ?? ''
  return { address: text.split('?')[0]!, uuid }
}

function originOf(address: string) {
  try {
    return new URL(address).origin
  } catch {
    return undefined
  }
}

/** Whether an address lies on one of the servers that may learn who the user is. */
export function isAmong(roots: string[], address: string): boolean {
  const origin = originOf(address)
  return !!origin && roots.some((root) => originOf(root) === origin)
}
