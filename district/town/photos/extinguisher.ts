// Fire extinguishers on a wall, with the card on which they are signed off.
import type { Dice } from '../dice'
import {
  bold,
  fade,
  line,
  oval,
  path,
  put,
  rect,
  shade,
  shadow,
  tiles,
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'

export function extinguisher({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#e7e9e6', '#efe6d6', '#dbe5e6', '#e6dfe0', '#dde4d4'])
  const floor = chance.one(['#b8b0a4', '#a9afb1', '#c6a987'])
  const x = chance.between(320, 460)
  const places = chance.chance(0.7) ? [x - 70, x + 62] : [x - 4]
  const boxed = chance.chance(0.5)
  const box = [
    rect(x - 164, 190, 328, 314, '#c93a2f', { rx: 6 }),
    rect(x - 152, 202, 304, 290, '#f3ece6', { rx: 3 }),
    rect(x - 152, 202, 304, 20, '#d9cfc7'),
  ]
  const glass = [
    rect(x - 152, 202, 304, 290, '#cfe6ee', { opacity: 0.16, rx: 3 }),
    path(`M${x - 120} 492l90-290h50l-90 290Z`, '#fff', { opacity: 0.3 }),
    rect(x + 134, 330, 9, 42, '#b9352c', { rx: 4 }),
  ]
  return [
    ...(chance.chance(0.5)
      ? tiles(-50, -50, 900, 560, 92, wall)
      : [
          rect(-50, -50, 900, 700, wall),
          rect(-50, 330, 900, 200, shade(wall, -0.14)),
          rect(-50, 326, 900, 6, shade(wall, -0.26)),
        ]),
    rect(-50, 500, 900, 170, floor),
    rect(-50, 484, 900, 18, shade(wall, -0.35)),
    line(
      'M-50 560H850M120 502L40 660M330 502L300 660M540 502L570 660M740 502L830 660',
      shade(floor, -0.1),
      3,
    ),
    ...sign(x),
    shadow(x, 510, 190, 16),
    ...(boxed ? box : []),
    ...places.map((at) => put(at, 274, bottle(chance))),
    ...(boxed ? glass : []),
    put(x > 390 ? x - 310 : x + 206, 190, card(chance)),
  ]
}

const sign = (x: number): Stroke[] => [
  rect(x - 96, 62, 192, 74, '#d3392f', { rx: 5 }),
  rect(x - 90, 68, 180, 62, 'none', { rx: 3, stroke: '#fff', 'stroke-width': 2.5 }),
  path(`M${x - 66} 122V92c0-8 20-8 20 0v30ZM${x - 62} 84v-8h24v6h-12v2Z`, '#fff'),
  words('灭火器', x + 22, 112, 34, '#fff', bold),
]

function bottle(chance: Dice): Stroke[] {
  const needle = chance.chance(0.75) ? 'M-20-14L-15-22' : 'M-20-14L-28-18'
  return [
    fade('tank', '#e0493b', '#a9281f', true),
    line('M10-18C70-26 66 30 56 96L50 140', '#2d3035', 10),
    path('M42 136h18l6 34H36z', '#2d3035'),
    rect(-48, 20, 96, 196, 'url(#tank)', { rx: 14 }),
    path('M-46 36C-46 8-18 6-14-8H14C18 6 46 8 46 36Z', 'url(#tank)'),
    rect(-12, -22, 24, 16, '#c3a04b'),
    path('M-16-22H22L62-40V-48L20-38H-16Z', '#2d3035'),
    path('M-16-44L50-58V-51L-10-37Z', '#3c4046'),
    oval(-20, -14, 15, 15, '#f3f3ee', { stroke: '#777', 'stroke-width': 2 }),
    path('M-30-14A10 10 0 0 1-20-24V-14Z', '#d8402f'),
    path('M-20-24A10 10 0 0 1-10-14H-20Z', '#4aa564'),
    line(needle, '#222', 2.5),
    rect(-36, 74, 72, 98, '#f7f1e3', { rx: 3 }),
    words('干粉', 0, 100, 20, '#b5281f', bold),
    words('ABC  4kg', 0, 120, 13, '#555'),
    line('M-26 134H26M-26 146H26M-26 158H12', '#b9b1a0', 3),
    rect(-38, 30, 9, 172, '#fff', { opacity: 0.22, rx: 4 }),
  ]
}

const card = (chance: Dice): Stroke[] => [
  rect(0, 0, 104, 138, '#fffdf6', { rx: 3, stroke: '#d5cfbf', 'stroke-width': 2 }),
  words('检查记录', 52, 25, 18, '#b5473c'),
  line(times(5, (i) => `M10 ${54 + i * 18}h84`).join(''), '#c9c4b6', 1.5),
  line(times(chance.whole(2, 5), (i) => `M64 ${46 + i * 18}l5 4l9-9`).join(''), '#3c78b4', 2.5),
]
