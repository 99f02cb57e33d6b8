// Ways to the records of patrols.
import { fromScore, listOffsets, openedRecord, tappedRow } from '@/common/keys'
import { open, openInstead } from '@/common/moving/navigation'
import { isId, type Id } from '@/common/store'
import { user } from '@/common/user'
import { kindAs, kindsIn, type KindIn } from '@/common/words/kinds'
import * as keys from '../records/keys'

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
      (isPoint(kind) ? { patrol_troubleshoot: inspection ?? 0, jgconfigname: kind } : undefined),
  )
  keys.ofEquipment.set(asks.equipment ? 'pdsssbxg' : undefined)
  keys.equipmentInspection.set(asks.equipment ? inspection : undefined)
  if (isId(inspection)) {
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
