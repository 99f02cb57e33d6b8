// A corridor with the sign of its fire exit.
import {
  bold,
  line,
  oval,
  path,
  put,
  rect,
  room,
  shade,
  words,
  type Scene,
  type Stroke,
} from './brush'
import { carton, plant } from './things'

export function exit({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#e8e4da', '#d9e2e4', '#e9dccb', '#dfe4d6'])
  const floor = chance.one(['#b5a48c', '#9fa9ad', '#c2b7a6', '#8fa08f'])
  const [left, top, right, bottom] = [270, 150, 530, 430] as const
  const dark = chance.chance(0.28)
  const x = chance.between(210, 300)

  /** A lamp from so near to so far. */
  const lamp = (near: number, far: number) => {
    const y = (k: number) => -60 + (top + 60) * k
    const half = (k: number) => 100 - 70 * k
    return path(
      `M${400 - half(near)} ${y(near)}h${2 * half(near)}L${400 + half(far)} ${y(far)}h${-2 * half(far)}Z`,
      dark ? shade(wall, -0.12) : '#fffdf0',
    )
  }
  const door = (mirrored: boolean, near: number): Stroke => {
    const at = (k: number) => -60 + (left + 60) * k
    const [low, high] = [
      (k: number) => 660 - (660 - bottom) * k,
      (k: number) => 130 + (top - 64) * k,
    ]
    const far = near + 0.2
    const colour = chance.one(['#a9805a', '#8c6a4d', '#7d94a0'])
    const leaf = path(
      `M${at(near)} ${low(near)}V${high(near)}L${at(far)} ${high(far)}V${low(far)}Z`,
      colour,
      { stroke: shade(colour, -0.25), 'stroke-width': 5 },
    )
    const handle = oval(at(far - 0.03), (low(far) + high(far)) / 2 + 12, 4, 6, '#e8d9a0')
    return put(mirrored ? 800 : 0, 0, [leaf, handle], 1, mirrored)
  }
  const gate = chance.one(['#c9473b', '#5f8a76', '#9aa7ae'])
  const clutter = [
    () => [carton(600, 450, 120, 110), carton(626, 372, 92, 78, '#b98a58')],
    () => [plant(690, 520, 1.5, '#e8e4da')],
    () => [],
  ]
  return [
    ...room([left, top, right, bottom], wall, floor, '#f1efe9'),
    lamp(0.08, 0.3),
    lamp(0.46, 0.62),
    lamp(0.74, 0.84),
    ...[0.22, 0.62].flatMap((near) => [door(false, near), door(true, near)]),
    path(`M330 ${bottom}H470L620 660H180Z`, '#fff', { opacity: 0.16 }),
    rect(314, 216, 172, 214, shade(gate, -0.3)),
    path('M320 222h78v208h-78zM402 222h78v208h-78z', gate),
    path('M336 244h44v62h-44zM420 244h44v62h-44z', '#cfe2e8'),
    path('M326 336h66v9h-66zM408 336h66v9h-66z', '#dfe3e4'),
    ...chance.one(clutter)(),
    dark ? rect(-50, -50, 900, 700, '#1c2b3c', { opacity: 0.42 }) : '',
    '<radialGradient id="glow"><stop stop-color="#7dffb2" stop-opacity=".5"/><stop offset="1" stop-color="#7dffb2" stop-opacity="0"/></radialGradient>',
    oval(x + 150, 116, dark ? 380 : 260, dark ? 230 : 130, 'url(#glow)'),
    line(`M${x + 50}-60V62M${x + 250}-60V62`, '#8a9094', 5),
    rect(x - 6, 56, 312, 122, '#dfe4e2', { rx: 6 }),
    rect(x, 62, 300, 110, '#1f9d57', { rx: 4 }),
    put(x + 44, 118, runner, 1, chance.chance(0.5)),
    words('安全出口', x + 192, 122, 42, '#f4fff8', bold),
    words('EXIT', x + 192, 154, 22, '#f4fff8', { 'letter-spacing': 8 }),
  ]
}

const runner = [
  oval(8, -34, 9, 9, '#f4fff8'),
  line(
    'M2-20L-6 4M2-20L-18-14L-24 0M2-18L18-8L28-16M-6 4L12 16L8 38M-6 4L-16 22L-34 24',
    '#f4fff8',
    9,
  ),
]
