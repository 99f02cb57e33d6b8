// Server addresses and service keys, read from settings.json before anything else starts.

/** Every setting with its kind: an empty value of the right type. README.md explains each. */
const shape = {
  server: '',
  accounts: { kelmor: '', dravik: '', sunmere: '', tollan: '' },
  news: { a: '', b: '' },
  olderPhotos: '',
  homeSocket: { dravik: '', sunmere: '' },
  map: { tiles: '', places: '', key: '' },
  speech: { root: '', key: '', secret: '' },
  textRecognition: { root: '', key: '', secret: '' },
  weather: { root: '', key: '' },
  mapApps: {
    source: '',
    tencentKey: '',
    systemMap: '',
    appStore: '',
    downloads: { gd: '', bd: '', tx: '' },
  },
  videoPage: '',
  monitoring: '',
  cameraPictures: '',
  rtmpAs: '',
  estates: [] as string[],
  desktopRoots: [] as string[],
  packageKey: {} as JsonWebKey,
  standInPosition: '',
}

export type Settings = typeof shape
export let settings: Settings

/** The first thing that is wrong with `found`, in words for the person who wrote it. */
export function faultIn(found: unknown, wanted: object = shape, path = ''): string | undefined {
  for (const [name, example] of Object.entries(wanted)) {
    const value = (found as Record<string, unknown> | null)?.[name]
    const label = `“${path}${name}”`
    if (value === undefined) return `缺少${label}`
    if (
      Array.isArray(example) !== Array.isArray(value) ||
      typeof example !== typeof value ||
      (!value && example)
    )
      return `${label}的类型不对`
    if (typeof example === 'object' && !Array.isArray(example)) {
      const fault = faultIn(value, example, `${path}${name}.`)
      if (fault) return fault
    }
  }
}

/** The header asks public/worker.js for those of the server. */
const newest: RequestInit = { cache: 'reload', headers: { newest: '' } }

/** Asks for the settings; throws an error whose message can be shown to the user. */
async function load(options?: RequestInit): Promise<Settings> {
  let response: Response
  try {
    response = await fetch('settings.json', options)
  } catch {
    throw new Error('无法读取配置文件 settings.json，请检查网络后重试。')
  }
  if (!response.ok) throw new Error(`无法读取配置文件 settings.json（${response.status}）。`)
  const sound = response.clone()
  let found: unknown
  try {
    found = await response.json()
  } catch {
    throw new Error('配置文件 settings.json 不是有效的 JSON。')
  }
  const fault = faultIn(found)
  if (fault) throw new Error(`配置文件 settings.json 有误：${fault}。`)
  if (options === newest && !response.redirected) keep(sound)
  return found as Settings
}

/** For the next start, when there may be no network: public/worker.js finds them there. */
function keep(sound: Response) {
  if ('caches' in window)
    void caches
      .open('settings')
      .then((last) => last.put('settings.json', sound))
      .catch(() => {})
}

/** A phone that has the client begins with the last sound settings, so that a bad network delays nobody. */
export async function readSettings(): Promise<void> {
  const known = navigator.serviceWorker?.controller && (await load().catch(() => undefined))
  // Not before: it would get the answer that the start page has asked for ahead.
  const coming = load(newest)
  settings = known || (await coming)
  coming.catch(() => {})
}

/** A root from the settings without its last slash; an empty one is the server of this page. */
export function rootOf(address: string): string {
  return (address || location.origin).replace(/\/+$/, '')
}

/** The roots of the district's own servers. */
export function ownRoots(): string[] {
  const { server, accounts, news } = settings
  return [server, ...Object.values(accounts), ...Object.values(news)].map(rootOf)
}
