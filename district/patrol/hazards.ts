// What an inspector records of a hazard: text, recording, photos, the options that apply.
import type {
  HazardCategory,
  HazardOption,
  StoredHazard,
  StoredSummary,
} from '../../src/patrol/records/replies'
import { ok, ok0, refuse, type Call, type Operations } from '../http/operations'
import { activities } from '../world/activities'
import { questionOf } from '../world/checkLists'
import { dropVoice, evidenceFields, noEvidence, readEvidence } from '../world/evidence'
import { hazardCategories, noweInfo } from '../world/hazards'
import { newHazard } from '../world/inspections'
import { drop } from '../world/lists'
import { clearItems, findItem, inspectionIn } from '../world/patrol'

/** The hazard of the check item that a request names. */
export const hazardIn = ({ world, number }: Call) => {
  const item = number('patrolTroubleshootInfoId')
  return world.hazards.find((hazard) => item !== undefined && hazard.item === item)
}

export default {
  'partroInspection/dangerCategroy': () => ok0<HazardCategory[]>(hazardCategories),

  /** What may be wrong about one question. */
  'partroInspection/selectXunZeOption': ({ number }) =>
    ok<HazardOption[]>(questionOf(number('jcxId'))?.options ?? []),

  /** The stored hazard of an item, or with `type` 1 how the inspection was closed without one. */
  'partroInspection/selectDes'(call) {
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    const { summary, flood, experts } = inspection
    if (call.number('type') !== 1) {
      const hazard = hazardIn(call)
      return ok<StoredHazard | null>(hazard ? noweInfo(call.world, hazard) : null)
    }
    // A patrol with hazards has no text of its own, but may have had experts.
    if (!summary && !flood && !experts) return ok<StoredSummary | null>(null)
    return ok<StoredSummary>({
      ...evidenceFields(summary ?? noEvidence()),
      isFx: Number(flood),
      expertServices: experts,
    })
  },

  'POST form partroInspection/uploadFiles'(call) {
    const { world, number, numbers } = call
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    const { inspection: owner, item } = findItem(world, number('patrolTroubleshootInfoId'))
    if (owner !== inspection) return refuse('检查项不属于本次巡查')
    const before = hazardIn(call)
    const given = {
      ...readEvidence(call, before),
      category: number('dangerCategory'),
      options: numbers('selectOptionIds'),
    }
    if (before) Object.assign(before, given)
    else world.hazards.push(newHazard(world.newId, inspection, { item: item.id, ...given }))
    return ok()
  },

  /** Takes out the hazards of some items, and no other: an empty `id` means none. */
  'partroInspection/deleteDangerDec'(call) {
    const inspection = inspectionIn(call, 'patrol')
    const wanted = call.numbers('id')
    const own = inspection.items.map(({ id }) => id).filter((id) => wanted.includes(id))
    clearItems(call.world, own)
    return ok<string>('删除成功')
  },

  /**
   * Deletes a recording: of a hazard, with `type` 1 of its rectification, without an item that of
   * the summary. With `type` 2 the "item" is a signature.
   */
  'partroInspection/deleteVoice'(call) {
    const { world, number, text } = call
    const [type, id, path] = [number('type'), number('patrolTroubleshootInfoId'), text('deleteUrl')]
    const activity = activities(world).find((one) => one.id === number('patrolTroubleshoot'))
    if (activity) dropVoice(activity, path)
    else if (type === 2) {
      const isIt = (signature: { id: number }) => signature.id === id
      const inspection = world.inspections.find(({ signatures }) => signatures.some(isIt))
      if (!inspection) return refuse('签名不存在或已删除')
      drop(inspection.signatures, isIt)
    } else if (id) {
      const hazard = hazardIn(call)
      dropVoice(type === 1 ? hazard?.rectification : hazard, path)
    } else if (number('patrolTroubleshoot'))
      dropVoice(inspectionIn(call, 'patrolTroubleshoot').summary, path)
    return ok()
  },
} satisfies Operations
