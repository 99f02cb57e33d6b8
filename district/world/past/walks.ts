// Ordinary patrols of the last days, in every community: hazards, what became of them, visits.
import { voicePath, voices } from '../../services/voices'
import { summary } from '../archives'
import { catalogue, categoryNamed } from '../catalogue'
import { daysAgo } from '../clock'
import { noEvidence } from '../evidence'
import {
  newHazard,
  newInspection,
  type Hazard,
  type FreeForm,
  type Inspection,
} from '../inspections'
import type { Past } from '../past'

/**
 * Looks through the kinds of all categories and takes the first with this exact name. The `!` only
 * quiets the type checker: a misspelt name gives undefined, and the caller breaks when it reads
 * `id` or `items`.
 */
const kindCalled = (wanted: string) =>
  catalogue.flatMap(({ kinds }) => kinds).find(({ name }) => name === wanted)!

/** The hazard that every community has on its streets. */
const [streets] = catalogue.find(({ name }) => name === '公共区域')!.kinds
/**
 * `as const` keeps `mark` the literal 1 instead of a plain number when this is spread into the
 * free form of the street walk below.
 */
const looseCover = { category: streets!.id, ticked: [streets!.items[0]!.id], mark: 1 as const }

/** An object that a camera saw falling. */
const fallen = 5001

export default function walks({
  units,
  people,
  archives,
  inspections,
  hazards,
  newId,
  hand,
}: Past) {
  // A unit is skipped unless it has `dwlxid` 2, somebody who can edit and at least one archive.
  // With a single editor `other` falls back to `author`, so the steps below must allow for both
  // being the same person.
  for (const { id: unit, jc, dwlxid } of units) {
    const staff = people.filter((person) => person.unit === unit && person.canEdit)
    const [author, other = author] = staff
    const places = archives.filter((one) => summary(one).unit === unit)
    if (!author || !other || !places.length || dwlxid !== 2) continue
    const { photo, inspect, find } = hand(`walk ${unit}`)

    /** Writes one down; a hazard stands among the others of the district. */
    function walk(
      days: number,
      text: string,
      about: Pick<FreeForm, 'category' | 'ticked' | 'mark'> & Partial<FreeForm>,
      { photos = [] as Hazard['photos'], voice = '', ...at }: Partial<Inspection & Hazard> = {},
    ) {
      // The minute grows with the days: a walk of 6 days ago ends at 10:26, one of yesterday at
      // 10:21.
      const finished = daysAgo(days, 10, 20 + days)
      // One number serves as `free.record` and as the id of the summary or hazard made below, so
      // the form leads to what was written down.
      const record = newId()
      const content = {
        ...noEvidence(),
        text,
        photos,
        ...(voice && { voice: voicePath(voice), voiceLength: voices[voice] }),
      }
      // `at` comes after the empty defaults and replaces them, while `free` comes last and can't
      // be replaced through it. Within `free`, `about` may bring its own `homes`.
      const inspection = newInspection(newId, {
        sort: 'free',
        name: '',
        address: '',
        position: '',
        unit,
        user: author!.id,
        started: finished,
        finished,
        ...at,
        free: { record, homes: [], followUps: [], ...about },
      })
      inspections.push(inspection)
      // Only mark 1 makes a hazard. Other marks, such as 99 and 0 below, leave the same content as
      // the summary of the inspection.
      if (about.mark !== 1) inspection.summary = { id: record, ...content }
      else hazards.push(newHazard(newId, inspection, { id: record, found: finished, ...content }))
      return inspection.free!
    }

    const bikes = kindCalled('电动自行车')
    // There may be fewer than two homes, or none: then name and position become empty strings and
    // `homes` an empty list.
    const homes = places.filter(({ kind }) => kind === 'zgf').slice(0, 2)
    const charging = walk(
      6,
      '两户在楼道内给电动自行车充电，电线从窗口拉出，已要求立即停止并把车推到车棚。',
      {
        category: bikes.id,
        ticked: bikes.items.slice(0, 2).map(({ id }) => id),
        mark: 1,
        estate: homes[0]?.estate,
        homes: homes.map(({ id }) => id),
      },
      {
        name: homes.map((one) => summary(one).name).join(),
        position: homes[0] ? summary(homes[0]).position : '',
        photos: [photo('stairwell', unit, '楼道内充电'), photo('stairwell', unit + 1)],
        voice: 'stairwell',
        people:
          other === author ? [] : [{ unit, level: 2, name: other.name, team: 1, user: other.id }],
        headCount: other === author ? 1 : 2,
      },
    )
    const back = { ...noEvidence(), user: other.id, headCount: 2 }
    // Oldest first: the visit of 4 days ago leaves the status empty, the one of 3 days ago sets it
    // to 1.
    charging.followUps.push(
      {
        ...back,
        id: newId(),
        time: daysAgo(4, 9, 15),
        status: '',
        text: '复查时仍有一辆车停在楼道，已再次劝导并通知房东。',
        photos: [photo('stairwell', unit + 2, '仍有一辆')],
      },
      {
        ...back,
        id: newId(),
        time: daysAgo(3, 16, 40),
        status: 1,
        text: '车辆已全部移到车棚，楼道恢复畅通。',
        photos: [photo('stairwell', unit + 3)],
      },
    )
    // The hazard is there to be found because the walk had mark 1. Its time must equal that of the
    // second follow-up, which reports the stairwell clear.
    hazards.find(({ id }) => id === charging.record)!.rectified = daysAgo(3, 16, 40)

    const slope = kindCalled('边坡山体')
    const at = summary(places[0]!)
    walk(
      5,
      '边坡有细小裂缝，已拉警戒线，安排专人每天查看。',
      { category: slope.id, ticked: [slope.items[0]!.id], mark: 99 },
      { name: at.name, position: at.position, photos: [photo('site', unit)], flood: true },
    )
    walk(1, '走访独居老人三户，提醒用电用气安全。', {
      category: kindCalled('重点人员走访').id,
      ticked: [],
      mark: 0,
    })
    const { items } = categoryNamed(fallen)!.kind
    walk(
      1,
      '监控识别到高空抛物。',
      { category: fallen, ticked: [items[0]!.id], mark: 1, household: '3栋15-2' },
      { name: at.name, position: at.position, photos: [photo('block', unit)] },
    )

    // `free` can only be set after `find`, since its `record` is the id of the hazard that `find`
    // returns.
    const street = inspect({ ...at, name: `${jc}便民路` }, author.id, 2, { sort: 'free' })
    const { id: record } = find(street, 102, 2)
    street.free = { record, ...looseCover, homes: [], followUps: [] }
  }
}
