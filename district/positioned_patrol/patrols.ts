// Patrols that follow a route: begun, walked from point to point, ended, and looked at afterwards.
import { distance, parseJwd } from '../../src/platform/map/points'
import type {
  CalendarDay,
  EndWindow,
  LivePatrol,
  PatrolNote,
  PatrolRow,
  RouteCards,
  RouteLine,
  WalkedPatrol,
  Worker,
} from '../../src/positioned_patrol/replies'
import { answer, type Call, type Operations, ok, ok0, refuse } from '../http/operations'
import { day, stamp } from '../world/clock'
import { unitsNamed } from '../world/rights'
import {
  isDueToday,
  isWhole,
  patrolRoutes,
  stateOf,
  weekdays,
  type PatrolRoute,
  type RoutePatrol,
} from '../world/routes'
import { keepFile } from '../world/uploads'

/**
 * Minutes as text, such as '08:05'. Comparing them as strings works because hours and minutes are
 * padded to two digits.
 */
const clock = () => stamp().slice(11, 16)
/** A window without times is always open. */
const within = ([from, to]: [string, string]) =>
  (!from || from <= clock()) && (!to || clock() <= to)
/**
 * Gives a list of one phrase or none, so that the caller can spread it and join without a stray
 * separator: ['08:00', '10:00'] with '开始' becomes ['08:00-10:00开始'], and two empty times become
 * [].
 */
const windowOf = (times: [string, string], word: string) =>
  times.some(Boolean) ? [times.join('-') + word] : []

/**
 * The refusal is thrown, not returned, so callers can use the result without a check. A missing
 * parameter matches no id and ends in the same refusal.
 */
function patrolOf({ world, number }: Call, parameter = 'dataId'): RoutePatrol {
  const found = patrolRoutes(world).patrols.find(({ id }) => id === number(parameter))
  if (!found) throw refuse('巡查记录不存在')
  return found
}

/**
 * For operations that change a patrol: they alter the returned object in place, and one that has
 * ended must stay as it is.
 */
function running(call: Call, parameter?: string): RoutePatrol {
  const patrol = patrolOf(call, parameter)
  if (patrol.end) throw refuse('本次巡查已结束')
  return patrol
}

/**
 * A list of one entry, with the starter's name first in `worker`; the patrol list reads entry 0 of
 * it.
 */
const staffOf = ({ world }: Call, { starter, staff }: RoutePatrol) => [
  {
    addusername: world.nameOf(starter),
    worker: [starter, ...staff].map(world.nameOf).join(' '),
  },
]

/** Ids of people, without the starter, who goes as 0. */
const chosenStaff = ({ numbers }: Call, starter: number) =>
  numbers('userIds').filter((id) => id > 0 && id !== starter)

/**
 * Takes the last match, which is the latest begun, because new patrols are appended to the list.
 */
const todayOf = (call: Call, route: PatrolRoute) =>
  patrolRoutes(call.world).patrols.findLast(
    (one) => one.route === route.id && one.begin.startsWith(day(0)),
  )

export default {
  'POST form DotPlacePatrol/SpotInspectionRecordCalendarView'(call) {
    const { world, text, user } = call
    const units = unitsNamed(call, 'dwId')
    const [year = 0, month = 0] = text('date').split('-').map(Number)
    // Day 0 of a month is the last day of the one before. Date counts months from 0 and the text
    // from 1, so '2024-02' asks for day 0 of March and gives 29.
    const days = new Date(year, month, 0).getDate()
    const street = world.unitOf(user)
    const communities = world.units.filter(
      ({ parent, dwlxid }) => parent === street.id && dwlxid === 2,
    )
    // The street and its communities go with the first day only, and only when the request names
    // no unit.
    return ok0<CalendarDay[]>(
      Array.from({ length: days }, (_, index) => {
        // The month is used as it was sent, so '2024-02' gives '2024-02-01', while `t_day` stays
        // unpadded.
        const date = `${text('date')}-${String(index + 1).padStart(2, '0')}`
        const state = stateOf(world, units, date)
        return { t_date: date, t_day: String(index + 1), t_state: state }
      }).map((one, index) =>
        index || text('dwId')
          ? one
          : {
              ...one,
              street: [{ mc: street.jc }],
              community: communities.map(({ id, jc }) => ({ id, mc: jc })),
            },
      ),
    )
  },

  'POST form DotPlacePatrol/getSheQuMX'(call) {
    const { world, text } = call
    const units = unitsNamed(call, 'dwId')
    // Open bounds for a comparison of strings: a date such as '2024-02-01' sorts after '0' and
    // before '9'.
    const [from, to] = [text('beginDate') || '0', text('endDate') || '9']
    // `zt` '' takes all, '0' those still running, and another value those that have ended. Both
    // dates are inclusive.
    const found = patrolRoutes(world).patrols.filter(
      (one) =>
        units.has(one.unit) &&
        one.title.includes(text('mc')) &&
        (text('zt') === '' || (text('zt') === '0') === !one.end) &&
        one.begin.slice(0, 10) >= from &&
        one.begin.slice(0, 10) <= to,
    )
    // Sorting happens in place, but on the new array from the filter, so the stored order that
    // todayOf depends on is kept. A running patrol is not yet abnormal, whatever points it lacks.
    return ok<PatrolRow[]>(
      found
        .sort((one, other) => other.begin.localeCompare(one.begin))
        .map((one) => ({
          dataid: one.id,
          title: one.title,
          worker: staffOf(call, one)[0]!.worker,
          addtime: one.begin.slice(0, 10),
          begintime: one.begin.slice(11, 16),
          endtime: one.end?.slice(11, 16) ?? '',
          status: one.end ? 1 : 0,
          isAbnormal: one.end && !isWhole(one) ? 1 : 0,
        })),
    )
  },

  'POST form DotPlacePatrol/getSpotInspectionMapList'(call) {
    const { world, user } = call
    const routes = patrolRoutes(world).routes.filter(({ unit }) => unit === user.unit)
    return ok<RouteCards>({
      data: { permission: user.leads ? 4 : 1 },
      spotInspectionMapListMethod: routes.map((route) => {
        // Undefined until somebody begins the route today; the card then has `isEnd` 0 and neither
        // `adduserid` nor `SrDataid`.
        const today = todayOf(call, route)
        // Days count from 1 and `weekdays` from 0. A route without days gives an empty text, hence
        // '每天'.
        const facts = {
          dataid: route.id,
          title: route.title,
          wee: route.days.map((one) => weekdays[one - 1]).join('、') || '每天',
          ti: [...windowOf(route.begins, '开始'), ...windowOf(route.ends, '结束')].join('，'),
          dws: route.points.length,
          isWorkingDa: isDueToday(route) ? 1 : 0,
          isEnd: today?.end ? 1 : 0,
          ...(today && { adduserid: today.starter, SrDataid: today.id }),
        }
        // The facts of the route travel on its first point; the other points carry just their
        // position and address.
        return {
          list: route.points.map(({ jwd, address }, index) => ({
            jwd,
            address,
            ...(!index && facts),
          })),
        }
      }),
    })
  },

  'POST form DotPlacePatrol/getUserList'(call) {
    const { world, number, user } = call
    const patrol = number('dataId') === undefined ? undefined : patrolOf(call)
    // A `dwId` of 0 counts as none, so the patrol's unit is next and the user's own the last
    // resort.
    const unit = number('dwId') || patrol?.unit || user.unit
    const staff = [patrol?.starter, ...(patrol?.staff ?? [])]
    return ok<Worker[]>(
      world.people
        .filter((person) => person.unit === unit)
        .map(({ id, name }) => ({
          userid: id,
          userName: name,
          IsChoese: staff.includes(id) ? 1 : 0,
        })),
    )
  },

  /** Type 1 begins a patrol on a route, type 2 changes who walks one. */
  'POST form DotPlacePatrol/addSpotInspectionRecord'(call) {
    const { world, number, user } = call
    // Here `dataId` is a patrol, below it is a route. The new staff replaces the old as a whole,
    // and the starter stays because he is kept apart from it.
    if (number('dataIdType') === 2) {
      const patrol = running(call)
      patrol.staff = chosenStaff(call, patrol.starter)
      return ok0()
    }
    const { routes, patrols } = patrolRoutes(world)
    const route = routes.find(({ id }) => id === number('dataId'))
    if (!route) return refuse('巡查线路不存在')
    const today = todayOf(call, route)
    if (today?.end) return refuse('该线路今日已完成巡查')
    if (today) {
      // Whoever begins it as well walks along.
      const { starter, staff } = today
      // The starter is left out as he is not part of `staff`, and the Set drops repeats. With
      // starter 5 and staff [7], user 8 choosing 7 and 9 gives [7, 8, 9].
      const joining = [user.id, ...chosenStaff(call, starter)].filter((id) => id !== starter)
      today.staff = [...new Set([...staff, ...joining])]
      return ok<number>(today.id)
    }
    // The points are cloned because `reached` is written on them; shared with the route, they
    // would count as reached on its next patrol too.
    const patrol: RoutePatrol = {
      id: world.newId(),
      route: route.id,
      title: route.title,
      unit: route.unit,
      starter: user.id,
      staff: chosenStaff(call, user.id),
      begin: stamp(),
      points: structuredClone(route.points),
      track: [],
      notes: [],
    }
    patrols.push(patrol)
    return ok<number>(patrol.id)
  },

  /** Type 1 a patrol to walk, type 2 one to look at; without a type the points of a route. */
  'POST form DotPlacePatrol/getSpotInspectionRecord'(call) {
    const { world, number } = call
    // Without a type, or with 0, `dataId` is looked up among the routes; otherwise among the
    // patrols.
    if (!number('isType')) {
      const route = patrolRoutes(world).routes.find(({ id }) => id === number('dataId'))
      if (!route) return refuse('巡查线路不存在')
      return ok<RouteLine>({ list: route.points.map(({ address, jwd }) => ({ address, jwd })) })
    }
    const patrol = patrolOf(call)
    const { begin, end = '', points, track, notes } = patrol
    const staff = staffOf(call, patrol)
    if (number('isType') === 2)
      return ok<WalkedPatrol>({
        spotInspectionRecordFour: track.map(({ jwd, time }) => ({ sr_jwd: jwd, addtime: time })),
        spotInspectionRecordTime: {
          BeginDateTime: begin,
          sra_BeginTime: begin.slice(11, 16),
          sra_EndTime: end.slice(11, 16),
          isAbnormal: isWhole(patrol) ? 0 : 1,
        },
        spotInspectionRecordFive: notes,
        spotInspectionRecordTwo: staff,
      })
    // `isEnd` is the list of points, where '00:00' marks one not reached yet.
    return ok<LivePatrol>({
      isEnd: points.map(({ id, address, jwd, reached = '00:00' }) => ({
        dataid: id,
        address,
        jwd,
        addtime: reached,
      })),
      spotInspectionRecordTime: { BeginDateTime: begin },
      spotInspectionRecordSix: [patrolRoutes(world).settings],
      spotInspectionRecordFive: notes,
      spotInspectionRecordTwo: staff,
    })
  },

  /** 201: the named point is registered; 200: that was the last one, and the patrol has ended. */
  'POST form DotPlacePatrol/addSpotInspectionRecordAddress'(call) {
    const { world, text, number } = call
    const { ScopeOfRecognition } = patrolRoutes(world).settings
    const known = patrolOf(call, 'spotinspectionRecordDataid')
    // Whoever walked along hears that it is complete.
    if (isWhole(known)) return ok()
    // Has to follow the check above, since it throws for an ended patrol. One that was ended
    // before it was whole is still refused here.
    const patrol = running(call, 'spotinspectionRecordDataid')
    const at = parseJwd(text('srJwd'))
    if (!at) return refuse('没有获取到定位')
    // Each position that can be parsed joins the track, whether or not it registers a point.
    patrol.track.push({ jwd: text('srJwd'), time: stamp() })
    const point = patrol.points.find(({ id }) => id === number('spotinspectionLocationDataid'))
    const near = point && distance(parseJwd(point.jwd)!, at) < ScopeOfRecognition
    // A point keeps the time at which it was first reached. A distance equal to the scope is not
    // near enough.
    if (!point || point.reached || !near) return ok0()
    point.reached = clock()
    if (patrol.points.some(({ reached }) => !reached)) return answer(201)()
    patrol.end = stamp()
    return ok()
  },

  'POST form DotPlacePatrol/endSpotInspection'(call) {
    const patrol = running(call)
    const route = patrolRoutes(call.world).routes.find(({ id }) => id === patrol.route)
    // Outside the window the patrol keeps running and the answer carries the permitted times. If
    // the route no longer exists, there is no window to check.
    if (route && !within(route.ends)) {
      const [BeginTime1, EndTime1] = route.ends
      return answer(201)<EndWindow>({ spotInspectionRecordTime: { BeginTime1, EndTime1 } })
    }
    patrol.end = stamp()
    return ok()
  },

  'POST form DotPlacePatrol/uploadPointLocation'(call) {
    const { text, number } = call
    const patrol = running(call)
    const type = number('type') as PatrolNote['type']
    const sorts = { 2: 'audio', 3: 'image', 4: 'video' } as const
    if (type === 1) {
      if (!text('content').trim()) return refuse('请输入内容')
      // A written note keeps its text in `FilePath`, where the other types have their file. Newest
      // first.
      patrol.notes.unshift({ type, FilePath: text('content') })
      return ok()
    }
    // Comes before the file is kept, because the type selects its sort; a missing type is refused
    // here too.
    if (!(type in sorts)) return refuse('类型不正确')
    const FilePath = keepFile(call, sorts[type], 'multipartFile')
    // Only audio carries `times`; for the other types the spread of false adds nothing.
    patrol.notes.unshift({ type, FilePath, ...(type === 2 && { times: text('time') }) })
    return ok<string>(FilePath)
  },
} satisfies Operations
