// Rows of hazards, in the list behind a figure and in the search: how they are headed, and what they open.
import { openRecord } from '@/patrol_records/open'
import { openAlert, openHazard } from './open'

type Id = number | string
type Code = number | string | null | undefined

/** What cameras report: neither has an inspection. */
const isAlert = (heading: string | null | undefined) => heading === '高空抛物' || heading === '烟雾'

export const isOfLeader = (patrolCategory: Code) => Number(patrolCategory) === 2

/** Of an address only the building and the place of the camera: 云栖苑3栋东侧机位05 is 云栖苑3栋05. */
export function cameraPlace(address = '') {
  const [building, ...rest] = address.split('栋')
  return rest.length ? `${building}栋${address.split('位')[1] ?? ''}` : address
}

/** Whether a list of this name shows where the cameras are, in place of the objects. */
export const isOfCameras = (name: string | undefined) => isAlert(name) || name === '系统预警'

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
  if (Number(inspection) > 0) {
    const leader = isOfLeader(patrolCategory) ? { unit } : undefined
    const equipment = tellsEquipment && !leader ? Number(patrolCategory) === 3 : undefined
    return openHazard({ inspection: inspection!, item, from, ownLevel, leader, equipment })
  }
  return isAlert(heading) ? openAlert(alert, row) : openRecord({ free }, { row })
}
