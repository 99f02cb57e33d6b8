// Hazards counted for the dashboards: by category, by disposition, over time, by unit or by person.
import type { Categories, Dispositions, Trend, Units } from '../../src/hazards/useFigures'
import { ok, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import {
  archivesById,
  columns,
  dispositionOf,
  isSection,
  kindOf,
  subkindOf,
  type Followed,
} from '../world/followed'
import { unitIn } from '../world/rights'
import { share } from '../world/share'
import type { Unit } from '../world/units'
import { chosen } from './choice'

const counted = (call: Call) => chosen(call, call.user, call.number('type'))

/** How many stand in each column. */
function inColumns(hazards: Followed[]) {
  const [yhNum, yzg, lsgk, wzg] = [1, 2, 3, 4].map((one) => hazards.filter(columns[one]!).length)
  return { yhNum, yzg, lsgk, wzg }
}

/** What a unit sees to itself, by the name of its level. */
const ownLevel = ({ lev, dwlxid }: Unit) =>
  lev === 0 ? '区本级' : lev === 2 ? '社区本级' : dwlxid === 1 ? '部门本级' : '街道本级'

/** A row for the unit itself, and one for each that reports to it. */
function unitRows({ units, within }: World, unit: Unit, hazards: Followed[]) {
  const row = (id: number, name: string, inside: Set<number>, byPerson: boolean) => ({
    id,
    name,
    ...inColumns(hazards.filter(({ hazard }) => inside.has(hazard.unit))),
    queryUserList: byPerson ? 1 : undefined,
  })
  const below = units.filter(
    ({ id, parent, lev }) => parent === unit.id && id !== parent && lev < 3,
  )
  return [
    row(unit.id, ownLevel(unit), new Set([unit.id]), true),
    ...(unit.lev ? below : []).map((one) => row(one.id, one.jc, within(one.id), isSection(one))),
  ]
}

/** The streets of the district, or its departments and what is left to itself. */
function districtRows(world: World, departments: boolean, hazards: Followed[]) {
  const rows = world.units
    .filter(({ lev, dwlxid }) => lev === 1 && (dwlxid === 1) === departments)
    .map(({ id, jc: name }) => {
      const inside = world.within(id)
      return { id, name, ...inColumns(hazards.filter(({ hazard }) => inside.has(hazard.unit))) }
    })
  const top = world.units.find(({ lev }) => lev === 0)!
  const own = hazards.filter(({ hazard }) => hazard.unit === top.id)
  return own.length ? [...rows, { id: top.id, name: ownLevel(top), ...inColumns(own) }] : rows
}

function peopleRows({ people }: World, hazards: Followed[]) {
  const counts = new Map<number, number>()
  for (const { inspection } of hazards)
    counts.set(inspection.user, (counts.get(inspection.user) ?? 0) + 1)
  return people
    .filter(({ id }) => counts.has(id))
    .map(({ id, name }) => ({ id, name, num: counts.get(id) }))
    .sort((a, b) => b.num! - a.num!)
}

export default {
  /** By kind of object, or with `isChange` 1 by the categories within the kinds. */
  'remediaHiddenDangers/archivesType'(call) {
    const hazards = counted(call)
    const archives = archivesById(call.world)
    const groups = new Map<number, { name: string; num: number }>()
    for (const one of hazards) {
      const { id, name } = call.number('isChange') === 1 ? subkindOf(archives, one) : kindOf(one)
      groups.set(id, { name, num: (groups.get(id)?.num ?? 0) + 1 })
    }
    const numList = [...groups]
      .map(([id, { name, num }]) => ({ id, mc: name, num, percent: share(num, hazards.length) }))
      .sort((a, b) => b.num - a.num)
    return ok<Categories>({ total: hazards.length, isChange: 1, numList })
  },

  'remediaHiddenDangers/dangerTypeCount'(call) {
    const hazards = counted(call)
    const [deadline, spot, control] = [100, 101, 102].map(
      (code) => hazards.filter((one) => dispositionOf(one) === code).length,
    ) as [number, number, number]
    return ok<Dispositions>({
      timeLimit: share(deadline, hazards.length),
      timeLimitNumber: deadline,
      iETheChange: share(spot, hazards.length),
      iETheChangeNumber: spot,
      supervise: share(control, hazards.length),
      superviseNumber: control,
    })
  },

  /** For each month of the year, or for each day of the month. */
  'remediaHiddenDangers/dangerTrend'(call) {
    const hazards = counted(call)
    const [year, month] = [call.number('year') ?? 0, call.number('month')]
    const length = month ? new Date(year, month, 0).getDate() : 12
    /** "2024-03-05 09:30:00": its month, or its day. */
    const place = ({ hazard: { found } }: Followed) =>
      Number(month ? found.slice(8, 10) : found.slice(5, 7))
    const over = (list: Followed[]) =>
      Array.from({ length }, (_, index) => ({
        time: index + 1,
        num: list.filter((one) => place(one) === index + 1).length,
      }))
    return ok<Trend>({
      yhTotal: over(hazards),
      notRectify: over(hazards.filter(columns[4]!)),
    })
  },

  /** By unit; a section, and what stands in one column of a unit, by person. */
  'remediaHiddenDangers/dwList'(call) {
    const { world, user, number } = call
    const hazards = counted(call)
    const unit = unitIn(call) ?? world.unitOf(user)
    if (number('status') !== undefined || isSection(unit))
      return ok<Units>({ list: peopleRows(world, hazards) })
    const total = inColumns(hazards)
    if (unit.lev === 0 && !number('dwId')) {
      const type = number('type') === 1 ? 1 : 0
      return ok<Units>({ list: districtRows(world, type === 1, hazards), total, type })
    }
    const isbumen = Number(unit.dwlxid === 1)
    return ok<Units>({ list: unitRows(world, unit, hazards), total, isbumen })
  },
} satisfies Operations
