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

/** Reads the settings; throws an error whose message can be shown to the user. */
export async function readSettings(): Promise<void> {
  let response: Response
  try {
    response = await fetch('settings.json', { cache: 'no-cache' })
  } catch {
    throw new Error('无法读取配置文件 settings.json，请检查网络后重试。')
  }
  if (!response.ok) throw new Error(`无法读取配置文件 settings.json（${response.status}）。`)
  let found: unknown
  try {
    found = await response.json()
  } catch {
    throw new Error('配置文件 settings.json 不是有效的 JSON。')
  }
  const fault = faultIn(found)
  if (fault) throw new Error(`配置文件 settings.json 有误：${fault}。`)
  settings = found as Settings
}

/** A root from the settings without its last slash; an empty one is the server of this page. */
export function rootOf(address: string): string {
  return (address || location.origin).replace(/\/+$/, '')
}
