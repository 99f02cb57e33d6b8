// Photos taken outdoors: shop fronts, apartment blocks, hydrants and building sites.
import type { Dice } from './dice'
import {
  fade,
  group,
  lights,
  line,
  oval,
  path,
  poly,
  rect,
  shade,
  shadow,
  words,
  type Scene,
  type Stroke,
} from './brush'

/** Paving towards the viewer. */
function pavement(top: number, colour: string): Stroke[] {
  // Every stroke helper returns its paint in order, back to front, so the slab comes first and the
  // joints lie over it. The rectangle runs from `top` to 700 and 50 past either side of an
  // 800-wide scene.
  const strokes = [
    rect(-50, top, 900, 700 - top, colour),
    rect(-50, top, 900, 7, shade(colour, -0.16)),
  ]
  // The gaps between cross joints widen towards the viewer, which gives the depth. With `top` at
  // 510 the joints fall at 525.6, 551.6 and 590.6, leaving gaps of 15.6, 26 and 39.
  for (const y of [0.12, 0.32, 0.62])
    strokes.push(line(`M-50 ${top + (640 - top) * y}H850`, shade(colour, -0.09), 2))
  // Long joints fan out from x 400: they stand 74 apart at the far edge and 128 apart at y 660. At
  // `x` = -9 the joint starts at -266, so the fan covers the whole width.
  for (let x = -9; x <= 9; x++)
    strokes.push(line(`M${400 + x * 74} ${top + 7}L${400 + x * 128} 660`, shade(colour, -0.09), 2))
  return strokes
}

/**
 * Its origin is the upper left, not the ground: the wheels end at 58 + 17 = 75 below `y`. To stand
 * it on a ground line, subtract 75 from that line.
 */
function scooter(x: number, y: number, colour: string): Stroke {
  return group(
    [
      shadow(62, 74, 82, 10),
      oval(12, 58, 17, 17, '#3a3f47'),
      oval(12, 58, 8, 8, '#aab0b8'),
      oval(112, 58, 17, 17, '#3a3f47'),
      oval(112, 58, 8, 8, '#aab0b8'),
      path(
        'M0 44C4 30 26 30 34 44L44 54H82L88 26C98 24 118 30 128 44L116 46C104 38 98 46 94 62H40C34 50 24 42 0 44Z',
        colour,
      ),
      path('M14 22H66C72 22 72 32 66 32H20C12 32 8 22 14 22Z', '#33383f'),
      line('M90 30L80 -8M70 -10L92 -6', '#4a5058', 5),
      oval(86, 6, 6, 7, '#fff4c9'),
    ],
    { transform: `translate(${x} ${y})` },
  )
}

function plant(x: number, y: number, size: number, pot: string): Stroke {
  // A leaf grows upwards from the origin and is turned about that point, so all of them spring
  // from one spot. The pot is painted after them to hide where they meet.
  const leaf = (turn: number, colour: string) =>
    path('M0 0C-16 -26 -10 -58 0 -74C10 -58 16 -26 0 0Z', colour, { transform: `rotate(${turn})` })
  return group(
    [
      shadow(0, 34, 34, 7),
      leaf(-52, '#5d9a62'),
      leaf(48, '#6dab6d'),
      leaf(-24, '#79b777'),
      leaf(24, '#5d9a62'),
      leaf(0, '#84c082'),
      path('M-21 -4H21L15 34H-15Z', pot),
      rect(-24, -8, 48, 9, shade(pot, -0.12), { rx: 2 }),
    ],
    { transform: `translate(${x} ${y}) scale(${size})` },
  )
}

/**
 * The origin is the foot of the trunk, and scaling happens about it, so a tree keeps its place on
 * the ground at any `size`. Lighter ovals come last, as the lit top of the crown.
 */
export function tree(x: number, y: number, size: number, colour: string): Stroke {
  return group(
    [
      shadow(0, 2, 62, 9),
      path('M-7 0L-4 -92H4L7 0Z', '#8d7763'),
      line('M0 -60L-22 -96M0 -70L20 -104', '#8d7763', 5),
      oval(-34, -118, 42, 36, shade(colour, -0.1)),
      oval(34, -122, 42, 38, shade(colour, -0.05)),
      oval(0, -150, 50, 42, colour),
      oval(-14, -162, 26, 18, shade(colour, 0.15)),
    ],
    { transform: `translate(${x} ${y}) scale(${size})` },
  )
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
  '#f4f1de',
]

/**
 * Fills a rack with rows 46 apart, each with its board 38 below the row's start. From 288 to 470
 * this gives four rows, at 288, 334, 380 and 426; a `bottom` of 430 gives three. No row starts in
 * the last 20 units.
 */
function shelves(x: number, width: number, top: number, bottom: number, chance: Dice): Stroke[] {
  const strokes: Stroke[] = []
  for (let y = top; y < bottom - 20; y += 46) {
    // The loop has no step of its own, because each ware moves `at` on by its own width plus a gap
    // of 2.
    for (let at = x + 6; at < x + width - 12;) {
      const [w, h] = [chance.between(9, 20), chance.between(18, 34)]
      // A ware that would come within 4 of the right end finishes the row. Its size has been drawn
      // by then, but not its colour.
      if (at + w > x + width - 4) break
      strokes.push(rect(at, y + 38 - h, w, h, chance.one(wares), { rx: 2 }))
      at += w + 2
    }
    strokes.push(rect(x, y + 38, width, 4, '#c8b79f'))
  }
  return strokes
}

/**
 * The origin is the middle of the table top. Legs and stools all end 48 below it, so a table at
 * `y` 440 stands at 488, on the shop's floor strip between 470 and 498.
 */
const tableSet = (x: number, y: number): Stroke =>
  group(
    [
      rect(-44, -4, 88, 7, '#c99b6d', { rx: 2 }),
      rect(-4, 2, 8, 46, '#9a7450'),
      rect(-70, 16, 24, 6, '#b4533f', { rx: 2 }),
      rect(-66, 20, 4, 28, '#7d5a40'),
      rect(46, 16, 24, 6, '#b4533f', { rx: 2 }),
      rect(62, 20, 4, 28, '#7d5a40'),
      rect(-12, -16, 7, 12, '#8fb58a'),
      rect(0, -13, 9, 9, '#e8e2d6'),
    ],
    { transform: `translate(${x} ${y})` },
  )

/**
 * A row is picked as a whole, so the letters and the small print keep colours that stand out on
 * their own board.
 */
const signs: [board: string, letters: string, small: string][] = [
  ['#b9352c', '#ffe9b0', '#ffd9c7'],
  ['#1f6fb2', '#ffffff', '#cfe6fa'],
  ['#2f7d55', '#fdf6d8', '#cdebd8'],
  ['#7b4a2d', '#ffe2b0', '#e9cda9'],
  ['#f0b429', '#7a2417', '#8d4a1f'],
  ['#f6f3ec', '#2c5d8a', '#7b8794'],
  ['#30343d', '#ffd37a', '#b9bdc7'],
  ['#d45d79', '#fff7f2', '#ffdbe2'],
]

/**
 * Builds the front in layers: wall, upstairs, the room, the glass over it, then sign, awning,
 * pavement and whatever stands outside. The name decides both the lettering and the kind of room;
 * the rest comes from `chance`. Moving a block changes what covers what, and also the order of the
 * draws.
 */
export function shopFront({ chance, name }: Scene): Stroke[] {
  const wall = chance.one(['#e8ddcb', '#dcd9d2', '#d8c3ae', '#cfd8da', '#e6d3c2', '#d9dccb'])
  const [board, letters, small] = chance.one(signs)
  const frame = chance.one(['#6c7680', '#8d6b4d', '#49535c', '#a9b2b8'])
  // A single matching character is enough. `dining` is asked first further down, so a name such as
  // 养生汤, which matches both patterns, gets tables and not treatment chairs.
  const dining = /[面粉饭鱼锅烤卤茶]|包子|抄手|汤|早餐|餐/.test(name)
  const care = /理发|美|足浴|浴室|养生|诊所|医/.test(name)
  const strokes = [rect(-50, -50, 900, 700, wall)]

  // Upstairs: windows, an air conditioner, a pipe.
  for (let y = -40; y < 130; y += 16) strokes.push(line(`M-50 ${y}H850`, shade(wall, -0.05), 1.5))
  for (const x of [40, 300, 560]) {
    strokes.push(
      rect(x, -50, 190, 128, shade(wall, 0.35)),
      rect(x + 8, -50, 174, 120, '#9fbccb'),
      rect(x + 92, -50, 6, 120, '#eef1f1'),
    )
    strokes.push(
      path(`M${x + 20} 70L${x + 64} -50H${x + 92}L${x + 48} 70Z`, '#ffffff', { opacity: 0.22 }),
    )
    // The unit just fits between two windows: the first window ends at 230, the box spans 236 to
    // 292, and the next window starts at 300.
    if (chance.chance(0.5))
      strokes.push(
        rect(x + 196, 18, 56, 44, '#eceeed', { rx: 3 }),
        oval(x + 217, 40, 16, 16, '#c6cccd'),
        oval(x + 217, 40, 5, 5, '#eceeed'),
      )
  }

  // The shop behind the glass.
  strokes.push(
    rect(30, 236, 740, 262, '#fbeed2'),
    rect(30, 236, 740, 60, '#fff8e6'),
    rect(30, 470, 740, 28, '#d8c5a8'),
  )
  if (dining) {
    for (const x of [130, 300, 480, 660])
      strokes.push(
        line(`M${x} 236V276`, '#6b5a4a', 2),
        path(`M${x - 20} 294C${x - 18} 268 ${x + 18} 268 ${x + 20} 294Z`, '#d96b4a'),
      )
    strokes.push(tableSet(150, 440), tableSet(330, 430), tableSet(650, 440))
  } else if (care) {
    for (const x of [90, 220, 610])
      strokes.push(
        rect(x, 300, 78, 104, '#d7e7ec', { rx: 30 }),
        rect(x + 14, 420, 52, 40, '#8a4f4f', { rx: 10 }),
        rect(x + 34, 458, 10, 26, '#777'),
      )
  } else {
    // Neither pattern matched, so the shop sells goods. The racks span 44 to 254, 286 to 406 and
    // 560 to 756; the middle one ends higher and has one row fewer.
    strokes.push(
      ...shelves(44, 210, 288, 470, chance),
      ...shelves(560, 196, 288, 470, chance),
      ...shelves(286, 120, 288, 430, chance),
    )
  }

  // Glass and frames; the door stands where it likes.
  const door = chance.one([0, 1, 2])
  // Panes start at 30, 277 and 524, each 247 wide, so the last ends at 771 and the three cover the
  // room, which ends at 770.
  const panes = [0, 1, 2].map((i) => 30 + i * 247)
  panes.forEach((x, i) => {
    // The door's pane is split into two halves of 118: a darkened opening on the left and the
    // glass leaf with its handle on the right.
    if (i === door) {
      strokes.push(rect(x + 4, 240, 118, 258, '#54483c', { opacity: 0.25 }))
      strokes.push(
        rect(x + 122, 240, 118, 258, '#cfe3ea', { opacity: 0.4 }),
        rect(x + 134, 352, 7, 56, '#f1f3f3', { rx: 3 }),
      )
      strokes.push(
        rect(x + 152, 300, 66, 24, '#d8402f', { rx: 3 }),
        words('欢迎光临', x + 185, 317, 14, '#fff'),
      )
    } else {
      strokes.push(
        rect(x, 240, 244, 258, '#bfdbe6', { opacity: 0.3 }),
        path(`M${x + 30} 498L${x + 120} 240H${x + 168}L${x + 78} 498Z`, '#fff', { opacity: 0.28 }),
      )
    }
    // The frame follows the glass so that it covers the edges of the pane and of the door leaf.
    strokes.push(rect(x, 236, 247, 262, 'none', { stroke: frame, 'stroke-width': 9 }))
  })

  // The sign.
  const text = name.replace(/（.*/, '')
  // Up to seven characters keep the full 78; eight get 75 and twelve get 50. With the spacing of a
  // tenth, a shrunk name takes about 660 of the board's 768. The bracketed part was cut off first,
  // so it doesn't make the letters smaller.
  const size = Math.min(78, 600 / text.length)
  // The board refers to its gradient by id before `fade` supplies it; SVG looks references up in
  // the whole document, so this order works. The id has to match in both places.
  strokes.push(
    rect(10, 92, 780, 132, shade(board, -0.3), { rx: 4 }),
    rect(16, 96, 768, 120, 'url(#board)', { rx: 3 }),
    fade('board', shade(board, 0.1), shade(board, -0.08)),
  )
  strokes.push(
    words(text, 400, 148 + size * 0.3, size, letters, {
      'font-weight': 700,
      'letter-spacing': size * 0.1,
    }),
  )
  strokes.push(words('诚信经营  欢迎惠顾', 400, 207, 16, small, { 'letter-spacing': 3 }))
  // Both lamps bend inwards: the arm at 70 runs to 96, the one at 730 back to 704.
  for (const x of [70, 730])
    strokes.push(
      line(`M${x} 92V74H${x + (x < 400 ? 26 : -26)}`, '#6b7076', 4),
      path(`M${x + (x < 400 ? 18 : -34)} 70h16l5 12h-26z`, '#6b7076'),
    )
  strokes.push(rect(10, 224, 780, 14, '#2a2a2a', { opacity: 0.16 }))
  if (chance.chance(0.45)) {
    const [a, b] = chance.one([
      ['#d9534a', '#fff5ea'],
      ['#3f8a68', '#f5f6ea'],
      ['#3d7db8', '#f3f7fa'],
      ['#e0a030', '#fff8e8'],
    ])
    // Twenty stripes of 39 make 780, exactly the width of the sign above, from 10 to 790. Each
    // ends in an arc that bulges downwards for the scalloped hem; its radius of 18 is just under
    // half the 37 it spans, and SVG enlarges it to fit.
    for (let i = 0; i < 20; i++) {
      const x = 10 + i * 39
      strokes.push(path(`M${x} 224H${x + 39}L${x + 37} 262a18 12 0 0 1 -37 0Z`, i % 2 ? a! : b!))
    }
    strokes.push(rect(10, 270, 780, 16, '#2a2a2a', { opacity: 0.1 }))
  }

  strokes.push(
    rect(-50, 498, 900, 12, shade(wall, -0.28)),
    ...pavement(510, chance.one(['#cfcac2', '#c4c6c6', '#d3c4b4'])),
  )
  const front: Stroke[] = []
  // One spot is dropped depending on the door: doors 0, 1 and 2 give 0, 1 and 2 after rounding
  // down 0, 1.33 and 2.67, which removes 70, 250 or 430. Three spots are left.
  const spots = [70, 250, 430, 610].filter((_, i) => Math.floor((door * 4) / 3) !== i)
  for (const x of spots) {
    // Values above 3 leave the spot empty, and so does 2 when the shop serves food or care, since
    // crates belong to a shop with goods.
    const what = chance.whole(0, 5)
    if (what === 0)
      front.push(plant(x + 40, 506, 0.9, chance.one(['#b5694a', '#e8e4da', '#5b7f95'])))
    if (what === 1)
      front.push(
        scooter(x, 486, chance.one(['#c94f44', '#3f7cac', '#e6b13f', '#6aa07a', '#efefea'])),
      )
    if (what === 2 && !dining && !care) front.push(crates(x, 476, chance))
    if (what === 3)
      front.push(
        rect(x, 432, 62, 92, '#3b4a43', { rx: 3 }),
        words('今日', x + 31, 462, 18, '#f3e9c6'),
        words(dining ? '特色' : '特价', x + 31, 486, 18, '#ffd37a'),
        line(`M${x + 8} 524V540M${x + 54} 524V540`, '#7b5b3d', 5),
      )
  }
  return [...strokes, ...front]
}

/**
 * Each crate gets two rows of six fruits, the second 7 higher. The box is painted afterwards from
 * y 14 down and hides the undersides of the lower row, so the fruit seems to lie inside.
 */
function crates(x: number, y: number, chance: Dice): Stroke {
  const strokes = [shadow(64, 58, 84, 10)]
  for (let i = 0; i < 2; i++) {
    const fruit = chance.one(['#e2703a', '#d8453b', '#8ab04f', '#f0c23c', '#9a5c8f'])
    for (let f = 0; f < 12; f++)
      strokes.push(
        oval(
          i * 66 + 9 + (f % 6) * 10,
          12 - Math.floor(f / 6) * 7,
          6.5,
          6.5,
          f % 2 ? fruit : shade(fruit, 0.12),
        ),
      )
    strokes.push(
      rect(i * 66, 14, 62, 42, '#c79a63', { rx: 2 }),
      rect(i * 66, 26, 62, 4, '#a87d4a'),
      rect(i * 66, 42, 62, 4, '#a87d4a'),
    )
  }
  return group(strokes, { transform: `translate(${x} ${y})` })
}

/**
 * Paints from the sky forwards: far houses, the block with its side wall, the entrance, then
 * grass, pavement, trees and perhaps a car. The later layers hide the feet of the earlier ones, so
 * their order matters.
 */
export function apartmentBlock({ chance, name }: Scene): Stroke[] {
  const light = chance.one(lights)
  const wall = chance.one(['#e9dcc6', '#d9b9a0', '#cfd9de', '#e4e2dc', '#d6dcc6', '#e3c9b8'])
  const trim = chance.one(['#a4553f', '#6f8796', '#8f7a63', '#ffffff'])
  const strokes = [fade('sky', ...light.sky), rect(-50, -50, 900, 600, 'url(#sky)')]
  if (chance.chance(0.7)) {
    const [x, y] = [chance.between(60, 620), chance.between(30, 90)]
    strokes.push(
      group(
        [oval(0, 0, 60, 17, '#fff'), oval(36, -12, 40, 20, '#fff'), oval(70, 2, 50, 14, '#fff')],
        { transform: `translate(${x} ${y})`, opacity: 0.75 },
      ),
    )
  }
  // Far houses share a foot at 470 and stand 118 apart with a width of 96, leaving gaps of 22. A
  // thick dashed line serves as a whole row of windows.
  for (let x = -30; x < 820; x += 118) {
    const height = chance.between(120, 300)
    strokes.push(rect(x, 470 - height, 96, height, shade(light.sky[0], 0.28)))
    for (let y = 486 - height; y < 450; y += 22)
      strokes.push(
        line(`M${x + 12} ${y}H${x + 84}`, shade(light.sky[0], 0.12), 6, {
          'stroke-dasharray': '8 12',
        }),
      )
  }

  // The house itself, seen a little from the side.
  const columns = chance.whole(4, 6)
  const floorHeight = chance.one([54, 62, 70])
  const left = chance.between(90, 150)
  const width = 560
  // At -60 the roof lies above the painted area, which starts at -50, so the block seems to go on
  // upwards and needs no eaves. Any other value is positive and gets them below.
  const top = chance.chance(0.5) ? -60 : chance.between(20, 70)
  const bottom = 500
  // The side wall recedes: its far edge starts 26 lower and ends 8 higher than the near one, and
  // it is darker than the front.
  strokes.push(
    poly(
      [
        left + width,
        top,
        left + width + 62,
        top + 26,
        left + width + 62,
        bottom - 8,
        left + width,
        bottom,
      ],
      shade(wall, -0.24),
    ),
  )
  strokes.push(rect(left, top, width, bottom - top, wall))
  if (top > 0)
    strokes.push(
      poly(
        [
          left - 8,
          top,
          left + width + 4,
          top,
          left + width + 68,
          top + 26,
          left + width + 66,
          top + 36,
          left + width,
          top + 12,
          left - 8,
          top + 12,
        ],
        shade(trim, -0.1),
      ),
    )
  const step = width / columns
  // Storeys are stacked upwards from the 66 kept for the entrance. With a floor height of 62 and
  // `top` at 40, they start at 372 and end at 62; the next would be at 0, above the limit of 52,
  // and the break stops there.
  for (let y = bottom - 66 - floorHeight; y > top - floorHeight; y -= floorHeight) {
    if (y < top + 12) break
    strokes.push(rect(left, y + floorHeight - 6, width, 4, shade(wall, -0.1)))
    for (let c = 0; c < columns; c++) {
      const x = left + c * step
      const w = step * 0.5
      const glass = chance.one(['#8fb0c0', '#7fa0b3', '#a3c0cc', '#89a5b1', '#f3dc9a'])
      // Odd columns have balconies, even ones plain windows, so the house starts with a window on
      // the left. Five columns of 112 give balconies in the second and fourth.
      if (c % 2) {
        // A balcony, often with washing.
        strokes.push(
          rect(x + step * 0.12, y, step * 0.76, floorHeight - 8, shade(wall, -0.3)),
          rect(x + step * 0.2, y + 3, step * 0.6, floorHeight - 12, glass),
        )
        if (chance.chance(0.5)) {
          // Four pieces, 0.15 of a column apart and 0.11 wide, end at 0.76, still in front of the
          // glass, which ends at 0.8.
          for (let i = 0; i < 4; i++)
            strokes.push(
              rect(
                x + step * (0.2 + i * 0.15),
                y + 6,
                step * 0.11,
                chance.between(12, 22),
                chance.one(wares),
              ),
            )
        }
        strokes.push(
          rect(
            x + step * 0.08,
            y + floorHeight * 0.5,
            step * 0.84,
            floorHeight * 0.42,
            shade(trim, 0.1),
            { rx: 2 },
          ),
        )
        // Seven bars divide the parapet into eight equal parts, as 0.84 / 8 = 0.105.
        for (let b = 1; b < 8; b++)
          strokes.push(
            line(
              `M${x + step * (0.08 + b * 0.105)} ${y + floorHeight * 0.54}v${floorHeight * 0.34}`,
              shade(trim, -0.12),
              1.5,
            ),
          )
      } else {
        strokes.push(
          rect(x + step * 0.2 - 4, y + 2, w + 8, floorHeight * 0.66 + 6, shade(wall, 0.4)),
          rect(x + step * 0.2, y + 6, w, floorHeight * 0.62, glass),
        )
        strokes.push(
          rect(x + step * 0.2 + w / 2 - 1.5, y + 6, 3, floorHeight * 0.62, shade(wall, 0.5)),
        )
        // The box sits in the narrow strip beside the window. In the tightest case, six columns of
        // 93.3, the window's frame ends at 69.3 and the box starts at 70.9.
        if (chance.chance(0.42))
          strokes.push(
            rect(
              x + step * 0.76,
              y + floorHeight * 0.4,
              step * 0.2,
              floorHeight * 0.36,
              '#f1f2f0',
              { rx: 2 },
            ),
            oval(x + step * 0.86, y + floorHeight * 0.58, step * 0.055, step * 0.055, '#c3c9ca'),
          )
      }
    }
  }

  // Entrance with its number.
  const base = shade(wall, -0.16)
  strokes.push(rect(left, bottom - 68, width, 68, base))
  const entry = left + width * chance.between(0.28, 0.62)
  strokes.push(
    rect(entry - 12, bottom - 82, 124, 12, shade(trim, -0.18), { rx: 2 }),
    rect(entry, bottom - 70, 100, 70, '#4c565e'),
    rect(entry + 8, bottom - 62, 40, 62, '#7f98a3'),
    rect(entry + 52, bottom - 62, 40, 62, '#7f98a3'),
  )
  // The leftmost number followed by 栋 or 号 is used, so 3号院12栋 shows 3号. Only a name without one
  // draws a number, which means that such a name takes one more draw from `chance`.
  const plate = name.match(/\d+栋|\d+号/)?.[0] ?? `${chance.whole(1, 28)}栋`
  // The plate grows by 18 a character, and its text is placed at half that width: three characters
  // give 76, with the middle at 126 + 38 = 164 from `entry`, the same as 137 + 27.
  strokes.push(
    rect(entry + 126, bottom - 60, 22 + 18 * plate.length, 34, '#2668b0', { rx: 4 }),
    words(plate, entry + 137 + 9 * plate.length, bottom - 36, 22, '#fff', { 'font-weight': 700 }),
  )

  // Grass from 488 covers the foot of the house at 500, and the pavement from 526 covers the lower
  // edge of the grass.
  strokes.push(
    rect(-50, 492, 900, 40, '#8fb27e'),
    rect(-50, 488, 900, 10, '#a3c391'),
    ...pavement(526, '#cbc8c1'),
  )
  const leaves = chance.one(['#7fae72', '#6f9f6b', '#94b66a', '#d7a24f'])
  strokes.push(
    tree(chance.between(10, 70), 520, chance.between(1, 1.35), leaves),
    tree(chance.between(710, 790), 524, chance.between(1, 1.4), shade(leaves, -0.08)),
  )
  if (chance.chance(0.65))
    strokes.push(
      car(
        chance.between(150, 520),
        512,
        chance.one(['#f2f2ef', '#a9322b', '#41576b', '#b8bec2', '#2f3338']),
      ),
    )
  return strokes
}

/**
 * As with the scooter, `y` is the top and not the ground: the tyres end 73 lower, so a car at 512
 * stands on the pavement at 585.
 */
function car(x: number, y: number, colour: string): Stroke {
  return group(
    [
      shadow(90, 62, 112, 12),
      path('M0 42C0 26 12 22 30 20L52 0H116L146 22C168 24 180 28 182 44V56H0Z', colour),
      path('M38 21L56 5H82V21ZM88 5H113L134 21H88Z', '#6d8796'),
      rect(0, 40, 182, 5, shade(colour, -0.12)),
      rect(172, 32, 10, 8, '#fff2c4', { rx: 2 }),
      rect(0, 32, 8, 9, '#c9403a', { rx: 2 }),
      oval(42, 56, 17, 17, '#2d3136'),
      oval(42, 56, 8, 8, '#b9bfc4'),
      oval(144, 56, 17, 17, '#2d3136'),
      oval(144, 56, 8, 8, '#b9bfc4'),
    ],
    { transform: `translate(${x} ${y})` },
  )
}

export function hydrant({ chance }: Scene): Stroke[] {
  const light = chance.one(lights)
  const red = chance.one(['#d2372c', '#c8322a', '#dd4a34'])
  const wall = chance.one(['#d9cbb8', '#c9d0d1', '#b9744f', '#d5d8cc'])
  const strokes = [fade('sky', ...light.sky), rect(-50, -50, 900, 500, 'url(#sky)')]
  // A garden wall with bushes above it.
  for (let x = -30; x < 860; x += 74)
    strokes.push(
      oval(
        x,
        chance.between(118, 150),
        66,
        chance.between(50, 80),
        chance.one(['#7ba876', '#8fb981', '#6c9c6d']),
      ),
    )
  strokes.push(rect(-50, 160, 900, 300, wall), rect(-50, 150, 900, 18, shade(wall, -0.15)))
  // Courses are 30 high, so `y / 30` grows by one each time and its remainder by 2 switches sides:
  // 196 gives 0.53 and starts at -20, 226 gives 1.53 and starts at 20. That shifts the upright
  // joints by about half a stone.
  for (let y = 196; y < 450; y += 30) {
    strokes.push(line(`M-50 ${y}H850`, shade(wall, -0.1), 2))
    for (let x = (y / 30) % 2 < 1 ? -20 : 20; x < 850; x += 82)
      strokes.push(line(`M${x} ${y}v-30`, shade(wall, -0.1), 2))
  }
  strokes.push(...pavement(452, chance.one(['#c9c5bd', '#bfc3c4', '#cdb9a6'])))
  const [x, y] = [chance.between(300, 480), 540]
  // All parts are measured upwards from the foot at the origin, so the random scale below makes
  // the hydrant taller without lifting it off y 540.
  const body = [
    shadow(0, 6, 130, 20),
    rect(-62, -24, 124, 26, shade(red, -0.25), { rx: 6 }),
    rect(-42, -236, 84, 216, 'url(#iron)', { rx: 8 }),
    path('M-48 -232C-48 -290 48 -290 48 -232Z', 'url(#iron)'),
    rect(-54, -240, 108, 16, shade(red, -0.18), { rx: 6 }),
    rect(-13, -296, 26, 22, shade(red, -0.2), { rx: 4 }),
    rect(-96, -186, 58, 50, shade(red, -0.06), { rx: 6 }),
    rect(-108, -194, 20, 66, '#d8dcdd', { rx: 5 }),
    rect(-112, -172, 8, 22, '#aab1b4', { rx: 3 }),
    rect(38, -186, 58, 50, shade(red, -0.14), { rx: 6 }),
    rect(88, -194, 20, 66, '#c3c9cb', { rx: 5 }),
    rect(104, -172, 8, 22, '#9aa2a5', { rx: 3 }),
    oval(0, -120, 30, 30, shade(red, -0.2)),
    oval(0, -120, 23, 23, '#dfe3e3'),
    oval(0, -120, 9, 9, '#9fa7aa'),
    rect(-42, -66, 84, 12, '#f6f2e8', { opacity: 0.9 }),
    line('M-30 -226V-30', '#fff', 7, { opacity: 0.25 }),
    fade('iron', shade(red, 0.08), shade(red, -0.14), true),
  ]
  strokes.push(group(body, { transform: `translate(${x} ${y}) scale(${chance.between(1, 1.2)})` }))
  // Either side fits for every `x`: on the left the sign starts between 50 and 230, on the right
  // it ends between 588 and 768.
  const sign = chance.chance(0.5) ? x - 250 : x + 170
  strokes.push(
    rect(sign, 222, 118, 78, '#d23b30', { rx: 5 }),
    rect(sign + 5, 227, 108, 68, 'none', { rx: 3, stroke: '#fff', 'stroke-width': 2 }),
    words('消火栓', sign + 59, 258, 24, '#fff', { 'font-weight': 700 }),
    words('禁止占用', sign + 59, 283, 16, '#fff'),
  )
  // The scooter or plant goes to the side with more room: the left once `x` is past 390, otherwise
  // the right.
  if (chance.chance(0.45))
    strokes.push(scooter(x > 390 ? 40 : 610, 500, chance.one(['#3f7cac', '#e6b13f', '#efefea'])))
  else strokes.push(plant(x > 390 ? 130 : 690, 512, 1.3, '#b5694a'))
  return strokes
}

export function buildingSite({ chance }: Scene): Stroke[] {
  const light = chance.one(lights)
  const mesh = chance.one(['#5fa37c', '#5b9fae', '#7ba85c'])
  const strokes = [fade('sky', ...light.sky), rect(-50, -50, 900, 600, 'url(#sky)')]
  for (let x = -30; x < 820; x += 104) {
    const height = chance.between(60, 190)
    strokes.push(rect(x, 440 - height, 88, height, shade(light.sky[0], 0.32)))
  }

  // The shell, half of it behind its net.
  const left = chance.between(70, 330)
  const floors = chance.whole(5, 7)
  const width = 380
  // Each storey takes 58 upwards from 430, so seven of them put the top at 24 and five at 140.
  for (let f = 0; f < floors; f++) {
    const y = 430 - f * 58
    strokes.push(
      rect(left, y - 58, width, 58, '#8b8d8b'),
      rect(left + 8, y - 46, width - 16, 46, '#5f6366'),
    )
    // Six pillars: taking one pillar's width of 18 off before dividing gives steps of 72.4, and
    // the last one ends flush at 362 + 18 = 380.
    for (let c = 0; c <= 5; c++)
      strokes.push(rect(left + c * ((width - 18) / 5), y - 50, 18, 50, '#b9b8b2'))
    strokes.push(rect(left - 8, y - 60, width + 16, 13, '#c9c7c0'))
  }
  const top = 430 - floors * 58
  // Three bare rods stick out above every pillar, at 3, 9 and 15 across its 18.
  for (let c = 0; c <= 5; c++)
    for (const i of [0, 6, 12])
      strokes.push(
        line(
          `M${left + 3 + i + c * ((width - 18) / 5)} ${top}v-${chance.between(20, 34)}`,
          '#a06a48',
          2,
        ),
      )
  // At least one storey stays bare at the top. Two netted ones are the least the banner needs: the
  // net then starts at 314 and the banner ends at 380, clear of the hoarding at 426.
  const netted = chance.whole(2, floors - 1)
  const net = 430 - netted * 58
  strokes.push(rect(left - 22, net, width + 44, 430 - net, mesh, { opacity: 0.82 }))
  for (let x = left - 22; x <= left + width + 22; x += (width + 44) / 8)
    strokes.push(line(`M${x} ${top + 8}V432`, '#6f7479', 3))
  for (let y = net; y < 430; y += 29)
    strokes.push(line(`M${left - 22} ${y}H${left + width + 22}`, shade(mesh, -0.2), 2))
  strokes.push(
    rect(left + 40, net + 26, width - 80, 40, '#c93a30'),
    words(
      chance.one(['安全生产  人人有责', '质量第一  安全至上', '高高兴兴上班  平平安安回家']),
      left + width / 2,
      net + 54,
      23,
      '#fff',
      { 'font-weight': 700 },
    ),
  )

  // The crane.
  const crane = left > 200 ? left - 90 : left + width + 90
  // The crane is drawn with its arm to the right and mirrored by a scale of -1 when it stands to
  // the right of the shell. With `left` at 120 it stands at 590 and reaches back to 170, over the
  // building.
  const arm = left > 200 ? 1 : -1
  const yellow = chance.one(['#e9b432', '#e58b2f', '#d9534a'])
  const lattice: Stroke[] = []
  // The last cross reaches down to 450, past the rails at 440; the hoarding is painted later and
  // hides both ends.
  for (let y = 60; y < 440; y += 26)
    lattice.push(line(`M-9 ${y}L9 ${y + 26}M9 ${y}L-9 ${y + 26}`, yellow, 2.5))
  for (let x = 20; x < 400; x += 24)
    lattice.push(line(`M${x} 58L${x + 12} 42L${x + 24} 58`, yellow, 2.5))
  strokes.push(
    group(
      [
        line('M-9 50V440M9 50V440', yellow, 5),
        ...lattice,
        line('M-110 58H420M0 42H420', yellow, 4),
        line('M0 10L-104 56M0 10L260 44', shade(yellow, -0.2), 2.5),
        line('M0 6V50', yellow, 6),
        rect(-120, 58, 46, 34, '#8c9194'),
        rect(10, 62, 28, 34, '#e8ecec', { rx: 3 }),
        rect(14, 66, 20, 16, '#7d99a6'),
        line(`M250 58V${chance.between(120, 170)}`, '#50565b', 2.5),
      ],
      { transform: `translate(${crane} 0) scale(${arm} 1)` },
    ),
  )

  // Hoarding, ground and what lies about.
  strokes.push(
    rect(-50, 430, 900, 74, '#3f79ad'),
    rect(-50, 426, 900, 9, '#2f5f8b'),
    rect(-50, 480, 900, 10, '#f4f6f7'),
  )
  for (let x = -30; x < 850; x += 110) strokes.push(rect(x, 430, 5, 74, '#326695'))
  words('', 0, 0, 0, '')
  strokes.push(
    words('文明施工', 180, 467, 28, '#fff', { 'font-weight': 700, 'letter-spacing': 10 }),
    words('注意安全', 620, 467, 28, '#fff', { 'font-weight': 700, 'letter-spacing': 10 }),
  )
  strokes.push(
    rect(-50, 504, 900, 200, '#cbb598'),
    path('M-50 540C160 520 300 560 480 536S760 556 850 534V700H-50Z', '#bfa887'),
  )
  // The heap ends 226 to the right of this value, at 476 at most, which leaves the bricks from 500
  // on uncovered.
  const heap = chance.between(80, 250)
  strokes.push(
    shadow(heap + 90, 586, 150, 14),
    path(
      `M${heap - 40} 586C${heap + 30} 540 ${heap + 60} 500 ${heap + 96} 500S${heap + 180} 556 ${heap + 226} 586Z`,
      '#dcc39b',
    ),
    path(
      `M${heap + 96} 500C${heap + 130} 505 ${heap + 180} 556 ${heap + 226} 586H${heap + 120}Z`,
      '#c9ad82',
    ),
  )
  // Each course is 12 shorter and 13 higher than the one below, but all start at 500, so the stack
  // is stepped on its right side only.
  for (let i = 0; i < 5; i++)
    strokes.push(
      rect(500, 574 - i * 13, 168 - i * 12, 11, i % 2 ? '#b5603f' : '#a65536', { rx: 2 }),
    )
  strokes.push(
    worker(chance.between(380, 440), 506, chance.one(['#f2c230', '#e04f3c', '#f4f4f0', '#3f83c4'])),
  )
  return strokes
}

/**
 * The origin lies at the neck, with the head above it and the shoes ending 93 below, so subtract
 * 93 from the ground line to place the figure. Stripes, arms and helmet follow the body they
 * cover.
 */
export function worker(x: number, y: number, helmet: string): Stroke {
  return group(
    [
      shadow(0, 92, 34, 7),
      rect(-13, 48, 11, 42, '#3f5068'),
      rect(2, 48, 11, 42, '#36465c'),
      rect(-15, 86, 15, 7, '#2d2f33', { rx: 2 }),
      rect(2, 86, 15, 7, '#2d2f33', { rx: 2 }),
      path('M-17 8H17L15 52H-15Z', '#f08a35'),
      rect(-16, 26, 32, 6, '#f6f3c9'),
      rect(-10, 8, 5, 42, '#f6f3c9'),
      rect(5, 8, 5, 42, '#f6f3c9'),
      line('M-16 12L-25 42M16 12L25 40', '#e27d2b', 9),
      oval(-25, 45, 5, 5, '#e3b592'),
      oval(25, 43, 5, 5, '#e3b592'),
      oval(0, -5, 11, 12, '#e8bd9b'),
      path('M-15 -8C-14 -26 14 -26 15 -8Z', helmet),
      rect(-17, -10, 34, 4, shade(helmet, -0.12), { rx: 2 }),
    ],
    { transform: `translate(${x} ${y})` },
  )
}
