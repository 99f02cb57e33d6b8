// The routes that patrols follow: made on the spot, and changed point by point.
import type { RouteChoices, RouteRow, StoredRoute } from '../../src/positioned_patrol/replies'
import { parsePath, formatJwd } from '../../src/platform/map/points'
import { type Call, type Operations, ok, refuse } from '../http/operations'
import { communityAt } from '../town/ground'
import { addressOf } from '../town/places'
import { toPlane } from '../town/plane'
import { day } from '../world/clock'
import { unitsNamed } from '../world/rights'
import { patrolRoutes, routeCategories, weekdays, type PatrolRoute } from '../world/routes'

/**
 * Throws its refusal instead of returning it, so callers can use the route without a check; the
 * server turns the thrown refusal into an ordinary reply.
 */
function routeOf({ world, number }: Call): PatrolRoute {
  const found = patrolRoutes(world).routes.find(({ id }) => id === number('dataId'))
  if (!found) throw refuse('巡查线路不存在')
  return found
}

/**
 * Empty pieces go before Number sees them, because Number('') is 0 and would count as a day:
 * '1||3' gives [1, 3], and '' gives no days.
 */
const daysIn = (text: string) => text.split('|').filter(Boolean).map(Number)

/**
 * Reads the settings that adding and editing share. The title is an argument because the two
 * requests name it differently, title and titles. Both callers run this before they touch a route,
 * so a refused title changes none. The order inside the two pairs matters: the list and
 * selectSpotInspection take them apart again by index.
 */
function facts({ text }: Call, title: string) {
  if (!title || title.length > 10) throw refuse('名称为1到10个字')
  return {
    title,
    days: daysIn(text('spotInspectionDayDataid')),
    begins: [text('beginTime'), text('endTime')] as [string, string],
    ends: [text('beginTime1'), text('endTime1')] as [string, string],
  }
}

/** A point as an edit sends it. */
interface SentPoint {
  /**
   * Optional because a point that is being added has no id yet; pointsIn demands it only for the
   * points to update.
   */
  SpotInspection_location_dataid?: number | string
  xh: number
  address: string | null
  jwd: string
}

/** Those in a parameter, each with all its fields: null is one that nobody knows. */
function pointsIn({ text }: Call, parameter: string, fields: string[]): SentPoint[] {
  const points = listIn<SentPoint>(text(parameter))
  // Asks whether the key is there, not whether it has a value: an address of null passes, a point
  // without the address key is refused.
  if (points.some((point) => fields.some((name) => !(name in point))))
    throw refuse('点位信息不完整')
  return points
}
const pointFields = ['xh', 'address', 'jwd']

/**
 * An empty parameter counts as an empty list, and so does valid JSON that is no array, such as
 * {"xh":1}. Only text that can't be parsed is refused.
 */
function listIn<Item>(text: string): Item[] {
  try {
    const list: unknown = JSON.parse(text || '[]')
    return Array.isArray(list) ? (list as Item[]) : []
  } catch {
    throw refuse('数据格式不正确')
  }
}

export default {
  'POST form DotPlacePatrol/getSpotInspectionList'(call) {
    const units = unitsNamed(call, 'dwId')
    const found = patrolRoutes(call.world).routes.filter(({ unit }) => units.has(unit))
    return ok<RouteRow[]>(
      found.map(({ id, title, points, days, begins, ends }, index) => ({
        xh: index + 1,
        title,
        dianwei: points.length,
        dataid: id,
        dataList: weekdays.map((mc, place) => ({
          mc,
          IsChoose: days.includes(place + 1) ? 1 : 0,
          beginTime: begins[0],
          endTime: begins[1],
          beginTime1: ends[0],
          endTime1: ends[1],
        })),
      })),
    )
  },

  'DotPlacePatrol/insertGetSpotInspectioPageData'(call) {
    const { world, user } = call
    const unit = world.unitOf(user)
    const street = unit.lev === 1 ? unit : world.unit(unit.parent)
    // At level 1 these are the unit's children with dwlxid 2, at level 2 the unit alone. A unit of
    // level 3 matches nothing here and is offered under qiyi instead, beside its parent if that
    // has level 1.
    const communities = world.units.filter(({ id, parent, dwlxid }) =>
      unit.lev === 1 ? parent === unit.id && dwlxid === 2 : id === unit.id && unit.lev === 2,
    )
    return ok<RouteChoices>({
      day: weekdays.map((mc, place) => ({ dataid: place + 1, mc })),
      type: routeCategories.map((mc, place) => ({ dataid: place + 1, mc })),
      jiedao: street && street.lev === 1 ? [{ id: street.id, jc: street.jc }] : [],
      shequ: communities.map(({ id, jc, lev, dwlxid }) => ({ id, jc, lev, dwlxid })),
      qiyi: unit.lev === 3 ? [{ id: unit.id, jc: unit.jc }] : [],
    })
  },

  'DotPlacePatrol/addSpotInspection'(call) {
    const { world, text, number, editor } = call
    const path = parsePath(text('spotInspectionLocation'))
    const [start] = path
    // The first point is needed below to find the community for a maker of level 1, and a stored
    // route must have at least one point.
    if (!start) return refuse('请创建点位')
    const own = world.unitOf(editor)
    // A street makes routes for its communities.
    const maker = own.lev === 1 ? communityAt(toPlane(start.lng, start.lat)) : own.id
    // The unit comes from scid, else from sqid, else from the maker. A title that facts refuses
    // throws before the push, so no half-made route is stored. Points are numbered from 1 in the
    // order of the path.
    patrolRoutes(world).routes.push({
      id: world.newId(),
      made: day(0),
      ...facts(call, text('title')),
      unit: number('scid') ?? number('sqid') ?? maker,
      category: number('lxDataId') ?? 1,
      points: path.map((at, index) => ({
        id: world.newId(),
        order: index + 1,
        address: addressOf(at.lng, at.lat),
        jwd: formatJwd(at),
      })),
    })
    return ok()
  },

  'DotPlacePatrol/selectSpotInspection'(call) {
    const { world } = call
    const route = routeOf(call)
    const unit = world.unit(route.unit)
    // A route may name a unit that isn't found; the reply then has 0 and empty names instead of
    // failing.
    const street = world.unit(unit?.parent)
    // These facts of the whole route travel on the first point alone: for index 0 the spread below
    // adds them, for later ones it spreads false, which adds nothing. The category counts from 1,
    // so category 1 is the name at place 0.
    const shared = {
      title: route.title,
      jdid: street?.id ?? 0,
      jdmc: street?.jc ?? '',
      sqid: route.unit,
      sqmc: unit?.jc ?? '',
      lxid: route.category,
      lxmc: routeCategories[route.category - 1] ?? '',
      beginTime: route.begins[0],
      endTime: route.begins[1],
      beginTime1: route.ends[0],
      endTime1: route.ends[1],
    }
    return ok<StoredRoute>({
      weekSpotInspection: route.days.map((dataid) => ({ dataid })),
      spotInspection: route.points.map(({ id, order, address, jwd }, index) => ({
        SpotInspection_location_dataid: id,
        xh: order,
        address,
        jwd,
        ...(!index && shared),
      })),
    })
  },

  'POST form DotPlacePatrol/editSpotInspection'(call) {
    const { world, text, number } = call
    const route = routeOf(call)
    // Changing the settings leaves the points alone, and any other editType changes only points.
    if (text('editType') === 'modifySettings') {
      Object.assign(route, facts(call, text('titles')), { category: number('lxdataid') })
      return ok()
    }
    const stored = ['SpotInspection_location_dataid', ...pointFields]
    // Read before the loop, so that a broken list of new points is refused while the stored points
    // are still untouched.
    const added = pointsIn(call, 'addSpotInspectionLocation', pointFields)
    for (const sent of pointsIn(call, 'updateSpotInspectionLocation', stored)) {
      const id = Number(sent.SpotInspection_location_dataid)
      const point = route.points.find((one) => one.id === id)
      if (!point) return refuse('点位不存在')
      const { xh, address, jwd } = sent
      Object.assign(point, { order: Number(xh), address: address ?? '', jwd })
    }
    for (const { xh, address, jwd } of added)
      route.points.push({ id: world.newId(), order: Number(xh), address: address ?? '', jwd })
    // Readers take the points as they stand in the array, and the first one carries the route's
    // facts, so the order must be restored after each edit. With 1 and 3 stored, an added 2 lands
    // between them. On equal numbers the stored point stays ahead of the added one, because the
    // sort is stable.
    route.points.sort((one, other) => one.order - other.order)
    return ok()
  },

  'DotPlacePatrol/deleteSpotInspectionLocation'({ world, number }) {
    const id = number('spotInspectionLocationDataId')
    // The request names only the point, so its route is found through it.
    const route = patrolRoutes(world).routes.find(({ points }) =>
      points.some((one) => one.id === id),
    )
    if (!route) return refuse('点位不存在')
    // Keeps the rule that a route has a point; without one, selectSpotInspection would have
    // nothing to carry the title and settings.
    if (route.points.length === 1) return refuse('巡查线路至少需要有一个点位')
    // The remaining points keep their numbers: 1, 2, 3 without the second leaves 1 and 3, which
    // still sort correctly.
    route.points = route.points.filter((one) => one.id !== id)
    return ok()
  },
} satisfies Operations
