// What becomes of the hazards of an inspection: a deadline, done on the spot, another unit.
import type { ReceiverDirectory } from '../../src/common/choosing/receivers'
import type { OpenHazards } from '../../src/patrol/ending/useHazards'
import type { Rectification, Way } from '../../src/patrol/records/replies'
import { type Call, ok, okNone, type Operations, refuse } from '../http/operations'
import { readEvidence } from '../world/evidence'
import { hazardPoint, hazardsOf, noweInfo, rectificationFields } from '../world/hazards'
import { dispositions, followUpKinds, type Hazard } from '../world/inspections'
import { inspectionIn } from '../world/patrol'
import { isReceiver, mayReceive } from '../world/transfers'
import type { Unit } from '../world/units'
import { hazardIn } from './hazards'

/** The same, where there has to be one. */
function knownHazard(call: Call): Hazard {
  const hazard = hazardIn(call)
  if (!hazard) throw refuse('隐患不存在或已删除')
  return hazard
}

export default {
  /** An inspection with its hazards, as they wait to be settled. */
  'partroInspection/dangerList'(call) {
    const { world } = call
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    const { name, started, user, people } = inspection
    return ok<OpenHazards>({
      xcdx: name,
      xctime: started,
      person: [world.nameOf(user), ...people.map((person) => person.name)].join('、'),
      dangerPointVos: hazardsOf(world, inspection).map((hazard) =>
        hazardPoint(world, inspection, hazard),
      ),
    })
  },

  /** With a `type` it is asked for somebody who comes back to a hazard: only upper units send it down. */
  'partroInspection/selectDangerType'({ world, user, number }) {
    const offered = number('type') ? followUpKinds : dispositions
    const sendsDown = world.unitOf(user).lev < 2
    return ok<Way[]>(
      Object.entries(offered)
        .map(([code, name]) => ({ cxbh: Number(code), name }))
        .filter(({ cxbh }) => cxbh !== 104 || sendsDown),
    )
  },

  /** To whom a hazard can be handed on: sections and departments, and the communities nearby. */
  'partroInspection/yhDwPeople'({ world, user }) {
    const street = world.units.find(
      ({ id, lev, dwlxid }) => lev === 1 && dwlxid === 100 && world.within(id).has(user.unit),
    )
    const near = world.within(street?.id ?? user.unit)
    const offer = (isMeant: (unit: Unit) => boolean) =>
      world.units
        .filter((unit) => unit.id !== user.unit && isMeant(unit))
        .map(({ id, jc: name }) => ({
          id,
          name,
          peopleList: world.people
            .filter((person) => isReceiver(person, { to: { unit: id } }))
            .map((person) => ({ id: person.id, name: person.name })),
        }))
        .filter(({ peopleList }) => peopleList.length)
    return okNone<ReceiverDirectory>({
      keshi: offer(
        ({ id, lev, dwlxid }) =>
          (lev === 1 && dwlxid === 1) || (lev === 2 && dwlxid !== 2 && near.has(id)),
      ),
      shequ: offer(({ id, dwlxid }) => dwlxid === 2 && (!street || near.has(id))),
    })
  },

  /** Settles a hazard. A type alone begins anew; with a deadline or receivers it adds just these. */
  'partroInspection/saveDangerType'(call) {
    const { world, number, text, fields } = call
    const hazard = knownHazard(call)
    const type = number('type')
    if (!type || !(type in dispositions)) return refuse('请选择隐患的整治类别')
    const receivers = text('yhPeople')
      .split(';')
      .filter(Boolean)
      .map((one) => one.split(',').map(Number))
      .map(([unit = 0, user]) => ({ unit, user: user || undefined }))
    if (!receivers.every((one) => mayReceive(world, one))) return refuse('接收单位或人员无效')
    if (text('time') && !/^\d{4}-\d\d-\d\d$/.test(text('time'))) return refuse('截止日期无效')

    if (hazard.disposition !== type) delete hazard.rectified
    hazard.disposition = type as Hazard['disposition']
    const more = 'time' in fields || 'yhPeople' in fields
    if (!more || 'time' in fields) hazard.deadline = text('time') || undefined
    if (!more || 'yhPeople' in fields) hazard.receivers = receivers
    return ok()
  },

  'partroInspection/selectDangerPointDes'(call) {
    const hazard = knownHazard(call)
    return ok<Rectification>({
      noweInfo: noweInfo(call.world, hazard),
      rectificaContent: rectificationFields(hazard),
    })
  },

  /** What was done on the spot; saving it again replaces it. */
  'POST form partroInspection/saveRectificaContent'(call) {
    const hazard = knownHazard(call)
    hazard.rectification = readEvidence(call, hazard.rectification)
    return ok()
  },
} satisfies Operations
