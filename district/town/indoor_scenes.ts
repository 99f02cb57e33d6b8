// Photos taken indoors: stairwells, extinguishers, switchboards, exits, gas bottles and factory halls.
import type { Dice } from './dice'
import {
  fade,
  group,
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
import { worker } from './street_scenes'

/** A room seen from the door: back wall, floor, ceiling and two side walls. */
function room(
  box: [number, number, number, number],
  wall: string,
  floor: string,
  ceiling = '#f1efe9',
): Stroke[] {
  // The box gives left, top, right and bottom edges of the back wall, not a width and height. Each
  // of the four polygons joins one outer side of the frame, from -60 to 860 across and -60 to 660
  // down, to the matching edge of that wall. Scenes that place things along the walls repeat these
  // outer numbers, so both must change together.
  const [l, t, r, b] = box
  return [
    poly([-60, -60, 860, -60, r, t, l, t], ceiling),
    poly([-60, 660, 860, 660, r, b, l, b], floor),
    poly([-60, -60, l, t, l, b, -60, 660], shade(wall, -0.1)),
    poly([860, -60, r, t, r, b, 860, 660], shade(wall, -0.05)),
    rect(l, t, r - l, b - t, wall),
  ]
}

function tiles(
  x: number,
  y: number,
  width: number,
  height: number,
  size: number,
  colour: string,
): Stroke[] {
  // All joints go into one path, so a wall costs two strokes however many tiles it has. A width of
  // 900 with tiles of 92 gives ten upright joints, the last at 828 from the left, and the
  // remainder stays as a cut tile at the right.
  let d = ''
  for (let at = x; at <= x + width; at += size) d += `M${at} ${y}v${height}`
  for (let at = y; at <= y + height; at += size) d += `M${x} ${at}h${width}`
  return [rect(x, y, width, height, colour), line(d, shade(colour, -0.09), 2)]
}

/**
 * Parts are drawn from a top left corner at 0, 0 and then moved as a group, as with the other
 * loose things here. Tape and label scale with the box: at 132 by 116 the tape is about 18 wide
 * and 49 long.
 */
const carton = (x: number, y: number, width: number, height: number, colour = '#c99c68'): Stroke =>
  group(
    [
      rect(0, 0, width, height, colour, { rx: 2 }),
      rect(0, 0, width, height * 0.16, shade(colour, -0.1)),
      rect(width * 0.42, 0, width * 0.14, height * 0.42, '#e8d7b5'),
      rect(width * 0.12, height * 0.62, width * 0.3, height * 0.2, shade(colour, 0.3)),
    ],
    { transform: `translate(${x} ${y})` },
  )

/**
 * Strokes are painted in array order, so the scene is built from the back wall forwards and a push
 * moved up or down changes what covers what. Choices come from the one chance of the scene, and an
 * extra draw near the top can alter everything picked after it.
 */
export function stairwell({ chance }: Scene): Stroke[] {
  const dado = chance.one(['#8fb3a0', '#7fa3bd', '#b9a58a', '#9aa8ae', '#a5b58c'])
  const plaster = chance.one(['#efeade', '#e9ebe8', '#f1e6d8'])
  const step = chance.one(['#b9b5ac', '#a9acad', '#c3b5a2'])
  const strokes = [
    rect(-50, -50, 900, 700, plaster),
    rect(-50, 250, 900, 400, dado),
    rect(-50, 246, 900, 7, shade(dado, -0.2)),
  ]
  // The window of the landing.
  strokes.push(
    rect(296, 8, 208, 150, shade(plaster, -0.14)),
    rect(306, 18, 188, 130, 'url(#pane)'),
    fade('pane', '#cfe6f2', '#f7fbfb'),
    line('M400 18V148M306 82H494', '#f7f5ef', 7),
  )
  // The light falls from the window sill, 306 to 494 at y 158, and widens downwards. It is painted
  // before the steps, which therefore hide the part that lies behind them.
  strokes.push(poly([306, 158, 494, 158, 620, 420, 250, 420], '#fffbe6', { opacity: 0.22 }))
  // Steps go up and get narrower.
  const steps = 10
  // Runs from the farthest step to the nearest because each riser reaches a little below the next
  // tread, which has to cover it. With i at 10, near is 3/13 and the step is about 243 wide at y
  // 226; with i at 0, near is 1 and it is 510 wide at y 510. The extra 3 in the divisor keeps the
  // top step from shrinking to near 0.
  for (let i = steps; i >= 0; i--) {
    const near = 1 - i / (steps + 3)
    const [w, y] = [210 + 300 * near ** 1.5, 180 + 330 * near ** 1.35]
    const rise = 12 + 26 * near
    strokes.push(
      rect(400 - w / 2, y, w, rise + 6, shade(step, -0.16)),
      rect(400 - w / 2, y - 8 * near, w, 10 * near + 3, shade(step, 0.14)),
    )
  }
  // The floor comes after the steps since the lowest riser ends at 510 + 38 + 6 = 554, eight below
  // the floor's upper edge at 546.
  strokes.push(
    rect(-50, 546, 900, 120, shade(step, -0.04)),
    rect(-50, 546, 900, 5, shade(step, -0.2)),
  )
  // The handrail.
  const rail = chance.one(['#8c4a34', '#5f6b73', '#7a5a3c'])
  // Feet and heights shrink together along t. The first post stands at 652, 540 and rises 120 to y
  // 420, the last at 506, 190 and rises 58 to y 132, so their tops meet the rail drawn from 654,
  // 418 to 506, 130. Moving the rail means changing both formulas here.
  const posts = Array.from({ length: 8 }, (_, i) => {
    const t = i / 7
    return `M${652 - 146 * t} ${540 - 350 * t}v${-120 + 62 * t}`
  })
  strokes.push(
    line(posts.join(''), '#59646b', 5),
    line('M654 418L506 130', rail, 15),
    line('M654 414L506 127', shade(rail, 0.25), 4),
  )
  const storey = chance.whole(2, 9)
  strokes.push(
    oval(118, 128, 46, 46, '#d6483c'),
    words(`${storey}F`, 118, 144, 42, '#fff', { 'font-weight': 700 }),
  )

  // What blocks the way.
  strokes.push(shadow(230, 600, 230, 22), shadow(600, 600, 190, 18))
  // Each pile is a function so that only the chosen one is built and draws from chance. Things
  // must end near y 588 to stand on the shadows already painted: the chair at 420 is 168 high. The
  // upper carton starts at 388 and is 82 high, which puts it exactly on the lower one at 470.
  const heap = [
    () => [
      carton(90, 470, 132, 116),
      carton(104, 388, 104, 82, '#b98a58'),
      carton(222, 510, 96, 78, '#d2aa78'),
    ],
    () => [carton(222, 506, 92, 84, '#d2aa78'), shoeRack(64, 400, chance)],
    () => [chair(90, 420), carton(212, 486, 112, 102)],
    () => [sacks(80, 470), carton(240, 500, 90, 90)],
  ]
  strokes.push(...chance.one(heap)())
  // The same delayed choice for the second obstacle; the bicycle's colour is drawn only if the
  // bicycle is picked. These stand slightly lower than the heap, at about y 590 to 602.
  const big = [
    () => bicycle(470, 456, chance.one(['#c94f44', '#3c7fae', '#4f9a72', '#e0a935'])),
    () => pram(520, 430),
    () => group([sacks(510, 480), carton(620, 456, 110, 134)], {}),
  ]
  strokes.push(chance.one(big)())
  return strokes
}

/**
 * Four boards, 43 apart, carry four shoes each. The shoes of a row are pushed before its board,
 * and both use 46 + i * 43 as their base line. The last board ends at 180, the lower edge of the
 * dark inside.
 */
function shoeRack(x: number, y: number, chance: Dice): Stroke {
  const strokes = [rect(0, 0, 148, 188, '#9b7350', { rx: 3 }), rect(8, 8, 132, 172, '#6f5138')]
  for (let i = 0; i < 4; i++) {
    for (let s = 0; s < 4; s++)
      strokes.push(
        path(
          `M${14 + s * 32} ${46 + i * 43}v-13h9l15 7v6z`,
          chance.one(['#e6e2da', '#30343a', '#b5503f', '#4c7da3', '#e0b04a']),
        ),
      )
    strokes.push(rect(8, 46 + i * 43, 132, 5, '#b58a62'))
  }
  return group(strokes, { transform: `translate(${x} ${y})` })
}

const chair = (x: number, y: number): Stroke =>
  group(
    [
      rect(6, 0, 10, 168, '#8a5f3d'),
      rect(92, 0, 10, 168, '#8a5f3d'),
      rect(6, 6, 96, 16, '#a97850', { rx: 3 }),
      rect(6, 38, 96, 12, '#a97850', { rx: 3 }),
      rect(0, 88, 110, 15, '#bd8a5d', { rx: 4 }),
      rect(16, 66, 78, 22, '#5f86a0', { rx: 5 }),
    ],
    { transform: `translate(${x} ${y})` },
  )

const sacks = (x: number, y: number): Stroke =>
  group(
    [
      path('M0 120C-6 70 8 34 30 26H84C112 34 120 76 112 120Z', '#e2dccb'),
      path('M30 26L40 8H74L84 26Z', '#d2cab5'),
      line('M30 28H84', '#b5473c', 5),
      words('大米', 56, 88, 26, '#b5473c', { 'font-weight': 700 }),
    ],
    { transform: `translate(${x} ${y})` },
  )

const pram = (x: number, y: number): Stroke =>
  group(
    [
      oval(34, 150, 22, 22, '#3a3f47'),
      oval(34, 150, 11, 11, '#c5cace'),
      oval(150, 150, 22, 22, '#3a3f47'),
      oval(150, 150, 11, 11, '#c5cace'),
      line('M34 150L140 70M150 150L70 70M150 78L196 30H214', '#7b858c', 7),
      path('M22 58H166C164 102 130 116 94 116S26 102 22 58Z', '#4f6f9a'),
      path('M22 58C26 4 92 -8 104 -4L94 58Z', '#67a'),
    ],
    { transform: `translate(${x} ${y})` },
  )

/**
 * Wheels are centred on 52, 92 and 212, 92 with a radius of 48, and the spokes and frame repeat
 * those centres as literals, so a wheel cannot be moved alone. The tyres touch the ground 140
 * below y, which puts the stairwell's bicycle at 596.
 */
const bicycle = (x: number, y: number, colour: string): Stroke =>
  group(
    [
      oval(52, 92, 48, 48, 'none', { stroke: '#3a3f45', 'stroke-width': 7 }),
      oval(212, 92, 48, 48, 'none', { stroke: '#3a3f45', 'stroke-width': 7 }),
      line(
        'M52 44V140M4 92H100M18 58L86 126M86 58L18 126M212 44V140M164 92H260M178 58L246 126M246 58L178 126',
        '#a9afb3',
        1.5,
      ),
      line('M52 92L92 20H182L212 92M92 20L130 96H52M130 96L182 20M182 20L174 -8H206', colour, 8),
      line('M92 20L84 2', '#5b6167', 7),
      path('M58 -6H106C112 -6 112 6 104 6H70C60 6 54 -6 58 -6Z', '#33373d'),
      oval(130, 96, 14, 14, '#80878c'),
      path('M176 -4h52l-6 36h-40z', '#9aa3a8', { opacity: 0.85 }),
    ],
    { transform: `translate(${x} ${y})` },
  )

/**
 * A tiled or a two-coloured wall comes first, then the floor, whose upper edge at 500 covers the
 * end of the tiles at 510. Sign, cabinet, bottles and card are then all placed relative to one
 * centre x.
 */
export function extinguishers({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#e7e9e6', '#efe6d6', '#dbe5e6', '#e6dfe0', '#dde4d4'])
  const strokes = chance.chance(0.5)
    ? tiles(-50, -50, 900, 560, 92, wall)
    : [
        rect(-50, -50, 900, 700, wall),
        rect(-50, 330, 900, 200, shade(wall, -0.14)),
        rect(-50, 326, 900, 6, shade(wall, -0.26)),
      ]
  const floor = chance.one(['#b8b0a4', '#a9afb1', '#c6a987'])
  strokes.push(
    rect(-50, 500, 900, 170, floor),
    rect(-50, 484, 900, 18, shade(wall, -0.35)),
    line(
      'M-50 560H850M120 502L40 660M330 502L300 660M540 502L570 660M740 502L830 660',
      shade(floor, -0.1),
      3,
    ),
  )
  const two = chance.chance(0.7)
  const boxed = chance.chance(0.55)
  // The centre of the whole group. The cabinet reaches 158 to either side, so this range keeps it
  // between 162 and 618.
  const x = chance.between(320, 460)
  strokes.push(
    rect(x - 96, 62, 192, 74, '#d3392f', { rx: 5 }),
    rect(x - 90, 68, 180, 62, 'none', { rx: 3, stroke: '#fff', 'stroke-width': 2.5 }),
    words('灭火器', x + 22, 112, 34, '#fff', { 'font-weight': 700 }),
  )
  strokes.push(
    path(
      `M${x - 66} 122V92C${x - 66} 84 ${x - 46} 84 ${x - 46} 92V122ZM${x - 62} 84V76H${x - 38}V82H${x - 50}V84Z`,
      '#fff',
    ),
  )
  if (boxed) {
    strokes.push(
      shadow(x, 510, 190, 16),
      rect(x - 158, 218, 316, 286, '#c93a2f', { rx: 6 }),
      rect(x - 146, 230, 292, 262, '#8f2a23', { rx: 3 }),
    )
  } else strokes.push(shadow(x, 508, 150, 14))
  // Two bottles stand 68 to either side of the centre. Their bodies are 96 wide, which leaves a
  // gap of 40 between them and keeps both inside the cabinet, whose inside reaches 146 from the
  // centre.
  const list = two ? [x - 68, x + 68] : [x]
  for (const at of list) strokes.push(extinguisher(at, 262, chance))
  // The cabinet is painted in two goes because the bottles belong between them: its back before,
  // its translucent pane and the reflection after.
  if (boxed) {
    strokes.push(
      rect(x - 146, 230, 292, 262, '#dfeef2', { opacity: 0.2, rx: 3 }),
      path(`M${x - 120} 492L${x - 30} 230H${x + 20}L${x - 70} 492Z`, '#fff', { opacity: 0.17 }),
    )
  }
  // The card on which checks are noted.
  const card = x > 390 ? x - 300 : x + 196
  // The card goes to whichever side has more room, and card is its left edge. At x 400 it covers
  // 100 to 204, clear of the cabinet that starts at 242; at x 390 it starts at 586, beyond the
  // cabinet's end at 548.
  strokes.push(
    rect(card, 190, 104, 138, '#fffdf6', { rx: 3, stroke: '#d5cfbf', 'stroke-width': 2 }),
    words('检查记录', card + 52, 216, 18, '#b5473c'),
  )
  // Five rows, from y 232 to 300. Each draws its own tick, so some rows of the card can stay
  // unticked.
  for (let y = 232; y < 316; y += 17)
    strokes.push(
      line(`M${card + 10} ${y}H${card + 94}`, '#c9c4b6', 1.5),
      chance.chance(0.7) ? line(`M${card + 60} ${y - 6}l5 4l9 -9`, '#3c78b4', 2.5) : '',
    )
  return strokes
}

/**
 * The point x, y is on the middle line just above the body, which runs from 20 to 224 below it. At
 * the scene's y of 262 that is 282 to 486, within the inside of the cabinet.
 */
function extinguisher(x: number, y: number, chance: Dice): Stroke {
  // Affects the gauge needle alone: it points into the green upper right quarter when true and
  // into the red upper left one otherwise.
  const full = chance.chance(0.75)
  // The gradient id tank is fixed, so two bottles define it twice. That works because both
  // definitions are alike; bottles of different colours would need an id each, as the gas bottles
  // have. The hose is drawn before the body so that the body hides part of it.
  return group(
    [
      fade('tank', '#e0493b', '#a9281f', true),
      line('M10 -18C70 -26 66 30 56 96L50 152', '#2d3035', 10),
      path('M42 148h18l6 34h-26z', '#2d3035'),
      rect(-48, 20, 96, 204, 'url(#tank)', { rx: 14 }),
      path('M-46 36C-46 8 -18 6 -14 -8H14C18 6 46 8 46 36Z', 'url(#tank)'),
      rect(-12, -22, 24, 16, '#c3a04b'),
      path('M-16 -22H22L62 -40V-48L20 -38H-16Z', '#2d3035'),
      path('M-16 -46L54 -66V-58L-10 -38Z', '#3c4046'),
      oval(-20, -14, 15, 15, '#f3f3ee', { stroke: '#777', 'stroke-width': 2 }),
      path('M-30 -14A10 10 0 0 1 -20 -24L-20 -14Z', '#d8402f'),
      path('M-20 -24A10 10 0 0 1 -10 -14H-20Z', '#4aa564'),
      line(full ? 'M-20 -14L-15 -22' : 'M-20 -14L-28 -18', '#222', 2.5),
      rect(-36, 76, 72, 98, '#f7f1e3', { rx: 3 }),
      words('干粉', 0, 102, 20, '#b5281f', { 'font-weight': 700 }),
      words('ABC  4kg', 0, 122, 13, '#555'),
      line('M-26 136H26M-26 148H26M-26 160H12', '#b9b1a0', 3),
      rect(-38, 30, 9, 180, '#fff', { opacity: 0.22, rx: 4 }),
    ],
    { transform: `translate(${x} ${y})` },
  )
}

const wires = ['#c9352b', '#2f6fb0', '#e0b12f', '#3c9159', '#2f3237', '#8a5a35']

/**
 * Wall stains, incoming cables, cabinet, door, breakers, loose wires and socket are painted in
 * that order, each over the last. Apart from the wall and its stains, everything is measured from
 * the cabinet's left edge.
 */
export function switchboard({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#d8d3c8', '#c9d1d2', '#dccfbc', '#cfd6c9'])
  const steel = chance.one(['#b9c0c4', '#c9c6bd', '#a8b3b9'])
  const strokes = [rect(-50, -50, 900, 700, wall)]
  for (let i = 0; i < 9; i++)
    strokes.push(
      oval(
        chance.between(0, 800),
        chance.between(0, 600),
        chance.between(30, 90),
        chance.between(14, 40),
        shade(wall, chance.one([-0.05, 0.06])),
        { opacity: 0.6 },
      ),
    )
  // The range leaves room on both sides: the open door reaches 118 to the left, so to 52 at the
  // least, and the socket ends 506 to the right, so at 756 at the most.
  const left = chance.between(170, 250)
  // Cables come from above.
  for (let i = 0; i < 5; i++)
    strokes.push(
      line(
        `M${left + 110 + i * 22} -40C${left + 100 + i * 26} 20 ${left + 120 + i * 16} 40 ${left + 130 + i * 20} 80`,
        i % 2 ? '#4a4f55' : '#6a7076',
        9,
      ),
    )
  strokes.push(
    shadow(left + 200, 560, 240, 18),
    rect(left, 72, 380, 470, shade(steel, -0.24), { rx: 6 }),
    rect(left + 14, 86, 352, 442, '#eceae2'),
  )
  // The open door.
  strokes.push(
    poly([left, 72, left, 542, left - 118, 574, left - 118, 52], steel),
    poly([left - 12, 96, left - 12, 518, left - 104, 544, left - 104, 78], shade(steel, 0.16)),
  )
  const [cx, cy] = [left - 58, 190]
  strokes.push(
    path(`M${cx} ${cy - 36}L${cx + 38} ${cy + 30}H${cx - 38}Z`, '#f2c230', {
      stroke: '#2b2b2b',
      'stroke-width': 4,
      'stroke-linejoin': 'round',
    }),
    path(
      `M${cx + 5} ${cy - 18}L${cx - 10} ${cy + 8}H${cx}L${cx - 5} ${cy + 24}L${cx + 11} ${cy - 1}H${cx + 1}Z`,
      '#2b2b2b',
    ),
    words('当心触电', cx, cy + 58, 17, '#2b2b2b', { 'font-weight': 700 }),
  )

  // Rows are 128 apart, so a third one starts at y 384 and its breakers end at 456, still above
  // the lower edge of the inner panel at 528.
  const rows = chance.whole(2, 3)
  for (let r = 0; r < rows; r++) {
    const y = 128 + r * 128
    strokes.push(rect(left + 30, y + 30, 320, 12, '#a8adb0'))
    // However many breakers there are, they share 312 of width. Six get 52 each and are 47 wide
    // after the gap of 5, eight get 39 and are 34 wide; the mounting rail, painted first, shows in
    // the gaps.
    const count = chance.whole(6, 8)
    for (let c = 0; c < count; c++) {
      const x = left + 34 + c * (312 / count)
      const w = 312 / count - 5
      // A lever that is on sits 13 higher and is blue, one that is off is red. Both positions lie
      // within the dark slot behind it.
      const on = chance.chance(0.75)
      strokes.push(
        rect(x, y, w, 72, '#f9f8f4', { rx: 3, stroke: '#cfcdc5', 'stroke-width': 1.5 }),
        rect(x + w * 0.25, y + 22, w * 0.5, 28, '#50565c', { rx: 2 }),
        rect(x + w * 0.3, on ? y + 24 : y + 37, w * 0.4, 11, on ? '#3f84c6' : '#d9533f', { rx: 1 }),
      )
      // The curve is relative to the breaker's lower edge and drops 40, ending at y + 112. The
      // next row begins at y + 128, so these wires stop short of it.
      strokes.push(
        line(
          `M${x + w / 2} ${y + 72}c0 18 ${chance.between(-30, 30)} 16 ${chance.between(-20, 20)} 40`,
          chance.one(wires),
          4.5,
        ),
      )
    }
  }
  // Loose ends hang out of the box.
  const loose = chance.whole(4, 9)
  for (let i = 0; i < loose; i++) {
    const x = left + chance.between(60, 320)
    // Drawn ahead of the stroke because the end point is needed twice, for the wire and for the
    // copper dot on its tip. A dy of 100 puts both at y 490.
    const [dx, dy] = [chance.between(-90, 110), chance.between(90, 200)]
    strokes.push(
      line(
        `M${x} ${chance.between(360, 430)}C${x + chance.between(-80, 80)} 470 ${x + dx - 50} ${430 + dy * 0.4} ${x + dx} ${430 + dy * 0.6}`,
        chance.one(wires),
        5.5,
      ),
      oval(x + dx, 430 + dy * 0.6, 4, 4, '#d8a24d'),
    )
  }
  const plug = left + 410
  strokes.push(
    rect(plug, 330, 96, 76, '#f5f4ef', { rx: 7, stroke: '#cfcdc5', 'stroke-width': 2 }),
    line(
      `M${plug + 30} 352v14M${plug + 48} 352v14M${plug + 33} 382l6 9M${plug + 63} 382l-6 9`,
      '#444',
      4.5,
    ),
    line(`M${plug + 48} 406C${plug + 40} 470 ${plug - 20} 500 ${plug + 60} 640`, '#2f3237', 8),
  )
  return strokes
}

/**
 * A corridor in perspective: room supplies the shell, and lamps and side doors are placed by a
 * depth k, 0 at the viewer's end and 1 at the back wall. The sign is painted over it at a fixed
 * size. Whether it is lit decides its green, its lettering and the glow behind it together.
 */
export function exitSign({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#e8e4da', '#d9e2e4', '#e9dccb', '#dfe4d6'])
  const floor = chance.one(['#b5a48c', '#9fa9ad', '#c2b7a6', '#8fa08f'])
  const lit = chance.chance(0.85)
  const [l, t, r, b] = [270, 150, 530, 430]
  const strokes = room([l, t, r, b], wall, floor)
  // Lamps, skirting and doors run towards the end.
  for (const [a, c] of [
    [0.08, 0.3],
    [0.46, 0.62],
    [0.74, 0.84],
  ] as const) {
    // Follows the ceiling from -60 at the front to the top of the back wall at 150, so a k of 0.46
    // gives 36.6. The lamps narrow with the same k, from about 94 to 41 on each side of the
    // middle.
    const y = (k: number) => -60 + (t + 60) * k
    strokes.push(
      poly(
        [
          400 - 100 * (1 - a * 0.7),
          y(a),
          400 + 100 * (1 - a * 0.7),
          y(a),
          400 + 100 * (1 - c * 0.7),
          y(c),
          400 - 100 * (1 - c * 0.7),
          y(c),
        ],
        '#fffdf0',
      ),
    )
  }
  for (const side of [0, 1]) {
    // These three helpers follow the wall's foot and the line of the door tops. At k 0.22 the left
    // wall is at x 12.6 and its floor line at y 609.4. At k 1 the tops reach t + 66 = 216, level
    // with the double doors at the end, so the two heights have to be changed together.
    const x = (k: number) => (side ? 860 - (860 - r) * k : -60 + (l + 60) * k)
    const low = (k: number) => 660 - (660 - b) * k
    const high = (k: number) => 130 + (t + 66 - 130) * k
    for (const k of [0.22, 0.62]) {
      const [from, to] = [k, k + 0.2]
      const door = chance.one(['#a9805a', '#8c6a4d', '#7d94a0'])
      strokes.push(
        poly([x(from), low(from), x(from), high(from), x(to), high(to), x(to), low(to)], door, {
          stroke: shade(door, -0.25),
          'stroke-width': 5,
        }),
        oval(x(to - 0.03), (low(to) + high(to)) / 2 + 12, 4, 6, '#e8d9a0'),
      )
    }
  }
  strokes.push(poly([330, b, 470, b, 620, 660, 180, 660], '#fff', { opacity: 0.16 }))
  // Double doors at the end.
  const door = chance.one(['#c9473b', '#5f8a76', '#9aa7ae'])
  strokes.push(
    rect(314, 216, 172, 214, shade(door, -0.3)),
    rect(320, 222, 78, 208, door),
    rect(402, 222, 78, 208, door),
    rect(336, 244, 44, 62, '#cfe2e8'),
    rect(420, 244, 44, 62, '#cfe2e8'),
    rect(326, 336, 66, 9, '#dfe3e4', { rx: 4 }),
    rect(408, 336, 66, 9, '#dfe3e4', { rx: 4 }),
  )
  // The sign hangs close to the viewer.
  const green = lit ? '#1f9d57' : '#6d8a78'
  const x = chance.between(210, 300)
  // The glow is painted after the corridor and before the board, so it tints the walls but not the
  // sign. Its gradient may follow the oval that uses it, as SVG finds ids anywhere in the
  // document.
  if (lit)
    strokes.push(
      oval(x + 150, 116, 260, 130, 'url(#glow)'),
      '<radialGradient id="glow"><stop stop-color="#7dffb2" stop-opacity=".5"/><stop offset="1" stop-color="#7dffb2" stop-opacity="0"/></radialGradient>',
    )
  strokes.push(
    line(`M${x + 50} -60V62M${x + 250} -60V62`, '#8a9094', 5),
    rect(x - 6, 56, 312, 122, '#dfe4e2', { rx: 6 }),
    rect(x, 62, 300, 110, green, { rx: 4 }),
  )
  const ink = lit ? '#f4fff8' : '#d9e2dc'
  strokes.push(
    runner(x + 44, 118, ink, chance.chance(0.5) ? 1 : -1),
    words('安全出口', x + 192, 122, 42, ink, { 'font-weight': 700 }),
    words('EXIT', x + 192, 154, 22, ink, { 'letter-spacing': 8 }),
  )
  if (chance.chance(0.5))
    strokes.push(carton(600, 470, 120, 110), carton(626, 392, 92, 78, '#b98a58'))
  return strokes
}

/**
 * Drawn around its own origin, so a way of -1 mirrors the figure on the spot: a foot at -34 goes
 * to 34 while the position stays. The lettering is outside this group and stays readable.
 */
const runner = (x: number, y: number, ink: string, way: number): Stroke =>
  group(
    [
      oval(8, -34, 9, 9, ink),
      line(
        'M2 -20L-6 4M2 -20L-18 -14L-24 0M2 -18L18 -8L28 -16M-6 4L12 16L8 38M-6 4L-16 22L-34 24',
        ink,
        9,
      ),
    ],
    { transform: `translate(${x} ${y}) scale(${way} 1)` },
  )

/**
 * Tiles and floor go into strokes, everything that stands in the kitchen into draw, so that the
 * furnishings can be mirrored as one. They are laid out with the bottle on the left and the bench
 * on the right.
 */
export function gasBottle({ chance }: Scene): Stroke[] {
  const tile = chance.one(['#e9ece9', '#e3e9ee', '#f0e9dc', '#dfe8df'])
  const strokes = tiles(-50, -50, 900, 560, 76, tile)
  const floor = chance.one(['#a98f77', '#9aa0a2', '#b5a48f'])
  strokes.push(
    rect(-50, 506, 900, 170, floor),
    line(
      'M-50 560H850M60 506L-20 660M260 506L220 660M460 506L470 660M660 506L720 660',
      shade(floor, -0.12),
      3,
    ),
  )
  const right = chance.chance(0.5)
  const draw: Stroke[] = []
  // A kitchen bench with its stove.
  const bench = chance.one(['#8f6f52', '#6f8791', '#d9d2c4'])
  draw.push(
    rect(330, 270, 560, 26, '#d5d9da'),
    rect(330, 262, 560, 12, '#eef1f1'),
    rect(350, 296, 540, 214, bench),
    rect(524, 312, 160, 186, shade(bench, 0.1)),
    rect(700, 312, 160, 186, shade(bench, 0.1)),
    rect(662, 384, 8, 44, '#e4e6e6'),
    rect(712, 384, 8, 44, '#e4e6e6'),
  )
  draw.push(
    rect(470, 226, 270, 36, '#5b6267', { rx: 5 }),
    rect(480, 218, 110, 10, '#2d3034'),
    rect(620, 218, 110, 10, '#2d3034'),
    oval(520, 246, 9, 9, '#c9cdd0'),
    oval(690, 246, 9, 9, '#c9cdd0'),
  )
  const pot = chance.one(['#c9cfd2', '#b5473c', '#3f4347'])
  draw.push(
    path('M476 218C480 180 486 176 488 160H584C586 176 590 180 594 218Z', pot),
    rect(472, 152, 128, 11, shade(pot, -0.15), { rx: 5 }),
    oval(536, 148, 10, 7, '#33373b'),
  )
  // The three wisps get thinner from left to right, 9, 7 and 5 wide, through the index of each
  // entry.
  if (chance.chance(0.7))
    for (const [i, dx] of [0, 22, 42].entries())
      draw.push(
        line(`M${508 + dx} 130c-12 -16 12 -26 0 -44c-10 -14 8 -22 2 -34`, '#ffffff', 9 - i * 2, {
          opacity: 0.4,
        }),
      )
  draw.push(rect(400, -50, 420, 90, '#c5cbce'), path('M400 40H820L760 84H460Z', '#aeb6ba'))
  // One or two bottles, with a hose to the stove.
  const colour = chance.one(['#8f9aa1', '#4a7fa8', '#5d9a78', '#c9833f'])
  // The hose runs from the first bottle's valve to the left edge of the stove with fixed
  // coordinates, so it has to be adjusted if either moves. It is painted first so that the bottle
  // covers its start.
  draw.push(line('M212 232C230 180 330 210 352 250S430 250 474 246', '#d77f35', 9))
  draw.push(bottle(210, 250, colour, 1.05))
  if (chance.chance(0.45))
    draw.push(bottle(76, 300, chance.one(['#8f9aa1', '#4a7fa8', '#5d9a78']), 0.86))
  else draw.push(carton(30, 440, 96, 92))
  if (right) return [...strokes, ...draw]
  // Mirrors around the middle: x becomes 800 - x, which takes the bottle from 210 to 590. Any
  // lettering added to draw would come out reversed here.
  return [...strokes, group(draw, { transform: 'translate(800 0) scale(-1 1)' })]
}

/**
 * The gradient id contains the colour without its #, for instance tin8f9aa1, so two bottles of
 * different colours in one picture keep their own shading. Scaling happens around the neck, so a
 * smaller bottle needs a larger y to reach the floor: 300 + 282 * 0.86 is about 543, close to the
 * 546 of the large one.
 */
const bottle = (x: number, y: number, colour: string, size: number): Stroke =>
  group(
    [
      fade(`tin${colour.slice(1)}`, shade(colour, 0.22), shade(colour, -0.28), true),
      shadow(0, 284, 100, 14),
      rect(-56, 262, 112, 20, shade(colour, -0.35), { rx: 4 }),
      rect(-74, 42, 148, 228, `url(#tin${colour.slice(1)})`, { rx: 34 }),
      rect(-74, 150, 148, 5, shade(colour, -0.2), { opacity: 0.6 }),
      path(
        'M-46 34V-12C-46 -18 -40 -22 -34 -22H34C40 -22 46 -18 46 -12V34H30V-4H-30V34Z',
        shade(colour, -0.2),
      ),
      rect(-9, 4, 18, 34, '#c9a64f'),
      rect(-22, -12, 44, 14, '#b8392f', { rx: 5 }),
      oval(20, 16, 12, 12, '#e5e7e7', { stroke: '#888', 'stroke-width': 2 }),
      rect(-54, 68, 15, 170, '#fff', { opacity: 0.22, rx: 7 }),
      path('M6 84L38 138H-26Z', '#f2c230', {
        stroke: '#333',
        'stroke-width': 3,
        'stroke-linejoin': 'round',
      }),
      path('M6 104c10 10 8 22 0 26c-8 -4 -10 -14 0 -26z', '#333'),
    ],
    { transform: `translate(${x} ${y}) scale(${size})` },
  )

/**
 * Built in depth like the exit corridor, with k from 0 at the viewer to 1 at the far wall for
 * trusses and columns. Machines, worker and banner follow in that order, so the banner ends up in
 * front of the steelwork.
 */
export function factoryHall({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#d5dcdf', '#dcd6c9', '#cfd9d0', '#d3d5dc'])
  const floor = chance.one(['#8fa59a', '#9aa1a6', '#b0a58f', '#86a0ae'])
  const steel = chance.one(['#5f7f9b', '#a65540', '#6d7b80', '#5d8a74'])
  const [l, t, r, b] = [262, 160, 538, 370]
  const strokes = room([l, t, r, b], wall, floor, shade(wall, -0.22))
  // Trusses and skylights.
  for (const k of [0.05, 0.32, 0.54, 0.72, 0.86]) {
    // Ends and height of the truss where it meets the side walls. A k of 0.32 gives 43 to 757 at y
    // 10.4; the two ends stay symmetrical about 400 because the far wall, 262 to 538, is too.
    const [x0, x1, y] = [-60 + (l + 60) * k, 860 - (860 - r) * k, -60 + (t + 60) * k]
    const deep = 78 * (1 - k) + 12
    strokes.push(
      poly(
        [
          400 - (x1 - x0) * 0.14,
          y,
          400 + (x1 - x0) * 0.14,
          y,
          400 + (x1 - x0) * 0.12,
          y + deep * 0.3,
          400 - (x1 - x0) * 0.12,
          y + deep * 0.3,
        ],
        '#f5fafa',
      ),
    )
    // Upper and lower beam first, then twelve struts in a zigzag: even ones run down from the
    // upper beam, odd ones up from the lower, each starting where the last ended.
    let d = `M${x0} ${y + deep}H${x1}M${x0} ${y}H${x1}`
    for (let i = 0; i < 12; i++)
      d += `M${x0 + ((x1 - x0) * i) / 12} ${y + (i % 2 ? deep : 0)}L${x0 + ((x1 - x0) * (i + 1)) / 12} ${y + (i % 2 ? 0 : deep)}`
    strokes.push(line(d, steel, 7 * (1 - k) + 1.5))
    // The columns stand inside the truss ends and reach down to the floor line at their depth, so
    // the height is that line less y: at k 0.32, 567.2 - 10.4 = 556.8.
    strokes.push(
      rect(x0, y, 24 * (1 - k) + 4, 660 - (660 - b) * k - y, shade(steel, -0.08)),
      rect(
        x1 - 24 * (1 - k) - 4,
        y,
        24 * (1 - k) + 4,
        660 - (660 - b) * k - y,
        shade(steel, -0.16),
      ),
    )
  }
  // Windows of the far wall and its gate.
  for (let x = 0; x < 5; x++) strokes.push(rect(l + 14 + x * 51, t + 22, 42, 40, '#eaf5f8'))
  strokes.push(
    rect(352, 262, 96, 108, '#7f9bb0'),
    line('M352 280H448M352 298H448M352 316H448M352 334H448M352 352H448', '#6c879b', 2),
  )
  // Gangway lines.
  strokes.push(
    poly([372, b, 428, b, 560, 660, 240, 660], shade(floor, 0.16)),
    poly([366, b, 372, b, 240, 660, 212, 660], '#f0c136'),
    poly([428, b, 434, b, 588, 660, 560, 660], '#f0c136'),
  )
  // Machines on both sides, nearer ones larger.
  for (const [depth, size] of [
    [0.78, 0.42],
    [0.52, 0.68],
    [0.16, 1.08],
  ] as const) {
    // The floor line for a machine's foot. The depths are listed from far to near, giving about
    // 425, 496 and 593, so that nearer machines are painted over farther ones.
    const y = 640 - (640 - b) * depth - 4
    for (const way of [1, -1]) {
      // With way 1 the machine stands left of the middle, with -1 right of it and mirrored by the
      // negative scale. The distance grows towards the viewer, from 163 to 318, as the gangway
      // widens. Each side calls machine anew, so a pair need not match.
      const x = 400 - way * (108 + 250 * (1 - depth))
      strokes.push(
        group([machine(chance)], {
          transform: `translate(${x} ${y}) scale(${way * size} ${size})`,
        }),
      )
    }
  }
  // At y 418 the gangway reaches from about 350 to 450, the same span from which the worker's x is
  // drawn, so the figure is placed between the yellow lines.
  strokes.push(
    group([worker(0, 0, chance.one(['#f2c230', '#f4f4f0', '#3f83c4', '#e04f3c']))], {
      transform: `translate(${chance.between(350, 450)} 418) scale(1.15)`,
    }),
  )
  strokes.push(
    rect(300, 96, 200, 34, '#c93a30'),
    words('安全第一  预防为主', 400, 120, 19, '#fff', { 'font-weight': 700 }),
  )
  return strokes
}

/**
 * The origin is the middle of the foot, with the parts above it at negative y, so the scaling in
 * factoryHall leaves a machine standing on its floor line. The base rises to -34 and each kind
 * reaches down to about -32, overlapping it slightly; a new kind should do the same or it will
 * float.
 */
function machine(chance: Dice): Stroke {
  const colour = chance.one(['#6fa08a', '#5f8fb5', '#d3a13f', '#a9b2b6', '#cf7450'])
  const base = [shadow(0, 4, 120, 12), rect(-92, -34, 184, 38, shade(colour, -0.3), { rx: 4 })]
  const kinds = [
    () => [
      rect(-86, -142, 104, 110, colour, { rx: 6 }),
      rect(-72, -126, 60, 48, '#34424b', { rx: 4 }),
      rect(20, -104, 66, 70, shade(colour, 0.12), { rx: 4 }),
      oval(52, -70, 20, 20, '#dfe4e5'),
      oval(52, -70, 9, 9, '#8d979c'),
      rect(-6, -122, 14, 14, '#e5463a', { rx: 7 }),
      rect(-6, -100, 14, 14, '#4fb26c', { rx: 7 }),
    ],
    () => [
      rect(-70, -190, 44, 158, colour, { rx: 4 }),
      rect(26, -190, 44, 158, colour, { rx: 4 }),
      rect(-84, -206, 168, 40, shade(colour, -0.1), { rx: 6 }),
      rect(-20, -166, 40, 62, '#c3cacd'),
      rect(-36, -106, 72, 12, '#7d878c'),
      rect(-46, -50, 92, 16, '#c3cacd'),
    ],
    () => [
      rect(-90, -80, 180, 16, '#565f65', { rx: 8 }),
      ...[-70, -35, 0, 35, 70].map((x) => oval(x, -72, 6, 6, '#c3cacd')),
      ...[-66, -14, 38].map((x) => carton(x, -116, 38, 36)),
      rect(-84, -64, 12, 34, colour),
      rect(72, -64, 12, 34, colour),
      rect(-20, -168, 96, 40, colour, { rx: 5 }),
      rect(64, -130, 10, 66, shade(colour, -0.2)),
    ],
  ]
  return group([...base, ...chance.one(kinds)()], {})
}
