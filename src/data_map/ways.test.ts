/*
 * Checks where a row of the patrol figures leads, given the user's right, the row's name and the
 * first row of the list.
 */
import { expect, test } from 'vitest'
import { wayBelow } from './ways'

const named = (name: string) => ({ id: 1, name, num: 1 })

// Under right 2 the first row decides: 柳岸街道本级 contains 街道, so 桥头社区 opens as a community, while
// 桥头社区本级 sends 云栖苑 to the staff figures.
test.each([
  ['a street of the district', 0, '柳岸街道', '柳岸街道', { route: '/index_subordinates' }],
  ['own staff', 1, '应急管理局本级', '应急管理局本级', { route: '/index_thisLevels', type: 2 }],
  ['a section of a department', 1, '监管一科', '应急管理局本级', { route: '/index_communityS' }],
  ['a community of a street', 2, '桥头社区', '柳岸街道本级', { route: '/index_communityS' }],
  ['an estate', 2, '云栖苑', '桥头社区本级', { route: '/index_thisLevels' }],
  ['a person', 3, '李明', '吴桂芳', 'records'],
  ['a person of a section', 21, '赵敏', '赵敏', 'records'],
  ['what stands under an unknown right', 4, '桥头社区', '桥头社区', undefined],
  ['what stands under no right', NaN, '桥头社区', '桥头社区', undefined],
])('%s opens its figures or records', (_, right, name, first, way) => {
  // Grouping 0 is falsy, so the right decides and not the grouping.
  expect(wayBelow(named(name), { right, grouping: 0, first: named(first) })).toEqual(way)
})
