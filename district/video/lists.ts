// Cameras in figures and lists: those of the district, and the same ones at the outside service.
import type { Camera, CameraCounts, OutsideCamera, OutsideCounts } from '../../src/video/replies'
import { ok, ok0, paged, refuse, type Call, type Operations } from '../http/operations'
import type { Unit } from '../world/units'
import { areaOf, unitIn } from '../world/rights'
import { camerasIn, type SiteCamera, type Sort } from './cameras'

/** Numbers of the categories in the district's own lists; all others are 4. */
const categories: Partial<Record<Sort, number>> = { 医院: 1, 小区: 2, 企业: 3 }
const categoryOf = ({ site }: SiteCamera) => categories[site.sort] ?? 4

const ownArea = ({ world, user }: Call) => areaOf(world, world.unitOf(user))

/** The unit that a request names, or the user's own. */
function unitMeant(call: Call): Unit {
  const own = ownArea(call)
  const unit = unitIn(call) ?? own
  // `within` includes the unit itself, so a request that names none always passes; a unit beside
  // or above the user's own is refused.
  if (!call.world.within(own.id).has(unit.id)) throw refuse('没有权限查看该单位')
  return unit
}

/**
 * Keyed by site name, in the order of first appearance, so cameras of sites with equal names fall
 * into one group.
 */
function groupsOf(cameras: SiteCamera[]) {
  const groups = new Map<string, SiteCamera[]>()
  for (const camera of cameras) {
    const known = groups.get(camera.site.name)
    if (known) known.push(camera)
    else groups.set(camera.site.name, [camera])
  }
  return groups
}

export default {
  'RealTimeVideo/selectUnitsCountList'(call) {
    const { world } = call
    const unit = unitMeant(call)
    const cameras = camerasIn(world, unit.id)
    const count = (category: number) =>
      cameras.filter((camera) => categoryOf(camera) === category).length
    // A unit that is its own parent must not be listed below itself.
    const below = world.units.filter(({ parent, id }) => parent === unit.id && id !== unit.id)
    // Down to level 1 the rows are the units below; from level 2 on they are sites, shown as level
    // 3. Either id can come back as `dwId` in the next operation, since `camerasIn` takes units
    // and sites alike.
    const list =
      unit.lev < 2
        ? below.map(({ id, jc, lev }) => ({
            unitsId: id,
            unitsNma: jc,
            lev,
            videoCount: camerasIn(world, id).length,
          }))
        : [...groupsOf(cameras)].map(([name, found]) => ({
            unitsId: found[0]!.site.id,
            unitsNma: name,
            lev: 3,
            videoCount: found.length,
          }))
    return ok0<CameraCounts>({
      unitsInfo: { unitsId: unit.id, unitsName: unit.jc, lev: unit.lev },
      count: { hospital: count(1), quarters: count(2), enterprise: count(3), other: count(4) },
      list: list.filter(({ videoCount }) => videoCount),
    })
  },

  'RealTimeVideo/selectUnitsListVideo'(call) {
    const { world, number, text } = call
    // The user's own cameras set the limit: a `dwId` outside them gives an empty list, not a
    // refusal. The set compares cameras by identity, so both calls must hand out the same objects.
    const own = camerasIn(world, ownArea(call).id)
    // A unit, or one of the sites below it.
    const place = new Set(camerasIn(world, number('dwId') ?? ownArea(call).id))
    // An empty `queryClass` turns that filter off, and an empty `queryName` is contained in each
    // name.
    const found = own.filter(
      (camera) =>
        place.has(camera) &&
        (!text('queryClass') || categoryOf(camera) === number('queryClass')) &&
        camera.site.name.includes(text('queryName')),
    )
    const row = ({ id, group, imgUrl, seatNum }: SiteCamera): Camera => ({
      id,
      group,
      imgUrl,
      seatNum,
    })
    return ok0<Camera[]>(...paged(found.map(row), number('page'), number('rows')))
  },

  'monitor/pieChart'(call) {
    const unit = unitMeant(call)
    const cameras = camerasIn(call.world, unit.id)
    const sorts = ['小区', '医院', '学校', '单体楼', '其他']
    // 企业 is not among the five slices and is counted as 其他.
    const sortOf = ({ site }: SiteCamera) => (sorts.includes(site.sort) ? site.sort : '其他')
    return ok0<OutsideCounts>({
      unitName: unit.jc,
      total: cameras.length,
      pieChart: sorts.map((type, place) => {
        const count = cameras.filter((camera) => sortOf(camera) === type).length
        // Hundredths of a percent are rounded to whole numbers first: 1 of 3 is 3333, shown as
        // 33.33. Each slice is rounded alone, so three thirds add up to 99.99. Without cameras the
        // divisor is 1 and the share 0.
        return {
          id: place + 1,
          type,
          count,
          percentage: Math.round((count / (cameras.length || 1)) * 10000) / 100,
        }
      }),
      list: [...groupsOf(cameras)].map(([type, { length: count }]) => ({ type, count })),
    })
  },

  'monitor/list'(call) {
    const { world, text } = call
    const group = text('address')
    const cameras = camerasIn(world, unitMeant(call).id).filter(
      ({ site }) => !group || group === '全部' || site.name === group,
    )
    // `seatNum` begins with the site's name, so removing it leaves just the place, such as 大门.
    return ok<OutsideCamera[]>(
      cameras.map(({ id, site, seatNum }) => ({
        unitName: site.name,
        // An enterprise that is a unit of its own names only itself.
        address: site.unit === site.id ? '' : world.unit(site.unit)!.jc,
        seatName: seatNum.replace(site.name, ''),
        cameraId: String(id),
        vedioUrl: `http://monitor.example/player?url=monitor.example&id=${id}`,
      })),
    )
  },
} satisfies Operations
