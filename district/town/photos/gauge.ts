// The gauge at the river: a striped post in the water, with the metres beside it.
import { riverLevel } from '../river'
import { bold, line, oval, rect, sky, times, words, type Scene, type Stroke } from './brush'

const [lowest, highest] = [172, 186]
/** Height on the picture of so many metres. */
const heightOf = (metres: number) => 560 - ((metres - lowest) / (highest - lowest)) * 500

export function gauge(scene: Scene): Stroke[] {
  const date = String(scene.seed).replace(/^(\d{4})(\d\d)(\d\d)$/, '$1-$2-$3')
  const surface = heightOf(riverLevel(date))
  return [
    ...sky(scene),
    ...times(14, (i) =>
      oval(
        -20 + i * 64,
        190,
        60,
        scene.chance.between(40, 70),
        scene.chance.one(['#7ba876', '#6c9c6d']),
      ),
    ),
    rect(-50, 210, 900, 400, '#a99f8c'),
    rect(330, 40, 140, 560, '#f4f4f0'),
    ...times(highest - lowest, (i) => {
      const y = heightOf(lowest + i + 1)
      return rect(i % 2 ? 400 : 330, y, 70, heightOf(0) - heightOf(1), '#c8322a')
    }),
    ...times(highest - lowest, (i) =>
      words(`${lowest + i + 1}`, 525, heightOf(lowest + i + 1) + 12, 30, '#25303f', bold),
    ),
    rect(-50, surface, 900, 700, '#4f86a6', { opacity: 0.88 }),
    ...times(9, (i) =>
      line(`M${-40 + i * 96} ${surface + 16 + (i % 3) * 26}h70`, '#cfe3ec', 4, { opacity: 0.7 }),
    ),
    words(`${date} 08:15`, 400, 590, 24, '#ffffff'),
  ]
}
