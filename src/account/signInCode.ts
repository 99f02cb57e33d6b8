// The QR code of the desktop system's sign-in page, and whether it may be trusted with a user.

interface SignInCode {
  /** Where the desktop system waits for the user's confirmation. */
  address: string
  /** The sign-in that waits. */
  uuid: string
}

export function readSignInCode(scanned: string): SignInCode {
  const text = scanned.replace(/[\r\n]/g, '')
  const items = text.split('&').map((item) => item.split('='))
  // The first item begins with the address.
  const uuid = items.filter(([name]) => name === 'uuid').at(-1)?.[1] ?? ''
  return { address: text.split('?')[0]!, uuid }
}

function urlOf(address: string, base?: string) {
  try {
    return new URL(address, base)
  } catch {
    return undefined
  }
}

/** As a server reads it: %6C is a letter like any other. */
function pathOf({ pathname }: URL) {
  try {
    return decodeURIComponent(pathname)
  } catch {
    return '..'
  }
}

/** What the client itself asks about accounts: nobody's code may ask it in the user's name. */
const ofAccounts =
  /\/(changeUser|checkUser|getAuthNum|loginyz|logoutUser|showAllUser|updateQrcode)\b/i

/**
 * Whether an address lies where the user's sign-in may be told: on the first server, or on that of a further
 * root. A root with a path allows nothing else on its server.
 */
export function isAmong([server = '', ...others]: string[], address: string): boolean {
  const url = urlOf(address)
  const path = url && pathOf(url)
  if (!path || path.includes('..') || ofAccounts.test(path)) return false
  const roots = others
    .map((root) => urlOf(root, server))
    .filter((root) => root?.origin === url.origin)
  const paths = roots.map((root) => root!.pathname.replace(/\/+$/, '')).filter(Boolean)
  if (paths.length) return paths.some((root) => `${path}/`.startsWith(`${root}/`))
  return roots.length > 0 || urlOf(server)?.origin === url.origin
}
