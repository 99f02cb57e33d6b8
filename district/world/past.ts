// The inspections of the last months, with their hazards and what became of them. Each sort is written
// down by a file of its own in the folder `past`.
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { voicePath, voices } from '../services/voices'
import { dice } from '../town/dice'
import { photoPath, type StoredPhoto } from '../town/index'
import { categoryOf, keeperOf, photosOf, summary, type Archive, type Summary } from './archives'
import { partsOn, type Assignment } from './assignments'
import { checkListOf, questionOf } from './checkLists'
import { day, daysAgo } from './clock'
import { noEvidence } from './evidence'
import {
  newHazard,
  newInspection,
  type CheckItem,
  type Hazard,
  type Inspection,
  type Signature,
  type Transfer,
} from './inspections'
import type { Person } from './people'
import type { Unit } from './units'

/**
 * `inspections`, `hazards` and `transfers` start empty and are filled by the writers; the rest is
 * handed to `buildPast` by its caller.
 */
interface Records {
  units: Unit[]
  people: Person[]
  archives: Archive[]
  /** Some of the inspections serve their special tasks. */
  assignments: Assignment[]
  newId: () => number
  inspections: Inspection[]
  hazards: Hazard[]
  transfers: Transfer[]
}

/**
 * Derived from `openPast`, so that whatever it returns reaches the writers without a second
 * declaration.
 */
export type Past = ReturnType<typeof openPast>

type Sort = (past: Past) => void

const folder = new URL('past/', import.meta.url)
/**
 * Loaded once, while this module itself is still loading. Sorting by file name fixes the order in
 * which the writers draw numbers from `newId` and append records. Each file in the folder must
 * export a writer as its default, and may import only types from here: a value import would leave
 * both modules waiting for each other.
 */
const sorts: Sort[] = await Promise.all(
  readdirSync(fileURLToPath(folder))
    .sort()
    .map(async (file) => (await import(new URL(file, folder).href)).default),
)

/**
 * The three lists are passed on by reference, through two spreads, and the same arrays are
 * returned. Writers therefore have to push into them; a list put in their place would be lost.
 */
export function buildPast(given: Omit<Records, 'inspections' | 'hazards' | 'transfers'>) {
  const written = {
    inspections: [] as Inspection[],
    hazards: [] as Hazard[],
    transfers: [] as Transfer[],
  }
  const past = openPast({ ...given, ...written })
  for (const write of sorts) write(past)
  return written
}

/** What inspectors also said aloud: the recordings go by the picture. */
const spoken = [
  '疏散通道堆放杂物',
  '灭火器压力不足',
  '私拉乱接电线',
  '气瓶与灶台距离不足',
  '楼道内停放电动自行车',
  '消火栓无水压',
]

/**
 * The second half of a hazard's text, by disposition. The keys also limit what `find` accepts: 103
 * occurs only in the follow-ups that it writes itself.
 */
const orders = {
  100: '已要求负责人限期整改。',
  101: '已督促现场整改。',
  102: '暂时无法整改，已落实专人看管。',
  105: '已移交相关单位处理。',
}
export type Disposition = keyof typeof orders

/** The records so far, and a hand that writes more: what it rolls depends on its seed alone. */
function openPast(records: Records) {
  const { people, newId, inspections, hazards } = records

  // Each seed gets its own dice, so extra rolls for one place leave the others as they were.
  // Within one hand the order of the calls counts: a roll added early changes what comes after it.
  function hand(seed: string | number) {
    const roll = dice(`past ${seed}`)

    // The default seed is rolled only when none is given. Passing one repeats a picture and leaves
    // the dice alone.
    const photo = (kind: string, seed = roll.whole(1, 9999), remark = ''): StoredPhoto => ({
      id: newId(),
      path: photoPath(kind, seed),
      remark,
    })

    // Without a kind there is no check list, hence no items. Most answers start as 0, which `find`
    // needs in order to pick an item.
    function itemsFor({ kind, category }: Partial<Inspection>): CheckItem[] {
      if (!kind) return []
      return checkListOf(kind, category).questions.map(({ id, text, standard }) => ({
        id: newId(),
        question: id,
        standard,
        name: text,
        answer: roll.chance(0.06) ? 4 : 0,
      }))
    }

    // The unit is that of the place, not of the inspector: a visitor from elsewhere is joined by
    // local people.
    function companions(user: number, unit: number) {
      const near = people.filter((one) => one.id !== user && one.unit === unit)
      return near
        .filter(() => roll.chance(0.3))
        .map(({ id, name, teamUser: team }) => ({ unit, level: 2, name, team, user: id }))
    }

    /** A finished inspection without hazards. */
    function inspect(at: Summary, user: number, days: number, more: Partial<Inspection> = {}) {
      // The visit ends within the hour in which it began: minute 40 plus 19 makes 59 at most.
      const [hour, minute] = [roll.whole(9, 16), roll.whole(0, 40)]
      const together = more.sort === 'station' ? [] : companions(user, at.unit)
      const { unit } = people.find(({ id }) => id === user)!
      const tasks = partsOn(records.assignments, unit, day(-days))
      // `more` comes last and wins over the defaults. They are rolled all the same, so overriding
      // `items` or `shared` does not shift the later rolls. With no tasks on that day `roll.one`
      // has nothing to give, and the filter drops the gap.
      const inspection = newInspection(newId, {
        ...at,
        user,
        people: together,
        headCount: together.length + 1,
        tasks: roll.chance(0.2) ? [roll.one(tasks)].filter(Boolean) : [],
        started: daysAgo(days, hour, minute),
        finished: daysAgo(days, hour, minute + roll.whole(5, 19)),
        shared: roll.chance(0.1),
        items: itemsFor(more),
        ...more,
      })
      // The list holds the very object that is returned, so callers can still complete it
      // afterwards.
      inspections.push(inspection)
      return inspection
    }

    /** The same of an archived object, signed by both sides. */
    function inspectArchive(archive: Archive, user: number, days: number) {
      const { id: category } = categoryOf(archive)
      const { id: object, kind } = archive
      const inspection = inspect(summary(archive), user, days, { object, kind, category })
      // A side without a name gets no signature, so an archive without a named keeper carries the
      // inspector's alone.
      const sign = (side: number, name: string): Signature[] =>
        name
          ? [{ id: newId(), side, path: `/signatures/${name}.svg`, time: inspection.finished! }]
          : []
      const inspector = people.find(({ id }) => id === user)!.name
      inspection.signatures = [...sign(2, keeperOf(archive)), ...sign(1, inspector)]
      return inspection
    }

    /** Notes that nothing was wrong. */
    function close(inspection: Inspection, archive: Archive) {
      inspection.summary = {
        ...noEvidence(),
        id: newId(),
        text: roll.one(['现场检查未发现安全隐患。', '各项措施落实到位，已提醒注意用火用电安全。']),
        photos: photosOf(archive).slice(0, 1),
      }
    }

    /** Adds a hazard, at one of the check items where there are any. */
    function find(
      inspection: Inspection,
      disposition: Disposition,
      days: number,
      rectified?: string,
    ) {
      const { items, object, started, finished, user } = inspection
      // Only items still answered 0 qualify, and the chosen one becomes 1. Repeated calls on one
      // inspection thus take different items, until none is left and the hazard stands without
      // one.
      const candidates = items.filter(({ answer, standard }) => answer === 0 && standard === 0)
      const item = candidates.length ? roll.one(candidates) : undefined
      const { options = [], picture = 'site' } = questionOf(item?.question) ?? {}
      const option = options.length ? roll.one(options) : undefined
      if (item) item.answer = 1
      const wrong = option?.name ?? '路面井盖松动'
      /** Later photos show the same place. */
      const place = object ?? roll.whole(1, 9999)
      // The comma between finding and order matters: `headline` cuts the text there, and the gas
      // stations replace what follows it. The deadline counts from the inspection: 3 days ago
      // gives `day(4)`, 40 days ago gives `day(-33)`, long past.
      const hazard = newHazard(newId, inspection, {
        item: item?.id,
        options: option ? [option.id] : [],
        text: `${wrong}，${orders[disposition]}`,
        ...(spoken.includes(wrong) && {
          voice: voicePath(picture),
          voiceLength: voices[picture],
        }),
        photos: [photo(picture, place, wrong), ...(roll.chance(0.3) ? [photo(picture)] : [])],
        found: started,
        disposition,
        deadline: disposition === 100 ? day(7 - days) : undefined,
        rectified: disposition === 101 ? finished : rectified,
      })
      // Disposition 101 is settled on the spot, at the end of the inspection, and ignores
      // `rectified`. The others get a follow-up by the same user if a time is given, and stay open
      // if not.
      if (disposition === 101)
        hazard.rectification = {
          ...noEvidence(),
          text: '已现场整改到位。',
          photos: [photo(picture, place, '整改后')],
        }
      else if (rectified)
        hazard.followUps.push({
          ...noEvidence(),
          id: newId(),
          user,
          time: rectified,
          disposition: 103,
          text: '复查时隐患已消除。',
          photos: [photo(picture, place, '复查')],
        })
      hazards.push(hazard)
      return hazard
    }

    return { roll, photo, inspect, inspectArchive, close, find }
  }

  return { ...records, hand }
}
