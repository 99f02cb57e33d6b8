// Things that stand about in the drawn photos, each drawn around its own corner.
import type { Dice } from '../dice'
import {
  bold,
  line,
  oval,
  path,
  put,
  rect,
  shade,
  shadow,
  times,
  words,
  type Stroke,
} from './brush'

/**
 * Builds the vehicles, plants, furniture and people that the scenes place with an x, a y and often
 * a colour. Shapes use local coordinates and put moves them into position, so a scene must know
 * how far a thing's foot lies below its origin to stand it on the ground. Some also pass a size on
 * to put. Wheels are placed by their centre and come as two strokes, which callers spread into
 * their own list.
 */
const wheel = (x: number, y: number, size: number) => [
  oval(x, y, size, size, '#33383f'),
  oval(x, y, size * 0.48, size * 0.48, '#b4bac0'),
]

/**
 * The tyres end 75 below the origin, so a y of 490 puts them on the ground at 565. The lamp is on
 * the right, so it faces that way.
 */
export const scooter = (x: number, y: number, colour: string): Stroke =>
  put(x, y, [
    shadow(62, 74, 82, 10),
    ...wheel(12, 58, 17),
    ...wheel(112, 58, 17),
    path(
      'M0 44C4 30 26 30 34 44L44 54H82L88 26C98 24 118 30 128 44L116 46C104 38 98 46 94 62H40C34 50 24 42 0 44Z',
      colour,
    ),
    path('M14 22H66C72 22 72 32 66 32H20C12 32 8 22 14 22Z', '#33383f'),
    line('M90 30L80-8M70-10L92-6', '#4a5058', 5),
    oval(86, 6, 6, 7, '#fff4c9'),
  ])

export const bicycle = (x: number, y: number, colour: string): Stroke => {
  const tyre = { stroke: '#3a3f45', 'stroke-width': 7 }
  // Spokes fit a wheel of radius 48 around y 92. The diagonals reach 34 each way, since 48 divided
  // by the root of 2 is about 33.9, so they end at the rim.
  const spokes = (cx: number) => `M${cx} 44V140M${cx - 48} 92h96M${cx - 34} 58l68 68m0-68l-68 68`
  return put(x, y, [
    shadow(130, 142, 160, 10),
    oval(52, 92, 48, 48, 'none', tyre),
    oval(212, 92, 48, 48, 'none', tyre),
    line(spokes(52) + spokes(212), '#a9afb3', 1.5),
    line('M52 92L92 20H182L212 92M92 20L130 96H52M130 96L182 20L174-8H206', colour, 8),
    line('M92 20L84 2', '#5b6167', 7),
    path('M58-6h48c6 0 6 12-2 12H70C60 6 54-6 58-6Z', '#33373d'),
    oval(130, 96, 14, 14, '#80878c'),
    path('M176-4h52l-6 36h-40z', '#9aa3a8', { opacity: 0.85 }),
  ])
}

/**
 * The body faces right, with the pale front lamp at 172 and the red rear one at 0. The wheels come
 * last and cover the lower edge of the body.
 */
export const car = (x: number, y: number, colour: string): Stroke =>
  put(x, y, [
    shadow(90, 62, 112, 12),
    path('M0 42C0 26 12 22 30 20L52 0H116L146 22C168 24 180 28 182 44V56H0Z', colour),
    path('M38 21L56 5H82V21ZM88 5H113L134 21H88Z', '#6d8796'),
    rect(0, 40, 182, 5, shade(colour, -0.12)),
    rect(172, 32, 10, 8, '#fff2c4', { rx: 2 }),
    rect(0, 32, 8, 9, '#c9403a', { rx: 2 }),
    ...wheel(42, 56, 17),
    ...wheel(144, 56, 17),
  ])

export function plant(x: number, y: number, size: number, pot: string): Stroke {
  // The keys are angles in degrees. One leaf shape, with its base at the origin, is turned by each
  // of them, so the leaves fan out from a single point in the pot.
  const leaves = {
    '-52': '#5d9a62',
    '48': '#6dab6d',
    '-24': '#79b777',
    '24': '#5d9a62',
    '0': '#84c082',
  }
  // The origin is at the base of the leaves, not at the ground: the pot ends 34 lower, times the
  // size.
  return put(
    x,
    y,
    [
      shadow(0, 34, 34, 7),
      ...Object.entries(leaves).map(([turn, colour]) =>
        path('M0 0C-16-26-10-58 0-74C10-58 16-26 0 0Z', colour, { transform: `rotate(${turn})` }),
      ),
      path('M-21-4H21L15 34H-15Z', pot),
      rect(-24, -8, 48, 9, shade(pot, -0.12), { rx: 2 }),
    ],
    size,
  )
}

/**
 * The origin is at the foot of the trunk, so y is the ground itself. The crown is built from
 * overlapping ovals with the lightest on top.
 */
export const tree = (x: number, y: number, size: number, colour: string): Stroke =>
  put(
    x,
    y,
    [
      shadow(0, 2, 62, 9),
      path('M-7 0L-4-92H4L7 0Z', '#8d7763'),
      line('M0-60L-22-96M0-70L20-104', '#8d7763', 5),
      oval(-34, -118, 42, 36, shade(colour, -0.1)),
      oval(34, -122, 42, 38, shade(colour, -0.05)),
      oval(0, -150, 50, 42, colour),
      oval(-14, -162, 26, 18, shade(colour, 0.15)),
    ],
    size,
  )

/**
 * The origin is near the chin, with the shoes ending 93 below it, so a y of 474 stands the worker
 * at 567. The helmet comes after the head to cover its upper half, and its brim is a darker shade
 * of the same colour.
 */
export const worker = (x: number, y: number, helmet: string, size = 1): Stroke =>
  put(
    x,
    y,
    [
      shadow(0, 92, 34, 7),
      rect(-13, 48, 11, 42, '#3f5068'),
      rect(2, 48, 11, 42, '#36465c'),
      rect(-15, 86, 15, 7, '#2d2f33', { rx: 2 }),
      rect(2, 86, 15, 7, '#2d2f33', { rx: 2 }),
      path('M-17 8H17L15 52H-15Z', '#f08a35'),
      path('M-16 26h32v6h-32zM-10 8h5v42h-5zM5 8h5v42H5z', '#f6f3c9'),
      line('M-16 12L-25 42M16 12L25 40', '#e27d2b', 9),
      oval(-25, 45, 5, 5, '#e3b592'),
      oval(25, 43, 5, 5, '#e3b592'),
      oval(0, -5, 11, 12, '#e8bd9b'),
      path('M-15-8C-14-26 14-26 15-8Z', helmet),
      rect(-17, -10, 34, 4, shade(helmet, -0.12), { rx: 2 }),
    ],
    size,
  )

/**
 * Colours for the worker's helmet argument; the building site picks one of them.
 */
export const helmets = ['#f2c230', '#f4f4f0', '#3f83c4', '#e04f3c']

/**
 * The origin is the upper left corner, so the carton stands at y + height. Lid, tape and label are
 * fractions of the width and height and keep their proportions in a box of any size.
 */
export const carton = (
  x: number,
  y: number,
  width: number,
  height: number,
  colour = '#c99c68',
): Stroke =>
  put(x, y, [
    rect(0, 0, width, height, colour, { rx: 2 }),
    rect(0, 0, width, height * 0.16, shade(colour, -0.1)),
    rect(width * 0.42, 0, width * 0.14, height * 0.42, '#e8d7b5'),
    rect(width * 0.12, height * 0.62, width * 0.3, height * 0.2, shade(colour, 0.3)),
  ])

/**
 * Has a fixed size and stands 120 below its origin.
 */
export const sack = (x: number, y: number): Stroke =>
  put(x, y, [
    path('M0 120C-6 70 8 34 30 26H84C112 34 120 76 112 120Z', '#e2dccb'),
    path('M30 26L40 8H74L84 26Z', '#d2cab5'),
    line('M30 28H84', '#b5473c', 5),
    words('大米', 56, 88, 26, '#b5473c', bold),
  ])

/**
 * The wheels end 172 below the origin, and the frame is painted first so that the body hides where
 * its bars cross.
 */
export const pram = (x: number, y: number): Stroke =>
  put(x, y, [
    shadow(92, 172, 110, 9),
    ...wheel(34, 150, 22),
    ...wheel(150, 150, 22),
    line('M34 150L140 70M150 150L70 70M150 78L196 30H214', '#7b858c', 7),
    path('M22 58H166C164 102 130 116 94 116S26 102 22 58Z', '#4f6f9a'),
    path('M22 58C26 4 92-8 104-4L94 58Z', '#6f8dbb'),
  ])

/**
 * The legs end 168 below the origin; seat and back are painted over them.
 */
export const chair = (x: number, y: number): Stroke =>
  put(x, y, [
    path('M6 0h10v168H6zM92 0h10v168H92z', '#8a5f3d'),
    rect(6, 6, 96, 16, '#a97850', { rx: 3 }),
    rect(6, 38, 96, 12, '#a97850', { rx: 3 }),
    rect(16, 66, 78, 22, '#5f86a0', { rx: 5 }),
    rect(0, 88, 110, 15, '#bd8a5d', { rx: 4 }),
  ])

export const shoeRack = (x: number, y: number, chance: Dice): Stroke =>
  put(x, y, [
    rect(0, 0, 148, 188, '#9b7350', { rx: 3 }),
    rect(8, 8, 132, 172, '#6f5138'),
    ...times(16, (i) => {
      const colour = chance.one(['#e6e2da', '#30343a', '#b5503f', '#4c7da3', '#e0b04a'])
      // Four shoes go on each of four boards: i % 4 is the column and i >> 2 the row. Shoe 6 is in
      // column 2 of row 1, so it starts at x 78 and y 89, the upper edge of that board.
      return path(`M${14 + (i % 4) * 32} ${46 + (i >> 2) * 43}v-13h9l15 7v6z`, colour)
    }),
    ...times(4, (i) => rect(8, 46 + i * 43, 132, 5, '#b58a62')),
  ])

export function crates(x: number, y: number, chance: Dice): Stroke {
  const crate = (left: number) => {
    const fruit = chance.one(['#e2703a', '#d8453b', '#8ab04f', '#f0c23c', '#9a5c8f'])
    return [
      ...times(12, (i) => {
        // Two rows of six: fruit 8 is in column 2 of row 1, at left + 29 and y 5. The crate is
        // painted afterwards, so its front hides the bottom of the lower row and the fruit seems
        // to lie inside.
        const [column, row] = [i % 6, Math.floor(i / 6)]
        return oval(
          left + 9 + column * 10,
          12 - row * 7,
          6.5,
          6.5,
          i % 2 ? fruit : shade(fruit, 0.12),
        )
      }),
      rect(left, 14, 62, 42, '#c79a63', { rx: 2 }),
      path(`M${left} 26h62v4h-62zM${left} 42h62v4h-62z`, '#a87d4a'),
    ]
  }
  // The second crate starts at 66, which leaves 4 beside the first one's width of 62. Each call of
  // crate picks its own fruit colour, so the two may differ.
  return put(x, y, [shadow(64, 58, 84, 10), ...crate(0), ...crate(66)])
}
