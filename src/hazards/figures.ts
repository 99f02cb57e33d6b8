// The four dashboards of hazards: what each of them asks for, and where its figures lead.
import type { Fields } from '@/common/asking/ask'
import { does } from '@/common/customs'
import { period } from '@/common/keys'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import { fromContext, toContext, yearAndMonth, type Period } from '@/common/words/period'
import { drilledBy, hazardQuery, hazardRole } from './keys'
import { openHazardList, openUnitFigures, type FiguresRoute } from './open'

/** What a dashboard is about at this moment. */
export interface Shown {
  period: Period
  role?: number
  /** The unit whose row led here; without one the figures are of the user's own. */
  unit?: Id
  /** How the district groups its units: 0 streets, 1 departments. */
  grouping?: number
  /** A switch whose values only the backend knows, and whether it offers it (1). */
  change?: number
  offered?: number
}

export interface UnitRow {
  id: Id
  name: string
  /** All, rectified, under control, and still open. */
  yhNum?: number
  yzg?: number
  lsgk?: number
  wzg?: number
  /** Its hazards are followed person by person. */
  queryUserList?: unknown
}

/** What a reply tells about its rows. */
export interface Rows {
  /** Of the district: 0 streets. */
  type?: number | string
  /** 1: departments. */
  isbumen?: number | string
}

export interface Dashboard {
  route: FiguresRoute
  /** The number by which the list of hazards knows it. */
  number: 0 | 1 | 2 | 3
  /** What it asks for beside user, period and switch; nothing when there is nothing to count. */
  scope: (shown: Shown) => Fields | undefined
  /** Head of the units. */
  corner?: (rows: Rows) => string
  /** The figures behind a unit; without it the last block are people. */
  behind?: (row: UnitRow, rows: Rows) => FiguresRoute
  /** Goes with the way back. */
  leaves?: { drop(): void }
}

/** The district, by streets or by departments. */
export const ofDistrict: Dashboard = {
  route: '/yhzz_btn',
  number: 0,
  scope: ({ grouping }) => ({ type: grouping }),
  corner: () => '街道',
  behind: (_, { type }) => (String(type) === '0' ? '/yhzz_btn1' : '/yhzz_btn2'),
  leaves: drilledBy.ownLevel,
}

/** A street or a department. */
export const ofStreet: Dashboard = {
  route: '/yhzz_btn1',
  number: 1,
  scope({ role, unit }) {
    if (role === 0) return { dwId: unit }
    return [1, 3, 4].includes(role!) ? {} : undefined
  },
  corner: ({ isbumen }) => (isbumen === 1 ? '部门' : '社区'),
  behind: ({ name, queryUserList }) =>
    name === '街道本级' || queryUserList ? '/yhzz_keshi' : '/yhzz_btn2',
  leaves: period,
}

export const ofCommunity: Dashboard = {
  route: '/yhzz_btn2',
  number: 2,
  scope({ role, unit }) {
    if ([0, 1, 3, 4].includes(role!)) return { dwId: unit }
    return [2, 6].includes(role!) ? {} : undefined
  },
  corner: () => '社区',
  behind: () => '/yhzz_keshi',
}

/** The people of a section, or of whatever unit the user has come down to. */
export const ofPeople: Dashboard = {
  route: '/yhzz_keshi',
  number: 3,
  scope: ({ role, unit }) =>
    peopleScope({
      role,
      unit,
      column: drilledBy.column.get(),
      level: drilledBy.level.get(),
      name: drilledBy.name.get(),
      ownLevel: drilledBy.ownLevel.get(),
      ownPeopleAlone: does('ownPeopleAlone'),
    }),
  leaves: drilledBy.name,
}

/** `type` 2 is what a unit sees to itself, 1 all that lies below it too. */
export function peopleScope(by: {
  role?: number
  unit?: Id
  column?: number
  level?: number
  name?: string
  ownLevel?: number
  ownPeopleAlone?: boolean
}): Fields | undefined {
  const { role = 0, level, name } = by
  const row = { dwId: by.unit, status: by.column }
  const itself = { ...row, type: 2 }
  if (role === 1 || role === 3) return itself
  if (role === 2 || role === 6) return name === '社区本级' ? itself : row
  if (role === 4 || role === 5) return {}
  if (role !== 0) return undefined
  if (by.ownLevel === 1) return { ...row, type: 1 }
  if (level !== 1 && level !== 2) return undefined
  const isOwn = name === (level === 1 ? '街道本级' : '社区本级')
  return isOwn || by.ownPeopleAlone ? itself : row
}

const numberIn = (value: unknown) =>
  value === undefined || value === null ? undefined : Number(value)

/** What a dashboard begins with, as other figures have left it. */
export function beginning(of: Dashboard, unit: Id | undefined): Shown {
  const context = period.get()
  const role = hazardRole.get()
  const ofDistrict = !of.number
  const left = ofDistrict ? undefined : hazardQuery.get()
  return {
    period: fromContext(context),
    role,
    unit,
    grouping: numberIn(context?.chooseId) ?? (ofDistrict ? Number(role === 1) : undefined),
    change: left ? left.isChange : of.behind ? 2 : 1,
    offered: 2,
  }
}

/** What all four requests ask for; nothing when there is nothing to count. */
export function figuresQuery(of: Dashboard, shown: Shown): Fields | undefined {
  const scope = of.scope(shown)
  const common = { userId: user.id, ...yearAndMonth(shown.period), isChange: shown.change }
  return scope && { ...common, ...scope }
}

// --- Where figures lead ---

/** The period as the lists and the other dashboards read it: a whole year has no month. */
export function handedPeriod({ period, grouping: chooseId }: Pick<Shown, 'period' | 'grouping'>) {
  const context = toContext(period)
  return { ...context, year: period.kind === 'year' ? undefined : context.year, chooseId }
}

/** The switch goes with the user, except from the district. */
const switched = ({ number }: Dashboard, { change, offered }: Shown) =>
  number ? { isChange: change, isChanges: offered } : {}

/** An entry of a chart: a category by its id, or a disposition by its place, 1 to 3. */
export function openShare(
  of: Dashboard,
  shown: Shown,
  cx_type: 'xqda' | 'yhlb',
  { id: type, mc: name, ...more }: { id: Id; mc: string },
) {
  const { number: btn, route: from } = of
  const { unit, role, grouping: isJdBm } = shown
  const people = btn === 3
  const sqid = people && role === 5 ? '' : unit
  const query = { cx_type, type, name, from, isJdBm, ...(btn && { sqid }), ...switched(of, shown) }
  const item = cx_type === 'xqda' && !people ? { id: type, mc: name, ...more } : { mc: name }
  return openHazardList(people ? { ...query, isBenji: 1 } : query, {
    btn,
    item,
    period: handedPeriod(shown),
    unit,
  })
}

/** A count in the table by unit; the columns are numbered from 1. */
export function openCount(
  of: Dashboard,
  shown: Shown,
  row: UnitRow,
  { column, rows }: { column: number; rows: Rows },
) {
  const grouping = of.number ? shown.grouping : Number(rows.type ?? shown.grouping)
  return openUnitFigures(of.behind!(row, rows), row, {
    from: of.route,
    column,
    period: handedPeriod({ ...shown, grouping }),
    ...switched(of, shown),
  })
}

export const openPerson = (
  { number: btn, route: from }: Dashboard,
  shown: Shown,
  { id: sqid, name: mc }: { id: Id; name: string },
) =>
  openHazardList(
    { cx_type: 'keshi', sqid, from, isChange: shown.change },
    { btn, item: { mc }, period: handedPeriod(shown), unit: shown.unit },
  )
