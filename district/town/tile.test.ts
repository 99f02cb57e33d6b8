/*
 * Checks the finished SVG strings rather than the steps that draw them. `numbers` turns a position
 * into fractional tile numbers: the whole part picks the tile, and the fraction times 256 gives
 * the pixel. `names` reads the letters' positions back out of the markup, so that the two can be
 * compared.
 */
import { describe, expect, it } from 'vitest'
import { photo, photoKinds, tile } from './index'
import { buildTown } from './objects'

/** Standard tile numbers of a position. */
function numbers(z: number, lng: number, lat: number) {
  const phi = (lat * Math.PI) / 180
  const y = (1 - Math.log(Math.tan(phi) + 1 / Math.cos(phi)) / Math.PI) / 2
  return [((lng + 180) / 360) * 2 ** z, y * 2 ** z] as const
}

/** Names in a tile, with the pixels at which their letters stand. */
const names = (svg: string) =>
  [...svg.matchAll(/<text x="([^"]+)" y="([^"]+)"[^>]*>([^<]+)/g)].map(([, xs, ys, text]) => ({
    text: text!,
    xs: xs!.split(' ').map(Number),
    ys: ys!.split(' ').map(Number),
  }))

describe('map tiles', () => {
  it('show a building where its record says', () => {
    const { name, lng, lat } = buildTown('full').buildings.find(({ name }) =>
      /[苑园]1\d栋$/.test(name),
    )!
    const [x, y] = numbers(18, lng, lat)
    // The tile may write only the end of the full name, hence `endsWith`.
    const sign = names(tile(18, Math.floor(x), Math.floor(y))).filter(({ text }) =>
      name.endsWith(text),
    )
    const [left, top] = [(x % 1) * 256, (y % 1) * 256]
    expect(sign.some((one) => Math.hypot(one.xs[0]! - left, one.ys[0]! - top) < 8)).toBe(true)
  })

  it('write a name that crosses a border in both tiles', () => {
    let crossing = 0
    for (const z of [15, 16, 17, 18]) {
      const [middle, y] = numbers(z, 106.63, 29.72).map(Math.floor) as [number, number]
      for (let i = 0; i < 49; i++) {
        const [x, row] = [middle - 3 + (i % 7), y - 3 + Math.floor(i / 7)]
        const right = names(tile(z, x + 1, row))
        for (const { text, xs } of names(tile(z, x, row))) {
          // Only names with letters on both sides of the border count; those near one side are
          // skipped.
          if (Math.min(...xs) > 250 || Math.max(...xs) < 257) continue
          crossing++
          // The same letter lies 256 pixels further left in the neighbouring tile, so 250 here is
          // -6 there.
          const rest = right.find(
            (one) => one.text === text && Math.abs(one.xs[0]! + 256 - xs[0]!) < 0.2,
          )
          expect([z, text, rest?.xs.length]).toEqual([z, text, xs.length])
        }
      }
    }
    // Without this the test would also pass if no name crossed a border.
    expect(crossing).toBeGreaterThan(3)
  })

  it('are plain land below zoom 12 and far away', () => {
    const plain = tile(11, 1631, 846)
    expect(plain).toMatch(/^<svg[^>]+><rect[^>]+\/><\/svg>$/)
    expect(tile(14, 10, 10)).toBe(plain)
  })
})

describe('photos', () => {
  it.each(photoKinds)(
    'of the kind %s differ from seed to seed and stay the same for one',
    (kind) => {
      expect(photo(kind, 1)).not.toBe(photo(kind, 2))
      expect(photo(kind, 1)).toBe(photo(kind, 1))
    },
  )

  it('of a shop bear its name', () => {
    const [shop] = buildTown('small').shops
    expect(photo('shop', shop!.id)).toContain(`>${shop!.name}<`)
  })
})
