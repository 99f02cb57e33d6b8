// The sky over a place, as the weather service knows it now.
import { rootOf, settings } from './settings'

export interface Weather {
  /** `skycon` is one of these codes. */
  result?: { realtime?: { skycon?: string } }
}

const skies: Record<string, string> = {
  CLEAR_DAY: '晴（白天）',
  CLEAR_NIGHT: '晴（夜间）',
  PARTLY_CLOUDY_DAY: '多云（白天）',
  PARTLY_CLOUDY_NIGHT: '多云（夜间）',
  CLOUDY: '阴',
  LIGHT_HAZE: '轻度雾霾',
  MODERATE_HAZE: '中度雾霾',
  HEAVY_HAZE: '重度雾霾',
  LIGHT_RAIN: '小雨',
  MODERATE_RAIN: '中雨',
  HEAVY_RAIN: '大雨',
  STORM_RAIN: '暴雨',
  FOG: '雾',
  LIGHT_SNOW: '小雪',
  MODERATE_SNOW: '中雪',
  HEAVY_SNOW: '大雪',
  STORM_SNOW: '暴雪',
  DUST: '浮尘',
  SAND: '沙尘',
  WIND: '大风',
}

/** The text of a sky code; empty for a code that is unknown or missing. */
const getTqxxMc = (code: string | undefined) =>
  code && Object.hasOwn(skies, code) ? skies[code]! : ''

/** The sky at a position ("longitude,latitude") as a text; fails when the service does. */
export async function getRealtimeWeatherSkycon(position: string): Promise<string> {
  const { root, key } = settings.weather
  const place = position.split(',').map(encodeURIComponent).join(',')
  const response = await fetch(
    `${rootOf(root)}/v2.5/${encodeURIComponent(key)}/${place}/weather.json`,
    { signal: AbortSignal.timeout(20_000) },
  )
  if (!response.ok) throw new Error(`Weather service: ${response.status}`)
  const answer = (await response.json()) as Weather | null
  return getTqxxMc(answer?.result?.realtime?.skycon)
}
