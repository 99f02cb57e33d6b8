// What lies around somebody who patrols: the objects of one kind, and those that a search finds.
import type { NearbyArchive } from '../../src/archives/replies'
import type { FoundObject, FoundObjects } from '../../src/patrol/starting/mapObjects'
import { ok, ok0, paged, type Call, type Operation } from '../http/operations'
import { distance, toPlane } from '../town/plane'
import { categoryOf, kindNames, summary, type Archive, type Kind } from '../world/archives'

/** Metres from a position; Infinity for what has none. */
function metres(lng: number, lat: number, archive: Archive) {
  const [there, up] = summary(archive).position.split(',').map(Number)
  return there && up ? distance(toPlane(lng, lat), toPlane(there, up)) : Infinity
}

/** In the street or community that a request names, if it names one. */
function inArea({ world, number }: Call, street: string, community: string) {
  const unit = number(community) || number(street)
  const units = unit ? world.within(unit) : undefined
  return (archive: Archive) => !units || units.has(summary(archive).unit)
}

/** What each kind calls the position, the area and the category of its request. */
const names = {
  jxmd: ['jd', 'wd', 'streetId', 'communityId', 'type'],
  jzw: ['jd', 'wd', 'dwStreetId', 'dwCommunityId', 'propertyNature'],
  zgf: ['jd', 'wd', 'streetId', 'dwid', 'ytid'],
  zdqy: ['longitude', 'latitude', 'streetId', 'communityId', ''],
  wf: ['longitude', 'latitude', 'streetId', 'communityId', 'type'],
} satisfies Partial<
  Record<Kind, [lng: string, lat: string, street: string, community: string, category: string]>
>

/** The objects of a kind within half a kilometre. */
export const objectsNearby =
  (kind: keyof typeof names): Operation =>
  (call) => {
    const [lngName, latName, street, community, categoryName] = names[kind]
    const [lng = 1, lat = 1] = [call.number(lngName), call.number(latName)]
    const isInArea = inArea(call, street, community)
    const category = call.number(categoryName)
    const found = call.world.archives.filter(
      (archive) =>
        archive.kind === kind &&
        (!category || categoryOf(archive).id === category) &&
        isInArea(archive) &&
        metres(lng, lat, archive) <= 500,
    )
    return ok0<NearbyArchive[]>(
      found.map((archive) => {
        const { mc, address, map } = shared(archive)
        return { ...archive.record, mc, address, map }
      }),
    )
  }

/** What rows of all kinds have, under the names that maps and lists read. */
export function shared(archive: Archive) {
  const { name: mc, address, position: map } = summary(archive)
  return { id: archive.id, mc, address, map, fileCategory: kindNames[archive.kind] }
}

/** Objects of all kinds by name or address, the nearest first. */
export const searchNearby: Operation = (call) => {
  const { world, number, text } = call
  const [lng = 1, lat = 1] = [number('jd'), number('wd')]
  const isInArea = inArea(call, 'streetId', 'communityId')
  const wanted = text('addrOrname').trim()
  const found = world.archives
    .filter((archive) => isInArea(archive) && isCalled(archive, wanted))
    .map((archive) => ({ archive, far: metres(lng, lat, archive) }))
    .sort((one, other) => (one.far === other.far ? 0 : one.far - other.far))
  const [data, total] = paged(found, number('page'), number('pageSize'))
  return ok<FoundObjects>({ data: data.map(({ archive }) => foundRow(archive)), total })
}

export function isCalled(archive: Archive, text: string) {
  const { name, address } = summary(archive)
  return name.includes(text) || address.includes(text)
}

function foundRow(archive: Archive): FoundObject {
  const { id, name } = categoryOf(archive)
  return { ...shared(archive), type: archive.kind === 'jxmd' ? id : name }
}
