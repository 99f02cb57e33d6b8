// The few strokes of which the drawn photos are made.
import { dice, type Dice } from './dice'
import { round } from './plane'

/**
 * A finished piece of SVG markup. Strokes are plain text, so they can be joined in drawing order,
 * the later ones on top.
 */
export type Stroke = string

/**
 * Writes each pair with a leading space and leaves out undefined values, so optional attributes
 * can be passed on unchecked. Numbers are rounded to two places; text goes in as it is.
 */
const attributes = (more: Record<string, string | number | undefined>) =>
  Object.entries(more)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ` ${name}="${typeof value === 'number' ? round(value, 2) : value}"`)
    .join('')

type More = Record<string, string | number | undefined>

/**
 * Takes the top left corner. `more` is spread last and so can replace any attribute, even the
 * fill; the other strokes do the same.
 */
export const rect = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  more: More = {},
): Stroke =>
  `<rect${attributes({ x: round(x, 1), y: round(y, 1), width: round(width, 1), height: round(height, 1), fill, ...more })}/>`

/**
 * The outline `d` is text and is not rounded here, so the caller has to round its numbers.
 */
export const path = (d: string, fill: string, more: More = {}): Stroke =>
  `<path${attributes({ d, fill, ...more })}/>`

/**
 * Without `fill: 'none'` SVG would fill the area that an open line encloses.
 */
export const line = (d: string, stroke: string, width: number, more: More = {}): Stroke =>
  `<path${attributes({ d, fill: 'none', stroke, 'stroke-width': width, 'stroke-linecap': 'round', 'stroke-linejoin': 'round', ...more })}/>`

/**
 * Takes the centre and the radii, half of the full width and height.
 */
export const oval = (
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  fill: string,
  more: More = {},
): Stroke =>
  `<ellipse${attributes({ cx: round(cx, 1), cy: round(cy, 1), rx: round(rx, 1), ry: round(ry, 1), fill, ...more })}/>`

/** A polygon from pairs of numbers. */
export const poly = (points: number[], fill: string, more: More = {}): Stroke =>
  `<polygon${attributes({ points: points.map((p) => round(p, 1)).join(' '), fill, ...more })}/>`

/**
 * In SVG `y` is the baseline of the text, not its top.
 */
export const words = (
  text: string,
  x: number,
  y: number,
  size: number,
  fill: string,
  more: More = {},
): Stroke => `<text${attributes({ x, y, 'font-size': size, fill, ...more })}>${text}</text>`

export const group = (strokes: Stroke[], more: More): Stroke =>
  `<g${attributes(more)}>${strokes.join('')}</g>`

/** Lighter above 0, darker below. */
export function shade(colour: string, by: number): string {
  // The colour moves towards white or black by the share `by`, from -1 to 1. With 0.5, `80` (128)
  // becomes 191.5, rounded to 192, `c0`; with -0.5 it becomes 64, `40`.
  const to = by > 0 ? 255 : 0
  // Reads two hex digits for red, green or blue, so the colour must be written as `#rrggbb`. The
  // padding keeps a value below 16 at two digits.
  const part = (i: number) => {
    const value = parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16)
    return Math.round(value + (to - value) * Math.abs(by))
      .toString(16)
      .padStart(2, '0')
  }
  return `#${part(0)}${part(1)}${part(2)}`
}

/** A soft patch of shadow on the ground. */
export const shadow = (cx: number, cy: number, rx: number, ry: number, strength = 1): Stroke =>
  oval(cx, cy, rx, ry, 'url(#shadow)', { opacity: strength })

/** A gradient, from top to bottom unless told otherwise. */
export const fade = (id: string, from: string, to: string, across = false): Stroke =>
  `<linearGradient id="${id}" x2="${across ? 1 : 0}" y2="${across ? 0 : 1}"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

export interface Scene {
  chance: Dice
  /** The name on the sign, where the photo belongs to an object with one. */
  name: string
}

export interface Light {
  sky: [string, string]
  tint: string
  strength: number
}

/** Hours of the day outdoors. */
export const lights: Light[] = [
  { sky: ['#a9cdea', '#e6f1f6'], tint: '#fff6df', strength: 0.1 },
  { sky: ['#8fbde4', '#dcecf5'], tint: '#ffffff', strength: 0.05 },
  { sky: ['#c9d3da', '#e9ecec'], tint: '#b9c6d0', strength: 0.16 },
  { sky: ['#f0c9a4', '#fbe9d2'], tint: '#ffb469', strength: 0.17 },
  { sky: ['#9fb4d8', '#f2dccf'], tint: '#c79ab6', strength: 0.13 },
]

/**
 * Rolls dice of its own, so the same seed gives the same light and no roll of a scene's dice is
 * used up.
 */
export const lightOf = (seed: number) => dice(`light ${seed}`).one(lights)
