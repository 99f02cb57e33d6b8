// Ways to the records of patrols, to the screens that end one, and to the place pickers.
import type { LocationQueryRaw } from 'vue-router'
import { fromScore, listOffsets, openedRecord, tappedRow } from '@/common/keys'
import { back, open, openInstead, type Entry } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import { kindAs, kindsIn, type KindIn } from '@/common/words/kinds'
import * as patrol from '@/patrol/keys'
import type { HazardItem, PatrolTeam } from '@/patrol/keys'
import * as keys from './keys'
import type { PickedPlace, SignatureRoute } from './keys'
import { leaderSteps, mapOpeners, signatureSteps } from './steps'

type Id = number | string

// --- Records ---

export interface RecordRef {
  /** The inspection and its check item; 0 or nothing for a record in free form. */
  inspection?: Id | null
  item?: Id | null
  /** Id of a record in free form. */
  free?: Id | null
  /** Such a record of the older backend: of a patrol, or of publicity. */
  older?: 'patrol' | 'publicity'
  /** Kind of the inspected object, in words: the patrol of a point is changed on a form of its own. */
  kind?: string
}

interface Asks {
  /** Heads the record as the result of a score. */
  scored?: boolean
  /** The tapped row, where the record reads its category. */
  row?: object
  /** A row of the patrol statistics, which tells the kind too. */
  pointRow?: object
  /** The record is one of equipment. */
  equipment?: boolean
  /** A hazard of the work list. */
  hazard?: boolean
}

const isPoint = (kind?: string) => kindsIn('point').some((point) => kindAs(point, 'label') === kind)

/** The record behind a row of any list. */
export function openRecord({ inspection, item, free, older, kind }: RecordRef, asks: Asks = {}) {
  openedRecord.set(1)
  fromScore.set(asks.scored ? 'Y' : undefined)
  tappedRow.set(asks.row)
  keys.pointRow.set(
    asks.pointRow ??
      (isPoint(kind) ? { patrol_troubleshoot: Number(inspection), jgconfigname: kind } : undefined),
  )
  keys.ofEquipment.set(asks.equipment ? 'pdsssbxg' : undefined)
  keys.equipmentInspection.set(asks.equipment ? inspection : undefined)
  if (Number(inspection)) {
    keys.shownInspection.set(inspection)
    keys.shownItem.set(item ?? '')
    return open('/hard_detail')
  }
  const query = { id: free ?? '', ids: older === 'publicity' ? 11 : 14 }
  if (older) return open('/hard_detail_ordinary', query)
  return open('/ptlook', asks.hazard ? { ...query, isYh: 'true' } : query)
}

/** An inspection that was sent to the user's unit, by its item of the work list. */
export const openDispatched = (workItem: Id) =>
  open('/hard_xfdetail', { userId: user.id, id: workItem })

/** The patrol records of one archived object. */
export function openObjectRecords(kind: KindIn<'recordsOf'>, object: Id) {
  keys.recordsObject.set(object)
  keys.recordsKind.set(kindAs(kind, 'recordsOf'))
  listOffsets.drop()
  return open(kindAs(kind, 'point') ? '/dzzhfxdetailxcpc' : '/community_list_rwjb')
}

/** The patrol records of the user, in place of a card that has nothing to show and would lead there again. */
export const openOwnRecords = () => openInstead('/community_list')

// --- From the check list to the signatures ---

/** The hazard of a check item. /detail_list hands its team on, since it keeps it itself. */
export function recordHazard(
  item: Omit<HazardItem, 'btnType'>,
  { inspection, team }: { inspection: number; team?: PatrolTeam },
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
  inspection: number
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

/** The signatures of the inspected party, after one of the two closing screens. */
export function openSignatures(after: '/trouble_list' | '/yinhuanhard_over') {
  keys.signaturesAfter.set(after)
  return open('/signature_be_list')
}

/** The pad, for a signature of one of the two lists. */
export function drawSignature(list: SignatureRoute) {
  keys.signatureList.set(list)
  return open('/signature')
}

/** 完成: back to where the patrol was started, where nothing else tells that it has ended. */
export function leavePatrol(list: SignatureRoute) {
  patrol.openInspection.drop()
  void notice('巡查已完成')
  back(signatureSteps(list, patrol.startedFrom.get(), patrol.entered.get()), mapOpeners)
}

/** The form of a district leader. From a check list it takes the inspection over. */
export function openLeaderForm(inspection: number, fromCheckList = false) {
  patrol.openInspection.set(inspection)
  return open('/leader', fromCheckList ? undefined : { id: 1111 })
}

/** Back from that form to where the inspection was started. */
export const leaveLeaderForm = () => back(leaderSteps(patrol.entered.get()))

// --- Ordinary patrol ---

/** A patrol in free form: a new one, or a record to change. */
export function openOrdinaryPatrol(record?: Id) {
  drop(
    keys.inspectedHomes,
    keys.pickedPlace,
    keys.placeStart,
    keys.recordedVoice,
    keys.signedRecord,
  )
  return open('/ordinary_inspection', record === undefined ? undefined : { id: record })
}

/** 完成, after the signatures of a patrol in free form. */
export function leaveOrdinaryPatrol() {
  void notice('巡查已完成')
  back(3)
}

/** The residences that were inspected; the voice recorded so far waits for the form. */
export function pickHomes(voice: { dataUrl?: string; dataUrlTime?: string }) {
  keys.recordedVoice.set(voice)
  return open('/ordinary_inspection/ZGFList')
}

/** Another look at a record in free form. */
export const openFollowUp = (record: LocationQueryRaw) => open('/genzongxc', record)

/** How a record in free form was handled, to close it. */
export function openHandling(record: Id, category: string | undefined, more?: LocationQueryRaw) {
  keys.followedCategory.set(category)
  return open('/chulipage', { ids: 14, ...more, id: record })
}

// --- Places ---

/** The picker within the form of an ordinary patrol; the voice recorded so far waits for it. */
export function pickPlace(
  place: PickedPlace | undefined,
  voice: { dataUrl?: string; dataUrlTime?: string },
) {
  keys.recordedVoice.set(voice)
  const jwd = place ? `${place.jd},${place.wd}` : ''
  keys.placeStart.set({ address: place?.address ?? '', jwd })
  return open('/ordinary_inspection/MapPosS')
}

/** Whose form it is: its route, and the record that it changes. */
interface FormOwner {
  route: string
  record?: Id | null
}

/** The picker for the position of an archived object. The form is built anew after it, so it is parked. */
export function pickPosition(owner: FormOwner, form: object, jwd: string) {
  keys.parkedForm.set({ ...form, ...owner })
  keys.pickedPlace.drop()
  // Without an address the picker ignores the position; any text will do.
  keys.placeStart.set({ address: '111', jwd })
  return open('/MapPos')
}

/** The parked form and the picked place, for the same form coming back; for any other they are gone. */
export function takeParkedForm<Form extends object>(
  { route, record }: FormOwner,
  { from }: Pick<Entry, 'from'>,
): { form: Form; place?: PickedPlace } | undefined {
  const parked = keys.parkedForm.take()
  const place = keys.pickedPlace.take()
  const same = parked?.route === route && String(parked.record ?? '') === String(record ?? '')
  return from === '/MapPos' && same ? { form: parked as Form, place } : undefined
}

/** A position on the map, to look at. */
export function showPosition(jwd: string, address: string) {
  keys.shownPlace.set({ jwd, address })
  return open('/ShowMapPos')
}
