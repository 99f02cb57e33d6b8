// The few strokes of which the drawn photos are made.
import { dice, type Dice } from '../dice'
import { round } from '../plane'

/** A piece of SVG. */
export type Stroke = string
type More = Record<string, string | number>

/** What a photo is made from. */
export interface Scene {
  /** The number that makes the picture one of a kind. */
  seed: number
  chance: Dice
  /** For the sign in the picture. */
  name: string
}

const element = (tag: string, attributes: More, content = ''): Stroke =>
  `<${tag}${Object.entries(attributes)
    .map(([name, value]) => ` ${name}="${typeof value === 'number' ? round(value, 2) : value}"`)
    .join('')}${content ? `>${content}</${tag}>` : '/>'}`

export const rect = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  more: More = {},
) => element('rect', { x, y, width, height, fill, ...more })

export const oval = (
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  fill: string,
  more: More = {},
) => element('ellipse', { cx, cy, rx, ry, fill, ...more })

const tidy = (d: string) => d.replace(/-?\d+\.\d+/g, (number) => String(round(Number(number), 1)))

export const path = (d: string, fill: string, more: More = {}) =>
  element('path', { d: tidy(d), fill, ...more })

export const line = (d: string, stroke: string, width: number, more: More = {}) =>
  path(d, 'none', {
    stroke,
    'stroke-width': width,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
    ...more,
  })

export const words = (
  text: string,
  x: number,
  y: number,
  size: number,
  fill: string,
  more: More = {},
) => element('text', { x, y, 'font-size': size, fill, ...more }, text)

export const bold = { 'font-weight': 700 }

/** Puts strokes that were drawn around 0, 0 where they belong. */
export const put = (x: number, y: number, strokes: Stroke[], size = 1, mirrored = false): Stroke =>
  element(
    'g',
    {
      transform:
        `translate(${round(x, 1)} ${round(y, 1)})` +
        (size === 1 && !mirrored
          ? ''
          : ` scale(${round(mirrored ? -size : size, 3)} ${round(size, 3)})`),
    },
    strokes.join(''),
  )

/** So many strokes in a row. */
export const times = <T>(count: number, draw: (i: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => draw(i))

/** Lighter above 0, darker below. */
export function shade(colour: string, by: number): string {
  const to = by > 0 ? 255 : 0
  const part = (i: number) => {
    const value = parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16)
    return Math.round(value + (to - value) * Math.abs(by))
      .toString(16)
      .padStart(2, '0')
  }
  return `#${part(0)}${part(1)}${part(2)}`
}

/** A soft patch of shadow on the ground. */
export const shadow = (cx: number, cy: number, rx: number, ry: number) =>
  oval(cx, cy, rx, ry, 'url(#shadow)')

/** A gradient to paint with as url(#id), from top to bottom unless told otherwise. */
export const fade = (id: string, from: string, to: string, across = false): Stroke =>
  `<linearGradient id="${id}" x2="${across ? 1 : 0}" y2="${across ? 0 : 1}"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

/** Hours of the day: the sky, and the tone that lies over the whole photo. */
const lights = [
  { sky: ['#a9cdea', '#e6f1f6'], tint: '#fff6df', strength: 0.1 },
  { sky: ['#8fbde4', '#dcecf5'], tint: '#ffffff', strength: 0.04 },
  { sky: ['#c3ced6', '#e9ecec'], tint: '#b9c6d0', strength: 0.16 },
  { sky: ['#f0c9a4', '#fbe9d2'], tint: '#ffb469', strength: 0.15 },
  { sky: ['#9fb4d8', '#f2dccf'], tint: '#c79ab6', strength: 0.11 },
] as const

export const lightOf = (seed: number) => dice(`light ${seed}`).one(lights)

export function sky({ chance }: Scene): Stroke[] {
  const [top, bottom] = chance.one(lights).sky
  const cloud = [
    oval(0, 0, 60, 17, '#fff'),
    oval(36, -12, 40, 20, '#fff'),
    oval(70, 2, 50, 14, '#fff'),
  ]
  return [
    fade('sky', top, bottom),
    rect(-50, -50, 900, 600, 'url(#sky)'),
    put(chance.between(60, 620), chance.between(20, 90), cloud, chance.between(0.6, 1.2)),
    // The rest of the town, far away.
    ...times(8, (i) => {
      const height = chance.between(80, 260)
      return rect(-30 + i * 110, 470 - height, 92, height, shade(top, 0.3))
    }),
  ]
}

/** Paving towards the viewer. */
export function pavement(top: number, colour: string): Stroke[] {
  const across = [0.12, 0.32, 0.62].map((part) => `M-50 ${top + (640 - top) * part}H850`)
  const away = times(19, (i) => `M${400 + (i - 9) * 74} ${top + 7}L${400 + (i - 9) * 128} 660`)
  return [
    rect(-50, top, 900, 700 - top, colour),
    rect(-50, top, 900, 7, shade(colour, -0.16)),
    line([...across, ...away].join(''), shade(colour, -0.09), 2),
  ]
}

export function tiles(
  x: number,
  y: number,
  width: number,
  height: number,
  size: number,
  colour: string,
): Stroke[] {
  const upright = times(Math.ceil(width / size), (i) => `M${x + i * size} ${y}v${height}`)
  const level = times(Math.ceil(height / size), (i) => `M${x} ${y + i * size}h${width}`)
  return [
    rect(x, y, width, height, colour),
    line([...upright, ...level].join(''), shade(colour, -0.09), 2),
  ]
}

/** A room seen from its door: the far wall, and the other sides running towards the viewer. */
export function room(
  [left, top, right, bottom]: number[],
  wall: string,
  floor: string,
  ceiling: string,
): Stroke[] {
  return [
    path(`M-60-60H860L${right} ${top}H${left}Z`, ceiling),
    path(`M-60 660H860L${right} ${bottom}H${left}Z`, floor),
    path(`M-60-60L${left} ${top}V${bottom}L-60 660Z`, shade(wall, -0.1)),
    path(`M860-60L${right} ${top}V${bottom}L860 660Z`, shade(wall, -0.05)),
    rect(left!, top!, right! - left!, bottom! - top!, wall),
  ]
}
