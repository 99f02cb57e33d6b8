// The map service's knowledge of places: what lies near a point, its address, where an address lies.
//
// It stands below the setting `map.places` and answers three GET requests. Positions are GCJ-02, `key`
// carries the setting `map.key` where there is one, and places are JSON: [{ name, address, lng, lat }].
//
//   near?lng=…&lat=…&radius=…     places within so many metres, the nearest first, 50 at most
//   address?lng=…&lat=…           the bare address of the point, empty where nothing is known
//   search?text=…&lng=…&lat=…     places that fit a name or an address, the best first; the point,
//                                 if given, is where the user looks
import { rootOf, settings } from '../settings'
import type { Point } from './points'

export interface Place extends Point {
  name: string
  address: string
}

async function ask(what: string, fields: Record<string, string | number | undefined>) {
  const query = new URLSearchParams()
  const { places, key } = settings.map
  for (const [name, value] of Object.entries({ ...fields, key: key || undefined }))
    if (value !== undefined) query.set(name, String(value))
  const limit = new AbortController()
  const timer = setTimeout(() => limit.abort(), 15_000)
  try {
    const response = await fetch(`${rootOf(places)}/${what}?${query}`, { signal: limit.signal })
    if (!response.ok) throw new Error(`The place service answered ${response.status}`)
    return await response.text()
  } finally {
    clearTimeout(timer)
  }
}

async function askPlaces(...request: Parameters<typeof ask>) {
  const places: unknown = JSON.parse(await ask(...request))
  if (!Array.isArray(places)) throw new Error('The place service answered no places')
  return places as Place[]
}

/** Places within so many metres, the nearest first. Like all of these it fails without the service. */
export const near = ({ lng, lat }: Point, radius = 100) => askPlaces('near', { lng, lat, radius })

/** The address of a point; empty where nothing is known. */
export async function addressOf({ lng, lat }: Point) {
  const address = (await ask('address', { lng, lat })).trim()
  // The sign-in page of a hotspot, or a refusal.
  if (/[<{\n]/.test(address)) throw new Error('The place service answered no address')
  return address
}

/** Places whose name or address fits a text, the best first. */
export const findPlaces = (text: string, around?: Point) =>
  askPlaces('search', { text, lng: around?.lng, lat: around?.lat })

/** Where an address lies; nothing when no such place is known. */
export async function positionOf(address: string): Promise<Point | undefined> {
  const [place] = await findPlaces(address)
  return place && { lng: place.lng, lat: place.lat }
}
