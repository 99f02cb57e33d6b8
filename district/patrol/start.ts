// How a patrol starts: its object, the people who come along, the special tasks that it serves.
import type { Offer } from '../../src/common/choosing/people'
import type { OfferedTasks } from '../../src/common/choosing/specialTasks'
import { kindFrom } from '../../src/common/words/kinds'
import type { Created } from '../../src/patrol/starting/replies'
import { ok, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { activities } from '../world/activities'
import type { Inspection } from '../world/inspections'
import { inspectionIn, startInspection } from '../world/patrol'
import type { Person } from '../world/people'
import { district, type Unit } from '../world/units'

/** People can be asked for an inspection and for a publicity record. */
const recordIn = (call: Call) =>
  activities(call.world).find(({ id }) => id === call.number('patrolTroubleshootId')) ??
  inspectionIn(call)

export default {
  /** `type` is the kind of the object; `id` 0 stands for one that is described on the spot. */
  'partroInspection/noPointPatrolSave'({ world, editor, number, text }) {
    const kind = kindFrom('save', text('type'))
    if (!kind) return refuse('巡查对象类型无效')
    const { id } = startInspection(world, editor, {
      kind,
      object: number('id') || undefined,
      category: number('xiaoType'),
      name: text('xcdx'),
      address: text('address'),
    })
    return ok<Created>({ patrolTroubleshootId: id })
  },

  /** All special tasks, and those that an inspection already serves. */
  'partroInspection/selectTask'(call) {
    const chosen = call.number('patrolTroubleshootId') ? recordIn(call).tasks : []
    const groups = call.world.assignments
      .filter(({ kind, sent }) => kind === 2 && sent)
      .map(({ id, name, parts: list }) => ({ id, name, list }))
    const attached = groups
      .map((group) => ({ ...group, list: group.list.filter(({ id }) => chosen.includes(id)) }))
      .filter(({ list }) => list.length)
    return ok<OfferedTasks>({ task: groups, task1: attached })
  },

  /** Whom the user can take along, by level, and who already takes part in an inspection. */
  'partroInspection/deploymentChoosePeople'(call) {
    const { world, user, number } = call
    const { lev, dwlxid, parent } = world.unitOf(user)
    const attached = number('patrolTroubleshootId') ? teamOf(world, recordIn(call)) : []
    return ok<Offer>({
      ...colleagues(call, user),
      lev,
      levs: dwlxid,
      fid: parent,
      isxiaoqu: Number(dwlxid === 6),
      two: attached.map(({ unit, level, name, team, user: id }) => ({
        levelid: unit,
        level,
        name,
        lev: team,
        userId: id,
      })),
    })
  },
} satisfies Operations

/** Everybody who took part, whoever made the record first. */
function teamOf(world: World, { user, people }: Pick<Inspection, 'user' | 'people'>) {
  const { unit, name, teamUser: team } = world.people.find(({ id }) => id === user)!
  return [{ unit, level: world.unit(unit)!.lev, name, team, user }, ...people]
}

type Group = 'diStriCtLevel' | 'dePartMent' | 'street' | 'community' | 'residential'

const groupOf = ({ lev, dwlxid }: Unit): Group | undefined =>
  lev === 0
    ? 'diStriCtLevel'
    : ({ 1: 'dePartMent', 2: 'community', 6: 'residential', 100: 'street' } as const)[
        dwlxid as 1 | 2 | 6 | 100
      ]

/** A street keeps to its own people; everybody can ask the district and its departments. */
export function colleagues({ world }: Call, user: Person): Pick<Offer, Group> {
  const street = world.units.find(
    ({ id, lev, dwlxid }) => lev === 1 && dwlxid === 100 && world.within(id).has(user.unit),
  )
  const near = world.within(street?.id ?? district)
  const members = (group: Group) =>
    world.people
      .filter((person) => person !== user && groupOf(world.unitOf(person)) === group)
      .filter(({ unit }) => near.has(unit) || group === 'diStriCtLevel' || group === 'dePartMent')
      .map(({ id, unit: dwid, name: username, teamUser }) => ({
        id,
        dwid,
        // A section stands among the departments or streets, a level below them.
        lev: world.unit(dwid)!.lev,
        username,
        teamUser,
      }))
  return {
    diStriCtLevel: members('diStriCtLevel'),
    dePartMent: members('dePartMent'),
    street: members('street'),
    community: members('community'),
    residential: members('residential'),
  }
}
