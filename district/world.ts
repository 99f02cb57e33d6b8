// The records of one run of the sample district, in memory: everything it answers comes from here.
import { buildTown, managements } from './town/index'
import type { Deletion } from './world/archiveRecords'
import { buildArchives } from './world/archives'
import { buildEquipment } from './world/equipment'
import { buildMessages } from './world/messages'
import { buildAnnouncements } from './world/news'
import { buildInspections } from './world/pastInspections'
import { buildWalks } from './world/pastWalks'
import { buildPeople, type Person } from './world/people'
import { buildPoints } from './world/points'
import { buildTasks } from './world/tasks'
import { buildUnits, type Unit } from './world/units'
import type { StoredFile } from './world/uploads'

export type { Person, Unit }

export interface SmsCode {
  code: string
  /** When it was sent, in milliseconds. */
  sent: number
}

export interface DesktopSignIn {
  /** Until when, in milliseconds. */
  until: number
  scannedBy?: number
  signedIn?: boolean
}

export interface Complaint {
  id: number
  user: number
  text: string
  voice: string
  time: string
}

export interface ExpertService {
  user: number
  experts: number
  enterprises: number
  time: string
}

/** Follows from what is built below: a new kind of record is one line there. */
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
  const tasks = buildTasks(people, archives, newId)
  const special = tasks.assignments.find(({ kind }) => kind === 2)!
  const parts = special.parts.map(({ id }) => id)
  const found = buildInspections(units, people, archives, parts, newId)
  buildWalks({ units, people, archives, ...found }, newId)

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
    ...buildMessages({ units, people, within, ...found, ...tasks }, newId),
    announcements: buildAnnouncements(newId),
    equipment: buildEquipment(newId),
    points: buildPoints(units, archives, newId),
    complaints: [] as Complaint[],
    deletions: [] as Deletion[],
    /** Objects that somebody keeps at hand. */
    commonPoints: [] as { user: number; archive: number }[],
    /** Experts whom somebody has sent to enterprises. */
    expertServices: [] as ExpertService[],

    /** Uploaded files by path. */
    files: new Map<string, StoredFile>(),
    /** The last code sent to each phone. */
    smsCodes: new Map<string, SmsCode>(),
    /** Desktop sign-ins that wait for a phone, by the id in their QR code. */
    desktopSignIns: new Map<string, DesktopSignIn>(),
    /** Users who have the client open, once for each of their sockets. */
    present: [] as number[],
    /** Package updates that clients have reported. */
    updates: [] as { user: number; before: string; after: string }[],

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
