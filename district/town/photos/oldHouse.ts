// A low old house that is coming down, with the board that warns of it.
import type { Dice } from '../dice'
import {
  bold,
  line,
  path,
  pavement,
  put,
  rect,
  shade,
  shadow,
  sky,
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'
import { tree } from './things'

/**
 * Paints a two-storey house from back to front: sky, front wall, shaded side wall, roof, damage,
 * windows, door, ground, then the tree and the warning board. The helpers work in absolute
 * positions derived from left and top, so moving left moves the house and its board together. Only
 * the number plate comes from the scene's name; the other variation is drawn from chance.
 */
export function oldHouse(scene: Scene): Stroke[] {
  const { chance, name } = scene
  const wall = chance.one(['#d8cfbd', '#cfc4ad', '#d9d6cc', '#c9b79c'])
  const [left, top, width, foot] = [chance.between(110, 170), 190, 480, 500]
  // Window rows start at y 224 and 376. The filter below leaves out the middle window of the lower
  // row, because the door stands at left + 205.
  const storeys = [top + 34, top + 186]
  return [
    ...sky(scene),
    rect(left, top, width, foot - top, wall),
    path(`M${left + width} ${top}l70 22V492L${left + width} ${foot}Z`, shade(wall, -0.25)),
    ...roof(left, top, width),
    rect(left, top + 150, width, 10, shade(wall, -0.18)),
    ...fallenPlaster(left + chance.between(30, 150), top + chance.between(60, 110), chance),
    ...fallenPlaster(left + chance.between(290, 360), foot - 130, chance),
    ...storeys.flatMap((y, storey) =>
      [50, 210, 370]
        .filter((x) => !storey || x !== 210)
        .map((x) => shutters(left + x, y, chance.one(['#7c5a3f', '#5f7a6d', '#8a4d3a']))),
    ),
    crack(left + chance.between(150, 190), top + 4, chance),
    crack(left + chance.between(330, 350), top + 160, chance),
    put(left + 205, foot - 112, [
      rect(-6, -6, 92, 118, '#6b5240'),
      path('M0 0h39v112H0zM41 0h39v112H41z', '#8b6a4e'),
      rect(94, 8, 16 + 17 * plateOf(name).length, 28, '#2668b0', { rx: 3 }),
      words(plateOf(name), 102 + 8.5 * plateOf(name).length, 29, 18, '#fff', bold),
    ]),
    rect(-50, 492, 900, 40, '#9aa886'),
    ...pavement(526, '#c4bfb4'),
    tree(chance.between(20, 70), 522, chance.between(1, 1.3), '#7fae72'),
    warning(left + chance.between(10, 60), 428),
  ]
}

/**
 * Takes the first digits directly followed by 号, or 9号 if the name has none. The plate grows with
 * the text: 12号 has three characters, so it is 16 + 17 * 3 = 67 wide from 94, and its words sit at
 * 102 + 8.5 * 3 = 127.5, the middle.
 */
const plateOf = (name: string) => /\d+号/.exec(name)?.[0] ?? '9号'

function roof(left: number, top: number, width: number): Stroke[] {
  const [from, to] = [left - 26, left + width + 26]
  // Tile lines are 19.5 apart at the eaves but 16.5 at the ridge, so they lean inwards with the
  // roof's sloping ends. The count of 26 suits a width of 480: the last line starts at from +
  // 505.5 while the eaves end at from + 532. A wider house needs more lines.
  const rows = times(
    26,
    (i) => `M${from + 18 + i * 19.5} ${top}L${from + 62 + i * 16.5} ${top - 78}`,
  )
  return [
    path(`M${from} ${top + 8}L${from + 50} ${top - 82}H${to - 50}L${to} ${top + 8}Z`, '#5d6166'),
    line(rows.join(''), '#4a4e53', 3),
    rect(from + 44, top - 90, to - from - 88, 12, '#474b50', { rx: 3 }),
    // Some tiles are gone.
    path(`M${left + 300} ${top - 40}l40-12 26 20-18 22-46 2z`, '#37332f'),
  ]
}

function shutters(x: number, y: number, wood: string): Stroke {
  // The two leaves are 30 wide with a gap of 4 between them, through which the dark pane shows.
  return put(x, y, [
    rect(-5, -5, 74, 94, shade(wood, -0.25)),
    rect(0, 0, 64, 84, '#3f4a50'),
    path('M0 0h30v84H0zM34 0h30v84H34z', wood),
    line(
      times(7, (i) => `M4 ${10 + i * 11}h22M38 ${10 + i * 11}h22`).join(''),
      shade(wood, -0.18),
      2,
    ),
  ])
}

/** Where the plaster has come off, the bricks show. */
function fallenPlaster(x: number, y: number, chance: Dice): Stroke[] {
  const rows = times(5, (row) => `M${x + 8} ${y + 6 + row * 13}h${chance.between(50, 84)}`)
  return [
    path(`M${x} ${y}l34-14 40 8 26 22-8 40-44 16-42-10z`, '#a9664c'),
    line(rows.join(''), '#c99a80', 2.5),
  ]
}

function crack(x: number, y: number, chance: Dice): Stroke {
  // Seven relative steps go 14 to 22 down and wander to either side, so a crack is 98 to 154 tall.
  const steps = times(7, () => `l${chance.between(-16, 18)} ${chance.between(14, 22)}`)
  return line(`M${x} ${y}${steps.join('')}`, '#4d443b', 4)
}

/**
 * The legs come before the board, which hides their upper ends. At its furthest right the board
 * ends at left + 60 + 140 = left + 200, just short of the door leaves at left + 205.
 */
const warning = (x: number, y: number): Stroke =>
  put(x, y, [
    shadow(66, 128, 84, 9),
    line('M14 126L30 0M118 126L102 0', '#8d949a', 7),
    rect(-8, -36, 148, 96, '#f2c230', { rx: 6 }),
    rect(-1, -29, 134, 82, 'none', { rx: 4, stroke: '#2f3338', 'stroke-width': 4 }),
    words('危房', 66, 10, 38, '#2f3338', bold),
    words('请勿靠近', 66, 41, 24, '#b3261e', bold),
  ])
