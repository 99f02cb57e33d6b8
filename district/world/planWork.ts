// How far the plans of the units are: which are meant, what is done, and the records that tell it.
import type { PlanItemRow } from '../../src/supervision/planItems'
import { kindAs, kindFrom } from '../../src/common/words/kinds'
import type { World } from '../world'
import type { Inspection } from './inspections'
import { plannedObject, type Plan, type PlanKind } from './plans'
import { objectRow, objectsOf, patrolRecords } from './records'

/** Plans of a unit and all below it; a whole year has no month. */
export interface MeantPlans {
  unit: number
  kind?: PlanKind
  year: number
  month?: number
}

export function plansOf(world: World, { unit, kind, year, month }: MeantPlans): Plan[] {
  const units = world.within(unit)
  return world.plans.filter(
    (plan) =>
      units.has(plan.unit) &&
      plan.year === year &&
      (!kind || plan.kind === kind) &&
      (!month || plan.months.includes(month)) &&
      !plan.stopped,
  )
}

/** How often it was carried out, in one of its months or in all of them. */
export const timesDone = ({ inspections, reports }: Plan, month?: number) =>
  [...inspections, ...reports].filter((one) => !month || one.month === month).length

export const openMonths = (plan: Plan) =>
  plan.months.filter((month) => timesDone(plan, month) < plan.times)

/** Whether nothing is left to do in one of its months, or in the whole year. */
export const isDone = (plan: Plan, month?: number) =>
  !openMonths(plan).some((open) => !month || open === month)

/** How many there are, and how many of them are done. */
export const completion = (plans: Plan[], month?: number) => ({
  total: plans.length,
  num: plans.filter((plan) => isDone(plan, month)).length,
})

/** The records that were made for some plans, the newest first: a hazard is one by itself. */
export function planItems(world: World, plans: Plan[], month?: number): PlanItemRow[] {
  const counts = (one: { month: number }) => !month || one.month === month
  const made = new Set(plans.flatMap((plan) => plan.inspections.filter(counts).map(({ id }) => id)))
  const inspected = patrolRecords(world, ({ id }) => made.has(id)).map((record): PlanItemRow => {
    const row = objectRow(world, record)
    return { ...row, commitId: 0, type: row.broadHeadingName }
  })
  const reported = plans.flatMap((plan) => {
    const { name, archive } = plannedObject(world.archives, plan)
    return plan.reports.filter(counts).map(({ id, user, time }): PlanItemRow => ({
      patrolTroubleshootId: 0,
      noweInfoId: 0,
      commitId: id,
      type: kindAs(archive?.kind, 'label') ?? '',
      unitsName: name || '随机抽查',
      ptPerson: world.nameOf(user),
      niAddtime: time,
    }))
  })
  return [...inspected, ...reported]
    .sort((a, b) => b.niAddtime!.localeCompare(a.niAddtime!))
    .map((row) => ({ ...row, niAddtime: row.niAddtime!.slice(0, 16) }))
}

// --- Carrying out ---

const isAbout = ({ archive, category, name }: Plan, inspection: Inspection) => {
  if (name) return name === inspection.name
  if (archive) return objectsOf(inspection).includes(archive)
  return !!category && kindFrom('save', category) === inspection.kind
}

/**
 * Counts an inspection that has ended for the plans of the inspector's unit: for this month where that
 * is planned, else for the first one that was missed or is still to come. What no plan waits for is a
 * random check.
 */
export function carryOut(world: World, inspection: Inspection) {
  const { unit } = world.people.find(({ id }) => id === inspection.user)!
  const now = new Date()
  const [year, month] = [now.getFullYear(), now.getMonth() + 1]
  const own = world.plans.filter((plan) => plan.unit === unit && !plan.stopped)
  const isNow = (plan: Plan) => plan.year === year && plan.months.includes(month)
  const monthFor = (plan: Plan) => (isNow(plan) ? month : openMonths(plan)[0])
  const planned = own.filter(
    (plan) => plan.kind !== 3 && isAbout(plan, inspection) && monthFor(plan),
  )
  const random = own.filter((plan) => plan.kind === 3 && isNow(plan))
  for (const plan of planned.length ? planned : random)
    plan.inspections.push({ month: monthFor(plan) ?? month, id: inspection.id })
}
