// An open switchboard with loose wires.
import {
  bold,
  line,
  oval,
  path,
  rect,
  shade,
  shadow,
  times,
  words,
  type Scene,
  type Stroke,
} from './brush'

/**
 * Paints a cabinet with its door open, rows of breakers, wires hanging out and a socket on the
 * wall beside it. The number of rows and the breakers in a row are drawn first, and step and foot
 * follow from them; both helpers rely on these for their positions. Breakers are painted before
 * the loose wires, so the wires hang in front of the cabinet.
 */
const wires = ['#c9352b', '#2f6fb0', '#e0b12f', '#3c9159', '#2f3237', '#8a5a35']

export function switchboard({ chance }: Scene): Stroke[] {
  const wall = chance.one(['#d8d3c8', '#c9d1d2', '#dccfbc', '#cfd6c9'])
  const steel = chance.one(['#b9c0c4', '#c9c6bd', '#a8b3b9'])
  const left = chance.between(170, 250)
  const rows = chance.whole(2, 3)
  const count = chance.whole(6, 8)
  // The breakers of a row share 312, whatever their count: six get 52 and eight get 39, less a gap
  // of 5.
  const step = 312 / count
  // The lower edge of the last row: 312 for two rows and 424 for three. It must agree with the
  // 128, 112 and 72 used for the rows below, or the loose wires would not start at a breaker.
  const foot = 200 + (rows - 1) * 112

  const breaker = (x: number, y: number): Stroke[] => {
    // The handle has two places in its slot: the upper one in blue when on, the lower one in red
    // when off.
    const [width, on] = [step - 5, chance.chance(0.75)]
    return [
      rect(x, y, width, 72, '#f9f8f4', { rx: 3, stroke: '#cfcdc5', 'stroke-width': 1.5 }),
      rect(x + width * 0.25, y + 22, width * 0.5, 28, '#50565c', { rx: 2 }),
      rect(x + width * 0.3, on ? y + 24 : y + 37, width * 0.4, 11, on ? '#3f84c6' : '#d9533f', {
        rx: 1,
      }),
    ]
  }
  /** From below a breaker to anywhere, with a bare end. */
  const loose = (i: number): Stroke[] => {
    // A factor of 0.45 comes close to the breaker's middle, because the gap of 5 is part of the
    // step.
    const x = left + 34 + (i + 0.45) * step
    const [dx, y] = [chance.between(-120, 130), chance.between(foot + 70, 560)]
    // The curve is relative to its start, so its end is x + dx at y, which is where the bare tip
    // is drawn.
    const d = `M${x} ${foot}c${chance.between(-30, 30)} 60 ${dx - 60} ${(y - foot) * 0.5} ${dx} ${y - foot}`
    return [line(d, chance.one(wires), 5.5), oval(x + dx, y, 4, 4, '#d8a24d')]
  }
  const plug = left + 410
  return [
    rect(-50, -50, 900, 700, wall),
    ...times(9, () =>
      oval(
        chance.between(0, 800),
        chance.between(0, 600),
        chance.between(30, 90),
        chance.between(14, 40),
        shade(wall, chance.one([-0.05, 0.06])),
        { opacity: 0.6 },
      ),
    ),
    line(
      times(5, (i) => `M${left + 110 + i * 22}-40c-10 60 10 80 ${18 - i * 2} 130`).join(''),
      '#565c62',
      9,
    ),
    shadow(left + 200, 560, 240, 18),
    rect(left, 72, 380, 470, shade(steel, -0.24), { rx: 6 }),
    rect(left + 14, 86, 352, 442, '#eceae2'),
    // The door stands open.
    path(`M${left} 72V542L${left - 118} 574V52Z`, steel),
    path(`M${left - 12} 96V518L${left - 104} 544V78Z`, shade(steel, 0.16)),
    path(`M${left - 58} 154l38 66h-76Z`, '#f2c230', {
      stroke: '#2b2b2b',
      'stroke-width': 4,
      'stroke-linejoin': 'round',
    }),
    path(`M${left - 53} 172l-15 26h10l-5 16l16-25h-10Z`, '#2b2b2b'),
    words('当心触电', left - 58, 248, 17, '#2b2b2b', bold),
    ...times(rows, (row) => {
      const y = 128 + row * 112
      // Short wires bridge the gap of 40 between two rows and drop 38 of it. The last row gets
      // none, since the loose wires begin there.
      const short = times(row < rows - 1 ? count : 0, (i) =>
        line(
          `M${left + 34 + (i + 0.45) * step} ${y + 72}c0 18 ${chance.between(-30, 30)} 10 ${chance.between(-14, 14)} 38`,
          chance.one(wires),
          4.5,
        ),
      )
      return [
        ...short,
        rect(left + 30, y + 30, 320, 12, '#a8adb0'),
        ...times(count, (i) => breaker(left + 34 + i * step, y)).flat(),
      ]
    }).flat(),
    ...times(count, (i) => (chance.chance(0.75) ? loose(i) : [])).flat(),
    rect(plug, 330, 96, 76, '#f5f4ef', { rx: 7, stroke: '#cfcdc5', 'stroke-width': 2 }),
    line(`M${plug + 30} 352v14m18-14v14m-15 16l6 9m24-9l-6 9`, '#444', 4.5),
    line(`M${plug + 48} 406c-8 64-68 94 12 234`, '#2f3237', 8),
  ]
}
