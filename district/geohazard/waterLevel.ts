// The gauge at the river: a photo a day, what was read from it, and the level from which it warns.
import type { WaterLevelDay, WaterLevelTrend } from '../../src/geohazard/replies'
import { ok, refuse, type Operations } from '../http/operations'
import { riverLevel } from '../town/river'
import { day, stamp } from '../world/clock'
import { family } from '../world/family'
import { oversees } from '../world/rights'
import { district } from '../world/units'

const gauge = 1

/**
 * Threshold and readings are changed in place by the requests below, so each call for a world has
 * to give the same object.
 */
const levels = family(() => ({
  threshold: 180,
  /** Readings by day; those of the past are made when somebody asks. */
  read: new Map<string, number>(),
}))
type Levels = ReturnType<typeof levels>

function levelOn({ read }: Levels, date: string): number {
  // A reading that was entered goes first, even for a past day. Without one, earlier days get the
  // made-up level, while today and later days get 0. Dates are compared as text, which works
  // because they are written year first.
  const known = read.get(date)
  return known ?? (date < day(0) ? riverLevel(date) : 0)
}

const photoOf = (date: string) => ({
  id: Number(date.replaceAll('-', '')),
  path: `/photos/gauge-${date.replaceAll('-', '')}.svg`,
  addTime: `${date} 08:15:00`,
})

export default {
  waterLevel({ world, text }) {
    const known = levels(world)
    const date = text('day')
    return ok<WaterLevelDay>({
      waterLevelValue: levelOn(known, date),
      warningThreshold: known.threshold,
      imagePath: '',
      imageList: date <= day(0) ? [photoOf(date)] : [],
      waterLevelWarningPointId: gauge,
    })
  },

  'waterLevel/trend'({ world, number }) {
    const [year, month] = [number('year') ?? 0, number('month') ?? 0]
    // The month counts from 1 here but from 0 in Date, so day 0 of it is the last day of the month
    // meant: 2024 and 2 give 29. Below, the month needs the 1 taken off.
    const days = new Date(year, month, 0).getDate()
    return ok<WaterLevelTrend[]>(
      Array.from({ length: days }, (_, index) => {
        const date = stamp(new Date(year, month - 1, index + 1)).slice(0, 10)
        return { waterLevelValue: levelOn(levels(world), date) }
      }),
    )
  },

  'POST waterLevel'({ world, number, user }) {
    const value = number('waterLevelValue')
    // Zero is refused like a missing value; it is also what a day without a reading shows.
    if (!value || value < 0) return refuse('请输入水位')
    if (world.unitOf(user).lev > 1) return refuse('没有录入权限')
    // The photo must be that of today, which is also the only day that a reading is stored for. A
    // second reading replaces the first.
    if (number('waterLevelWaringFileId') !== photoOf(day(0)).id) return refuse('没有水位照片')
    levels(world).read.set(day(0), value)
    return ok()
  },

  'PUT waterLevel/updateWaringThreshold'({ world, number, user }) {
    // A missing value becomes 0, which lies below the range and is refused with it. Both limits
    // themselves are allowed.
    const value = number('waringThreshold') ?? 0
    if (value < 174 || value > 184) return refuse('阈值范围在174.00~184.00')
    if (!oversees(world, user, district) && world.unitOf(user).lev > 1)
      return refuse('没有设置权限')
    levels(world).threshold = value
    return ok()
  },
} satisfies Operations
