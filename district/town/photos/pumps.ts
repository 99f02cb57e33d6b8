// The forecourt of a gas station: pumps below the roof.
import { bold, line, oval, path, put, rect, shade, shadow, sky, times, words } from './brush'
import type { Scene, Stroke } from './brush'

/**
 * Paints two pumps on a raised island under a wide roof. One colour, picked once, is handed to
 * both pumps and the band along the roof, so they match. The pumps draw their x from separate
 * ranges, 250 to 290 and 500 to 550, so they cannot overlap.
 */
export function pumps(scene: Scene): Stroke[] {
  const { chance } = scene
  const colour = chance.one(['#c8322a', '#1f6fb5', '#2a8a57'])
  return [
    ...sky(scene),
    rect(-50, 300, 900, 130, '#d8d4c8'),
    ...times(5, (i) => rect(-20 + i * 178, 322, 150, 84, '#7f98a8')),
    rect(-50, 420, 900, 300, '#a4a6a5'),
    line('M-50 560H850M120 420L-20 660M680 420L820 660', '#e3c15a', 7),
    path('M-60 60H860V150H-60Z', '#f3f4f2'),
    rect(-60, 96, 920, 40, colour),
    words('加油站', 400, 127, 32, '#ffffff', bold),
    rect(-60, 150, 920, 12, '#b9bdbd'),
    ...[92, 688].map((x) => rect(x, 162, 22, 300, '#e4e6e4')),
    rect(180, 498, 440, 26, '#c9cbc8', { rx: 8 }),
    put(chance.whole(250, 290), 250, pump(colour), 1),
    put(chance.whole(500, 550), 250, pump(colour), 1),
  ]
}

/**
 * Drawn from the top middle of the cabinet, which is 252 tall: placed at y 250 it ends at 502,
 * just inside the island that begins at 498. The hose swings out to the right, beyond the
 * cabinet's edge at 62.
 */
function pump(colour: string): Stroke[] {
  return [
    shadow(0, 256, 90, 12),
    rect(-62, 0, 124, 252, '#f2f3f1', { rx: 10 }),
    rect(-62, 0, 124, 44, colour, { rx: 10 }),
    rect(-44, 60, 88, 54, '#2c3a44', { rx: 4 }),
    words('92#', 0, 97, 28, '#9fe3b5', bold),
    rect(-44, 130, 88, 96, shade('#f2f3f1', -0.1), { rx: 4 }),
    line('M62 40C112 60 104 190 78 216S66 150 70 128', '#2d3034', 8),
    path('M58 96h26l8 16-10 30H66Z', shade(colour, -0.2)),
    oval(0, 178, 20, 20, colour),
  ]
}
