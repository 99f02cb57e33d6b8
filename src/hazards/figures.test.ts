// Goes down every way from the figures of each role, as the sample district counts them.
import { expect, test, vi } from 'vitest'
import type { AskOptions, Fields } from '@/common/asking/ask'
import { watchHandover } from '@/common/moving/watchHandover'
import { user } from '@/common/user'
import { ask, district, onManyDays } from '../../district/testDistrict'
import {
  beginning,
  figuresQuery,
  ofCommunity,
  ofDistrict,
  ofPeople,
  ofStreet,
  openCount,
  openPerson,
  openShare,
  peopleScope,
  type Dashboard,
  type Shown,
  type UnitRow,
} from './figures'
import { areaFields, hazardRequest, readOpenedBy } from './hazardQuery'
import { openHazardFigures } from './open'

// Vitest lifts this call above the imports. The district's ask is touched only inside the arrow
// function, so it has loaded by the time a request is made. Of the options only the query gets
// through.
vi.mock('@/common/asking/ask', () => ({
  ask: (path: string, { query }: AskOptions) => ask(path, query),
}))

/** What the screens so far have left: nothing is tidied up by the phone's back key. */
let stores: { saved: Record<string, unknown>; launch: Record<string, unknown> }
/**
 * Each tap starts from the stores that the one before it left, so taps must be awaited one after
 * another; run side by side, they would overwrite what the others left.
 */
async function tap(way: () => unknown) {
  const seen = await watchHandover(way, stores)
  stores = seen
  return seen.route
}

const dashboards = [ofDistrict, ofStreet, ofCommunity, ofPeople]
/**
 * The order matters: the place of a field plus 1 is the column that openCount gets, so yhNum is 1
 * and wzg is 4.
 */
const fields = ['yhNum', 'yzg', 'lsgk', 'wzg'] as const

/** How many hazards the list holds that has just been opened. */
async function listed() {
  // What was opened is read from what the last tap handed over, so this has to run before the next
  // tap. Only the total is compared, so a list longer than the page of 50 is counted in full.
  const { path, query } = hazardRequest(readOpenedBy(), user.id)!
  const { rows } = await ask(path, { ...query, page: 1, pageSize: 50 })
  return rows?.total
}

/** Notes each figure of a dashboard that is not what stands behind it; answers what it counts. */
async function check(route: string, way: string, faults: unknown[], choice: Partial<Shown> = {}) {
  const [path, query] = route.split('?')
  const of = dashboards.find((one) => one.route === path) as Dashboard
  // A route without a query gives Number(null), which is 0 and becomes undefined: the dashboard
  // then begins without a unit. With "userid=9" it begins at unit 9.
  const unit = Number(new URLSearchParams(query).get('userid')) || undefined
  // Builds the state anew for each way, so nothing that one tap changes in it reaches the next.
  const enter = () => ({ ...beginning(of, unit), ...choice })
  // Notes a mismatch instead of throwing, so one run shows all figures that disagree. The
  // comparison is strict: 3 and "3" count as a fault.
  const compare = (figure: string, said: unknown, found: unknown) =>
    said === found || faults.push([way, figure, said, found])

  const asked = figuresQuery(of, enter())
  const load = async (name: string) => (await ask(`/remediaHiddenDangers/${name}`, asked)).rows
  const categories = await load('archivesType')
  const { timeLimitNumber, iETheChangeNumber, superviseNumber } = await load('dangerTypeCount')
  const units = await load('dwList')
  const trend: { num: number }[] = (await load('dangerTrend')).yhTotal
  const sum = (list: { num: number }[]) => list.reduce((all, { num }) => all + num, 0)
  compare('trend', categories.total, sum(trend))
  compare('categories', categories.total, sum(categories.numList))

  for (const item of categories.numList) {
    await tap(() => openShare(of, enter(), 'xqda', item))
    compare(item.mc, item.num, await listed())
  }
  // The three counts stand in the order of their ids: place 0, the time limit, is opened as id 1,
  // and superviseNumber as id 3.
  for (const [place, num] of [timeLimitNumber, iETheChangeNumber, superviseNumber].entries()) {
    await tap(() => openShare(of, enter(), 'yhlb', { id: place + 1, mc: '整改' }))
    compare(`disposition ${place + 1}`, num, await listed())
  }
  // A dashboard with nothing behind it ends the descent. Its units are persons, each of whom opens
  // a list, and it answers yhNum alone, which is why the caller compares just that one field.
  if (!of.behind) {
    compare('people', categories.total, sum(units.list))
    for (const person of units.list) {
      await tap(() => openPerson(of, enter(), person))
      compare(person.name, person.num, await listed())
    }
    return { yhNum: categories.total }
  }
  for (const row of units.list as UnitRow[])
    for (const [index, field] of fields.entries()) {
      const count = { column: index + 1, rows: units }
      const next = await tap(() => openCount(of, enter(), row, count))
      const people = next.startsWith(ofPeople.route)
      // The other columns lead to the same figures of a unit.
      if (!people && index) continue
      // Goes down one level with the same list of faults, but without the choice: the dashboard
      // behind begins with what the tap has left in the stores.
      const behind = await check(next, `${way} > ${row.name} ${field}`, faults)
      // People count only the column that was tapped: a row's lsgk of 3 must meet a yhNum of 3.
      // Figures of a unit are opened by the first column alone, so all four fields are compared at
      // once.
      for (const one of people ? (['yhNum'] as const) : fields)
        compare(`${row.name} ${field}`, row[people ? field : one], behind[one])
    }
  compare('units', categories.total, units.total.yhNum)
  // The total row goes back up, where the caller holds it against the row that led here.
  return units.total
}

onManyDays(() => {
  test.each([
    ['district leader', '/yhzz_btn'],
    ['street worker', '/yhzz_btn1'],
    ['department inspector', '/yhzz_btn1'],
    ['grid worker', '/yhzz_btn2'],
    ['community leader', '/yhzz_btn2'],
    ['section inspector', '/yhzz_keshi'],
    ['street section worker', '/yhzz_keshi'],
  ])('every figure of a %s opens as many hazards as it says', async (label, route) => {
    const { id } = district.world.person(label)
    // Every case begins with fresh stores; what the taps of an earlier role left would otherwise
    // lead this one elsewhere.
    stores = { saved: { userId: id, zhdlb: 1, yhzz: { shequid: 3 } }, launch: { isbenji: 1 } }
    expect(await tap(openHazardFigures)).toBe(route)
    const faults: unknown[] = []
    // The periods hang on the sample's last hazard, not on the clock: found in "2024-03", it gives
    // the year 2023, and further down December 2023.
    const { found } = district.world.hazards.at(-1)!
    const [year, month] = found.split('-').map(Number) as [number, number]
    const whole = { kind: 'year', year: year - 1, month, day: 1 } as const
    // Only the first route has two groupings, so it is checked four times here and the others
    // twice.
    for (const change of [1, 2])
      for (const grouping of route === '/yhzz_btn' ? [0, 1] : [undefined])
        await check(route, label, faults, { change, grouping })
    await check(route, `${label}, last year`, faults, { period: whole })
    await check(route, `${label}, a month`, faults, {
      period: { ...whole, kind: 'month', month: 12 },
    })
    expect(faults).toEqual([])
  })
})

const row = { unit: 9, column: 4 }
const asRow = { dwId: 9, status: 4 }
// An undefined result differs from {}: role 0 without a level gets no scope at all, role 5 one
// without limits. For role 0 the name decides too: "社区本级" at level 2 adds type 2, "街道本级" adds
// nothing.
test.each([
  [
    { role: 3, ...row },
    { ...asRow, type: 2 },
  ],
  [
    { role: 0, ownLevel: 1, level: 1, ...row },
    { ...asRow, type: 1 },
  ],
  [{ role: 0, level: 1, name: '柳岸应急办', ...row }, asRow],
  [
    { role: 0, level: 1, name: '柳岸应急办', ownPeopleAlone: true, ...row },
    { ...asRow, type: 2 },
  ],
  [
    { role: 0, level: 2, name: '社区本级', ...row },
    { ...asRow, type: 2 },
  ],
  [{ role: 0, level: 2, name: '街道本级', ...row }, asRow],
  [{ role: 0, ...row }, undefined],
  [
    { role: 6, name: '社区本级', ...row },
    { ...asRow, type: 2 },
  ],
  [{ role: 2, ...row }, asRow],
  [{ role: 5 }, {}],
  [{ role: 7 }, undefined],
])('people of %o', (by, fields) => expect(peopleScope(by)).toEqual(fields))

/**
 * Values that an earlier screen may have left. They go into every case, so the expected fields
 * also show where they must not leak in: status 4 appears only with figures 3 or the unit's own
 * level.
 */
const left = { ownLevel: 0, column: 4 }
const [all, ofUnit] = [
  { isBenji: 0, dwId: 9, status: 4 },
  { isBenji: 0, dwId: 9 },
]
const itself = { isBenji: 2, status: 4, dwId: 9 }
test.each<[role: number, btn: number, ofCategory: Fields, ofDisposition?: Fields]>([
  // Role and figures; the fields of a category, and of a disposition where they differ.
  [0, 0, ofUnit, { isBenji: 0 }],
  [0, 1, ofUnit],
  [0, 2, ofUnit],
  [0, 3, all],
  [1, 0, ofUnit],
  [3, 1, { isBenji: 0 }],
  [1, 2, ofUnit],
  [3, 3, all],
  [0, 7, {}],
  [2, 3, { dwId: '' }],
  [6, 2, { dwId: '' }],
  [4, 3, {}, { dwId: '' }],
  [5, 3, {}, { dwId: '' }],
  [7, 1, {}],
])('hazards for role %i from figures %i', (role, btn, ofCategory, ofDisposition = ofCategory) => {
  // A row with three entries leaves ofDisposition at its default, so both kinds of list must then
  // give the same fields.
  const fieldsOf = (cx_type: 'xqda' | 'yhlb', name?: string) =>
    areaFields({ query: { cx_type, sqid: 9 }, role, btn, name, ...left })
  expect(fieldsOf('xqda')).toEqual(ofCategory)
  expect(fieldsOf('yhlb')).toEqual(ofDisposition)
  // For roles 0, 1 and 3 this name outweighs the figures: role 0 from figures 7 has no fields
  // without it, and all three of itself with it.
  if (role < 4 && role !== 2) expect(fieldsOf('xqda', '街道本级')).toEqual(itself)
})
