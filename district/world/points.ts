// Points of geological hazards and floods, which are looked after again and again.
import { summary } from './archives'
import type { World } from '../world'
import { family } from './family'

export interface HazardPoint {
  id: number
  kind: 'dzzh' | 'fxd'
  name: string
  address: string
  /** "longitude,latitude". */
  position: string
  /** What it is: of a slope 1, 2 or 3; of a flood point 1 or 2. */
  type: number
  unit: number
  remark: string
}

const sorts = {
  dzzh: ['边坡', '危岩', '挡土墙'],
  fxd: ['低洼路段', '排水涵洞'],
} as const

/** What it is, in words. */
export const pointSort = ({ kind, type }: Pick<HazardPoint, 'kind' | 'type'>) =>
  sorts[kind][type - 1] ?? ''

/**
 * Two slopes and two flood points in every community, behind its buildings: the same for everybody who
 * asks, since the inspections of the last months name them.
 */
export const buildPoints = ({ units, archives }: Pick<World, 'units' | 'archives'>) =>
  units
    .filter(({ dwlxid }) => dwlxid === 2)
    .flatMap(({ id: unit }) => {
      const buildings = archives.filter(
        (one) => one.kind === 'jzw' && summary(one).unit === unit && summary(one).position,
      )
      const kinds = ['dzzh', 'fxd', 'dzzh', 'fxd'] as const
      return buildings.slice(0, kinds.length).map((building, place): HazardPoint => {
        const { name, address, position } = summary(building)
        const kind = kinds[place]!
        const type = 1 + ((unit + place) % sorts[kind].length)
        const [lng, lat] = position.split(',').map(Number) as [number, number]
        return {
          id: 7_000_000 + unit * 10 + place,
          kind,
          name: `${name}${kind === 'dzzh' ? '后侧' : '门前'}${pointSort({ kind, type })}`,
          address,
          position: `${(lng + 0.00015).toFixed(6)},${(lat - 0.00012).toFixed(6)}`,
          type,
          unit,
          remark: type === 1 ? '雨季每周查看一次' : '',
        }
      })
    })

export const points = family(buildPoints)

/** Those of a kind in some units. */
export const pointsIn = (world: World, kind: HazardPoint['kind'] | undefined, units: Set<number>) =>
  points(world).filter((point) => point.kind === kind && units.has(point.unit))
