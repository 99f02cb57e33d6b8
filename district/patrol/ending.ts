// The end of a patrol: closed without hazards or with all of them settled, then signed.
import type { StoredSignature } from '../../src/patrol/ending/signatures'
import type { Requirement } from '../../src/patrol/records/replies'
import { answer, ok, refuse, type Operations } from '../http/operations'
import { stamp } from '../world/clock'
import { deleteRecord, endInspection, noteEnding } from '../world/ending'
import { readEvidence } from '../world/evidence'
import { hazardsOf, missingIn } from '../world/hazards'
import { inspectionIn } from '../world/patrol'
import { mayChange } from '../world/rights'

export default {
  /** Closes an inspection that found nothing. */
  'POST form partroInspection/finish'(call) {
    const { world, text } = call
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    const missing = missingIn(world, inspection)
    if (missing) return refuse(missing)
    if (hazardsOf(world, inspection).length) return refuse('还有隐患需要整治')
    const { summary } = inspection
    inspection.summary = { id: summary?.id ?? world.newId(), ...readEvidence(call, summary) }
    inspection.area = text('area') || text('dutyLead') || undefined
    noteEnding(call, inspection)
    endInspection(world, inspection)
    return ok()
  },

  /** Closes an inspection whose hazards are all settled. */
  'partroInspection/dangerListConfirm'(call) {
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    const missing = missingIn(call.world, inspection)
    if (missing) return refuse(missing)
    delete inspection.summary
    noteEnding(call, inspection)
    endInspection(call.world, inspection)
    return ok()
  },

  /** Signatures of the inspector (`type` 1) or of the inspected party (2). */
  'partroInspection/signatureSelect'(call) {
    const found = inspectionIn(call).signatures.filter(({ side }) => side === call.number('type'))
    // None at all is told by an empty text.
    if (!found.length) return ok<StoredSignature[] | ''>('')
    return ok<StoredSignature[]>(
      found.map(({ id, path, time }) => ({ id, signatureImgUrl: path, addtime: time })),
    )
  },

  'partroInspection/signatureSave'(call) {
    const { world, editor, number, text } = call
    const inspection = inspectionIn(call)
    const [side, path] = [number('type'), text('url')]
    if ((side !== 1 && side !== 2) || !path) return refuse('签名无效，请重新签名')
    if (!mayChange(world, editor, inspection)) return refuse('只能为自己的巡查签名')
    inspection.signatures.push({ id: world.newId(), side, path, time: stamp() })
    return ok()
  },

  /** The spoken requirement of a district leader; succeeds with code 1. */
  'POST form partroInspection/getXunChaFile'(call) {
    const { requirement } = inspectionIn(call, 'ptid')
    const said = requirement?.voice
      ? [{ path: requirement.voice, remark: requirement.voiceLength }]
      : []
    return answer(1)<Requirement[]>(said)
  },

  /** Deletes one record of the lists: a hazard, or an inspection that found nothing. */
  'POST partroInspection/deletePatrolById'(call) {
    const { world, user, number } = call
    const id = number('noweInfoId')
    const hazard = world.hazards.find((one) => one.id === id)
    const inspection = world.inspections.find((one) =>
      hazard
        ? one.id === hazard.inspection
        : one.id === number('patrolTroubleshootId') || (one.free && one.free.record === id),
    )
    const isWhole = inspection && !hazard && !hazardsOf(world, inspection).length
    if (!inspection || !(hazard || isWhole)) return refuse('巡查记录不存在或已删除')
    if (!mayChange(world, user, inspection)) return refuse('没有删除权限')
    deleteRecord(world, inspection, hazard)
    return ok()
  },
} satisfies Operations
