// The inspections of the last months, with their hazards and what became of them.
import { voicePath, voices } from '../services/voices'
import { dice } from '../town/dice'
import { landmarks, photoPath, type StoredPhoto } from '../town/index'
import { categoryOf, keeperOf, photosOf, summary, type Archive, type Summary } from './archives'
import { catalogue } from './catalogue'
import { checkListOf, questionOf } from './checkLists'
import { day, daysAgo } from './clock'
import { noEvidence } from './evidence'
import {
  newFinding,
  newInspection,
  type CheckItem,
  type Finding,
  type Inspection,
  type Signature,
  type Transfer,
} from './inspections'
import type { Person } from './people'
import { district, type Unit } from './units'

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
 * Keyed by disposition; `find` puts the sentence behind the name of what is wrong.
 */
const orders = {
  100: '已要求负责人限期整改。',
  101: '已督促现场整改。',
  102: '暂时无法整改，已落实专人看管。',
}

/** The hazard that every community has on its streets. */
const [streets] = catalogue.find(({ name }) => name === '公共区域')!.kinds
const looseCover = {
  category: streets!.id,
  ticked: [streets!.items[0]!.id],
  mark: 1 as const,
}

/**
 * Works in four passes: random visits to each archive, fixed open hazards for communities and gas
 * stations, fixed visits for the units of levels 1 and 2, and last the transfers. The helpers
 * share `roll`, `newId` and the two lists, so the order of calls decides which draw and which id
 * each record gets.
 */
export function buildInspections(
  units: Unit[],
  people: Person[],
  archives: Archive[],
  /** Parts of a special task that some of them belong to. */
  tasks: number[],
  newId: () => number,
): { inspections: Inspection[]; findings: Finding[]; transfers: Transfer[] } {
  const roll = dice('inspections')
  const inspections: Inspection[] = []
  const findings: Finding[] = []

  // A seed is drawn when it is left out or undefined, so `photo(picture, undefined, '复查')` gets a
  // random picture and still its remark.
  const photo = (kind: string, seed = roll.whole(1, 9999), remark = ''): StoredPhoto => ({
    id: newId(),
    path: photoPath(kind, seed),
    remark,
  })

  // About 6 in 100 items get answer 4. `find` only picks items with answer 0, so these never turn
  // into hazards.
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

  // Each colleague of the unit joins with a chance of 0.3, whether or not they can edit. The
  // inspector is left out here and added again in `headCount`.
  function companions(user: number, unit: number) {
    const near = people.filter((one) => one.id !== user && one.unit === unit)
    return near
      .filter(() => roll.chance(0.3))
      .map(({ id, name, teamUser: team }) => ({ unit, level: 2, name, team, user: id }))
  }

  /** A finished inspection without hazards. */
  function inspect(at: Summary, user: number, days: number, more: Partial<Inspection> = {}) {
    // The ranges keep start and finish within one hour: the latest start is 16:40, and 19 minutes
    // more make 16:59.
    const [hour, minute] = [roll.whole(9, 16), roll.whole(0, 40)]
    const together = more.sort === 'station' ? [] : companions(user, at.unit)
    // `more` is spread last, so it can replace what was drawn, as the leader's check does with
    // `items`. The unit is that of the place, not of the inspector.
    const inspection = newInspection(newId, {
      ...at,
      user,
      people: together,
      headCount: together.length + 1,
      tasks: roll.chance(0.2) ? [roll.one(tasks)] : [],
      started: daysAgo(days, hour, minute),
      finished: daysAgo(days, hour, minute + roll.whole(5, 19)),
      shared: roll.chance(0.1),
      items: itemsFor(more),
      ...more,
    })
    // The list holds the object itself, so signatures, answers and summaries that callers set
    // later show up in it.
    inspections.push(inspection)
    return inspection
  }

  function inspectArchive(archive: Archive, user: number, days: number) {
    const { id: category } = categoryOf(archive)
    const { id: object, kind } = archive
    const inspection = inspect(summary(archive), user, days, { object, kind, category })
    // An empty name gives no signature, so an archive without a keeper is signed by the inspector
    // alone. Signatures carry the finishing time.
    const sign = (side: number, name: string): Signature[] =>
      name
        ? [{ id: newId(), side, path: `/signatures/${name}.svg`, time: inspection.finished! }]
        : []
    const inspector = people.find(({ id }) => id === user)!.name
    inspection.signatures = [...sign(2, keeperOf(archive)), ...sign(1, inspector)]
    return inspection
  }

  // Meant for an inspection without hazards; the caller decides that by the number it has drawn.
  function close(inspection: Inspection, archive: Archive) {
    inspection.summary = {
      ...noEvidence(),
      id: newId(),
      text: roll.one(['现场检查未发现安全隐患。', '各项措施落实到位，已提醒注意用火用电安全。']),
      photos: photosOf(archive).slice(0, 1),
    }
  }

  function find(
    inspection: Inspection,
    disposition: 100 | 101 | 102,
    days: number,
    rectified?: string,
  ) {
    const { items, object, started, finished, user } = inspection
    const candidates = items.filter(({ answer, standard }) => answer === 0 && standard === 0)
    const item = candidates.length ? roll.one(candidates) : undefined
    const { options = [], picture = 'site' } = questionOf(item?.question) ?? {}
    const option = options.length ? roll.one(options) : undefined
    // The changed answer takes the item out of the candidates, so a second hazard of the same
    // inspection falls on another item.
    if (item) item.answer = 1
    // Where no option was drawn, as on a street walk without items, the hazard is a loose manhole
    // cover.
    const wrong = option?.name ?? '路面井盖松动'
    // Only disposition 100 has a deadline, a week from the visit: 4 days ago gives `day(3)`.
    // Disposition 101 counts as rectified when the inspection finished, whatever `rectified` says.
    const finding = newFinding(newId, inspection, {
      item: item?.id,
      options: option ? [option.id] : [],
      text: `${wrong}，${orders[disposition]}`,
      ...(spoken.includes(wrong) && {
        voice: voicePath(picture),
        voiceLength: voices[picture],
      }),
      photos: [photo(picture, object, wrong), ...(roll.chance(0.3) ? [photo(picture)] : [])],
      found: started,
      disposition,
      deadline: disposition === 100 ? day(7 - days) : undefined,
      rectified: disposition === 101 ? finished : rectified,
    })
    // What was put right on the spot gets a rectification and no follow-up. Otherwise a given
    // `rectified` adds a follow-up by the same inspector at that time, and without one the hazard
    // stays open.
    if (disposition === 101)
      finding.rectification = {
        ...noEvidence(),
        text: '已现场整改到位。',
        photos: [photo(picture, undefined, '整改后')],
      }
    else if (rectified)
      finding.followUps.push({
        ...noEvidence(),
        id: newId(),
        user,
        time: rectified,
        disposition: 103,
        text: '复查时隐患已消除。',
        photos: [photo(picture, undefined, '复查')],
      })
    findings.push(finding)
    return finding
  }

  for (const archive of archives) {
    const place = summary(archive)
    const inspectors = people.filter(({ unit, canEdit }) => unit === place.unit && canEdit)
    // Two draws in five give no visit, and a unit where nobody can edit gets none at all.
    for (let visits = roll.one([0, 0, 1, 1, 2]); inspectors.length && visits > 0; visits--) {
      const days = roll.chance(0.5) ? roll.whole(1, 30) : roll.whole(31, 150)
      const inspection = inspectArchive(archive, roll.one(inspectors).id, days)
      const hazards = roll.one([0, 0, 0, 1, 1, 2])
      for (let number = 0; number < hazards; number++) {
        // Only visits more than 7 days old can be settled, 5 days later: one of 20 days ago is
        // settled 15 days ago at 15:00.
        const settled = days > 7 && roll.chance(0.8) ? daysAgo(days - 5, 15) : undefined
        find(inspection, roll.one([100, 100, 101, 102]), days, settled)
      }
      if (!hazards) close(inspection, archive)
      else if (archive.kind === 'zgf') inspection.situation = roll.whole(1, 3)
    }
  }

  // Every community has an open hazard of each sort, and every gas station checks itself.
  const leader = people.find(({ unit, leads }) => unit === district && leads)!
  const handedOn: { finding: Finding; user: number }[] = []
  for (const { id: unit, jc: name, dwlxid } of units) {
    const staff = people.find((person) => person.unit === unit && person.canEdit)
    const archive = archives.find((one) => summary(one).unit === unit)
    const station = landmarks().find((landmark) => landmark.name === name)
    if (staff && archive && dwlxid === 2) {
      const place = summary(archive)
      const finding = find(inspectArchive(archive, staff.id, 4), 100, 4)
      handedOn.push({ finding, user: staff.id })
      // The leader's check has this one item instead of a check list. Standard 0 and answer 0 make
      // it a candidate, so `find` ties the hazard to it.
      const items: CheckItem[] = [{ id: newId(), standard: 0, name: '检查情况', answer: 0 }]
      const requirement = { ...noEvidence(), text: '请社区举一反三，一周内完成同类场所排查。' }
      const check = { sort: 'leader', object: archive.id, kind: archive.kind } as const
      find(inspect(place, leader.id, 3, { ...check, items, requirement }), 100, 3)
      // Without a kind the walk has no items, so the hazard gets the fallback text, and
      // `looseCover` describes it in the form.
      const walk = inspect({ ...place, name: `${name}便民路` }, staff.id, 2, { sort: 'free' })
      const { id: record } = find(walk, 102, 2)
      walk.free = { record, ...looseCover, homes: [], followUps: [] }
    } else if (staff && station) {
      const { address, lng, lat } = station
      const place = { name, address, position: `${lng},${lat}`, unit }
      const check = { sort: 'station', kind: 'zdqy', category: 2 } as const
      find(inspect(place, staff.id, 1, check), 100, 1)
      find(inspect(place, staff.id, 0, check), 101, 0)
    }
  }

  // Whatever the day, everybody has hazards of this year to see to. Streets, departments and their
  // sections inspect too, and follow what they find themselves.
  const parentOf = (id: number) => units.find((one) => one.id === id)!.parent
  // The last one was settled 33 days ago, exactly a week after the visit and so on the day of its
  // deadline.
  const visits: [days: number, disposition: 100 | 101 | 102, rectified?: string][] = [
    [0, 100],
    [0, 101],
    [6, 102],
    [40, 100, daysAgo(33, 15)],
  ]
  for (const { id: unit, lev, dwlxid } of units) {
    const staff = people.filter((person) => person.unit === unit && person.canEdit).reverse()
    if (![1, 2].includes(lev) || !staff.length) continue
    // False unless `dwlxid` is 100; then a unit of level 1 is the street itself and one of level 2
    // belongs to its parent.
    const street = dwlxid === 100 && (lev === 1 ? unit : parentOf(unit))
    // Communities visit their own archives, streets and their sections those of the communities
    // below the street, and others each `zdqy` archive of the district.
    const near = archives.filter((one) => {
      const { unit: place } = summary(one)
      if (dwlxid === 2) return place === unit
      return street ? parentOf(place) === street : one.kind === 'zdqy'
    })
    for (const [place, [days, disposition, rectified]] of visits.entries()) {
      // The visits go round the reversed staff: with three editors A, B and C they fall to C, B, A
      // and C.
      const inspector = staff[place % staff.length]!
      const inspection = inspectArchive(roll.one(near), inspector.id, days)
      // Takes away the companions that `inspect` may have drawn, so the inspector is alone.
      Object.assign(inspection, { people: [], headCount: 1 })
      // The hazard goes to the inspecting unit, while the inspection keeps the unit of the place.
      find(inspection, disposition, days, rectified).unit = unit
    }
  }

  // The hazards go round in a ring: each community hands its own to the next, and the last one to
  // the first.
  const transfers = handedOn.map(({ finding, user }, place): Transfer => ({
    id: newId(),
    finding: finding.id,
    from: { unit: finding.unit, user },
    to: { unit: handedOn[(place + 1) % handedOn.length]!.finding.unit },
    sent: daysAgo(1),
    deadline: day(6),
    state: 'waiting',
  }))
  return { inspections, findings, transfers }
}
