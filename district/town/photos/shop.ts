// A shop front with its sign, as one sees it from across the street.
import type { Dice } from '../dice'
import {
  bold,
  fade,
  line,
  oval,
  path,
  pavement,
  rect,
  shade,
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'
import { crates, plant, scooter } from './things'

/**
 * Paints a shop front whose interior is chosen by matching the shop's name, while colours, door
 * position and pavement clutter come from chance. The layers depend on their order: the upper wall
 * covers the whole background, the lit room and its furniture go on top, then translucent glass,
 * frames, sign and awning, and last the things outside. The door's bay number is shared by the
 * glass and the pavement, so that nothing is placed in front of the entrance. A row here holds the
 * colours of the board, the name and the small line below it.
 */
const boards: [board: string, letters: string, small: string][] = [
  ['#b9352c', '#ffe9b0', '#ffd9c7'],
  ['#1f6fb2', '#ffffff', '#cfe6fa'],
  ['#2f7d55', '#fdf6d8', '#cdebd8'],
  ['#7b4a2d', '#ffe2b0', '#e9cda9'],
  ['#f0b429', '#7a2417', '#8d4a1f'],
  ['#f6f3ec', '#2c5d8a', '#7b8794'],
  ['#30343d', '#ffd37a', '#b9bdc7'],
  ['#d45d79', '#fff7f2', '#ffdbe2'],
]
const awnings = [
  ['#d9534a', '#fff5ea'],
  ['#3f8a68', '#f5f6ea'],
  ['#3d7db8', '#f3f7fa'],
  ['#e0a030', '#fff8e8'],
] as const

export function shop({ chance, name }: Scene): Stroke[] {
  const wall = chance.one(['#e8ddcb', '#dcd9d2', '#d8c3ae', '#cfd8da', '#e6d3c2', '#d9dccb'])
  const frame = chance.one(['#6c7680', '#8d6b4d', '#49535c', '#a9b2b8'])
  const door = chance.whole(0, 2)
  // The whole name is tested, including a part in brackets that the sign later drops. The last
  // pattern in the table matches any text, so find has a result for every name and the assertion
  // holds.
  const [, inside] = interiors.find(([trade]) => trade.test(name))!
  return [
    ...upstairs(wall, chance),
    rect(30, 236, 740, 262, '#fbeed2'),
    rect(30, 236, 740, 60, '#fff8e6'),
    rect(30, 470, 740, 28, '#d8c5a8'),
    ...inside(chance),
    ...times(3, (i) => (i === door ? entrance(30 + i * 247) : pane(30 + i * 247))).flat(),
    ...times(3, (i) =>
      rect(30 + i * 247, 236, 247, 262, 'none', { stroke: frame, 'stroke-width': 9 }),
    ),
    ...sign(name.replace(/（.*/, ''), chance),
    ...(chance.chance(0.45) ? awning(chance) : []),
    rect(-50, 498, 900, 12, shade(wall, -0.28)),
    ...pavement(510, chance.one(['#cfcac2', '#c4c6c6', '#d3c4b4'])),
    ...outside(door, inside === goods, chance),
  ]
}

function upstairs(wall: string, chance: Dice): Stroke[] {
  const joints = times(11, (i) => `M-50 ${-40 + i * 16}H850`).join('')
  const strokes = [rect(-50, -50, 900, 700, wall), line(joints, shade(wall, -0.05), 1.5)]
  // Windows are 190 wide and 260 apart, which leaves a gap of 70. The optional box at x + 196 is
  // 56 wide and so fits between two windows: after the first it spans 236 to 292, and the next
  // window starts at 300.
  for (const x of [40, 300, 560]) {
    strokes.push(
      rect(x, -50, 190, 128, shade(wall, 0.35)),
      rect(x + 8, -50, 174, 120, '#9fbccb'),
      rect(x + 92, -50, 6, 120, '#eef1f1'),
      path(`M${x + 20} 70L${x + 64}-50h28L${x + 48} 70Z`, '#fff', { opacity: 0.22 }),
    )
    if (chance.chance(0.5)) {
      strokes.push(rect(x + 196, 18, 56, 44, '#eceeed', { rx: 3 }))
      strokes.push(oval(x + 217, 40, 16, 16, '#c6cccd'), oval(x + 217, 40, 5, 5, '#eceeed'))
    }
  }
  return strokes
}

const wares = [
  '#e07a5f',
  '#f2cc8f',
  '#81b29a',
  '#7aa6c9',
  '#d9a5b3',
  '#e9c46a',
  '#9db17c',
  '#c98b6b',
]
const remedies = ['#f4f4ee', '#cfe3ea', '#dfeee2', '#a9cfc0', '#e9e2cf', '#b8d2e0']

function shelves(x: number, width: number, rows: number, goods: string[], chance: Dice): Stroke[] {
  return times(rows, (row) => {
    const foot = 326 + row * 46
    const strokes = [rect(x, foot, width, 4, '#c8b79f')]
    // Goods are set side by side until less than 22 is left. With a width of at most 20, the last
    // one still ends on the board. A height of up to 34 stays below the shelf above, since shelves
    // are 46 apart and 4 thick.
    for (let at = x + 6; at < x + width - 22;) {
      const [w, h] = [chance.between(9, 20), chance.between(18, 34)]
      strokes.push(rect(at, foot - h, w, h, chance.one(goods), { rx: 2 }))
      at += w + 2
    }
    return strokes
  }).flat()
}

/**
 * Returns a painter rather than strokes, so that a table entry can fix the colours now and take
 * its chance later.
 */
const stock = (goods: string[]) => (chance: Dice) => [
  ...shelves(44, 210, 4, goods, chance),
  ...shelves(286, 120, 3, goods, chance),
  ...shelves(560, 196, 4, goods, chance),
]

/**
 * Here x is the middle of the table, with a stool on either side. It is passed straight to
 * flatMap, which also hands over an index, so a second parameter would receive that index.
 */
const table = (x: number): Stroke[] => [
  path(`M${x - 44} 432h88v7h-88zM${x - 4} 438h8v46h-8z`, '#b98a5c'),
  path(
    `M${x - 72} 452h26v6h-26zM${x + 46} 452h26v6h-26zM${x - 68} 456h4v28h-4zM${x + 64} 456h4v28h-4z`,
    '#9d5a45',
  ),
  rect(x - 12, 420, 7, 12, '#8fb58a'),
  rect(x, 423, 10, 9, '#f5f1e8'),
]

function dining(chance: Dice): Stroke[] {
  const lamp = chance.one(['#d96b4a', '#4f8a7a', '#d9a13f'])
  const menu = (x: number) => [
    rect(x, 306, 96, 66, '#8f3a2e', { rx: 3 }),
    line(`M${x + 12} 322h50M${x + 12} 338h62M${x + 12} 354h42`, '#f6dfae', 4),
  ]
  return [
    ...menu(190),
    ...menu(574),
    ...[110, 300, 480, 690].flatMap((x) => [
      line(`M${x} 236V276`, '#6b5a4a', 2),
      path(`M${x - 20} 294c2-26 38-26 40 0Z`, lamp),
    ]),
    ...[140, 330, 520, 670].filter(() => chance.chance(0.85)).flatMap(table),
  ]
}

function salon(chance: Dice): Stroke[] {
  const seat = chance.one(['#8a4f4f', '#4d6b82', '#5f5a6e'])
  // A rounded mirror with its seat, five times over; the seat colour is picked once outside the
  // loop so that they match.
  return [70, 190, 330, 580, 690].flatMap((x) => [
    rect(x - 30, 294, 74, 104, '#c3a06f', { rx: 30 }),
    rect(x - 25, 299, 64, 94, '#d7e7ec', { rx: 26 }),
    rect(x - 20, 414, 54, 44, seat, { rx: 10 }),
    rect(x + 2, 456, 9, 28, '#6f7478'),
  ])
}

/** A reception with a clock and a row of doors or screens behind it. */
function reception(chance: Dice): Stroke[] {
  const wood = chance.one(['#9a7048', '#6f8791', '#8a5a4a'])
  return [
    ...[80, 210, 560, 680].map((x) => rect(x - 34, 316, 76, 54, '#5b7686', { rx: 4 })),
    oval(398, 326, 25, 25, '#fffdf6', { stroke: wood, 'stroke-width': 5 }),
    line('M398 326V310M398 326l10 6', '#444', 3),
    rect(250, 404, 300, 82, wood),
    rect(240, 396, 320, 12, shade(wood, 0.25)),
    rect(300, 372, 44, 26, '#3c4248', { rx: 3 }),
    ...[60, 640].map((x) => rect(x, 430, 110, 40, '#b5766a', { rx: 10 })),
  ]
}

/**
 * Kept as one constant because shop compares the chosen painter with it to decide whether crates
 * may stand outside. A second call to stock(wares) would make a different function and that
 * comparison would fail.
 */
const goods = stock(wares)

/**
 * The first match wins, so the order ranks the trades: a name with both 餐 and 网 gets the dining
 * room, not the reception. 便利店 matches none of the four trades and falls through to the empty
 * pattern, which must stay last.
 */
const interiors: [RegExp, (chance: Dice) => Stroke[]][] = [
  [/[面粉饭鱼锅烤卤茶餐]|包子|抄手|汤|豆花/, dining],
  [/理发|美容|美发|足浴|浴室|养生/, salon],
  [/诊所|医|药|卫生/, stock(remedies)],
  [/宾馆|旅馆|招待所|客栈|酒店|网|电竞|歌|台球|棋牌|影|驿站|打印|照相|彩票/, reception],
  [/(?:)/, goods],
]

/**
 * Mostly transparent, so the room painted before it remains visible; the slanted band is a
 * reflection.
 */
const pane = (x: number): Stroke[] => [
  rect(x, 240, 244, 258, '#bfdbe6', { opacity: 0.26 }),
  path(`M${x + 30} 498l90-258h48l-90 258Z`, '#fff', { opacity: 0.26 }),
]

const entrance = (x: number): Stroke[] => [
  rect(x + 4, 240, 118, 258, '#54483c', { opacity: 0.22 }),
  rect(x + 122, 240, 118, 258, '#cfe3ea', { opacity: 0.4 }),
  rect(x + 134, 352, 7, 56, '#f1f3f3', { rx: 3 }),
  rect(x + 152, 300, 66, 24, '#d8402f', { rx: 3 }),
  words('欢迎光临', x + 185, 317, 14, '#fff'),
]

function sign(text: string, chance: Dice): Stroke[] {
  const [board, letters, small] = chance.one(boards)
  // Up to seven characters keep the full size of 78; beyond that the size shrinks, for example to
  // 600 / 12 = 50 for twelve. With the letter spacing of a tenth, twelve full-width characters
  // take about 660 of the board's 768. The baseline moves with the size to keep the name centred
  // in height.
  const size = Math.min(78, 600 / text.length)
  return [
    fade('board', shade(board, 0.1), shade(board, -0.08)),
    rect(10, 92, 780, 132, shade(board, -0.3), { rx: 4 }),
    rect(16, 96, 768, 120, 'url(#board)', { rx: 3 }),
    words(text, 400, 148 + size * 0.3, size, letters, { ...bold, 'letter-spacing': size * 0.1 }),
    words('诚信经营  欢迎惠顾', 400, 207, 16, small, { 'letter-spacing': 3 }),
    line('M70 92V74H96M730 92V74H704', '#6b7076', 4),
    path('M88 70h16l5 12H83zM696 70h16l5 12h-26z', '#6b7076'),
    rect(10, 224, 780, 14, '#2a2a2a', { opacity: 0.16 }),
  ]
}

function awning(chance: Dice): Stroke[] {
  const colours = chance.one(awnings)
  // Twenty strips of 39 cover 780, the width of the sign. The index i % 2 is 0 or 1, so both
  // colours of the pair alternate and the lookup cannot miss.
  return [
    ...times(20, (i) => path(`M${10 + i * 39} 224h39l-2 38a18 12 0 0 1-37 0Z`, colours[i % 2]!)),
    rect(10, 270, 780, 16, '#2a2a2a', { opacity: 0.1 }),
  ]
}

/** What stands on the pavement; the door stays free. */
function outside(door: number, fruit: boolean, chance: Dice): Stroke[] {
  // These are functions so that a thing is built, and draws its own colours, only once it has been
  // picked for a place.
  const things = [
    (x: number) => (fruit ? crates(x, 476, chance) : plant(x + 40, 506, 0.8, '#5b7f95')),
    (x: number) => plant(x + 40, 506, 0.9, chance.one(['#b5694a', '#e8e4da', '#5b7f95'])),
    (x: number) =>
      scooter(x, 486, chance.one(['#c94f44', '#3f7cac', '#e6b13f', '#6aa07a', '#efefea'])),
    (x: number) =>
      rect(x, 432, 62, 92, '#3b4a43', { rx: 3 }) +
      words('今日', x + 31, 462, 18, '#f3e9c6') +
      words('特价', x + 31, 486, 18, '#ffd37a') +
      line(`M${x + 8} 524v16M${x + 54} 524v16`, '#7b5b3d', 5),
  ]
  // A place is turned into its bay of 247: 60 and 200 lie in bay 0, 430 in bay 1 and 610 in bay 2.
  // Places in the door's bay are dropped, and the others are filled with a chance of 0.62. Picks
  // are independent, so the same kind of thing can appear twice.
  return [60, 200, 430, 610]
    .filter((x) => Math.floor((x - 30) / 247) !== door && chance.chance(0.62))
    .map((x) => chance.one(things)(x))
}
