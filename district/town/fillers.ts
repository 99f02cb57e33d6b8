// How each kind of block is filled: old quarters, estates, works, schools, parks …
import { lay, type Use } from './plan'
import type { Point } from './plane'
import { blob, edges, sheet, type Edge, type RowDraft, type Site } from './site'
import { laid } from './streets'

// Outlines between -1 and 1, west to east and south to north.
const flat = (...numbers: number[]): Point[] =>
  numbers.flatMap((x, i) => (i % 2 ? [] : [[x, numbers[i + 1]!] as Point]))
/**
 * An L: the north-east quarter is missing.
 */
const corner = flat(-1, -1, 1, -1, 1, 0.1, 0, 0.1, 0, 1, -1, 1)
/**
 * A block whose middle part juts out to the south.
 */
const porch = flat(-1, -0.5, -0.4, -0.5, -0.4, -1, 0.4, -1, 0.4, -0.5, 1, -0.5, 1, 1, -1, 1)
/**
 * A broad body with a narrower part jutting out to the south and another to the north.
 */
const tower = flat(
  -1,
  -0.6,
  -0.35,
  -0.6,
  -0.35,
  -1,
  0.35,
  -1,
  0.35,
  -0.6,
  1,
  -0.6,
  1,
  0.8,
  0.3,
  0.8,
  0.3,
  1,
  -0.3,
  1,
  -0.3,
  0.8,
  -1,
  0.8,
)
/**
 * A long block with two small projections on its north side.
 */
const slab = flat(
  -1,
  -1,
  1,
  -1,
  1,
  0.75,
  0.6,
  0.75,
  0.6,
  1,
  0.4,
  1,
  0.4,
  0.75,
  -0.4,
  0.75,
  -0.4,
  1,
  -0.6,
  1,
  -0.6,
  0.75,
  -1,
  0.75,
)
/**
 * A block with its two southern corners cut off.
 */
const rounded = flat(-1, -0.7, -0.6, -1, 0.6, -1, 1, -0.7, 1, 1, -1, 1)
/**
 * An octagon.
 */
const pavilion = flat(-1, -0.4, -0.4, -1, 0.4, -1, 1, -0.4, 1, 0.4, 0.4, 1, -0.4, 1, -1, 0.4)

/**
 * Leaves out I. Twelve letters serve six columns of offices with two buildings each.
 */
const letters = 'ABCDEFGHJKLM'

/**
 * The record needs an entry for each `Use`, or it does not compile. A filler returns nothing and
 * draws through the methods of its site. Every roll moves the dice on, so an added, dropped or
 * reordered roll changes whatever is rolled from the same dice after it.
 */
export const fillers: Record<Use, (site: Site) => void> = {
  old(site) {
    const { chance, sides, west, east, south, north, set, row } = site
    // Called anew for the houses of a row, so that they differ. About one in ten has a real gap
    // beside it; the others stand 0.4 apart.
    const house = (): RowDraft => ({
      width: chance.between(8, 16),
      depth: chance.between(9.5, 13.5),
      gap: chance.chance(0.1) ? chance.between(3, 8) : 0.4,
      role: 'house',
      floors: chance.whole(2, 6),
    })
    for (const edge of edges) {
      // Houses line a side only where it has a street.
      if (!sides[edge]) continue
      const upright = edge === 'west' || edge === 'east'
      // The western and eastern rows keep 15 off both ends, leaving the corners to the rows along
      // the south and north.
      row(edge, upright ? south + 15 : west, upright ? north - 15 : east, house)
    }
    // Back houses around the yards.
    const rows = Math.max(1, Math.round((north - south - 32) / 16))
    for (let r = 0; r < rows; r++) {
      // The middle of one strip. If the block is 112 deep, 80 remain for 5 rows, and the first
      // lies 16 + 8 = 24 from the south.
      const v = south + 16 + ((r + 0.5) / rows) * (north - south - 32)
      for (let u = west + 24; u < east - 20;) {
        const [width, depth] = [chance.between(9, 18), chance.between(8, 12.5)]
        // Houses in the southern half face south, the others north.
        const faces: Edge = v < (south + north) / 2 ? 'south' : 'north'
        // A house that would come closer than 14 to the eastern edge is not built, and about one
        // in seven is left out to open up the yard.
        if (u + width < east - 14 && !chance.chance(0.14)) {
          set(u + width / 2, v + chance.between(-1.2, 1.2), width, depth, {
            role: 'house',
            floors: chance.whole(1, 5),
            closed: true,
            faces,
            shape: chance.chance(0.3) ? corner : undefined,
          })
        }
        // Moves on whether or not a house was set, so a skipped one leaves a hole and the loop
        // always ends.
        u += width + chance.between(2, 6)
      }
    }
  },

  estate(site) {
    const { chance, sides, front, lead, block, name, set, row, cover } = site
    cover('yard', site.outline)
    // Stored on the block itself and read again below; it must be set before the sizes are chosen.
    block.towers = chance.chance(0.42)
    const shops = (): RowDraft => ({
      width: chance.between(26, 44),
      depth: 11,
      gap: chance.chance(0.3) ? 12 : 2,
      role: 'shops',
      floors: 2,
    })
    // A side counts as busy if it has a street that is more than a lane. Shops stand there, and
    // the flats keep further back.
    const busy = (edge: Edge) => sides[edge] && sides[edge].rank !== 'lane'
    for (const edge of edges.filter(busy)) {
      const upright = edge === 'west' || edge === 'east'
      const from = upright ? site.south + 14 : site.west
      const to = upright ? site.north - 14 : site.east
      if (edge === front) {
        // `lead` is the share of the edge at which the gate lies. From 100 to 300 with 0.5 it is
        // at 200, and the shops stop at 192 and go on at 208.
        const gate = from + lead * (to - from)
        row(edge, from, gate - 8, shops)
        row(edge, gate + 8, to, shops)
      } else row(edge, from, to, shops)
    }

    // Along a busy side 27 leaves room for the shops, which are 11 deep, and a space behind them.
    const margin = (edge: Edge) => (busy(edge) ? 27 : 11)
    const [west, east] = [site.west + margin('west'), site.east - margin('east')]
    const [south, north] = [site.south + margin('south'), site.north - margin('north')]
    const { towers } = block
    const width = towers ? chance.between(25, 30) : chance.between(40, 58)
    const depth = towers ? chance.between(19, 23) : 12.5
    // The last building needs no gap after it, hence the added 12. With slabs 48 wide and 168 of
    // room, (168 + 12) / 60 gives 3 columns. Even a narrow site gets one.
    const columns = Math.max(1, Math.floor((east - west + 12) / (width + (towers ? 20 : 12))))
    const rows = Math.max(1, Math.floor((north - south + 18) / (depth + (towers ? 28 : 20))))
    // Spreads the buildings evenly, so room that is left over widens the gaps.
    const [stepU, stepV] = [(east - west) / columns, (north - south) / rows]
    // Rolled once, so the whole estate has about one height; single towers may get two floors
    // more.
    const floors = towers ? chance.whole(18, 33) : chance.whole(6, 11)
    // The number of the middle cell, which becomes a garden: 1 * 3 + 1 = 4 with three rows and
    // columns. Smaller estates get -1, which matches no cell.
    const garden =
      rows > 2 && columns > 2 ? Math.floor(rows / 2) * columns + Math.floor(columns / 2) : -1
    let count = 0
    // Runs from north to south, so the numbers on the buildings begin in the north-west. The
    // garden uses up no number.
    for (let r = rows - 1; r >= 0; r--) {
      for (let c = 0; c < columns; c++) {
        // Every other row of towers is moved east by 14 percent of a step, so that the rows don't
        // stand exactly behind each other.
        const u = west + (c + 0.5) * stepU + (towers && r % 2 ? stepU * 0.14 : 0)
        const v = south + (r + 0.5) * stepV
        if (r * columns + c === garden) {
          cover('park', blob(u, v, stepU * 0.4, stepV * 0.4, `garden ${name}`))
          if (towers) cover('water', blob(u, v, stepU * 0.19, stepV * 0.17, `pond ${name}`))
        } else {
          set(u, v, width, depth, {
            role: 'flats',
            floors: floors + (towers ? 2 * chance.whole(0, 1) : 0),
            sign: `${++count}栋`,
            shape: towers ? tower : slab,
          })
        }
      }
    }
    site.enter(sheet(west - 5, east + 5, south - 5, north + 5, 25))
    // Paths run halfway between neighbouring rows; a single row has none.
    for (let r = 1; r < rows; r++) {
      site.walk(laid(flat(west - 5, south + r * stepV, east + 5, south + r * stepV), 30))
    }
  },

  mall({ west, south, width, depth, front, outline, set, cover }) {
    cover('paving', outline)
    const main = { role: 'office', floors: 6, faces: front, shape: rounded } as const
    // `set` takes the centre of a building. This one covers 0.32 to 0.92 of the depth and leaves
    // the south free.
    set(west + width * 0.5, south + depth * 0.62, width * 0.84, depth * 0.6, main)
    // A shallow site has no room for the low shops in front.
    if (depth < 120) return
    const low = { role: 'shops', floors: 3, faces: 'south' } as const
    set(west + width * 0.3, south + depth * 0.17, width * 0.42, depth * 0.16, low)
    set(west + width * 0.78, south + depth * 0.17, width * 0.3, depth * 0.16, low)
  },

  office({ chance, west, east, south, width, depth, outline, set, cover, walk }) {
    cover('campus', outline)
    // About one building for 95 of width: 200 gives two, each with a strip of 100.
    const many = Math.max(1, Math.round(width / 95))
    const step = width / many
    for (let i = 0; i < many; i++) {
      const u = west + (i + 0.5) * step
      // A building that stands alone needs no letter.
      const sign = (n: number) => (many > 1 ? `${letters[n]}座` : '')
      set(u, south + depth * 0.64, Math.min(62, step * 0.74), Math.min(46, depth * 0.4), {
        role: 'office',
        floors: chance.whole(9, 24),
        sign: sign(i),
        shape: porch,
      })
      // The lower building in front needs a depth of 130 or more.
      if (depth < 130) continue
      // The letters go on after the first row: two columns have A and B behind, C and D in front.
      // With one column the letter is empty and the fixed sign is used.
      set(u, south + depth * 0.22, Math.min(58, step * 0.7), 17, {
        role: 'office',
        floors: 5,
        sign: sign(many + i) || '裙楼',
      })
    }
    walk(laid(flat(west + 6, south + depth * 0.38, east - 6, south + depth * 0.38), 30))
  },

  works({ chance, sides, west, south, north, width, depth, outline, set, cover, walk }) {
    cover('campus', outline)
    // Divides the site into plots of roughly 150 by 150, at least one.
    const plots = Math.max(1, Math.round(width / 150))
    const rows = Math.max(1, Math.round(depth / 150))
    const [stepU, stepV] = [width / plots, depth / rows]
    for (let r = 0; r < rows; r++) {
      // The offices stand at the street, the halls behind them.
      const faces: Edge = (r && sides.north) || !sides.south ? 'north' : 'south'
      // True where the offices stand at the southern edge of the plot and the halls north of them;
      // otherwise the plot is mirrored.
      const up = faces === 'south'
      const v = south + r * stepV
      for (let p = 0; p < plots; p++) {
        const u = west + p * stepU
        set(u + stepU * 0.3, up ? v + 12 : v + stepV - 12, stepU * 0.38, 13, {
          role: 'office',
          floors: chance.whole(3, 5),
          faces,
          closed: true,
        })
        const halls = chance.whole(1, 3)
        // Of the depth 44 is kept for the offices and the edges. A plot 150 deep with two halls
        // gives 53 to each, and 9 of that stays free between them.
        const room = (stepV - 44) / halls
        for (let h = 0; h < halls; h++) {
          // The halls begin 34 from the south behind southern offices, or 8 from it when the
          // offices stand in the north.
          const at = (up ? v + 34 : v + 8) + (h + 0.5) * room
          set(u + stepU / 2, at, stepU * chance.between(0.62, 0.84), room - 9, {
            role: 'hall',
            floors: 1,
            shape: chance.chance(0.3)
              ? flat(-1, -1, 1, -1, 1, 0.3, 0.45, 0.3, 0.45, 1, -1, 1)
              : undefined,
          })
        }
      }
    }
    // Starts at 1, since paths lie between plots and not on the outer edge.
    for (let p = 1; p < plots; p++) {
      walk(laid(flat(west + p * stepU, south, west + p * stepU, north), 30))
    }
  },

  school({ chance, west, east, south, width, depth, outline, set, cover }) {
    cover('campus', outline)
    const large = depth > 150
    const length = Math.min(large ? 172 : 96, width * 0.48)
    // At most 0.56 of the length, so the track stays longer than wide, as `oval` needs for its
    // straights.
    const wide = Math.min(large ? 92 : 50, depth * 0.72, length * 0.56)
    const lanes = large ? 18 : 10
    const [u, v] = [east - length / 2 - 10, south + depth / 2]
    cover('track', oval(u, v, length, wide))
    // Length and width shrink by the same amount, so the half circles keep their centres and the
    // lanes are equally wide all round.
    cover('pitch', oval(u, v, length - lanes, wide - lanes))
    // What is left west of the track: 10 at the western edge, 14 before the track and 10 behind it
    // are taken off.
    const room = width - length - 34
    const rows = Math.max(1, Math.floor((depth - 16) / 38))
    const signs = ['教学楼', '综合楼', '实验楼', '图书馆', '宿舍楼', '食堂', '体育馆']
    for (let r = 0; r < rows; r++) {
      const at = south + 8 + ((r + 0.5) / rows) * (depth - 16)
      // The signs are given out from south to north; rows beyond the seventh get none.
      set(west + 10 + room / 2, at, room * chance.between(0.66, 0.95), 15, {
        role: 'public',
        floors: chance.whole(4, 6),
        sign: signs[r],
        shape: r % 2 ? undefined : porch,
      })
    }
  },

  hospital({ west, south, width, depth, outline, set, cover }) {
    cover('campus', outline)
    // `x`, `y` and `w` are shares of the site, but `d` is a depth in the plan's own units, so
    // three of the wings stay equally deep on any site.
    const wing = (x: number, y: number, w: number, d: number, floors: number, sign: string) =>
      set(west + width * x, south + depth * y, width * w, d, {
        role: 'public',
        floors,
        sign,
        shape: porch,
      })
    wing(0.5, 0.26, 0.76, depth * 0.24, 5, '门诊楼')
    wing(0.32, 0.6, 0.46, 22, 16, '住院楼')
    wing(0.8, 0.6, 0.24, 30, 4, '急诊楼')
    wing(0.5, 0.87, 0.8, 15, 6, '行政楼')
  },

  market({ sides, west, south, width, depth, outline, set, cover }) {
    cover('paving', outline)
    const halls = Math.max(1, Math.round(width / 110))
    const rows = depth > 150 ? 3 : 1
    for (let i = 0; i < halls * rows; i++) {
      // Counts along the southern row from west to east, then goes on with the row north of it.
      const [r, h] = [Math.floor(i / halls), i % halls]
      // Only an outer row with a street beside it faces that street; for the others the side is
      // left undefined.
      const faces =
        r === 0 && sides.south ? 'south' : r === rows - 1 && sides.north ? 'north' : undefined
      const [u, v] = [west + ((h + 0.5) / halls) * width, south + ((r + 0.5) / rows) * depth]
      set(u, v, (width / halls) * 0.84, (depth / rows) * 0.7, {
        role: 'shops',
        floors: 2,
        faces,
        sign: halls * rows > 1 ? `${i + 1}号楼` : '',
      })
    }
  },

  square({ west, south, width, depth, outline, cover }) {
    cover('paving', outline)
    for (const x of [0.27, 0.73]) {
      cover(
        'park',
        blob(west + width * x, south + depth * 0.76, width * 0.16, depth * 0.13, `bed ${x}`),
      )
    }
    // The width serves for both directions, so the depth of the square does not stretch the water.
    cover(
      'water',
      blob(west + width * 0.5, south + depth * 0.4, width * 0.13, width * 0.13, 'fountain'),
    )
  },

  station({ west, south, width, depth, outline, set, cover }) {
    cover('paving', outline)
    const hall = {
      role: 'public',
      floors: 3,
      sign: '候车楼',
      faces: 'south',
      closed: true,
    } as const
    set(west + width * 0.5, south + depth * 0.3, width * 0.66, 34, hall)
    // Three long, low roofs behind the main building, which ends 17 north of its centre.
    for (const y of [0.56, 0.74, 0.9]) {
      set(west + width * 0.5, south + depth * y, width * 0.8, 8, { role: 'hall', floors: 1 })
    }
  },

  fuel({ west, south, width, depth, outline, set, cover }) {
    cover('paving', outline)
    // The first building lies 40 from the south at most, the second 1.8 times as far: 40 and 72,
    // or 24 and 43.2 on a site 60 deep.
    const [u, pumps] = [west + width / 2, Math.min(40, depth * 0.4)]
    set(u, south + pumps, width * 0.62, 18, { role: 'public', floors: 1 })
    set(u, south + pumps * 1.8, width * 0.5, 10, { role: 'public', floors: 1 })
  },

  park({ name, west, south, width, depth, outline, set, cover, walk, enter }) {
    cover('park', outline)
    const [u, v] = [west + width * 0.56, south + depth * 0.47]
    cover('water', blob(u, v, width * 0.25, depth * 0.21, `lake ${name}`))
    // Shares its centre and its text with the lake and is larger, so it runs outside the water.
    // Change both together.
    enter(blob(u, v, width * 0.33, depth * 0.31, `lake ${name}`))
    // Turn shares of the site into coordinates, so paths and buildings keep their places on a park
    // of any size.
    const [x, y] = [(part: number) => west + width * part, (part: number) => south + depth * part]
    walk(laid(flat(x(0.04), y(0.93), x(0.2), y(0.6), x(0.1), y(0.06)), 15))
    walk(laid(flat(x(0.96), y(0.9), x(0.86), y(0.62)), 15))
    set(x(0.13), y(0.4), 12, 12, { role: 'public', floors: 1, shape: pavilion })
    set(x(0.8), y(0.87), 26, 11, { role: 'public', floors: 1 })
  },

  hill({ west, east, south, width, depth, outline, set, cover, walk }) {
    cover('park', outline)
    // Layers from the largest to the smallest, each moved a little to the north-east, so the top
    // ends up off the centre.
    for (const [i, size] of [0.42, 0.31, 0.2, 0.1].entries()) {
      const [u, v] = [west + width * (0.46 + i * 0.02), south + depth * (0.52 + i * 0.02)]
      cover('height', blob(u, v, width * size, depth * size, 'hill'))
    }
    walk(
      Array.from({ length: 60 }, (_, i): Point => {
        // Dividing by 59 lets the 60 points run from exactly 0 to exactly 1.
        const t = i / 59
        // The swing fades towards the top, and the factor `t` below makes it 0 at the foot as
        // well. Halfway it is 11.5 at most, so both ends of the path stay fixed.
        const wind = 46 * Math.sin(t * 15) * (1 - t)
        return lay(east - 40 - width * 0.42 * t, south + 10 + depth * 0.56 * t + wind * t)
      }),
    )
    // Stands close to the centre of the smallest layer, at 0.52 and 0.58.
    set(west + width * 0.53, south + depth * 0.58, 16, 16, {
      role: 'public',
      floors: 2,
      shape: pavilion,
    })
  },

  field({ chance, sides, west, east, south, north, width, block, row, cover }) {
    const strips = Math.max(2, Math.round(width / 90))
    for (let i = 0; i < strips; i++) {
      // Strips keep 4 off both sides, so 8 lie between neighbours: a width of 270 gives three
      // strips of 82.
      const [from, to] = [west + (i * width) / strips + 4, west + ((i + 1) * width) / strips - 4]
      // The southern 34 stay free, and the northern end differs from strip to strip.
      const strip = sheet(from, to, south + 34, north - chance.between(6, 40))
      // Nothing is sown where the ring road bends.
      const cornered =
        block.north === 1900 && (i === strips - 1 || i === strips - 2) && block.east > 2200
      // About one strip in five lies bare.
      if (!cornered && chance.chance(0.78)) cover('field', strip)
    }
    const edge = sides.south ? 'south' : 'north'
    // Without a street in the south or north there are no farmhouses.
    if (!sides[edge]) return
    row(edge, west + 20, east - 20, () => ({
      width: chance.between(10, 15),
      depth: chance.between(9, 12),
      gap: chance.between(6, 60),
      role: 'house',
      floors: chance.whole(1, 3),
    }))
  },
}

/** A running track: two straights and two half circles. */
function oval(u: number, v: number, length: number, width: number): Point[] {
  // The half circles have their centres `length / 2 - radius` from the middle: 40 for a track of
  // 172 by 92, which makes straights of 80.
  const radius = width / 2
  return [-1, 1].flatMap((end) =>
    Array.from({ length: 21 }, (_, i) => {
      // The western half turns from north over west to south, the eastern from south over east to
      // north. In this order the outline runs round once, and the straights arise where the halves
      // are joined.
      const turn = (i / 20) * Math.PI + (end * -Math.PI) / 2
      return lay(
        u + end * (length / 2 - radius) + radius * Math.cos(turn),
        v + radius * Math.sin(turn),
      )
    }),
  )
}
