// One hazard as whoever has to see to it finds it, and what was done about it since.
import type { HazardDetail } from '../../src/hazards/hazard'
import { ok, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { readStamp, stamp } from '../world/clock'
import { report } from '../world/edits'
import { evidenceFields, readEvidence } from '../world/evidence'
import { hazardPoint, hazardsOf } from '../world/hazards'
import { followUpKinds, type Hazard, type FollowUp, type Inspection } from '../world/inspections'
import { inspectionIn } from '../world/patrol'
import type { Person } from '../world/people'
import { authorOf, taskNames } from '../world/records'
import { announce, isElsewhere, maySeeTo } from '../world/transfers'

/** The hazard that a request names, for somebody who may see to it. */
export function ownHazard({ world }: Pick<Call, 'world'>, person: Person, id?: number): Hazard {
  // A request without an id ends here too, since nothing matches undefined. The three refusals go
  // from missing to rectified to handed over, so whoever asks about a closed hazard hears that
  // first, whatever their rights.
  const hazard = world.hazards.find((one) => one.id === id)
  if (!hazard) throw refuse('隐患不存在或已删除')
  if (hazard.rectified) throw refuse('该隐患已整改')
  if (!maySeeTo(world, person, hazard)) throw refuse('该隐患已移交，不能操作')
  return hazard
}

function followUp(world: World, one: FollowUp) {
  const { deadline } = one
  // The stored deadline is a bare day, so midnight is added before readStamp can read it, and it
  // goes out in milliseconds. A follow-up without a deadline sends null.
  return {
    ...evidenceFields(one),
    yhlb: one.disposition,
    rectificationTime: deadline ? readStamp(`${deadline} 00:00`).getTime() : null,
    ...authorOf(world, one),
    addtime: one.time,
  }
}

function point(world: World, inspection: Inspection, hazard: Hazard, viewer?: Person) {
  const shown = hazardPoint(world, inspection, hazard)
  // Rectifying leaves the disposition as it was, so a closed hazard can still carry 102 and has to
  // be ruled out here.
  const isControlled = !hazard.rectified && hazard.disposition === 102
  // What is under control needs no more than to be closed.
  const closes = isControlled && !!viewer && maySeeTo(world, viewer, hazard)
  // Status 1 wins over everything else. An open hazard with 102 gets 2, but the same hazard from a
  // leader's inspection stays at 0, like any other open one.
  return {
    ...shown,
    noweInfo: {
      ...shown.noweInfo,
      status: hazard.rectified ? 1 : isControlled && inspection.sort !== 'leader' ? 2 : 0,
      mc: world.unit(hazard.unit)?.jc,
      istime: inspection.due ?? null,
    },
    lsgkIsShow: Number(closes),
    remediaHiddenDangers: hazard.followUps.map((one) => followUp(world, one)),
  }
}

export default {
  /** Whoever looks at what a district leader found names a unit at most. */
  'remediaHiddenDangers/dangerPointList'(call) {
    const { world, number, anyone } = call
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    // Only the inspection of a district leader may be read without a known user.
    if (!anyone && inspection.sort !== 'leader') return refuse('用户不存在，请重新登录')
    const item = number('patrolTroubleshootInfoId')
    // Without an item id the hazards of the whole inspection are shown.
    const hazards = hazardsOf(world, inspection).filter((one) => !item || one.item === item)
    // The inspector may no longer be found; community and person are then left undefined instead
    // of failing.
    const inspector = world.people.find(({ id }) => id === inspection.user)
    return ok<HazardDetail>({
      xcdx: inspection.name,
      dizhi: inspection.address,
      people: inspection.people.map(({ level, name }) => ({ level, name })),
      patrolSpecialTasks: taskNames(world, inspection),
      haveCirculationRecord:
        !!anyone && hazards.some((hazard) => isElsewhere(world, anyone, hazard)),
      community: inspector && world.unitOf(inspector).jc,
      person: inspector?.name,
      peopleNum: inspection.headCount,
      addTime: inspection.finished,
      dangerPointVos: hazards.map((hazard) => point(world, inspection, hazard, anyone)),
    })
  },

  'partroInspection/addHazard'(call) {
    const { world, editor, number, text } = call
    // A missing kind counts as 0 and has to pass the same lookup as one that was sent.
    const disposition = number('yhlb') ?? 0
    if (!(disposition in followUpKinds)) return refuse('请选择跟踪巡查类别')
    const { id: user } = editor
    // Built before the hazard is looked up, but stored only inside report below, so a refusal in
    // between leaves the hazard as it was.
    const next: FollowUp = {
      ...readEvidence(call, undefined, { captions: 'imgtext' }),
      id: world.newId(),
      user,
      time: stamp(),
      disposition,
      deadline: text('time') || undefined,
    }
    const hazard = ownHazard(call, editor, number('noweInfoid'))
    const below = world.unit(number('jsdwid'))
    if (!next.photos.length && !next.videos.length) return refuse('请添加图片或上传视频')
    if (disposition === 100 && !next.deadline) return refuse('请选择截止日期')
    // A unit id that was sent but leads nowhere is refused, whereas leaving it out is fine and
    // keeps the hazard where it is.
    if (number('jsdwid') && !below) return refuse('接收单位不存在')
    // The kind decides what changes besides the list of follow-ups. With 100 the hazard takes over
    // disposition and deadline, with 102 the disposition alone, and with 103 it is closed. A 104
    // sent with unit 112 moves the hazard and leaves its disposition alone.
    report(world, hazard, (one) => {
      one.followUps.push(next)
      // Closing takes the time of the follow-up itself, so both carry the same stamp.
      if (disposition === 103) one.rectified = next.time
      if (disposition === 100 || disposition === 102) one.disposition = disposition
      if (disposition === 100) one.deadline = next.deadline
      if (below) one.unit = below.id
    })
    // Comes after report, when the hazard already has its new unit.
    if (below) announce(world, hazard)
    return ok()
  },
} satisfies Operations
