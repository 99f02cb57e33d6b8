// What cameras report by themselves: something thrown from height, or smoke.

export const isCameraAlert = (category: string | null | undefined) =>
  category === '高空抛物' || category === '烟雾'

/** Whether a list of this name shows where the cameras are, in place of the objects. */
export const isOfCameras = (name: string | undefined) => isCameraAlert(name) || name === '系统预警'

/**
 * Of an address only the building and the number of the camera: 云栖苑3栋东侧机位05 is 云栖苑3栋05. Where it
 * stands doesn't tell from where something fell.
 */
export function cameraPlace(address = '') {
  const [building, ...rest] = address.split('栋')
  return rest.length ? `${building}栋${address.split('位')[1] ?? ''}` : address
}
