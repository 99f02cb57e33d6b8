// Ways to the check list of an inspection that exists already.
import { factsOf, type ArchiveIn } from '@/archives/kinds'
import { inTime } from '@/common/asking/inTime'
import { waitFor } from '@/common/asking/waitFor'
import { open } from '@/common/moving/navigation'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import { kindAs, kindFrom, kindsIn } from '@/common/words/kinds'
import { pointPick } from '@/geohazard/keys'
import { openPointForm } from '@/geohazard/open'
import { host } from '@/platform/host'
import { formatJwd } from '@/platform/map'
import { keepChosen } from '../checking/team'
import * as keys from '../keys'
import type { PatrolObject } from '../keys'
import { equipmentInspection, ofEquipment, pointRow } from '../records/keys'
import { forgetDetails, forgetPatrol } from '../starting/forgetPatrol'
import { askToGoOn, keepPatrol, takeUp } from '../starting/unfinished'
import { goOnSigning } from './ending'

/** A scanned object as its card hands it to a patrol. */
function scannedObject(kind: ArchiveIn<'card'>, record: { typeName?: string }): PatrolObject {
  const { id = null, s_type_mc, mc } = factsOf(kind, record)
  const subkind = !kindAs(kind, 'noSubkind') && { s_type_mc: record.typeName ?? s_type_mc }
  return { id, b_type: kind, ...subkind, mc }
}

/**
 * The check list of a scanned object: the one that was begun today, or a new one, which `create` makes
 * on its card. `placed`: the finish books where the user is; on the other cards it leaves the record alone.
 */
export async function openScannedInspection(
  kind: ArchiveIn<'card'>,
  record: { typeName?: string },
  create: () => Promise<Id | undefined>,
  placed: boolean,
) {
  const object = scannedObject(kind, record)
  const begun = await askToGoOn(object)
  if (begun === 'neither') return
  // Ahead of the inspection: who steps back while a position is looked for must not leave one behind. In a cellar
  // there is no position; then none is booked.
  const here = placed && (await waitFor(inTime(host.position(), 4000)))
  const inspection = begun?.inspection ?? (await create())
  if (!inspection) return

  forgetPatrol()
  forgetDetails()
  keys.patrolObject.set(object)
  const { id = null } = object
  const { jwd: oldjwd } = factsOf(kind, record)
  const jwd = here ? formatJwd(here) : ''
  keys.archiveHandle.set(placed ? { id, type: kind, jwd, oldjwd } : undefined)
  keys.inspection.set(inspection)
  keys.inspector.set(user.name)
  if (begun) takeUp(begun)
  // Who steps back before its items have come gets this one again.
  else keepPatrol(object, { inspection })
  if (begun?.party) keepChosen(begun.party)
  await open('/detail_list')
  if (begun) await goOnSigning(begun)
}

/** What the detail of an inspection knows about it. */
export interface StoredInspection {
  unitsName?: string
  broadHeadingName?: string
  bigClass?: number
  situation?: number | null
  userName?: string | null
  participantNumber?: number | null
  nineStoreId?: number | string | null
  operatorId?: number | string
  /** Address of equipment. */
  dizhi?: string
  temperature?: string
  humidity?: string
}

/** The inspection on display again, to change it: on its check list, or on the form of a point. */
export function reopenInspection(id: Id, record: StoredInspection) {
  const equipment = ofEquipment.get() && equipmentInspection.get() === id
  const row = pointRow.get()
  const point =
    row?.patrol_troubleshoot === id
      ? kindsIn('point').find((kind) => kindAs(kind, 'label') === row?.jgconfigname)
      : undefined
  const { unitsName: name, broadHeadingName: s_type_mc, dizhi: address } = record
  const object = { id, mc: name || '无对象', s_type_mc }
  /** As they were saved, if it is the inspection that was changed last. */
  const experts = keys.inspection.get() === id ? keys.expertCount.get() : undefined

  const unsent = keys.unsent.get()
  /** The phone died during an edit: the hazards that it cleared are still there. */
  const cleared = unsent?.inspection === id ? unsent.cleared : undefined

  forgetPatrol()
  forgetDetails()
  if (cleared?.length) keys.unsent.set({ inspection: id, answers: [], names: [], cleared })
  keys.archiveHandle.drop()
  keys.scanned.set({ type: 9 })
  keys.inspection.set(id)
  keys.startedFrom.set('/hard_detail')
  keys.expertCount.set(experts)
  keys.inspector.set(record.userName)
  keys.storedHeadCount.set(record.participantNumber)
  if (equipment) {
    keys.patrolObject.set({ ...object, b_type: 'sssb', address })
    keys.equipmentOperator.set(record.operatorId)
    keys.equipmentReadings.temperature.set(record.temperature)
    keys.equipmentReadings.humidity.set(record.humidity)
    keys.equipmentReadings.address.set(address)
    return open('/detail_list')
  }
  keys.patrolObject.set({ ...object, b_type: kindFrom('bigClass', record.bigClass) })
  keys.storedSituation.set(record.situation)
  if (point) {
    pointPick.set({ headingId: kindAs(point, 'heading'), address: kindAs(point, 'point'), name })
    if (String(record.nineStoreId) !== '0') return openPointForm(id, record)
  }
  return open('/detail_list', { id: 111 })
}
