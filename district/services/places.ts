// Stands in for the place service of the maps: places nearby, the address of a point, search.
import type { Place } from '../../src/platform/map'
import { bare, refuse, type Operations } from '../http/operations'
import { addressOf, near, search } from '../town/index'

const found = (places: Place[]) =>
  bare<Place[]>(
    places.slice(0, 50).map(({ name, address, lng, lat }) => ({ name, address, lng, lat })),
  )

export default {
  /** Within `radius` metres, the nearest first. */
  'places/near'({ number }) {
    const [lng, lat] = [number('lng'), number('lat')]
    if (lng === undefined || lat === undefined) return refuse('缺少位置')
    return found(near(lng, lat, number('radius') ?? 100))
  },

  /** Answers the bare address. */
  'places/address'({ number }) {
    const [lng, lat] = [number('lng'), number('lat')]
    return bare<string>(lng === undefined || lat === undefined ? '' : addressOf(lng, lat))
  },

  'places/search': ({ text }) => found(search(text('text'))),
} satisfies Operations
