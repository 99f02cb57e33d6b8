// A factory hall with its machines.
import type { Dice } from '../dice'
import {
  bold,
  line,
  oval,
  path,
  put,
  rect,
  room,
  shade,
  shadow,
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'
import { carton, helmets, worker } from './things'

export function hall({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#d5dcdf', '#dcd6c9', '#cfd9d0', '#d3d5dc'])
  const floor = chance.one(['#8fa59a', '#9aa1a6', '#b0a58f', '#86a0ae'])
  const steel = chance.one(['#5f7f9b', '#a65540', '#6d7b80', '#5d8a74'])
  const [left, top, right, bottom] = [262, 160, 538, 370] as const

  /** A frame of the building, with a skylight before it; 1 is the far wall. */
  const frame = (far: number): Stroke[] => {
    const [from, to, y] = [
      -60 + (left + 60) * far,
      860 - (860 - right) * far,
      -60 + (top + 60) * far,
    ]
    const [span, deep, post] = [to - from, 90 - 78 * far, 28 - 24 * far]
    const foot = 660 - (660 - bottom) * far
    const bars = times(12, (i) => `L${from + (span * (i + 1)) / 12} ${y + (i % 2 ? 0 : deep)}`)
    return [
      path(
        `M${400 - span * 0.14} ${y}h${span * 0.28}l${-span * 0.02} ${deep * 0.3}h${-span * 0.24}Z`,
        '#f5fafa',
      ),
      line(`M${from} ${y + deep}H${to}M${to} ${y}H${from}${bars.join('')}`, steel, 8.5 - 7 * far),
      rect(from, y, post, foot - y, shade(steel, -0.08)),
      rect(to - post, y, post, foot - y, shade(steel, -0.16)),
    ]
  }
  return [
    ...room([left, top, right, bottom], wall, floor, shade(wall, -0.22)),
    ...[0.05, 0.32, 0.54, 0.72, 0.86].flatMap(frame),
    path(times(5, (i) => `M${left + 14 + i * 51} ${top + 22}h42v40h-42z`).join(''), '#eaf5f8'),
    rect(352, 262, 96, 108, '#7f9bb0'),
    line(times(5, (i) => `M352 ${280 + i * 18}h96`).join(''), '#6c879b', 2),
    path(`M372 ${bottom}H428L560 660H240Z`, shade(floor, 0.16)),
    path(`M366 ${bottom}h6L240 660h-28ZM428 ${bottom}h6L588 660h-28Z`, '#f0c136'),
    rect(300, 96, 200, 34, '#c93a30'),
    words('安全第一  预防为主', 400, 120, 19, '#fff', bold),
    // Machines on both sides, near ones large.
    ...[
      [0.78, 0.42],
      [0.52, 0.68],
      [0.16, 1.08],
    ].flatMap(([far, size]) =>
      [false, true].map((mirrored) => {
        const aside = 108 + 250 * (1 - far!)
        return put(
          400 + (mirrored ? aside : -aside),
          636 - (660 - bottom) * far!,
          machine(chance),
          size,
          mirrored,
        )
      }),
    ),
    worker(chance.between(345, 385), 400, chance.one(helmets), 1.05),
    chance.chance(0.5) ? worker(chance.between(420, 460), 430, chance.one(helmets), 1.2) : '',
  ]
}

function machine(chance: Dice): Stroke[] {
  const colour = chance.one(['#6fa08a', '#5f8fb5', '#d3a13f', '#a9b2b6', '#cf7450'])
  const lathe = () => [
    rect(-86, -142, 104, 110, colour, { rx: 6 }),
    rect(-72, -126, 60, 48, '#34424b', { rx: 4 }),
    rect(20, -104, 66, 70, shade(colour, 0.12), { rx: 4 }),
    oval(52, -70, 20, 20, '#dfe4e5'),
    oval(52, -70, 9, 9, '#8d979c'),
    oval(1, -115, 7, 7, '#e5463a'),
    oval(1, -93, 7, 7, '#4fb26c'),
  ]
  const press = () => [
    path('M-70-190h44v158h-44zM26-190h44v158H26z', colour),
    rect(-84, -206, 168, 40, shade(colour, -0.1), { rx: 6 }),
    rect(-20, -166, 40, 62, '#c3cacd'),
    rect(-36, -106, 72, 12, '#7d878c'),
    rect(-46, -50, 92, 16, '#c3cacd'),
  ]
  const belt = () => [
    path('M-84-64h12v34h-12zM72-64h12v34H72z', colour),
    rect(-90, -80, 180, 16, '#565f65', { rx: 8 }),
    ...times(5, (i) => oval(-70 + i * 35, -72, 6, 6, '#c3cacd')),
    ...times(3, (i) => carton(-66 + i * 52, -116, 38, 36)),
    rect(64, -130, 10, 66, shade(colour, -0.2)),
    rect(-20, -168, 96, 40, colour, { rx: 5 }),
  ]
  return [
    shadow(0, 4, 120, 12),
    rect(-92, -34, 184, 38, shade(colour, -0.3), { rx: 4 }),
    ...chance.one([lathe, press, belt])(),
  ]
}
