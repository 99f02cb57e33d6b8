/*
 * Checks the wording and arithmetic of vote texts through the exported functions, on plain objects
 * and fixed dates. Shares come first, since the announcement and the answers both build on them;
 * then the period, the whole text, and the small helpers.
 */
import { expect, test } from 'vitest'
import { announce, answersTo, daysOfVote, share, shortTitle, stateOfVote } from './voteText'

test.each([
  [40, 160, '25.00'],
  [3, 40, '7.50'],
  [1, 3, '33.33'],
  [null, 40, '0.00'],
  [3, 0, '0'],
  [3, undefined, '0'],
])('%s of %s are %s%%', (part, whole, text) => {
  expect(share(part, whole)).toBe(text)
})

/**
 * The period is only reachable inside the first closing sentence, so it is cut out behind the
 * words before it.
 */
const publicity = (resultPublicityGenerationTime?: string) =>
  announce({ voteCheckBase: { resultPublicityGenerationTime } }).closing[0]!.split(
    '公示时间7天,',
  )[1]

// The start repeats the digits of the text, so 09 stays 09, while the end is a computed date whose
// hour has no leading zero. Seven days from December 28th cross into January.
test.each([
  ['2021-04-25 09:30:00', '从04月25日09时至05月02日9时。'],
  ['2021-12-28 16:05:00', '从12月28日16时至01月04日16时。'],
  [undefined, '从月日时至月日时。'],
])('a result of %s is announced for seven days', (start, text) => {
  expect(publicity(start)).toBe(text)
})

test('an announcement gives the figures of the vote, and blanks where they are missing', () => {
  const found = {
    dwName: '桥头社区居委会',
    countAuth: 150,
    voteCheckMainVo: {
      unitName: '云栖苑',
      voteStartDate: '2021/04/01 08:00',
      voteEndDate: '2021/04/20',
      cause: '选聘物业服务企业',
    },
    residentialTotal: { area: 16000, num: 160 },
    groupTotal: { num: 160 },
    voteTotalNumMap: { participationTicket: 40, structure: 4000.5 },
  }
  // Months count from 0 here, so 4 is May.
  const { opening, seals } = announce(found, new Date(2021, 4, 3))
  expect(opening).toEqual([
    '桥头社区居委会于2021年04月01日至04月20日就云栖苑小区选聘物业服务企业事宜召开业主大会。全体业主投票表决统计结果如下：',
    '一、本小区投票权数建筑物总面积16000㎡,业主总人数160人。',
    '二、制作表决票160张,发放表决票150张,未发放表决票10张,收回表决票40张。',
    '三、参与表决业主40人,占总业主数25.00%;参与表决业主建筑物面积4000.5㎡,占建筑物总面积25.00%。',
    '四、各表决事项投票情况汇总如下:',
  ])
  expect(seals).toContain('2021年05月03日')
  expect(announce({}).opening.join('')).not.toMatch(/undefined|null|NaN/)
})

test('the answers to a question with their shares of who voted', () => {
  const question = { id: 1, name: '', countTwo: 3, structureTwo: 250 }
  // Index 1 is the disagreeing answer: 3 of 40 owners are 7.50%, 250 of 4000㎡ are 6.25%.
  const figures = (voted: object) =>
    answersTo(question, voted)[1]!.figures.map(({ value }) => value)
  expect(figures({ participationTicket: 40, structure: 4000 })).toEqual([
    '3',
    '7.50%',
    '250㎡',
    '6.25%',
  ])
  expect(figures({ participationTicket: 0 })).toEqual(['3', '0%', '250㎡', '0%'])
  expect(answersTo(question, {})[0]!.figures[2]!.value).toBe('0.00㎡')
})

test('a title is cut behind its 17th character', () => {
  const title = '一二三四五六七八九十一二三四五六七'
  expect([title, `${title}八`].map(shortTitle)).toEqual([title, `${title}...`])
})

test('state and days are left out where there are none', () => {
  // An empty text needs its own case, since Number('') is 0 and would read as not begun.
  expect([0, '1', 2, 3, '', null].map(stateOfVote)).toEqual([
    '未开始',
    '投票中',
    '已结束',
    undefined,
    undefined,
    undefined,
  ])
  const days = (start?: string, end?: string) => daysOfVote(start, end, 'yyyy.MM.dd', '-')
  expect(days('2021-04-01 09:00:00', '2021-04-20')).toBe('2021.04.01-2021.04.20')
  expect(days()).toBe('')
})
