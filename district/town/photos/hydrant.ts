// A fire hydrant on the pavement.
import {
  bold,
  fade,
  line,
  oval,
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
import { plant, scooter } from './things'

/**
 * Paints a red hydrant before a brick wall, with a sign on one side and a scooter or potted plant
 * for company. Strokes are returned from back to front, so later ones cover earlier ones. The
 * hydrant's x steers the rest: the sign starts 250 to its left or 170 to its right, and the
 * scooter or plant goes left when x is above 390, otherwise right, which keeps it clear of the
 * hydrant.
 */
export function hydrant(scene: Scene): Stroke[] {
  const { chance } = scene
  const red = chance.one(['#d2372c', '#c8322a', '#dd4a34'])
  const wall = chance.one(['#d9cbb8', '#c9d0d1', '#b9744f', '#d5d8cc'])
  const x = chance.between(300, 480)
  const sign = chance.chance(0.5) ? x - 250 : x + 170
  // Nine courses 30 apart, from y 196 down to 436, with upright joints rising from each line to
  // the one above. Odd rows start 40 further left, about half the 82 pitch, so the uprights are
  // staggered.
  const bricks = times(9, (row) => {
    const y = 196 + row * 30
    return `M-50 ${y}H850` + times(12, (i) => `M${(row % 2 ? -20 : 20) + i * 82} ${y}v-30`).join('')
  })
  return [
    ...sky(scene),
    ...times(12, (i) =>
      oval(
        -30 + i * 76,
        chance.between(118, 150),
        66,
        chance.between(50, 80),
        chance.one(['#7ba876', '#8fb981', '#6c9c6d']),
      ),
    ),
    rect(-50, 160, 900, 300, wall),
    rect(-50, 150, 900, 18, shade(wall, -0.15)),
    line(bricks.join(''), shade(wall, -0.1), 2),
    ...pavement(452, chance.one(['#c9c5bd', '#bfc3c4', '#cdb9a6'])),
    rect(sign, 222, 118, 78, '#d23b30', { rx: 5 }),
    rect(sign + 5, 227, 108, 68, 'none', { rx: 3, stroke: '#fff', 'stroke-width': 2 }),
    words('消火栓', sign + 59, 258, 24, '#fff', bold),
    words('禁止占用', sign + 59, 283, 16, '#fff'),
    put(x, 540, body(red), chance.between(1, 1.2)),
    chance.chance(0.45)
      ? scooter(x > 390 ? 40 : 610, 490, chance.one(['#3f7cac', '#e6b13f', '#efefea']))
      : plant(x > 390 ? 130 : 690, 512, 1.3, '#b5694a'),
  ]
}

/**
 * Drawn around the middle of its foot, so the y given to put is the ground line. The fade defines
 * the gradient that barrel and dome fetch by the id iron, so the id must match in all three
 * places.
 */
const body = (red: string): Stroke[] => [
  fade('iron', shade(red, 0.08), shade(red, -0.14), true),
  shadow(0, 6, 130, 20),
  rect(-62, -24, 124, 26, shade(red, -0.25), { rx: 6 }),
  rect(-42, -236, 84, 216, 'url(#iron)', { rx: 8 }),
  path('M-48-232C-48-290 48-290 48-232Z', 'url(#iron)'),
  rect(-54, -240, 108, 16, shade(red, -0.18), { rx: 6 }),
  rect(-13, -296, 26, 22, shade(red, -0.2), { rx: 4 }),
  // The two outlets with their caps.
  rect(-96, -186, 58, 50, shade(red, -0.06), { rx: 6 }),
  rect(38, -186, 58, 50, shade(red, -0.14), { rx: 6 }),
  rect(-108, -194, 20, 66, '#d8dcdd', { rx: 5 }),
  rect(88, -194, 20, 66, '#c3c9cb', { rx: 5 }),
  rect(-112, -172, 8, 22, '#aab1b4', { rx: 3 }),
  rect(104, -172, 8, 22, '#9aa2a5', { rx: 3 }),
  oval(0, -120, 30, 30, shade(red, -0.2)),
  oval(0, -120, 23, 23, '#dfe3e3'),
  oval(0, -120, 9, 9, '#9fa7aa'),
  rect(-42, -66, 84, 12, '#f6f2e8', { opacity: 0.9 }),
  line('M-30-226V-30', '#fff', 7, { opacity: 0.25 }),
]
