// The search over the plans of a district.
import type { FoundPlan, SearchedUnits, Unit } from '../../src/supervision/plans'
import { bare, ok, ok0, type Operations } from '../http/operations'
import { isDone, plansOf } from '../world/planWork'
import { plannedObject } from '../world/plans'
import { workArea } from '../world/rights'
import { choice } from '../world/units'
import { meantPlans, planRow } from './choice'

/**
 * Fills the choices of a plan search and runs the search itself. The first two operations offer
 * units to pick from, by the level of the user's work area or below a picked unit. The third
 * collects the plans of the years concerned, drops those that fail a filter, and shapes the rest
 * with planRow. Nothing is changed in the world.
 */
export default {
  /** All streets and departments for the district, else the one that the user works for. */
  'nineStore/selectStreetAndBumen'({ world, user }) {
    // A user of level 2 gets the parent as `jd` and the own unit as `sq`; at level 1 the own unit
    // is `jd` and `sq` is null.
    const unit = workArea(world, user)
    const all = world.units.filter(({ lev }) => lev === 1).map(choice)
    return ok0<SearchedUnits>({
      lev: unit.lev,
      jd:
        unit.lev === 0
          ? [{ id: -1, mc: '不限' }, ...all]
          : choice(unit.lev === 1 ? unit : world.unit(unit.parent)!),
      sq: unit.lev === 2 ? choice(unit) : null,
    })
  },

  /** The communities and sections of a unit. */
  'SupervisionExamine/selectGetDwKs'({ world, number }) {
    // The test against the unit's own id keeps out a unit that is its own parent.
    const unit = number('dwId')
    return bare<Unit[]>(
      world.units
        .filter(({ id, parent, lev }) => parent === unit && id !== unit && lev === 2)
        .map(choice),
    )
  },

  /** Plans that have a month between two others. */
  'SupervisionExamine/selectGetPlan'(call) {
    const { world, text, number } = call
    const [from, to, state] = [text('startTime'), text('endTime'), number('isFinish')]
    // The comparison is one of text, so the month needs its two digits: 2024-03 sorts before
    // 2024-10, while 2024-3 would sort after it. Both ends count as inside.
    const isBetween = (year: number, month: number) => {
      const written = `${year}-${String(month).padStart(2, '0')}`
      return written >= from && written <= to
    }
    // A blank name matches everybody, but a unit without people still fails, so its plans are left
    // out even when no name was entered.
    const worksThere = (unit: number) =>
      world.people.some((one) => one.unit === unit && one.name.includes(text('person').trim()))
    // parseInt takes the year from each end, and the Set merges equal years, as otherwise each
    // plan of that year would be found twice. From 2023-11 to 2024-02 it reads 2023 and 2024. For
    // `isFinish`, 1 keeps what is done, another number what isn't, and 0 or nothing keeps both.
    const found = [...new Set([from, to].map((month) => parseInt(month)))]
      .flatMap((year) => plansOf(world, { ...meantPlans(call, number('type')), year }))
      .filter(
        (plan) =>
          plan.months.some((month) => isBetween(plan.year, month)) &&
          (!number('keshiId') || plan.unit === number('keshiId')) &&
          (!state || isDone(plan) === (state === 1)) &&
          plannedObject(world.archives, plan).name.includes(text('obj').trim()) &&
          worksThere(plan.unit),
      )
    return ok<FoundPlan[]>(
      found.map((plan) => {
        const row = planRow(call, plan)
        return { ...row, typeId: plan.kind, cxbh: row.fileCategoryId, object: row.sqname }
      }),
    )
  },
} satisfies Operations
