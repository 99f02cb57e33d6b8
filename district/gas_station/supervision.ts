// What supervisors see of the gas stations below them: figures of the month, and its days.
import type { CheckedDay, StationStats } from '../../src/gas_station/replies'
import { ok0, refuse, type Operations } from '../http/operations'
import { camerasIn } from '../video/cameras'
import { day } from '../world/clock'
import { isGasStation, oversees, placeIn } from '../world/rights'
import { daysChecked } from '../world/selfChecks'
import { processReports } from './processes'

/** Today as "2024-03" and 5. */
const today = () => ({ month: day(0).slice(0, 7), date: Number(day(0).slice(8)) })

export default {
  'gasStation/statistics/{userId}'({ world, user }) {
    const { month, date } = today()
    const stations = world.units.filter(
      (unit) => isGasStation(unit) && oversees(world, user, unit.id),
    )
    return ok0<StationStats[]>(
      stations.map(({ id, jc }) => {
        // This is a set of days, so several checks on one day count once. On the 5th with 3 days
        // checked, the reply says 3 checked and 2 unchecked; days still to come aren't held
        // against the station.
        const checked = daysChecked(world, id, month).size
        return {
          dwId: id,
          dwName: jc,
          monthCheckDays: checked,
          monthUnCheckDays: date - checked,
          processReportNum: processReports(world).filter(({ station }) => station === id).length,
          videoNum: camerasIn(world, id).length,
        }
      }),
    )
  },

  'gasStation/dailyCheckCalendar'(call) {
    const { world, user } = call
    const station = placeIn(call)
    if (!oversees(world, user, station)) return refuse('没有权限查看该单位的检查')
    // The same set as in the statistics, so calendar and figures can't disagree. A day that is
    // missing from it is still listed, with 0.
    const checked = daysChecked(world, station, today().month)
    const now = new Date()
    // Day 0 of the next month is the last of this one: in February 2024 that is day 0 of March,
    // which gives 29.
    const length = new Date(now.getFullYear(), now.getMonth() + 1, 0).getDate()
    return ok0<CheckedDay[]>(
      Array.from({ length }, (_, place) => place + 1).map((one) => ({
        day: one,
        num: Number(checked.has(one)),
      })),
    )
  },
} satisfies Operations
