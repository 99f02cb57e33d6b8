// A stored route as its editor holds it, and what the list behind the editor hears of it.
import { jsonText } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { EditedRoute } from './keys'
import type { RouteChoices, RouteFacts, StoredPoint, StoredRoute } from './replies'
import type { Schedule } from './schedule'

/**
 * A route as read for editing. The names in `week` are not derived from `schedule.days` again, so
 * whoever changes the days has to renew both, or the summary shows the old weekdays.
 */
interface EditableRoute extends Pick<Partial<RouteFacts>, 'jdmc' | 'sqmc'> {
  /** In their order. */
  points: StoredPoint[]
  schedule: Schedule
  /** Names of its weekdays. */
  week: string[]
}

export function readRoute(stored: StoredRoute, choices: RouteChoices): EditableRoute {
  // The facts of the route sit on the first row as the reply lists it, so they are taken before
  // the points are sorted by number. Without rows the title is "" and the other facts stay
  // undefined.
  const [facts = {}] = listIn(stored.spotInspection) as Partial<RouteFacts>[]
  const { title = '', lxid, lxmc, beginTime, endTime, beginTime1, endTime1, jdmc, sqmc } = facts
  const ids = listIn(stored.weekSpotInspection).map(({ dataid }) => String(dataid))
  // Days are taken from the choices, in their order, and stored ids that are not among them drop
  // out. This also gives `days` the ids just as the choices have them, which the strict `includes`
  // in writeTimes needs.
  const week = listIn(choices.day).filter(({ dataid }) => ids.includes(String(dataid)))
  const days = week.map(({ dataid }) => dataid)
  return {
    jdmc,
    sqmc,
    points: listIn(stored.spotInspection).sort((one, other) => one.xh - other.xh),
    schedule: { title, lxid, lxmc, days, beginTime, endTime, beginTime1, endTime1 },
    week: week.map(({ mc }) => mc),
  }
}

export const summaryOf = ({ points, schedule, week }: EditableRoute): EditedRoute => ({
  title: schedule.title,
  dianwei: points.length,
  dataList: week,
  time1: schedule.beginTime,
  time2: schedule.endTime,
  time3: schedule.beginTime1,
  time4: schedule.endTime1,
})

/** Points as requests carry them. */
export const writePoints = (points: StoredPoint[]) =>
  jsonText(
    points.map(({ SpotInspection_location_dataid, xh, address, jwd }) => ({
      SpotInspection_location_dataid,
      xh,
      address,
      jwd,
    })),
  )
