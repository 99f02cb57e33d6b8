// Ways to the cameras: those of the district, and those of the outside monitoring service.
import { unitLevel } from '@/archives/keys'
import { encode } from '@/common/asking/ask'
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import { host } from '@/platform/host'
import { rootOf, settings } from '@/platform/settings'
import * as keys from './keys'
import type { CameraUnit } from './keys'

/** The district's cameras in figures. */
export function openCameraStats() {
  drop(...keys.cameraLevels, ...keys.cameraOffsets)
  return open('/spjk_tongji_1')
}

/** The cameras of one unit; without a unit, those that the user may watch. */
export function openCameras(unit: CameraUnit = { dw_id: '', dw_mc: '', lev: '' }) {
  keys.cameraUnit.set(unit)
  return open('/spjk_list')
}

/** The outside service's cameras in figures. */
export function openOutsideCameraStats() {
  keys.outsideOffset.drop()
  return open('/spjk_tongji_dk')
}

/** The cameras of one of its groups, live. */
export function openOutsideCameras(group: string) {
  keys.cameraGroup.set(group)
  return open('/spjk_list_dk')
}

/** The outside service's own page, with the cameras of the user's estate. */
export function openMonitoringPage() {
  const query = encode({ user: user.id, role: unitLevel.get() ?? '' })
  return host.openAddress(`${rootOf(settings.monitoring)}/dkgkpw/phonelist?${query}`)
}
