// The records of one run of the sample district, in memory: everything it answers comes from here.
import { buildTown, managements } from './town/index'
import { buildArchives } from './world/archives'
import { buildAssignments } from './world/assignments'
import { buildMessages } from './world/messages'
import { buildAnnouncements } from './world/news'
import { buildPast } from './world/past'
import { buildPeople, type Person } from './world/people'
import { buildPlans } from './world/plans'
import { buildThreeYearTasks } from './world/threeYears'
import { buildUnits, type Unit } from './world/units'
import type { StoredFile } from './world/uploads'
import { buildVotes } from './world/votes'

export type { Person, Unit }

/**
 * What several subsystems share. Records of a single one are a `family` in a file of its own, and are
 * not listed here.
 */
export type World = ReturnType<typeof buildWorld>

export function buildWorld(size: 'full' | 'small') {
  let lastId = 100_000
  const newId = () => ++lastId

  const units = buildUnits()
  const people = buildPeople()
  const unit = (id: number | undefined) => units.find((one) => one.id === id)
  const nameOf = (id: number) => people.find((one) => one.id === id)?.name ?? ''

  /** The ids of a unit and of all below it. */
  function within(id: number): Set<number> {
    const found = new Set([id])
    // A parent always stands before its children.
    for (const one of units) if (found.has(one.parent)) found.add(one.id)
    return found
  }

  const town = buildTown(size)
  const archives = buildArchives(town)
  /** Uploaded files by path. */
  const files = new Map<string, StoredFile>()
  const tasks = {
    ...buildAssignments({ people, files, newId }),
    votes: buildVotes(town.estates),
  }
  const found = buildPast({ units, people, archives, ...tasks, newId })
  const threeYearTasks = buildThreeYearTasks({ units, people, ...found, files, newId })
  const plans = buildPlans({ units, people, archives, ...found, files, newId })

  return {
    /** The small district is for tests: few news, and plain pictures. */
    size,
    /** The next free id; all records share one sequence, so that no two are mistaken for another. */
    newId,
    units,
    people,
    archives,
    /** Residential areas and property companies, which the forms of archives add to. */
    estates: town.estates.map(({ id, name, community }) => ({ id, name, community })),
    managements: structuredClone(managements),
    ...found,
    ...tasks,
    threeYearTasks,
    plans,
    ...buildMessages({ units, people, within, ...found, ...tasks, threeYearTasks, plans }, newId),
    announcements: buildAnnouncements(newId),
    files,

    unit,
    unitOf: (person: Person) => unit(person.unit)!,
    within,
    nameOf,

    /** Somebody whom one can sign in as, by label: 'grid worker'. */
    person(label: string): Person {
      const known = people.find((one) => one.label === label)
      const labels = people.flatMap((one) => one.label ?? [])
      if (!known) throw new Error(`Nobody is called "${label}"; there are: ${labels.join(', ')}`)
      return known
    },
  }
}
