/*
 * Checks the names, colours and order that readStatistics gives categories when a reply holds only
 * some of them.
 */
import { expect, test } from 'vitest'
import { readStatistics } from './figures'
import type { ArchiveStatistics } from './replies'

const share = (typeId: number, typeName: string) => ({ typeId, typeName, percentage: 50, num: 1 })
const reply = (categoryStatistics: ArchiveStatistics['categoryStatistics']) =>
  ({ total: 2, dwStatistics: [], categoryStatistics }) as unknown as ArchiveStatistics

// Codes 4 and 2 come out as 2 and 4, named from the client's list; 11 has no colour and drops out,
// while wf keeps the reply's names.
test.each([
  ['jzw', [share(4, '别的'), share(2, '商铺')], ['商用 #ffa800', '其他 #238bff']],
  ['jxmd', [share(11, '未知'), share(3, '餐饮')], ['小餐饮场所 #08d86a']],
  ['wf', [share(3, '单位宿舍'), share(1, '私有住房')], ['私有住房 #ffa800', '单位宿舍 #6000ff']],
  // The district's own uses go by their places.
  ['zgf', [share(12, '仓储'), share(2, '住改仓')], ['仓储 #6000ff', '住改仓 #8402b4']],
] as const)(
  'a category of %s keeps name and colour when others are left out',
  (kind, found, seen) => {
    const { categories } = readStatistics(kind, reply([...found]))
    expect(categories.map(({ name, color }) => `${name} ${color}`)).toEqual(seen)
  },
)
