// What opens the cameras of a unit, and their figures.
import { saved } from '@/common/store'

/** The unit whose cameras are shown; empty texts leave the choice to the backend. */
export interface CameraUnit {
  dw_id: number | string
  dw_mc: string
  lev: number | string
  lb_id?: number | ''
  lb_mc?: string
}
export const cameraUnit = saved.json<CameraUnit>('spjk_params')

/** The group whose cameras of the outside service are shown. */
export const cameraGroup = saved.text('spjk_dkname')

/** Unit of the second and third level of the figures, and where each level was scrolled to. */
export const cameraLevels = [
  saved.id('spjk_tongji_dwid_1'),
  saved.id('spjk_tongji_dwid_2'),
] as const
export const cameraOffsets = [
  saved.number('spjk_tongji_1_scrollTop'),
  saved.number('spjk_tongji_2_scrollTop'),
  saved.number('spjk_tongji_3_scrollTop'),
] as const
export const outsideOffset = saved.number('spjk_tongji_scrollTop')
