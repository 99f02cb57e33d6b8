// Archives: the objects that the district supervises, each kind with fields of its own.
import type { Archived, Picture, Town } from '../town/index'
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
  /** The community it lies in, or the department that supervises it. */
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

export const photoPath = (kind: string, seed: number) => `/photos/${kind}-${seed}.svg`

export function buildArchives(town: Town, newId: () => number): Archive[] {
  const photo = ({ kind, seed, remark }: Picture): Medium => ({
    id: newId(),
    path: photoPath(kind, seed),
    remark,
  })
  const archive = (kind: Kind, place: Archived, fields: Archive['fields']): Archive => ({
    id: place.id,
    kind,
    unit: place.community,
    name: place.name,
    address: place.address,
    position: place.located ? `${place.lng},${place.lat}` : '',
    photos: place.photos.map(photo),
    videos: [],
    fields,
    updated: daysAgo(20 + (place.id % 380)),
  })

  return [
    ...town.buildings.map((building) =>
      archive('jzw', building, {
        floornum: building.floors,
        floorhouse: building.flatsPerFloor,
        housenum: building.households,
        negativeFloornum: building.basements,
        managementName: building.management.name,
        repairMoney: building.repairFund,
        propertyNature: building.nature,
        fireControlInfo: building.fireControl,
      }),
    ),
    ...town.shops.map((shop) =>
      archive('jxmd', shop, {
        type: shop.kind,
        person: shop.keeper,
        phone: shop.phone,
        constructionId: shop.building?.id,
        constructionName: shop.building?.name,
      }),
    ),
    ...town.residences.map((home) =>
      archive('zgf', home, {
        ytid: home.usage.id,
        yt: home.usage.name,
        jzmj: home.area,
        fd: home.owner,
        czr: home.tenant,
        lxdh: home.phone,
        correspondingmenshi: home.shopfront,
        xqid: home.estate.id,
        xq: home.estate.name,
        wyid: home.management.id,
        wy: home.management.name,
        cid: home.building?.id,
        cname: home.building?.name,
      }),
    ),
    ...town.enterprises.map((firm) => ({
      ...archive('zdqy', firm, {
        enterpriseCategory: firm.category.code,
        enterpriseCategoryName: firm.category.name,
        enterprisePerson: firm.head,
        personPhone: firm.phone,
        businessScope: firm.scope,
      }),
      unit: firm.department?.id ?? firm.community,
    })),
  ]
}

/** How many of each kind lie in some units. */
export function countArchives(archives: Archive[], units: Set<number>): Record<Kind, number> {
  const counts = { jzw: 0, jxmd: 0, zgf: 0, zdqy: 0 }
  for (const { kind, unit } of archives) if (units.has(unit)) counts[kind]++
  return counts
}
