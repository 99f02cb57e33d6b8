// What was drawn on a signature pad: fitted into a box of another size, and laid into its picture.
import type { PointGroup } from 'signature_pad'
import type { Sending } from '../asking/sendOnce'

interface Size {
  width: number
  height: number
}

/** A drawing on its way. */
export interface Drawing extends Sending {
  /** Tells it from what is drawn later. */
  name?: string
}

/** A finger that only rests on the glass signs nothing. */
export const isDrawn = (strokes: PointGroup[]) => strokes.some(({ points }) => points.length > 1)

/** The box around all strokes. */
function extent(strokes: PointGroup[]) {
  const points = strokes.flatMap(({ points }) => points)
  const [x, y] = [points.map((point) => point.x), points.map((point) => point.y)]
  const [left, top] = [Math.min(...x), Math.min(...y)]
  return { left, top, width: Math.max(...x) - left, height: Math.max(...y) - top }
}

/** A drawing on a pad of another size: whole, and no larger than before. */
export function fit(strokes: PointGroup[], pad: Size): PointGroup[] {
  if (!strokes.length) return strokes
  const ink = extent(strokes)
  const scale = Math.min(1, pad.width / (ink.width || 1), pad.height / (ink.height || 1))
  const within = (start: number, length: number, room: number) =>
    Math.max(0, Math.min(start, room - length * scale))
  const left = within(ink.left, ink.width, pad.width)
  const top = within(ink.top, ink.height, pad.height)
  return strokes.map((stroke) => ({
    ...stroke,
    points: stroke.points.map((point) => ({
      ...point,
      x: left + (point.x - ink.left) * scale,
      y: top + (point.y - ink.top) * scale,
    })),
  }))
}

interface Layout extends Size {
  /** The top of the pad lies on the left. */
  turned: boolean
  /** The row of the pad with which the picture begins. */
  top: number
}

/**
 * The picture of a signature is always wider than tall. On a pad held upright, somebody wrote along
 * its long side, and the picture is turned; or across it, and the picture begins just above the ink.
 */
export function layOut(strokes: PointGroup[], pad: Size): Layout {
  const [height, width] = [pad.width, pad.height].sort((one, other) => one - other) as [
    number,
    number,
  ]
  const ink = extent(strokes)
  const upright = pad.height > pad.width
  const turned = upright && ink.height >= ink.width
  return { width, height, turned, top: upright && !turned ? Math.max(0, ink.top) - 10 : 0 }
}
