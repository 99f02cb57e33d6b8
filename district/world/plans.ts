// Inspections that units have planned, what was done for them, and how they were changed.
import { dice, type Dice } from '../town/dice'
import { photoPath, type StoredPhoto } from '../town/index'
import { archivesNear, photosOf, summary, type Archive } from './archives'
import type { Inspection } from './inspections'
import type { Person } from './people'
import type { Unit } from './units'
import { type StoredFile, storedText } from './uploads'

export type PlanKind = 1 | 2 | 3

export interface Plan {
  id: number
  /** 1 key, 2 general, 3 random. */
  kind: PlanKind
  /** Carries it out. */
  unit: number
  /** Number of its object, under which the changes are on record. */
  object: number
  /**
   * What is inspected: an archive, a patrol category, or an object that somebody has only named. A random
   * check leaves it open.
   */
  archive?: number
  category?: number
  name?: string
  year: number
  /** In rising order. */
  months: number[]
  /** They are written as a span: "1到6". */
  isSpan?: true
  /** How many inspections each of the months asks for. */
  times: number
  /** The inspections that were made for it, by the month that each counts for. */
  inspections: { month: number; id: number }[]
  /** What was written down where no phone was used. */
  reports: PlanReport[]
  changes: PlanChange[]
  stopped?: true
}

export interface PlanReport {
  id: number
  month: number
  user: number
  time: string
  companions: string[]
  text: string
  photos: StoredPhoto[]
  files: { path: string; name: string }[]
}

interface PlanChange {
  id: number
  user: number
  time: string
  /** Names of the object. */
  before: string
  after: string
  reason: string
}

/** What can be patrolled without an archived object. */
export const patrolCategories = [
  { id: 8, name: '森林防火' },
  { id: 9, name: '防汛防旱' },
  { id: 10, name: '动物防疫' },
  { id: 11, name: '铁路' },
  { id: 12, name: '施工单位' },
]

interface Records {
  units: Unit[]
  people: Person[]
  archives: Archive[]
  inspections: Inspection[]
  files: Map<string, StoredFile>
  newId: () => number
}

const monthOf = ({ finished }: Inspection) => Number(finished!.slice(5, 7))
const rising = (months: number[]) => [...new Set(months)].sort((a, b) => a - b)

/** The plans of this year and the last, of every unit that has somebody to carry them out. */
export function buildPlans(records: Records): Plan[] {
  const thisYear = new Date().getFullYear()
  return records.units
    .filter(({ lev }) => lev === 1 || lev === 2)
    .flatMap((unit) => {
      const staff = records.people.filter((person) => person.unit === unit.id)
      if (!staff.length) return []
      return [thisYear, thisYear - 1].flatMap((year) => planYear(records, unit, staff, year))
    })
}

/**
 * Whatever the day, a unit has one plan of each kind to carry out this month, one that was missed, and some
 * that its inspections have carried out.
 */
function planYear(records: Records, unit: Unit, staff: Person[], year: number): Plan[] {
  const { units, archives, newId } = records
  const plans: Plan[] = []
  const roll = dice(`plans ${unit.id} ${year}`)
  const now = new Date()
  const thisMonth = now.getMonth() + 1
  /** The last month that is over. */
  const over = year < now.getFullYear() ? 12 : thisMonth - 1

  /** What was neither inspected nor missed was reported without a phone. */
  function plan(
    kind: PlanKind,
    months: number[],
    about: Pick<Plan, 'archive' | 'category'>,
    {
      made = [],
      missed = false,
      times = 1,
      isSpan,
    }: { made?: Inspection[]; missed?: boolean; times?: number; isSpan?: true } = {},
  ) {
    const inspections = made.map((visit) => ({ month: monthOf(visit), id: visit.id }))
    const object = archives.find(({ id }) => id === about.archive)
    const reports = rising(months).flatMap((month) => {
      const done = inspections.filter((visit) => visit.month === month).length
      const left = month <= over && !missed ? Math.max(0, times - done) : 0
      return Array.from({ length: left }, () =>
        report(records, roll, staff, { year, month, object }),
      )
    })
    const planned = { ...about, kind, unit: unit.id, year, months: rising(months), isSpan, times }
    plans.push({ id: newId(), object: newId(), ...planned, inspections, reports, changes: [] })
  }

  const visits = records.inspections.filter(
    ({ user, sort, finished }) =>
      sort === 'object' && finished?.startsWith(`${year}-`) && staff.some(({ id }) => id === user),
  )
  const visited = new Set(visits.map(({ object }) => object))
  const near = archivesNear(unit, units, archives)
  const known = near.filter(({ id }) => visited.has(id))
  const others = near.filter(({ id }) => !visited.has(id))
  const next = () => others.splice(roll.whole(0, others.length - 1), 1)[0] ?? known.pop()

  for (const kind of [1, 2] as const) {
    if (kind === 2) plan(2, [thisMonth], { category: unit.dwlxid === 1 ? 12 : 8 })
    const [due, missed, ...later] = [next(), next(), next(), next()]
    if (due) plan(kind, [thisMonth], { archive: due.id })
    if (missed) plan(kind, [Math.max(over, 1)], { archive: missed.id }, { missed: true })
    for (const { id: archive } of known.splice(0, 3)) {
      const made = visits.filter(({ object }) => object === archive)
      plan(kind, made.map(monthOf), { archive }, { made })
    }
    for (const [place, one] of later.entries())
      if (one && !place && kind === 2)
        plan(kind, [1, 2, 3, 4, 5, 6], { archive: one.id }, { isSpan: true })
      else if (one) plan(kind, [roll.whole(1, 6), roll.whole(7, 12)], { archive: one.id })
  }

  const planned = new Set(plans.map(({ archive }) => archive))
  for (const month of rising([3, 6, 9, 12, thisMonth])) {
    const made = visits.filter((one) => monthOf(one) === month && !planned.has(one.object))
    // One is left for who looks at it this month.
    plan(3, [month], {}, { times: 3, made: made.slice(0, month > over ? 2 : 3) })
  }
  return plans
}

/** What the staff of a unit wrote down in the office, with photos and a file. */
function report(
  { files, newId }: Records,
  roll: Dice,
  [author, ...others]: Person[],
  { year, month, object }: { year: number; month: number; object?: Archive },
): PlanReport {
  const two = (value: number) => String(value).padStart(2, '0')
  const day = `${year}-${two(month)}-${two(roll.whole(3, 25))}`
  const id = newId()
  const text = roll.one([
    '现场检查消防设施、疏散通道和用电情况，未发现安全隐患。',
    '检查了安全管理制度和应急预案，已提醒负责人组织一次疏散演练。',
    '与负责人一同逐层查看，灭火器压力正常，通道畅通。',
  ])
  const path = `/upload/plans/${day}/${id}.txt`
  const lines = [`检查日期：${day}`, `检查人员：${author!.name}`, text]
  files.set(path, storedText(lines))
  const photos = [
    ...(object ? photosOf(object).slice(0, 1) : []),
    { id: newId(), path: photoPath('site', id) },
  ]
  return {
    id,
    month,
    user: author!.id,
    time: `${day} ${two(roll.whole(9, 16))}:${two(roll.whole(10, 59))}:00`,
    companions: others.slice(0, 2).map(({ name }) => name),
    text,
    photos: photos.map((photo, place) => ({ ...photo, remark: `现场照片${place + 1}.jpg` })),
    files: [{ path, name: '检查记录.txt' }],
  }
}

/** The months of a plan as lists write them. */
export const monthsOf = ({ months, isSpan }: Plan) =>
  isSpan ? `${months[0]}到${months.at(-1)}` : months.join()

/** The archive that a plan names, and what its object is called. */
export function plannedObject(archives: Archive[], { archive, category, name }: Plan) {
  const object = archives.find(({ id }) => id === archive)
  const known = object
    ? summary(object).name
    : patrolCategories.find(({ id }) => id === category)?.name
  return { archive: object, name: name ?? known ?? '' }
}
