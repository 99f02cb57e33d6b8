// Archives: the objects that the district supervises, each kind with fields of its own.
import { dice } from '../town/dice'
import type { Place, buildTown } from '../town/index'
import { daysAgo } from './clock'

export type Kind = 'jzw' | 'jxmd' | 'zgf' | 'zdqy'

/** A stored photo or video with its description. */
export interface Medium {
  id: number
  path: string
  remark: string
}

export interface Archive {
  id: number
  kind: Kind
  /** The community it lies in. */
  unit: number
  name: string
  address: string
  /** "longitude,latitude" in the map's system; empty while nobody has taken it. */
  position: string
  photos: Medium[]
  videos: Medium[]
  /** What only its kind has, under the names that its requests use. */
  fields: Record<string, unknown>
  updated: string
}

export const kindNames: Record<Kind, string> = {
  jzw: '建筑物',
  jxmd: '九小门店',
  zgf: '住改非',
  zdqy: '企业',
}

export function buildArchives(town: ReturnType<typeof buildTown>, newId: () => number): Archive[] {
  const roll = dice('archives')
  const archive = (kind: Kind, place: Place, fields: Archive['fields']): Archive => {
    const id = newId()
    return {
      id,
      kind,
      unit: place.community,
      name: place.name,
      address: place.address,
      position: roll.chance(0.04) ? '' : `${place.lng},${place.lat}`,
      photos: [{ id: newId(), path: `/photos/${kind}-${id}.svg`, remark: '' }],
      videos: [],
      fields,
      updated: daysAgo(roll.whole(3, 400), roll.whole(9, 17)),
    }
  }
  return [
    ...town.buildings.map((place) =>
      archive('jzw', place, {
        floornum: place.floors,
        floorhouse: roll.whole(2, 6),
        negativeFloornum: roll.whole(0, 2),
        propertyNature: roll.whole(1, 4),
        fireControlInfo: roll.whole(1, 3),
      }),
    ),
    ...town.shops.map((place) =>
      archive('jxmd', place, { type: place.kind, person: place.keeper, phone: place.phone }),
    ),
    ...town.residences.map((place) =>
      archive('zgf', place, { yt: place.use, czr: place.tenant, lxdh: place.phone }),
    ),
    ...town.enterprises.map((place) =>
      archive('zdqy', place, { enterprisePerson: place.keeper, personPhone: place.phone }),
    ),
  ]
}
