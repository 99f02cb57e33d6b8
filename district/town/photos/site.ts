// A building site with its crane, nets and hoarding.
import type { Dice } from '../dice'
import {
  bold,
  line,
  path,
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
import { helmets, worker } from './things'

/**
 * Paints an unfinished building with a crane, then a hoarding across the picture, and in front of
 * it sand, bricks and a worker. The building and the crane share left, so they move as a pair.
 * Their lower ends run to about y 430 or beyond, where the hoarding, painted later, hides them. A
 * slogan from this list goes on the banner that hangs on the net.
 */
const slogans = ['安全生产  人人有责', '质量第一  安全至上', '高高兴兴上班  平平安安回家']

export function site(scene: Scene): Stroke[] {
  const { chance } = scene
  const left = chance.between(70, 330)
  const heap = chance.between(60, 220)
  // The crane stands on the roomier side with its arm over the building. At left 200 it is flipped
  // and stands at 670, its short end reaching 790; at left 210 it stands at 120, its short end
  // reaching 0.
  const mirrored = left <= 200
  return [
    ...sky(scene),
    ...shell(left, chance),
    put(mirrored ? left + 470 : left - 90, 0, crane(chance), 1, mirrored),
    rect(-50, 430, 900, 74, '#3f79ad'),
    rect(-50, 426, 900, 9, '#2f5f8b'),
    line(times(9, (i) => `M${-28 + i * 110} 432v72`).join(''), '#326695', 5),
    rect(-50, 480, 900, 10, '#f4f6f7'),
    words('文明施工', 180, 467, 28, '#fff', { ...bold, 'letter-spacing': 10 }),
    words('注意安全', 620, 467, 28, '#fff', { ...bold, 'letter-spacing': 10 }),
    rect(-50, 504, 900, 200, '#cbb598'),
    path('M-50 534C160 514 300 554 480 530S760 550 850 528V700H-50Z', '#bfa887'),
    put(heap, 570, [
      shadow(90, 0, 150, 14),
      path('M-40 0C30-46 60-86 96-86S180-30 226 0Z', '#dcc39b'),
      path('M96-86C130-81 180-30 226 0H120Z', '#c9ad82'),
    ]),
    ...times(5, (i) =>
      rect(520, 558 - i * 13, 168 - i * 12, 11, i % 2 ? '#b5603f' : '#a65536', { rx: 2 }),
    ),
    worker(chance.between(440, 490), 474, chance.one(helmets)),
  ]
}

/** The bare floors, the lower ones behind their net. */
function shell(left: number, chance: Dice): Stroke[] {
  const net = chance.one(['#5fa37c', '#5b9fae', '#7ba85c'])
  const floors = chance.whole(5, 7)
  const top = 430 - floors * 58
  // The net covers whole floors of 58, at least two and at most all but the top one. With five
  // floors the top is at 140 and a net of four starts at 198. Two floors give 116 of height,
  // enough for the banner, which ends 66 below the net's upper edge.
  const netTop = 430 - chance.whole(2, floors - 1) * 58
  // Six columns of width 18 fill the 380 exactly: 5 * 72.4 + 18 = 380.
  const column = (i: number) => left + i * 72.4
  // Three rods rise from each column: i / 3 rounded down picks the column and i % 3 the place in
  // it, so rod 7 is the second one on column 2.
  const rods = times(
    18,
    (i) => `M${column(Math.floor(i / 3)) + 3 + (i % 3) * 6} ${top}v-${chance.between(20, 34)}`,
  )
  const poles = times(9, (i) => `M${left - 22 + i * 53} ${top + 8}V432`)
  const seams = times(
    Math.floor((430 - netTop) / 29),
    (i) => `M${left - 22} ${netTop + i * 29}h424`,
  )
  return [
    ...times(floors, (floor) => {
      // Floors are counted from the ground up, so floor 0 starts at 372 and the last one at top.
      const y = 430 - (floor + 1) * 58
      return [
        rect(left, y, 380, 58, '#5f6366'),
        path(times(6, (i) => `M${column(i)} ${y + 8}h18v50h-18z`).join(''), '#b9b8b2'),
        rect(left - 8, y - 2, 396, 13, '#c9c7c0'),
      ]
    }).flat(),
    line(rods.join(''), '#a06a48', 2),
    rect(left - 22, netTop, 424, 430 - netTop, net, { opacity: 0.82 }),
    line(poles.join(''), '#6f7479', 3),
    line(seams.join(''), shade(net, -0.2), 2),
    rect(left + 30, netTop + 26, 320, 40, '#c93a30'),
    words(chance.one(slogans), left + 190, netTop + 54, 23, '#fff', bold),
  ]
}

function crane(chance: Dice): Stroke[] {
  const colour = chance.one(['#e9b432', '#e58b2f', '#d9534a'])
  // Fifteen crossed braces of 26 run from y 60 to 450, slightly past the mast's end at 440; the
  // hoarding covers both ends.
  const mast = times(15, (i) => `M-9 ${60 + i * 26}l18 26m0-26l-18 26`)
  const arm = times(16, (i) => `M${20 + i * 24} 58l12-16l12 16`)
  return [
    line('M-9 50V440M9 50V440', colour, 5),
    line(mast.join('') + arm.join(''), colour, 2.5),
    line('M-110 58H420M0 42H420', colour, 4),
    line('M0 10L-104 56M0 10L260 44', shade(colour, -0.2), 2.5),
    line('M0 6V50', colour, 6),
    rect(-120, 58, 46, 34, '#8c9194'),
    rect(10, 62, 28, 34, '#e8ecec', { rx: 3 }),
    rect(14, 66, 20, 16, '#7d99a6'),
    line(`M250 58v${chance.between(60, 110)}`, '#50565b', 2.5),
  ]
}
