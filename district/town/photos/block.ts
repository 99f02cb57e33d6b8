// An apartment house with its number at the entrance.
import type { Dice } from '../dice'
import {
  bold,
  line,
  oval,
  path,
  pavement,
  rect,
  shade,
  sky,
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'
import { car, tree } from './things'

const washing = ['#e07a5f', '#f2cc8f', '#81b29a', '#7aa6c9', '#d9a5b3', '#f4f1de']
const glass = ['#8fb0c0', '#7fa0b3', '#a3c0cc', '#89a5b1', '#8fb0c0', '#f3dc9a']

interface House {
  wall: string
  trim: string
  step: number
  storey: number
}

export function block(scene: Scene): Stroke[] {
  const { chance, name } = scene
  const columns = chance.whole(4, 6)
  const house: House = {
    wall: chance.one(['#e9dcc6', '#d9b9a0', '#cfd9de', '#e4e2dc', '#d6dcc6', '#e3c9b8']),
    trim: chance.one(['#a4553f', '#6f8796', '#8f7a63', '#ffffff']),
    step: 560 / columns,
    storey: chance.one([54, 62, 70]),
  }
  const { wall, trim, storey, step } = house
  const [left, right, foot] = [chance.between(90, 150), 560, 500]
  // A tall house reaches out of the picture.
  const top = chance.chance(0.5) ? -60 : chance.between(20, 70)
  const storeys = Math.floor((foot - 78 - Math.max(top, -60)) / storey)
  const leaves = chance.one(['#7fae72', '#6f9f6b', '#94b66a', '#d7a24f'])
  const side = left + right
  return [
    ...sky(scene),
    path(`M${side} ${top}l62 26V492L${side} ${foot}Z`, shade(wall, -0.24)),
    rect(left, top, right, foot - top, wall),
    path(`M${left - 8} ${top}H${side + 4}l64 26v10l-68-24H${left - 8}Z`, shade(trim, -0.1)),
    ...times(storeys, (floor) => {
      const y = foot - 66 - (floor + 1) * storey
      return [
        rect(left, y + storey - 6, right, 4, shade(wall, -0.1)),
        ...times(columns, (c) =>
          (c % 2 ? balcony : window)(left + c * step, y, house, chance),
        ).flat(),
      ]
    }).flat(),
    rect(left, foot - 68, right, 68, shade(wall, -0.16)),
    ...entrance(left + right * chance.between(0.28, 0.62), foot, trim, plateOf(name, chance)),
    rect(-50, 492, 900, 40, '#8fb27e'),
    rect(-50, 488, 900, 10, '#a3c391'),
    ...pavement(526, '#cbc8c1'),
    tree(chance.between(10, 70), 520, chance.between(1, 1.35), leaves),
    tree(chance.between(710, 790), 524, chance.between(1, 1.4), shade(leaves, -0.08)),
    chance.chance(0.65)
      ? car(
          chance.between(150, 520),
          512,
          chance.one(['#f2f2ef', '#a9322b', '#41576b', '#b8bec2', '#2f3338']),
        )
      : '',
  ]
}

const plateOf = (name: string, chance: Dice) =>
  /\d+[栋号]|[A-M]座/.exec(name)?.[0] ?? `${chance.whole(1, 28)}栋`

function window(x: number, y: number, { wall, step, storey }: House, chance: Dice): Stroke[] {
  const [left, width, height] = [x + step * 0.2, step * 0.5, storey * 0.62]
  const cooler = [
    rect(x + step * 0.76, y + storey * 0.4, step * 0.2, storey * 0.36, '#f1f2f0', { rx: 2 }),
    oval(x + step * 0.86, y + storey * 0.58, step * 0.055, step * 0.055, '#c3c9ca'),
  ]
  return [
    rect(left - 4, y + 2, width + 8, height + 8, shade(wall, 0.4)),
    rect(left, y + 6, width, height, chance.one(glass)),
    rect(left + width / 2 - 1.5, y + 6, 3, height, shade(wall, 0.5)),
    ...(chance.chance(0.42) ? cooler : []),
  ]
}

function balcony(
  x: number,
  y: number,
  { wall, trim, step, storey }: House,
  chance: Dice,
): Stroke[] {
  const bars = times(
    7,
    (i) => `M${x + step * (0.185 + i * 0.105)} ${y + storey * 0.54}v${storey * 0.34}`,
  )
  return [
    rect(x + step * 0.12, y, step * 0.76, storey - 8, shade(wall, -0.3)),
    rect(x + step * 0.2, y + 3, step * 0.6, storey - 12, chance.one(glass)),
    ...times(chance.chance(0.5) ? 4 : 0, (i) =>
      rect(
        x + step * (0.2 + i * 0.15),
        y + 6,
        step * 0.11,
        chance.between(12, 22),
        chance.one(washing),
      ),
    ),
    rect(x + step * 0.08, y + storey * 0.5, step * 0.84, storey * 0.42, shade(trim, 0.1), {
      rx: 2,
    }),
    line(bars.join(''), shade(trim, -0.12), 1.5),
  ]
}

const entrance = (x: number, foot: number, trim: string, plate: string): Stroke[] => [
  rect(x - 12, foot - 82, 124, 12, shade(trim, -0.18), { rx: 2 }),
  rect(x, foot - 70, 100, 70, '#4c565e'),
  path(`M${x + 8} ${foot - 62}h40v62h-40zM${x + 52} ${foot - 62}h40v62h-40z`, '#7f98a3'),
  rect(x + 126, foot - 60, 22 + 18 * plate.length, 34, '#2668b0', { rx: 4 }),
  words(plate, x + 137 + 9 * plate.length, foot - 36, 22, '#fff', bold),
]
