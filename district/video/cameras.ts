// The cameras of the district, each at a site: an estate, an enterprise, a school.
import type { Camera } from '../../src/video/replies'
import { dice } from '../town/dice'
import type { World } from '../world'
import { estatesIn } from '../world/estates'
import { family } from '../world/family'
import { isGasStation } from '../world/rights'

export type Sort = '小区' | '单体楼' | '企业' | '医院' | '学校'

interface Site {
  id: number
  name: string
  sort: Sort
  /** The unit that it lies in, or that it is. */
  unit: number
}

export interface SiteCamera extends Camera {
  site: Site
}

const places: Record<Sort, [place: string, photo: string][]> = {
  小区: [
    ['大门', 'block'],
    ['1栋楼梯间', 'stairwell'],
    ['地下车库出口', 'exit'],
    ['配电房', 'switchboard'],
    ['消防栓', 'hydrant'],
  ],
  单体楼: [
    ['楼梯间', 'stairwell'],
    ['门口', 'block'],
  ],
  企业: [
    ['车间', 'hall'],
    ['气瓶间', 'gas'],
    ['安全出口', 'exit'],
  ],
  医院: [
    ['门诊大厅出口', 'exit'],
    ['配电房', 'switchboard'],
  ],
  学校: [
    ['校门', 'block'],
    ['食堂气瓶间', 'gas'],
  ],
}

function sitesOf(world: World): Site[] {
  const { units, archives, newId } = world
  const communities = units.filter(({ dwlxid }) => dwlxid === 2)
  return [
    ...units
      .filter(isGasStation)
      .map(({ id, jc }): Site => ({ id, name: jc, sort: '企业', unit: id })),
    ...communities.flatMap(({ id: unit, jc }) => {
      const inside = new Set([unit])
      // First those that are units of their own: somebody signs in there.
      const own = ({ id }: { id: number }) => Number(!!world.unit(id))
      const estates = estatesIn(world, 'xq', inside)
        .sort((one, other) => own(other) - own(one))
        .slice(0, 4)
      const single = estatesIn(world, 'dtl', inside).slice(0, 2)
      const enterprises = archives.flatMap(({ kind, record }) =>
        kind === 'zdqy' && record.communityId === unit ? record.enterpriseName : [],
      )
      const named = (name: string, sort: Sort): Site => ({ id: newId(), name, sort, unit })
      return [
        ...estates.map(({ id, name }): Site => ({ id, name, sort: '小区', unit })),
        ...single.map(({ id, name }): Site => ({ id, name, sort: '单体楼', unit })),
        ...enterprises.slice(0, 2).map((name) => named(name, '企业')),
        named(`${jc}卫生服务中心`, '医院'),
        named(`${jc.replace('社区', '')}小学`, '学校'),
      ]
    }),
  ]
}

const cameras = family((world): SiteCamera[] =>
  sitesOf(world).flatMap((site) =>
    // Where somebody signs in there is something to see.
    places[site.sort]
      .slice(0, world.unit(site.id) ? 5 : dice(site.name).whole(1, 5))
      .map(([place, photo]) => ({
        id: world.newId(),
        group: site.id,
        imgUrl: `/photos/${photo}-${site.id}.svg`,
        seatNum: `${site.name}${place}`,
        site,
      })),
  ),
)

/** Those of a unit with all below it, or of a single site. */
export function camerasIn(world: World, place: number): SiteCamera[] {
  const units = world.within(place)
  return cameras(world).filter(({ site }) => site.id === place || units.has(site.unit))
}

export const cameraOf = (world: World, id: number | undefined) =>
  cameras(world).find((camera) => camera.id === id)
