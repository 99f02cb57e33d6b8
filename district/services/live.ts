// Live pictures of the cameras: one short film of the town, which goes on for ever, as HLS and as http-flv.
import { readFileSync } from 'node:fs'
import { Readable } from 'node:stream'
import { setTimeout as pass } from 'node:timers/promises'
import type { Operations } from '../http/operations'
import { Content, notFound } from '../http/send'

const read = (name: string) => readFileSync(new URL(`film/${name}`, import.meta.url))

// --- HLS: the film in pieces, each of which tells its place in time ---

/** Seconds of a piece. */
const length = 2

function readPieces() {
  const film = read('street.mp4')
  const starts: number[] = []
  for (let at = 0; at < film.length; at += film.readUInt32BE(at))
    if (['moof', 'mfra'].includes(film.toString('latin1', at + 4, at + 8))) starts.push(at)
  const pieces = starts.slice(1).map((end, place) => film.subarray(starts[place], end))
  return { head: film.subarray(0, starts[0]), pieces }
}

/** Where a piece keeps its place in time, in its own units. */
const clockOf = (piece: Buffer) => piece.indexOf('tfdt') + 8
let hls: ReturnType<typeof readPieces> | undefined

function pieceAt(place: number) {
  const { pieces } = (hls ??= readPieces())
  const piece = Buffer.from(pieces[place % pieces.length]!)
  const step = pieces[1]!.readBigUInt64BE(clockOf(pieces[1]!))
  piece.writeBigUInt64BE(BigInt(place) * step, clockOf(piece))
  return piece
}

const begun = Date.now()

/** The last pieces. */
function listNow(camera: string) {
  const first = Math.floor((Date.now() - begun) / 1000 / length)
  const lines = [0, 1, 2, 3].map((next) => `#EXTINF:${length},\n${camera}-${first + next}.m4s`)
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${length}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    '#EXT-X-MAP:URI="head.mp4"',
    ...lines,
    '',
  ].join('\n')
}

// --- FLV: one reply without an end, in the time of the film ---

function readTags() {
  const film = read('street.flv')
  const tags: Buffer[] = []
  // Each has a head of 11 bytes, and its length once more behind it.
  for (let at = 13; at < film.length; at += 15 + film.readUIntBE(at + 1, 3))
    tags.push(film.subarray(at, at + 15 + film.readUIntBE(at + 1, 3)))
  // Pictures have the number 1; what describes them stands before them, and the end is left out.
  const isPicture = (tag: Buffer) => tag[0] === 9 && tag[12] === 1
  const before = tags.slice(0, tags.findIndex(isPicture))
  return {
    head: Buffer.concat([film.subarray(0, 13), ...before]),
    pictures: tags.filter(isPicture),
  }
}

async function* film() {
  const { head, pictures } = readTags()
  yield head
  const pause = 8000 / pictures.length
  const start = Date.now()
  for (let count = 0; ; count++) {
    const time = Math.round(count * pause)
    // The first two seconds come at once, so that a player can begin.
    await pass(Math.max(0, start + time - 2000 - Date.now()))
    const picture = Buffer.from(pictures[count % pictures.length]!)
    picture.writeUIntBE(time & 0xffffff, 4, 3)
    picture[7] = (time >>> 24) & 0xff
    yield picture
  }
}

export default {
  'live/{file}'({ text }) {
    const [, camera = '', form] = /^(.+)\.(m3u8|m4s|mp4|flv)$/.exec(text('file')) ?? []
    if (form === 'm3u8')
      return new Content({ type: 'application/vnd.apple.mpegurl', body: listNow(camera) })
    if (form === 'mp4') return new Content({ type: 'video/mp4', body: (hls ??= readPieces()).head })
    if (form === 'm4s')
      return new Content({ type: 'video/mp4', body: pieceAt(Number(camera.split('-')[1]) || 0) })
    if (form === 'flv')
      return new Content({ type: 'video/x-flv', body: '', endless: Readable.from(film()) })
    return notFound
  },
} satisfies Operations
