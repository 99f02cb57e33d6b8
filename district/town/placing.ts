// Where the town's objects stand, and what was photographed there.
import type { Dice } from './dice'
import type { Block, Building } from './ground'
import type { Picture } from './objects'
import { distance, toDegrees, type Point } from './plane'

export const addressOf = ({ door }: { door: Building['door'] }) =>
  `${door.street.name}${door.number}号`

export const placed = (at: Point, { community }: Block) => ({
  ...toDegrees(at),
  community,
  street: Math.floor(community / 10),
})

export const fromCentre = (at: Point) => distance(at, [0, 0])

/** Takes so many of a list, most of them around the centre, where people try things out. */
export function pick<T>(list: T[], count: number, where: (item: T) => Point, chance: Dice): T[] {
  const weight = (metres: number) =>
    1 + 14 * Math.exp(-((metres / 230) ** 2)) + 3 * Math.exp(-metres / 700)
  return list
    .map((item) => ({ item, rank: Math.log(chance()) / weight(fromCentre(where(item))) }))
    .sort((a, b) => b.rank - a.rank)
    .slice(0, count)
    .map(({ item }) => item)
}

const remarks: Record<string, string[]> = {
  shop: ['门店正面', '店招', ''],
  block: ['外观', '单元入口', ''],
  stairwell: ['楼道堆放杂物', '疏散楼梯', ''],
  extinguisher: ['灭火器', '灭火器压力正常', ''],
  switchboard: ['配电箱', '配电箱线路杂乱', ''],
  exit: ['安全出口标志', ''],
  hydrant: ['消火栓', ''],
  gas: ['燃气瓶', '液化气瓶未分间存放', ''],
  oldHouse: ['外观', '外墙开裂', '屋面瓦片脱落'],
  hall: ['厂房内部', '生产车间', ''],
}

/** One picture of the object itself, and up to two of what an inspector looks at. */
export function pictures(id: number, chance: Dice, first: string, ...others: string[]): Picture[] {
  return [first, ...others.filter(() => chance.chance(0.35)).slice(0, 2)].map((kind) => ({
    kind,
    // The sign in the picture then bears the object's own name.
    seed: id,
    remark: chance.one(remarks[kind]!),
  }))
}
