// A stairwell that is blocked by things.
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
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'
import { bicycle, carton, chair, pram, sack, shoeRack } from './things'

/**
 * Paints a flight of stairs seen from below, with a window at its head and bulky things on the
 * floor at both sides. Wall, window and light come first, then steps, floor, banister and floor
 * number, and the clutter last. The mirrored flag moves the banister to the left and the number to
 * the right, so the two stay on opposite sides.
 */
export function stairwell({ chance }: Scene): Stroke[] {
  const dado = chance.one(['#8fb3a0', '#7fa3bd', '#b9a58a', '#9aa8ae', '#a5b58c'])
  const plaster = chance.one(['#efeade', '#e9ebe8', '#f1e6d8'])
  const stone = chance.one(['#b9b5ac', '#a9acad', '#c3b5a2'])
  const rail = chance.one(['#8c4a34', '#5f6b73', '#7a5a3c'])
  const mirrored = chance.chance(0.5)

  const steps = times(11, (i) => {
    // Nearness runs from 3/13 at the top to 1 at the bottom, and the powers make steps widen and
    // spread faster as they come closer: the last is 510 wide at y 490. Far steps are painted
    // first, so nearer ones overlap them.
    const near = (i + 3) / 13
    const [width, y] = [210 + 300 * near ** 1.5, 150 + 340 * near ** 1.35]
    return [
      rect(400 - width / 2, y, width, 18 + 26 * near, shade(stone, -0.16)),
      rect(400 - width / 2, y - 8 * near, width, 10 * near + 3, shade(stone, 0.14)),
    ]
  })
  // Posts move 21 left and 49 up at a time and shrink from 120 to 57, so that their tops follow
  // the handrail's slope.
  const posts = times(8, (i) => `M${652 - 21 * i} ${520 - 49 * i}v${-120 + 9 * i}`)
  // Groups are functions, so only the picked one is built and draws from chance. Each y is chosen
  // so that the thing's foot lands near 565: the first carton is 446 + 116 = 562, and the second
  // ends at 446, resting on it.
  const left = [
    () => [
      carton(90, 446, 132, 116),
      carton(104, 364, 104, 82, '#b98a58'),
      carton(222, 486, 96, 78, '#d2aa78'),
    ],
    () => [shoeRack(64, 376, chance), carton(222, 482, 92, 84, '#d2aa78')],
    () => [chair(90, 396), carton(212, 462, 112, 102)],
    () => [sack(80, 446), carton(206, 476, 90, 90)],
  ]
  const right = [
    () => [bicycle(450, 424, chance.one(['#c94f44', '#3c7fae', '#4f9a72', '#e0a935']))],
    () => [pram(520, 398)],
    () => [sack(500, 446), carton(618, 432, 110, 134)],
    () => [chair(520, 396), sack(640, 446)],
  ]
  return [
    fade('pane', '#cfe6f2', '#f7fbfb'),
    rect(-50, -50, 900, 700, plaster),
    rect(-50, 230, 900, 400, dado),
    rect(-50, 226, 900, 7, shade(dado, -0.2)),
    rect(296, -12, 208, 150, shade(plaster, -0.14)),
    rect(306, -2, 188, 130, 'url(#pane)'),
    line('M400-2V128M306 62H494', '#f7f5ef', 7),
    path('M306 138H494L620 400H250Z', '#fffbe6', { opacity: 0.22 }),
    ...steps.flat(),
    rect(-50, 526, 900, 140, shade(stone, -0.04)),
    rect(-50, 526, 900, 5, shade(stone, -0.2)),
    put(
      mirrored ? 800 : 0,
      0,
      [
        line(posts.join(''), '#59646b', 5),
        line('M654 398L506 110', rail, 15),
        line('M654 394L506 107', shade(rail, 0.25), 4),
      ],
      1,
      mirrored,
    ),
    oval(mirrored ? 682 : 118, 118, 46, 46, '#d6483c'),
    words(`${chance.whole(2, 6)}楼`, mirrored ? 682 : 118, 132, 36, '#fff', bold),
    shadow(220, 570, 210, 20),
    ...chance.one(left)(),
    shadow(620, 570, 180, 18),
    ...chance.one(right)(),
  ]
}
