// Photos of slopes and flood points, which the district hands out to try the text recognition with.
import type { Page } from '@playwright/test'

/** Those of some points, as somebody saves them on the phone. */
export async function savedPhotos(page: Page, ids: number[]) {
  const urls = await page.evaluate(async (ids) => {
    const draw = async (id: number) => {
      const picture = new Image()
      picture.src = `/pointPhotos/${id}.svg`
      await picture.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width: 1600, height: 1200 })
      canvas.getContext('2d')!.drawImage(picture, 0, 0, 1600, 1200)
      return canvas.toDataURL('image/jpeg', 0.9)
    }
    return Promise.all(ids.map(draw))
  }, ids)
  return urls.map((url, place) => ({
    name: `${place}.jpg`,
    mimeType: 'image/jpeg',
    buffer: Buffer.from(url.split(',')[1]!, 'base64'),
  }))
}
