// The records of one run of the sample district, in memory: everything it answers comes from here.
import { buildTown } from './town/index'
import { buildArchives } from './world/archives'
import { buildPeople, type Person } from './world/people'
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

/** Follows from what is built below: a new kind of record is one line there. */
export type World = ReturnType<typeof buildWorld>

export function buildWorld(size: 'full' | 'small') {
  let lastId = 10_000
  const newId = () => ++lastId

  const town = buildTown(size)
  const units = buildUnits()
  const people = buildPeople()
  const archives = buildArchives(town, newId)

  function unit(id: number | undefined): Unit | undefined {
    return units.find((one) => one.id === id)
  }

  return {
    /** The next free id; all records share one sequence, so that no two are mistaken for another. */
    newId,
    units,
    people,
    archives,
    /** Uploaded files by path. */
    files: new Map<string, StoredFile>(),
    smsCodes: new Map<string, SmsCode>(),
    /** Desktop sign-ins that wait for a phone, by the id in their QR code. */
    desktopSignIns: new Map<string, DesktopSignIn>(),
    /** Users who have the client open, once for each of their sockets. */
    present: [] as number[],
    /** Package updates that clients have reported. */
    updates: [] as { user: number; before: string; after: string }[],

    unit,
    unitOf: (person: Person) => unit(person.unit)!,

    /** The ids of a unit and of all below it. */
    within(id: number): Set<number> {
      const found = new Set([id])
      // A parent always stands before its children.
      for (const one of units) if (found.has(one.parent)) found.add(one.id)
      return found
    },

    /** Somebody whom one can sign in as, by label: 'grid worker'. */
    person(label: string): Person {
      const found = people.find((one) => one.label === label)
      const labels = people.flatMap((one) => one.label ?? [])
      if (!found) throw new Error(`Nobody is called "${label}"; there are: ${labels.join(', ')}`)
      return found
    },
  }
}
