// The papers of a flat's owner, without anything that could be read: both sides of an identity card, and the
// certificate of the property. The last digit of the seed tells which.
import { bold, oval, path, rect, times, words, type Scene, type Stroke } from './brush'

const table = rect(-50, -50, 900, 700, '#8a6f55')
const card = (fill: string) => rect(90, 110, 620, 390, fill, { rx: 24 })

const portrait = ({ chance }: Scene): Stroke[] => [
  card('#e4edf4'),
  ...times(5, (i) => rect(140, 170 + i * 46, 60, 14, '#6d8fb0')),
  ...times(5, (i) => rect(220, 168 + i * 46, chance.between(80, 210), 18, '#3b4656')),
  rect(480, 160, 180, 220, '#f7fafc'),
  oval(570, 240, 42, 52, '#d9b08c'),
  path('M498 380q10-84 72-84t72 84z', chance.one(['#37506e', '#5c3b3b', '#3d5a45'])),
  rect(140, 440, 130, 16, '#6d8fb0'),
  rect(300, 436, 340, 24, '#3b4656'),
]

const emblem = (): Stroke[] => [
  card('#ecdfe0'),
  oval(190, 210, 58, 58, '#c2403a'),
  oval(190, 210, 40, 40, '#e2b64a'),
  words('居民身份证', 450, 270, 62, '#3b3136', bold),
  ...times(2, (i) => rect(250, 390 + i * 42, 300, 18, '#5b4b50')),
]

const certificate = (): Stroke[] => [
  rect(60, 30, 680, 540, '#f6f0e2'),
  words('不动产权证书', 400, 120, 52, '#8f2f2a', bold),
  ...times(8, (i) => rect(120, 170 + i * 46, 560, 2, '#b9a98a')),
  ...times(7, (i) => rect(130, 184 + i * 46, 110, 18, '#8d8069')),
  ...times(7, (i) => rect(280, 184 + i * 46, 160 + ((i * 83) % 190), 18, '#4a443a')),
  oval(600, 480, 62, 62, 'none', { stroke: '#c2403a', 'stroke-width': 7, opacity: 0.8 }),
]

export const document = (scene: Scene): Stroke[] => [
  table,
  ...([certificate, portrait, emblem][scene.seed % 10] ?? certificate)(scene),
]
