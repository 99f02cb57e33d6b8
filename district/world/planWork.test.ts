/*
 * Checks which plans an ended patrol is counted for, and that the generated plans leave work open.
 * `patrol` builds a fresh small world, replaces its plans with the given ones and takes one
 * inspection by the grid worker from start to end. The tests then read what was added to the
 * plans. The last test leaves the generated plans as they are.
 */
import { expect, test } from 'vitest'
import { buildWorld } from '../world'
import { endInspection } from './ending'
import { noEvidence } from './evidence'
import { startInspection } from './patrol'
import { isDone, planItems, plansOf, timesDone } from './planWork'
import type { Plan } from './plans'

/**
 * `carryOut` reads the clock for itself, so both must see the same month.
 */
const now = new Date()
const [year, month] = [now.getFullYear(), now.getMonth() + 1]
/**
 * A month that isn't the current one: April gives 5, December wraps round to 1.
 */
const other = (month % 12) + 1

/** Somebody of a unit patrols an object for which there are these plans. */
function patrol(...plans: Partial<Plan>[]) {
  const world = buildWorld('small')
  const { id, unit } = world.person('grid worker')
  const object = world.archives.find(({ kind }) => kind === 'jxmd')!.id
  // By default a plan fits the patrol in unit, object and month, so each case names only what
  // differs. An explicit `archive: undefined` also replaces the default.
  world.plans = plans.map((given, place) => ({
    id: place + 1,
    object: place + 1,
    kind: 1,
    unit,
    archive: object,
    year,
    months: [month],
    times: 1,
    inspections: [],
    reports: [],
    changes: [],
    ...given,
  }))
  const person = world.people.find((one) => one.id === id)!
  const inspection = startInspection(world, person, { kind: 'jxmd', object, name: '', address: '' })
  inspection.summary = { ...noEvidence(), id: world.newId() }
  endInspection(world, inspection)
  return { world, inspection }
}

// Each row has a title, the changes to the plan and the months counted afterwards. Where all was
// done, the expected month is the entry that was there before.
test.each<[string, Partial<Plan>, number[]]>([
  ['this month', { months: [month, other] }, [month]],
  ['a month that was missed last year', { year: year - 1, months: [3, 9] }, [3]],
  ['one that is still to come', { months: [other] }, [other]],
  [
    'nothing when all was done',
    { months: [other], inspections: [{ month: other, id: 1 }] },
    [other],
  ],
  ['no plan of another unit', { unit: 112 }, []],
  ['no plan that was stopped', { stopped: true }, []],
  ['no plan of another object', { archive: 1 }, []],
])('a patrol counts for %s', (_, plan, months) => {
  expect(patrol(plan).world.plans[0]!.inspections.map((one) => one.month)).toEqual(months)
})

test('a patrol that no plan waits for is a random check', () => {
  const random = { kind: 3, archive: undefined, times: 2 } as const
  const done = { year: year - 1, inspections: [{ month, id: 1 }] }
  // Neither the third plan, for another archive, nor the finished fourth waits for the patrol, so
  // it falls to the random plan of this month. The 1 of the fourth is its old entry.
  const { world, inspection } = patrol(random, { ...random, months: [other] }, { archive: 1 }, done)
  expect(world.plans.map((plan) => timesDone(plan))).toEqual([1, 0, 0, 1])
  expect(isDone(world.plans[0]!)).toBe(false)
  expect(planItems(world, world.plans)).toMatchObject([{ patrolTroubleshootId: inspection.id }])
})

test('every unit with staff has one of each kind to carry out this month, and one that was missed', () => {
  const world = buildWorld('small')
  for (const { id, lev } of world.units.filter(({ lev }) => lev === 1 || lev === 2)) {
    // `plansOf` includes the units below, so a street also passes through a plan of one of its
    // communities.
    const open = (kind: Plan['kind']) =>
      plansOf(world, { unit: id, kind, year, month }).some((plan) => !isDone(plan, month))
    // Id and level are compared too, so that a failure shows which unit it was.
    expect([id, lev, open(1), open(2), open(3)]).toEqual([id, lev, true, true, true])
    expect(plansOf(world, { unit: id, year: year - 1 }).some((plan) => !isDone(plan))).toBe(true)
  }
})
