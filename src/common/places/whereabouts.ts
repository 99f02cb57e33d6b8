// Where the user is at this moment, for screens that need it once.
import { host } from '@/platform/host'
import { addressOf, formatJwd, near, type Place, type Point } from '@/platform/map'
import { inTime } from '../asking/inTime'
import { waitFor } from '../asking/waitFor'

export interface Whereabouts extends Point {
  /** The same position as records store it. */
  jwd: string
  /** Empty where it is not known. */
  address: string
}

/**
 * Covers the screen until position and address are known. Nothing when there was no fix within so many
 * milliseconds: most screens go on without a position, some say "定位失败".
 */
export const whereabouts = (within = 4000): Promise<Whereabouts | undefined> =>
  waitFor(find(within))

async function find(within: number) {
  const position = await inTime(host.position(), within)
  if (!position) return
  const { lng, lat } = position
  const address = (await inTime(addressOf(position).catch(() => ''))) ?? ''
  return { lng, lat, jwd: formatJwd(position), address }
}

/** What lies within 100 m of the user, the nearest first; fails with words that the user can read. */
export async function placesHere(): Promise<Place[]> {
  const position = await host.position()
  if (!position) throw new Error('定位失败')
  const places = await near(position).catch(() => [])
  if (!places.length) throw new Error('没有获取到定位周边信息列表')
  return places
}
