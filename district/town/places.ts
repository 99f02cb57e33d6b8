// What a map service knows of the town: places nearby, the address of a point, and search.
import { communityAt, town } from './ground'
import { standing, type Place } from './objects'
import { riverName, unitNames, type Use } from './plan'
import { distance, inside, meets, once, project, toDegrees, toPlane } from './plane'

interface Landmark extends Place {
  sort: Use
}

/** Schools, parks, markets, filling stations and the like. */
export function landmarks(): Landmark[] {
  return town()
    .blocks.filter(({ name, use }) => name && use !== 'estate')
    .map(({ name, use, gate, middle, community }) => ({
      name,
      sort: use,
      address: `${gate.street.name}${gate.number}号`,
      ...toDegrees(middle),
      community,
      street: Math.floor(community / 10),
    }))
}

/** The communities with their borders. */
export const communityAreas = () =>
  town().communities.map(({ id, ring }) => ({
    id,
    name: unitNames[id]!,
    outline: ring.map(toDegrees),
  }))

/** Everything with a name that stands on a map; who lives or works in a flat doesn't. */
const places = once(() => {
  const { buildings, shops, enterprises, estates } = standing()
  return [...landmarks(), ...estates, ...buildings, ...shops, ...enterprises].map(
    ({ name, address, lng, lat, street, community }) => ({
      place: { name, address, lng, lat, street, community },
      at: toPlane(lng, lat),
    }),
  )
})

/** Places within so many metres, the nearest first. */
export function near(lng: number, lat: number, metres: number): (Place & { metres: number })[] {
  const here = toPlane(lng, lat)
  return places()
    .map(({ place, at }) => ({ ...place, metres: Math.round(distance(at, here)) }))
    .filter((place) => place.metres <= metres)
    .sort((a, b) => a.metres - b.metres)
}

/** The address of a point: house, else street, else community. */
export function addressOf(lng: number, lat: number): string {
  const here = toPlane(lng, lat)
  const around = [here[0] - 60, here[1] - 60, here[0] + 60, here[1] + 60] as const
  const { buildings, streets, river } = town()
  const house = buildings
    .filter(({ box }) => meets(box, [...around]))
    .map((building) => ({
      ...building,
      off: inside(here, building.ring)
        ? 0
        : Math.min(distance(here, building.middle), distance(here, building.door.at)),
    }))
    .sort((a, b) => a.off - b.off)[0]
  if (house && house.off < 60) {
    const { door, block, sign } = house
    return `${door.street.name}${door.number}号${sign && block.name + sign}`
  }
  const street = streets
    .map(({ name, line }) => ({ name, off: project(here, line).off }))
    .sort((a, b) => a.off - b.off)[0]!
  if (street.off < 60) return street.name
  if (inside(here, river)) return riverName
  return unitNames[1]! + unitNames[communityAt(here)]!
}

/** Places whose name or address holds every word; a house number alone is found as well. */
export function search(text: string): Place[] {
  const words = text.split(/\s+/).filter(Boolean)
  if (!words.length) return []
  const hits = places()
    .map(({ place }) => place)
    .filter(({ name, address }) =>
      words.every((word) => name.includes(word) || address.includes(word)),
    )
    .sort((a, b) => Number(b.name.includes(words[0]!)) - Number(a.name.includes(words[0]!)))
  if (hits.length) return hits
  const house = town().buildings.find(
    ({ door }) => text.trim() === `${door.street.name}${door.number}号`,
  )
  if (!house) return []
  const { community } = house.block
  return [
    {
      name: text.trim(),
      address: text.trim(),
      ...toDegrees(house.middle),
      community,
      street: Math.floor(community / 10),
    },
  ]
}
