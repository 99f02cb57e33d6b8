// From the check list of a patrol to its signatures, and out.
import { back, open } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { leaderSteps, signatureSteps, starters } from '../ending/steps'
import * as patrol from '../keys'
import type { HazardItem, PatrolTeam } from '../keys'
import * as keys from '../records/keys'
import type { SignatureRoute } from '../records/keys'
import { endPatrol, noteEnd, type Unfinished } from '../starting/unfinished'

/** The hazard of a check item. /detail_list hands its team on, since it keeps it itself. */
export function recordHazard(
  item: Omit<HazardItem, 'btnType'>,
  { inspection, team }: { inspection: Id; team?: PatrolTeam },
) {
  patrol.hazardItem.set({ ...item, btnType: '否' })
  patrol.inspection.set(inspection)
  if (team) patrol.patrolTeam.set(team)
  const ofEquipment = patrol.patrolObject.get()?.b_type === 'sssb'
  return open(ofEquipment ? '/yinhuanhardcopy' : '/yinhuanhard', {
    id: item.patrolConfigId,
    standardId: item.standardId,
  })
}

/** What follows the check list: what to do about each hazard, or the summary when there is none. */
export function finishInspection({
  inspection,
  hazards,
  stored = false,
  team,
  readings,
}: {
  inspection: Id
  hazards: boolean
  /** A stored inspection was changed. */
  stored?: boolean
  team?: PatrolTeam
  /** Of equipment, whose patrol ends without signatures. */
  readings?: { temperature?: string; humidity?: string }
}) {
  patrol.inspection.set(inspection)
  patrol.outcome.set(hazards ? 2 : 1)
  patrol.changesStored.set(stored ? 2 : 1)
  if (team) patrol.patrolTeam.set(team)
  if (readings) {
    patrol.openInspection.set(inspection)
    patrol.temperature.set(readings.temperature)
    patrol.humidity.set(readings.humidity)
  }
  return open(hazards ? '/trouble_list' : '/yinhuanhard_over')
}

type Closing = '/trouble_list' | '/yinhuanhard_over'

/** The signatures of the inspected party, after one of the two closing screens. */
export function openSignatures(after: Closing) {
  keys.signaturesAfter.set(after)
  return open('/signature_be_list')
}

/**
 * From the check list to the signatures, if the patrol had ended before its user was interrupted; over the
 * screen between, so that the way back is the usual one.
 */
export async function goOnSigning({ inspection, ended }: Unfinished) {
  if (ended !== '/trouble_list' && ended !== '/yinhuanhard_over') return
  patrol.inspection.set(inspection)
  patrol.outcome.set(ended === '/trouble_list' ? 2 : 1)
  patrol.changesStored.set(1)
  await open(ended)
  await openSignatures(ended)
  // The check list may have kept it as one that goes on.
  noteEnd(inspection, ended)
}

/** The pad, for a signature of one of the two lists. */
export function drawSignature(list: SignatureRoute) {
  keys.signatureList.set(list)
  return open('/signature')
}

/** 完成: back to where the patrol was started, where nothing else tells that it has ended. */
export function leavePatrol(list: SignatureRoute) {
  endPatrol(patrol.inspection.get()!)
  patrol.openInspection.drop()
  void notice('巡查已完成')
  back(signatureSteps(list, patrol.startedFrom.get(), patrol.entered.get()), starters)
}

/** The form of a district leader. From a check list it takes the inspection over. */
export function openLeaderForm(inspection: Id, fromCheckList = false) {
  patrol.openInspection.set(inspection)
  return open('/leader', fromCheckList ? undefined : { id: 1111 })
}

/** Back from that form to where the inspection was started. */
export function leaveLeaderForm() {
  void notice('巡查已完成')
  back(leaderSteps(patrol.entered.get()))
}
