// The hand-drawn plan of the town: river, streets and what stands between them.
//
// It is drawn in river metres: u along the river, v away from its middle line (north is positive).
// `lay` bends this neat sheet into the real, slightly crooked town.
import type { Point } from './plane'

/**
 * How far the river's middle line swings from straight, in metres; y grows to the south, so a
 * positive value carries it south. The two waves add up to 250 m at most.
 */
const bend = (u: number) => 190 * Math.sin(u / 1150 - 0.2) + 60 * Math.sin(u / 520 + 1.9)
/**
 * Steepness of the river at u, taken as the central difference over two metres.
 */
const slope = (u: number) => (bend(u + 1) - bend(u - 1)) / 2

/**
 * Lines across the river leave it at a right angle: for v metres north, x shifts by slope times v.
 * Undamped, that shift would fold the plan over itself far out, where streets reach v = 16000, so
 * `near` fades it. The river's swing fades more slowly: at v = 1900 about 37% of it is left, and
 * the distant roads run almost straight. The last sine terms add a wobble of at most 15 m and 12
 * m.
 */
function bent(u: number, v: number): Point {
  const near = Math.exp(-((v / 900) ** 2))
  return [
    u + slope(u) * v * near + 15 * Math.sin(v / 250 + u / 900),
    bend(u) * Math.exp(-((v / 1900) ** 2)) - v + 12 * Math.sin(u / 280 - v / 600),
  ]
}

// The centre is a street corner: people stand on the pavement.
const [left, top] = bent(16, 464)
/**
 * Radians, about 3.4 degrees. As y points south, the negative sign lifts the east: 1000 m east of
 * the centre lies some 60 m further north.
 */
const tilt = -0.06

/**
 * The shift comes before the turn, so the town turns about its centre and lay(16, 464) is exactly
 * [0, 0], the origin that `toDegrees` and `fromCentre` count from.
 */
export function lay(u: number, v: number): Point {
  const [x, y] = bent(u, v)
  const [dx, dy] = [x - left, y - top]
  return [dx * Math.cos(tilt) - dy * Math.sin(tilt), dx * Math.sin(tilt) + dy * Math.cos(tilt)]
}

/** Half the river's width. */
export const bank = (u: number) => 84 + 13 * Math.sin(u / 610 + 2)

/**
 * `addressOf` gives this name only after houses and streets within 60 m have been ruled out, so a
 * point on a bridge gets the bridge's name.
 */
export const riverName = '栖江'

/** A brook from the hill to the river, beside 河湾路. */
export const brook = { name: '松溪', u: -1333, from: 1700, width: 11 }

/** An island in the river: middle and half widths. */
export const isle = { name: '江心洲', u: -1560, v: 4, width: 190, height: 25 }

/**
 * Besides the width between kerbs, the rank decides the pavement in `openSite`: 1.5 m beside a
 * lane, 4 m beside the others. A plot thus starts 5 m from the middle of a lane and 17 m from that
 * of a trunk road.
 */
export type Rank = 'trunk' | 'main' | 'street' | 'lane'

/** Metres between the kerbs. */
export const widths: Record<Rank, number> = { trunk: 26, main: 20, street: 13, lane: 7 }

interface StreetPlan {
  name: string
  rank: Rank
  /**
   * Plan coordinates [u, v], so the second number grows to the north, unlike the y of other
   * Points.
   */
  corners: Point[]
  /** Radius of its bends. */
  radius?: number
}

const street = (rank: Rank, name: string, ...corners: Point[]): StreetPlan => ({
  name,
  rank,
  corners,
})

/** House numbers count from the first corner. */
export const streets: StreetPlan[] = [
  {
    ...street('trunk', '环城路', [-2300, 130], [-2300, 1900], [2350, 1900], [2350, 130]),
    radius: 260,
  },
  street('trunk', '云栖大道', [-2300, 1250], [16000, 1250]),
  street('trunk', '人民路', [0, 1900], [0, 130]),
  street('trunk', '云栖大桥', [0, 130], [0, -130]),
  street('trunk', '人民南路', [0, -130], [0, -950]),
  street('trunk', '松坪公路', [0, 1900], [-500, 3400], [300, 16000]),
  street('trunk', '石门公路', [0, -950], [420, -2600], [-300, -16000]),
  street('main', '滨江路', [-16000, 130], [16000, 130]),
  street('main', '中山路', [-1800, 480], [2350, 480]),
  street('main', '东门路', [1290, 1900], [1290, 130]),
  street('main', '东门大桥', [1290, 130], [1290, -130]),
  street('main', '东门南路', [1290, -130], [1290, -950]),
  street('main', '南滨路', [-1500, -130], [2300, -130]),
  street('main', '工业大道', [-1500, -620], [1800, -620]),
  street('street', '建设路', [-2300, 690], [2350, 690]),
  street('street', '学府路', [-1300, 950], [1780, 950]),
  street('street', '松坪路', [-1300, 1560], [2350, 1560]),
  street('street', '柳岸路', [-1800, 130], [-1800, 1250]),
  street('street', '河湾路', [-1300, 130], [-1300, 1900]),
  street('street', '解放路', [-880, 130], [-880, 1900]),
  street('street', '文昌街', [-430, 130], [-430, 1250]),
  street('street', '桥东街', [400, 130], [400, 690]),
  street('street', '新华路', [830, 130], [830, 1900]),
  street('street', '东溪路', [1780, 130], [1780, 1900]),
  street('street', '河街', [-880, 300], [830, 300]),
  street('street', '体育路', [400, 950], [400, 1560]),
  street('street', '石门路', [-1500, -360], [1800, -360]),
  street('street', '码头路', [-760, -130], [-760, -950]),
  street('street', '南桥路', [620, -130], [620, -950]),
  street('street', '创业路', [1800, -130], [1800, -950]),
  street('street', '南环路', [-1500, -950], [1800, -950]),
  street('street', '青石路', [-1500, -130], [-1500, -950]),
  street('lane', '米市巷', [-430, 388], [0, 388]),
  street('lane', '盐店巷', [0, 396], [400, 396]),
  street('lane', '学院巷', [-430, 592], [0, 592]),
  street('lane', '兴隆巷', [0, 580], [400, 580]),
  street('lane', '打铁巷', [-222, 130], [-222, 388]),
  street('lane', '豆花巷', [-196, 388], [-196, 480]),
  street('lane', '染坊巷', [-172, 480], [-172, 690]),
  street('lane', '桥头巷', [196, 130], [196, 396]),
  street('lane', '灯笼巷', [214, 396], [214, 480]),
  street('lane', '书院巷', [186, 580], [186, 690]),
  street('lane', '竹器巷', [-660, 300], [-660, 480]),
  street('lane', '水井巷', [610, 130], [610, 300]),
  street('lane', '梅园巷', [-1100, 950], [-1100, 1250]),
  street('lane', '新民巷', [1040, 690], [1040, 950]),
  street('lane', '西塘巷', [-1560, 480], [-1560, 690]),
  street('lane', '仓前巷', [-120, -360], [-120, -620]),
  street('lane', '渡口巷', [-330, -130], [-330, -360]),
  street('lane', '砖瓦巷', [1040, -360], [1040, -620]),
]

export type Use =
  | 'old' // narrow houses with shops below, yards behind
  | 'estate' // slabs or towers in rows behind a gate
  | 'mall'
  | 'office'
  | 'works'
  | 'school'
  | 'hospital'
  | 'market'
  | 'square'
  | 'station'
  | 'fuel'
  | 'park'
  | 'hill'
  | 'field'

/**
 * Borders run along the middle of the streets; `openSite` moves them in to get the plot. West must
 * be less than east and south less than north. At least one border needs a street for the gate,
 * and the block's middle must lie strictly inside one of the `communities`, or `openSite` throws.
 */
export interface BlockPlan {
  use: Use
  /**
   * May be empty, which keeps the block out of `landmarks`. It is also part of the dice seed in
   * `openSite`, so a new name changes what is rolled for the block.
   */
  name: string
  west: number
  east: number
  south: number
  north: number
}

/** A band of blocks between two heights: borders from west to east, and between them use and name. */
function band(south: number, north: number, ...row: (number | string)[]): BlockPlan[] {
  const blocks: BlockPlan[] = []
  for (let i = 1; i < row.length; i += 2) {
    // Odd places of the row hold the text, "use name" or the use alone. A name can't contain a
    // space: what follows it would be lost.
    const [use, name = ''] = (row[i] as string).split(' ')
    // A dash leaves the stretch free, for the brook at u = -1333 or for finer bands: the gap from
    // -430 to 400 between 300 and 480 is filled by rows that split at 388 and 396.
    if (use === '-') continue
    // Neighbours share a number: in -430, 'old', -222, 'market …', 0 the -222 ends the first block
    // and starts the second, so changing it moves both.
    const [west, east] = [row[i - 1] as number, row[i + 1] as number]
    // The cast hides a mistyped use from the compiler.
    blocks.push({ use: use as Use, name, west, east, south, north })
  }
  return blocks
}

// prettier-ignore
export const blocks: BlockPlan[] = [
  ...band(130, 300, -2300, 'field', -1800, 'estate 河湾花园', -1350, '-', -1300, 'estate 水岸人家', -880, 'estate 滨江花园', -430, 'old', -222, 'old', 0, 'mall 滨江广场', 196, 'old', 400, 'old', 610, 'old', 830, 'estate 滨江国际', 1230, 'fuel 滨江加油站', 1290, 'estate 东门家园', 1780, 'station 云栖客运站', 2060, 'field', 2350),
  ...band(300, 480, -2300, 'field', -1800, 'estate 柳岸小区', -1350, '-', -1300, 'school 河湾小学', -1090, 'estate 梧桐苑', -880, 'old', -660, 'old', -430, '-', 400, 'estate 云栖苑', 830, 'estate 新华园', 1290, 'office 东门商务中心', 1500, 'estate 东溪花苑', 1780, 'works', 2350),
  ...band(300, 388, -430, 'old', -222, 'market 桥头农贸市场', 0),
  ...band(300, 396, 0, 'old', 196, 'old', 400),
  ...band(388, 480, -430, 'old', -196, 'old', 0),
  ...band(396, 480, 0, 'old', 214, 'old', 400),
  ...band(480, 592, -430, 'old', -172, 'old', 0),
  ...band(480, 580, 0, 'square 云栖广场', 110, 'mall 云栖百货', 230, 'old', 400),
  ...band(592, 690, -430, 'school 桥头小学', -172, 'old', 0),
  ...band(580, 690, 0, 'old', 186, 'office 桥头商务楼', 290, 'old', 400),
  ...band(480, 690, -2300, 'park 河湾湿地公园', -1800, 'estate 柳岸新城', -1560, 'old', -1350, '-', -1300, 'hospital 云栖区人民医院', -1060, 'estate 康宁小区', -880, 'estate 解放新村', -430, '-', 400, 'estate 桥东花苑', 830, 'old', 1040, 'estate 金桂苑', 1290, 'estate 阳光新城', 1780, 'works', 2290, 'fuel 东门加油站', 2350),
  ...band(690, 950, -2300, 'estate 湿地春天', -1800, 'estate 翠湖名邸', -1350, '-', -1300, 'school 云栖中学', -880, 'estate 文昌雅苑', -430, 'estate 学府花园', 0, 'park 人民公园', 400, 'estate 桂花园', 830, 'old', 1040, 'office 云栖区政务中心', 1290, 'market 东门批发市场', 1780, 'works', 2350),
  ...band(950, 1250, -2300, 'field', -1800, 'estate 松坪新苑', -1350, '-', -1300, 'old', -1100, 'old', -880, 'estate 松涛苑', -430, 'estate 书香庭院', 0, 'estate 紫云府', 400, 'school 云栖职教中心', 830, 'estate 锦绣东城', 1290, 'estate 东方花园', 1780, 'works', 2350),
  ...band(1250, 1560, -1300, 'estate 松坪小区', -880, 'school 松坪学校', -430, 'estate 山水文园', 0, 'office 云栖科技园', 400, 'estate 枫林苑', 830, 'works', 1290, 'works', 1780, 'field', 2350),
  ...band(1560, 1900, -1300, 'old', -1080, 'field', -880, 'works', -430, 'works', 0, 'field', 830, 'works', 1290, 'field', 2350),
  ...band(1250, 1900, -2300, 'hill 松坪山', -1350),
  ...band(-360, -130, -1500, 'estate 石门新村', -760, 'old', -330, 'old', 0, 'old', 300, 'estate 南岸花园', 620, 'school 石门学校', 930, 'estate 江南春晓', 1290, 'estate 望江苑', 1800, 'field', 2300),
  ...band(-620, -360, -1500, 'works', -760, 'works', -120, 'works', 0, 'old', 250, 'market 石门集市', 380, 'works', 620, 'works', 1040, 'works', 1290, 'works', 1800),
  ...band(-950, -620, -1500, 'field', -760, 'works', 0, 'works', 620, 'works', 1290, 'works', 1800),
]

/**
 * The ids are nested: a community's id divided by ten and rounded down is its street's, 112 giving
 * 11, and 1 is the district. Other files rely on this arithmetic and look names up without a
 * check, so each id in `communities` needs an entry here, and so does its street.
 */
export const unitNames: Record<number, string> = {
  1: '云栖区',
  11: '柳岸街道',
  12: 'Quellis街道',
  13: 'Tamsel街道',
  111: '桥头社区',
  112: '河湾社区',
  121: 'Brisel社区',
  122: '松坪社区',
  131: '石门社区',
}

/** Communities as sheets of the plan: west, east, south, north. */
export const communities: { id: number; edges: [number, number, number, number] }[] = [
  { id: 111, edges: [-430, 830, 0, 950] },
  { id: 112, edges: [-2800, -430, 0, 950] },
  { id: 121, edges: [830, 2900, 0, 2300] },
  { id: 122, edges: [-2800, 830, 950, 2300] },
  { id: 131, edges: [-2400, 2900, -1300, 0] },
]
