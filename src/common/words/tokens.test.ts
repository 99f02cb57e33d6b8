/*
 * Checks the compact texts that carry people, tasks, answers and receivers in requests. People and
 * tasks are also read back, so writer and reader have to agree on separators and on how a missing
 * value is spelled.
 */
import { expect, test } from 'vitest'
import {
  answerText,
  attached,
  deletionText,
  namesOf,
  newNames,
  peopleText,
  readPerson,
  readTasks,
  receiverText,
  separated,
  taskText,
  typedPeople,
} from './tokens'

const leader = { dwid: 1, lev: 0, username: '周建国', teamUser: 2, id: 505 }
const teamless = { dwid: 111, lev: 2, username: '彭慧', teamUser: null, id: 526 }

// `separated` runs first: it unifies the signs between names and turns a typed ":" into its
// full-width form, since the plain one would split the joined text into two people. An empty place
// between two signs still yields a person, but an empty field yields nobody.
test.each([
  ['张三', '2,,,张三', 'null,,,2,,,张三,,,null,,,null'],
  ['张三, 李四', '2,,,张三:2,,,李四', undefined],
  ['张三|李四、王五', '2,,,张三:2,,,李四:2,,,王五', undefined],
  // The sign between people, typed into a name.
  ['电工:张三', '2,,,电工：张三', 'null,,,2,,,电工：张三,,,null,,,null'],
  ['张三，，李四', '2,,,张三:2,,,:2,,,李四', undefined],
  ['', '', ''],
])('"%s" typed as names of a community', (text, names, tokens) => {
  const people = typedPeople(2, separated(text))
  expect(newNames(people)).toBe(names)
  if (tokens !== undefined) expect(peopleText(people)).toBe(tokens)
})

// Missing ids travel as the word null and come back as null. In `attached`, `level` becomes `lev`
// and the backend's `lev` becomes `teamUser`. At level 1 the typed name is shown without a team,
// while the attached person without one is left out.
test('people of every origin read back from their texts as they were', () => {
  const two = { levelid: 21, level: 1, name: '韩冰', lev: null, userId: 522 }
  const people = [leader, teamless, attached(two), ...typedPeople(1, '王工')]
  const text = peopleText(people)
  expect(text.split(':')).toEqual([
    '1,,,0,,,周建国,,,2,,,505',
    '111,,,2,,,彭慧,,,null,,,526',
    '21,,,1,,,韩冰,,,null,,,522',
    'null,,,1,,,王工,,,null,,,null',
  ])
  expect(text.split(':').map(readPerson)).toEqual(people)
  // Without a team, only people of communities and estates are named.
  expect([0, 1, 2].map((level) => namesOf(people, level))).toEqual([['周建国'], ['王工'], ['彭慧']])
})

// `group` takes precedence over `lev` when names are listed, but `personToken` doesn't write it,
// so it would not survive a round trip.
test('a name stands in the group in which it was ticked, and its token keeps the own level', () => {
  const ofSection = { ...leader, username: '秦岚', lev: 2, group: 1 }
  expect([1, 2].map((level) => namesOf([ofSection], level))).toEqual([['秦岚'], []])
  expect(peopleText([ofSection])).toBe('1,,,2,,,秦岚,,,2,,,505')
})

const groups = [
  { id: 7, name: '火灾防控', list: [21, 22, 23].map((id) => ({ id, name: `排查${id}` })) },
  { id: 9, name: '百日攻坚', list: [30, 2].map((id) => ({ id, name: `服务${id}` })) },
]

// Ids are matched whole: "2" picks part 2 and not 21. The result follows the order of `groups`, so
// a text returns unchanged only if it is written in that order.
test.each(['7,,21,22a9,,30', '9,,2', ''])('the tasks "%s" read back as they were', (text) => {
  expect(taskText(readTasks(text, groups))).toBe(text)
})

test('answers, deletions and receivers', () => {
  const given = [
    { item: 21, answer: 0 },
    { item: 22, answer: 1 },
    { item: 23, answer: 4 },
  ] as const
  // The copy is needed because `as const` makes the list readonly, which the parameter doesn't
  // accept.
  expect(answerText([...given])).toBe('21,,,是;22,,,否;23,,,不涉及')
  expect(deletionText([21, 22])).toBe('21,,,删除:22,,,删除')
  // The comma stays when no person is given, so the unit is still read as the first of two places.
  expect(receiverText([{ dwId: 12, userId: 34 }, { dwId: 56 }])).toBe('12,34;56,')
  expect(receiverText([])).toBe('')
})
