// Photos of slopes and flood points to try the text recognition with, and the service that reads them:
// what stands in such a photo stands in its QR code too.
import { randomUUID } from 'node:crypto'
import type { Recognised } from '../../src/platform/textRecognition'
import { bare, type Operations } from '../http/operations'
import { Content, notFound } from '../http/send'
import { photo } from '../town/index'
import { daysAgo } from '../world/clock'
import { points } from '../world/points'
import { drawCode, readCode } from './qrCode'

/**
 * Shows a page of sample photos, draws each one with its text repeated in a QR code, and later
 * reads that code back as if it had recognised the text. The tokens are the state that `newToken`
 * shares with the recognition call: it reads an image only for a token handed out here. They live
 * in memory, so a restart forgets them.
 */
const tokens = new Set<string>()
export function newToken() {
  const token = randomUUID()
  tokens.add(token)
  return token
}

/**
 * A click redraws the picture on a canvas of 1600 by 1200, twice the size of the SVG, and
 * downloads it as a JPEG named after the point.
 */
const page = (names: [id: number, name: string][]) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8" />
<meta name="viewport" content="width=device-width" />
<title>识别照片</title>
<style>
  body { font: 16px sans-serif; margin: 16px }
  img { width: 100%; max-width: 480px }
</style>
<h1>点一下照片，把它保存到手机</h1>
${names.map(([id, name]) => `<p><img src="/pointPhotos/${id}.svg" alt="${name}" /></p>`).join('')}
<script type="module">
  for (const picture of document.images)
    picture.onclick = () => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 1600, height: 1200 })
      canvas.getContext('2d').drawImage(picture, 0, 0, 1600, 1200)
      const href = canvas.toDataURL('image/jpeg', 0.9)
      Object.assign(document.createElement('a'), { href, download: picture.alt + '.jpg' }).click()
    }
</script>
</html>`

export default {
  pointPhotos: ({ world }) =>
    new Content({
      type: 'text/html; charset=utf-8',
      body: page(points(world).map(({ id, name }) => [id, name])),
    }),

  async 'pointPhotos/{file}'({ world, text }) {
    // `parseInt` stops at the first character that is no digit, so "12.svg" gives 12. A name
    // without a leading number gives NaN, which equals no id and ends in `notFound`.
    const id = parseInt(text('file'))
    const place = points(world).findIndex((one) => one.id === id)
    const point = points(world)[place]
    if (!point) return notFound
    // One of them doesn't say when it was taken.
    const time = place % 4 === 3 ? [] : [`上传时间:${daysAgo(1 + (place % 5), 8, 15 + place)}`]
    // The place in the list decides the time: place 6 gets `daysAgo(2, 8, 21)`, while places 3, 7
    // and 11 keep the name line alone.
    const lines = [`灾害点:${point.name}`, ...time]
    const words = lines.map(
      (line, row) => `<text x="20" y="${508 + row * 44}" font-size="30" fill="#fff">${line}</text>`,
    )
    // `drawCode` leaves its SVG without a size, so position and size are put in here. 180 units at
    // 600, 400 leave a margin of 10 inside the white square drawn beneath.
    const code = (await drawCode(lines.join('\n'))).replace(
      '<svg',
      '<svg x="600" y="400" width="180" height="180"',
    )
    return new Content({
      type: 'image/svg+xml',
      body: `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 800 600" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif">${photo('block', id)}<path d="M0 460H800V600H0Z" opacity=".65"/><path fill="#fff" d="M590 390h200v200H590Z"/>${words.join('')}${code}</svg>`,
    })
  },

  async 'POST query form ocr/rest/2.0/ocr/v1/webimage'({ text }) {
    if (!tokens.has(text('access_token'))) return bare<Recognised>({})
    // An image that can't be read and one without a code end alike, as an empty `words_result`; an
    // unknown token gets a reply without that field.
    const code = await readCode(Buffer.from(text('image'), 'base64')).catch(() => undefined)
    const lines = code?.split('\n') ?? []
    return bare<Recognised>({ words_result: lines.map((words) => ({ words })) })
  },
} satisfies Operations
