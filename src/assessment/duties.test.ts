/*
 * Checks how the replies about leaders' duties are turned into what the screens show and hand on:
 * shares of categories, progress bars, the order of roles, what a tap starts, and the team of a
 * patrol. The functions under test only compute from their arguments, so plain objects suffice and
 * the tests share no changing state.
 */
import { expect, test } from 'vitest'
import { dutyShares, dutyTeam, progressOf, shownRoles, startedFor } from './duties'

const category = (mc: string, percent = 0.125) => ({ mc, percent, num: 3, jgconfigid: 7 })
/**
 * The order matters: categories without records are listed in exactly this one.
 */
const usual =
  '巡查排查 风险研判 警示约谈 隐患协调 现场安全宣传 入户安全宣传 网络安全宣传 安排部署'.split(' ')

// Categories with records come first, in the order of the reply, even if their name is unknown. In
// the last row 风险研判 isn't a name of the special street, so it leads as an extra and all eight
// names follow, two of them replaced.
test.each([
  ['none', [], false, usual],
  [
    'all, in another order',
    [...usual].reverse().map((mc) => category(mc)),
    false,
    usual.toReversed(),
  ],
  ['one more', [category('安全培训')], false, ['安全培训', ...usual]],
  [
    'those of the special street beside one of the others',
    [category('风险研判')],
    true,
    ['风险研判', ...usual].map((name, place) =>
      place ? name.replace('风险研判', '风险预警').replace('隐患协调', '紧急处置') : name,
    ),
  ],
])('categories: %s', (_, found, special, names) => {
  expect(dutyShares(found, special).map(({ name }) => name)).toEqual(names)
})

test('a category without records opens nothing', () => {
  // 0.125 becomes 12.50 percent. The second entry is the first missing category; having no id, it
  // is marked `still`.
  expect(dutyShares([category('巡查排查')], false).slice(0, 2)).toMatchObject([
    { text: '12.50%(3次)', still: false },
    { text: '0%(0次)', still: true },
  ])
})

test('a role without duties has an empty bar', () => {
  const unit = {
    dwid: 1,
    mc: '',
    zyTotalFinishNum: 1,
    zyTotalNum: 4,
    xzTotalFinishNum: 0,
    xzTotalNum: 0,
  }
  // 1 of 4 gives 25. 0 of 0 must give 0 instead of NaN, and so must the two roles whose counts are
  // absent.
  expect(progressOf(unit).map(({ percent }) => percent)).toEqual([25, 0, 0, 0])
})

test('roles stand in their own order, those with leaders', () => {
  const role = (type: string, ...users: string[]) => ({
    type,
    userType: 1,
    users: users.map((username) => ({ username })),
  })
  const list = [
    role('a', '甲'),
    role('b', '乙'),
    role('c'),
    role('d', '丁'),
    role('e', '戊'),
    role('f', '己'),
  ]
  // The places are read as 0, 4, 2, 1, 3: 'c' drops out for want of leaders, and the sixth role is
  // never read.
  expect(shownRoles(list).map(({ type }) => type)).toEqual(['a', 'e', 'b', 'd'])
  expect(shownRoles(list.slice(0, 2)).map(({ type }) => type)).toEqual(['a', 'b'])
})

/**
 * The fid of 1037 makes it publicity; the name plays no part.
 */
const publicity = { fid: 1037, id: 1, mc: '警示约谈' }
const patrol = { fid: 1, id: 2, mc: '巡查排查' }
test.each([
  [[patrol, publicity], 1],
  [[publicity, patrol], 0],
  [[], undefined],
  [null, undefined],
])('the last kind of work of %o decides what a tap starts', (jgConfigList, way) => {
  expect(startedFor({ content: '', jgConfigList })).toBe(way)
})

test('the team of a patrol', () => {
  const leader = { username: '方志平', dwid: 11, lev: 2, teamUser: 3, userid: 569 }
  const other = { ...leader, username: '罗建华', teamUser: null, userid: 571 }
  const me = { ...leader, username: '陈晓燕', userid: 503 }
  // For a whole role the tokens carry level 1 instead of the leaders' own 2 and leave out the
  // inspector, who still joins `personnel`. Without teamUser a leader is missing from `Streets`.
  expect(dutyTeam([leader, other], me, true)).toMatchObject({
    Streets: '方志平',
    commonPersonnel: ['11,,,1,,,方志平,,,3,,,569', '11,,,1,,,罗建华,,,null,,,571'],
    personnel: [569, 571, 503],
    personnum: 1,
  })
  expect(dutyTeam([], me, false).commonPersonnel).toEqual(['11,,,2,,,陈晓燕,,,3,,,503'])
})
