// What the row of a hazard opens, in the list behind a figure and in the search.
import { tappedRow } from '@/common/keys'
import { isId, type Id } from '@/common/store'
import { isCameraAlert } from '@/common/words/cameras'
import { isOfLeader } from '@/common/words/codes'
import { openRecord } from '@/patrol/open/records'
import { openAlert, openHazard } from './open'

type Code = number | string | null | undefined

export function openFound(
  found: {
    /** Inspection and check item; 0 for an ordinary patrol and for an alert. */
    inspection: Code
    item: Code
    patrolCategory: Code
    heading?: string | null
    free: Id
    alert: Id
  },
  by: {
    row?: object
    from?: string
    ownLevel?: Id
    /** The unit that follows up what a leader found. */
    unit?: Id
    /** The list tells hazards of equipment from others. */
    tellsEquipment?: boolean
  },
) {
  const { inspection, item, patrolCategory, heading, free, alert } = found
  const { row, from, ownLevel, unit, tellsEquipment } = by
  if (isId(inspection)) {
    // For other programs: the hazard itself is found by its ids.
    tappedRow.set(row)
    const leader = isOfLeader(patrolCategory) ? { unit } : undefined
    const equipment = tellsEquipment && !leader ? patrolCategory === 3 : undefined
    return openHazard({ inspection, item, from, ownLevel, leader, equipment })
  }
  return isCameraAlert(heading) ? openAlert(alert, row) : openRecord({ free }, { row })
}
