// The inspection of a district leader, written in one form in place of a check list.
import { kindFrom } from '../../src/common/words/kinds'
import type { Charged } from '../../src/patrol/records/replies'
import { bare, ok0, refuse, type Operations } from '../http/operations'
import { day, stamp } from '../world/clock'
import { endInspection } from '../world/ending'
import { readEvidence } from '../world/evidence'
import { hazardsOf } from '../world/hazards'
import { newHazard } from '../world/inspections'
import { inspectionIn } from '../world/patrol'
import { readPeople, readTasks } from '../world/tokens'

/** By when, as the leader says it: the number that records have for it, and its last day. */
function deadline(text: string): { due?: 1 | 2 | 3; deadline: string } | undefined {
  const now = new Date()
  // Day 0 of a month is the last day of the month before. In February 2024 the call for this month
  // is `until(2, 0)`, which gives 29 February.
  const until = (month: number, date: number) =>
    stamp(new Date(now.getFullYear(), month, date)).slice(0, 10)
  // The week ends on Sunday: on a Wednesday (3) four days are left, and on a Sunday (0) the
  // remainder turns 7 into 0, so the deadline is today.
  if (text === '本周') return { due: 1, deadline: day((7 - now.getDay()) % 7) }
  if (text === '本月') return { due: 2, deadline: until(now.getMonth() + 1, 0) }
  // Month 12 runs over into the next January, and its day 0 is 31 December of this year.
  if (text === '本年') return { due: 3, deadline: until(12, 0) }
  // A date of one's own has no `due` number. Any other text falls through to undefined, which the
  // caller refuses when a unit is charged.
  if (/^\d{4}-\d\d-\d\d$/.test(text)) return { deadline: text }
}

export default {
  /** The units that a leader can charge with something; this reply alone has them beside `rows`. */
  'partroInspection/selectdw': ({ world, user }) =>
    bare<Charged>({
      code: 200,
      dw: world.units
        .filter(({ id, lev }) => lev === 1 && id !== user.unit)
        .map(({ id, jc: mc }) => ({ id, mc })),
    }),

  'POST form partroInspection/saveLdlz'(call) {
    const { world, editor, number, text } = call
    const inspection = inspectionIn(call)
    if (inspection.user !== editor.id) return refuse('只能填写自己的检查')
    if (!text('requirement')) return refuse('提出要求必填')
    const charged = number('isxqzg') === 1 ? world.unit(number('dwid')) : undefined
    const order = deadline(text('rectificationTime'))
    // This guards the `order!` below: a charged unit always comes with a deadline. It also stands
    // before the first change to the inspection.
    if (number('isxqzg') === 1 && !(charged && order)) return refuse('请选择单位')

    Object.assign(inspection, {
      sort: 'leader',
      kind: kindFrom('heading', text('patrolBroadHeadingId')) ?? inspection.kind,
      items: [],
      address: text('address'),
      people: readPeople(text('userInfoVos'), inspection.user),
      headCount: number('number') ?? 1,
      tasks: readTasks(text('task')),
      requirement: readEvidence(call, inspection.requirement, {
        text: 'requirement',
        photos: '',
        videos: '',
        voice: 'multipartFile1',
        voiceLength: 'contractime1',
      }),
    })
    const [before] = hazardsOf(world, inspection)
    // Read before the summary is deleted or replaced, since the earlier content may come from
    // there.
    const content = readEvidence(call, before ?? inspection.summary)
    // Cleared first, so that neither a plain date nor a form without a charged unit keeps the
    // number of an earlier order.
    delete inspection.due
    if (charged) {
      const given = { ...content, disposition: 100, unit: charged.id, deadline: order!.deadline }
      inspection.due = order!.due
      delete inspection.summary
      if (before) Object.assign(before, given)
      else world.hazards.push(newHazard(world.newId, inspection, given as object))
    } else inspection.summary = { id: world.newId(), ...content }
    endInspection(world, inspection)
    return ok0()
  },
} satisfies Operations
