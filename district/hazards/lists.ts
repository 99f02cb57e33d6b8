// The hazards behind the figures of the dashboards, and the search over all that somebody may see.
import type { FoundHazard, FoundHazards, HazardRow, HazardRows } from '../../src/hazards/replies'
import { ok, paged, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { archivesById, dispositionOf, followedHazards, kindOf, subkindOf } from '../world/followed'
import type { Followed } from '../world/followed'
import { tickedNames } from '../world/freeRecords'
import type { Inspection } from '../world/inspections'
import { objectRow, ownRow } from '../world/records'
import { chosen } from './choice'

/** 2: a district leader found it, 3: it is one of equipment. */
const sortOf = ({ inspection: { sort, kind } }: Followed) =>
  sort === 'leader' ? 2 : kind === 'sssb' ? 3 : 1

/** A camera tells which one it is, as 云栖苑3栋东侧点位5. */
const addressOf = ({ free, name, address }: Inspection) =>
  free ? name + tickedNames(free) : address

/**
 * The stamp of finding is cut into two columns: 2027-03-05 08:30 gives 08:30 as niAddtime and
 * 2027-03-05 as addTime.
 */
const row = (world: World, one: Followed): HazardRow => ({
  ...objectRow(world, one),
  patrol_categories: sortOf(one),
  theme: one.inspection.name,
  address: addressOf(one.inspection),
  niAddtime: one.hazard.found.slice(11, 16),
  addTime: one.hazard.found.slice(0, 10),
})

/**
 * Callers filter first, because paging works on exactly the list it is given. Only the hazards of
 * the asked page are turned into rows.
 */
function page({ world, number }: Call, hazards: Followed[]) {
  const [rows, total] = paged(hazards, number('page'), number('pageSize'))
  return ok<HazardRows>({ list: rows.map((one) => row(world, one)), total })
}

/** What the disposition chart calls its parts. */
const dispositions: Record<number, number> = { 1: 100, 2: 101, 3: 102 }

export default {
  /** Of one category, whichever way the chart divided them. */
  'remediaHiddenDangers/dangerStatistics'(call) {
    const { world, user, number } = call
    const archives = archivesById(world)
    const category = number('type')
    // The number may be the id of a kind or of a subkind, and one match is enough. A request
    // without a category therefore finds nothing instead of everything.
    const isMeant = (one: Followed) =>
      [kindOf(one).id, subkindOf(archives, one).id].includes(category!)
    return page(call, chosen(call, user, number('isBenji')).filter(isMeant))
  },

  'remediaHiddenDangers/dangerYhlb'(call) {
    const { user, number } = call
    // Type 2 looks for disposition 101. A missing or unknown type has no code and gives an empty
    // page, not the unfiltered list.
    const code = dispositions[number('type') ?? 0]
    const hazards = chosen(call, user, number('isBenji'))
    return page(call, code ? hazards.filter((one) => dispositionOf(one) === code) : [])
  },

  /** What one person found (`userId`), as somebody else looks at it (`operatorId`). */
  'remediaHiddenDangers/peopleList'(call) {
    const { world, number } = call
    // The rights that count are those of the person looking, so the choice is made for operatorId,
    // and userId only narrows it afterwards.
    const viewer = world.people.find(({ id }) => id === number('operatorId'))
    if (!viewer) return refuse('用户不存在，请重新登录')
    const hazards = chosen(call, viewer, number('type') ?? 2)
    return page(
      call,
      hazards.filter(({ inspection }) => inspection.user === number('userId')),
    )
  },

  'remediaHiddenDangers/condition'(call) {
    const { world, user, text, number } = call
    const unit = world.unitOf(user)
    // Goes by the unit that has the hazard now, which a transfer may have changed since it was
    // found.
    const near = world.within(unit.id)
    const [wanted, from, to] = [text('content').trim(), text('startTime'), text('endTime')]
    const found = followedHazards(world)
      .filter(({ hazard }) => {
        // Days written as 2027-03-05 sort as text in calendar order. Cutting off the time makes
        // the last day count in full: with that day as the end, a hazard found at 23:50 is still
        // in. An empty start lets everything through by itself, but an empty end would shut
        // everything out and needs its own test.
        const date = hazard.found.slice(0, 10)
        return near.has(hazard.unit) && date >= from && (!to || date <= to)
      })
      .map((one) => ({ one, row: ownRow(world, one) }))
      .filter(({ one, row }) => {
        // The rows are built before this filter because the search looks at their texts as well as
        // at the names of those who took part. An empty search matches every row.
        const people = one.inspection.people.map(({ name }) => name)
        const texts = [row.jgconfigname, row.title, row.userName, ...people]
        return texts.some((text) => text.includes(wanted))
      })
      .map(({ one, row }): FoundHazard => ({
        ...row,
        noweInfoId: one.hazard.id,
        patrol_categories: sortOf(one),
        theme: one.inspection.name,
      }))
    // Paged only after the search, so that the total is that of the hits.
    const [list, total] = paged(found, number('page'), number('pageSize'))
    return ok<FoundHazards>({ user: { dwid: unit.id }, list, total })
  },
} satisfies Operations
