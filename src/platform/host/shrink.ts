// Makes a photo small enough to travel over a mobile network.

const longest = 1600
const quality = 0.7

/** The size to which a photo is reduced: in whole pixels, with its proportions. */
export function reduced(width: number, height: number) {
  const side = Math.max(width, height)
  const fit = (length: number) =>
    side > longest ? Math.max(1, Math.floor((length * longest) / side)) : length
  return { width: fit(width), height: fit(height) }
}

export async function shrink(photo: Blob): Promise<Blob> {
  const picture = await createImageBitmap(photo, { imageOrientation: 'from-image' })
  const { width, height } = reduced(picture.width, picture.height)
  const canvas =
    typeof OffscreenCanvas === 'function'
      ? new OffscreenCanvas(width, height)
      : Object.assign(document.createElement('canvas'), { width, height })
  const brush = canvas.getContext('2d') as CanvasRenderingContext2D
  // A transparent picture would turn black.
  brush.fillStyle = '#fff'
  brush.fillRect(0, 0, width, height)
  brush.imageSmoothingQuality = 'high'
  brush.drawImage(picture, 0, 0, width, height)
  picture.close()
  if ('convertToBlob' in canvas) return canvas.convertToBlob({ type: 'image/jpeg', quality })
  return new Promise((resolve, reject) =>
    canvas.toBlob((small) => (small ? resolve(small) : reject(new Error())), 'image/jpeg', quality),
  )
}
