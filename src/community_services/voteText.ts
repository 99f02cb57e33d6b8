// Owners' votes in words: their state and days, and the sentences, shares and dates of an announcement.
import { dateFormat, readDate } from '@/common/words/dates'
import { substr } from '@/common/words/texts'
import type { Announcement, QuestionResult, VoteChoice } from './votes'

type Value = string | number | null | undefined

export const answerNames: Record<VoteChoice, string> = { 1: '同意', 2: '不同意', 3: '弃权' }

export const stateOfVote = (state: Value) =>
  state === '' ? undefined : ['未开始', '投票中', '已结束'][Number(state ?? NaN)]

/** The first and the last day; nothing for a vote that has neither. */
export const daysOfVote = (start: Value, end: Value, pattern: string, between: string) =>
  start || end ? [start, end].map((day) => dateFormat(day, pattern)).join(between) : ''

/** A part in percent, with two decimals; of nothing it is 0. */
export const share = (part: Value, whole: Value) =>
  Number(whole) > 0 ? ((Number(part ?? 0) / Number(whole)) * 100).toFixed(2) : '0'

/** What a date text says, digit by digit. */
const digitsOf = (date: Value) => {
  const text = String(date ?? '')
  return {
    year: text.slice(0, 4),
    month: text.slice(5, 7),
    day: text.slice(8, 10),
    hour: text.slice(11, 13),
  }
}

/** A result is announced for seven days. */
function announcedFor(start: Value) {
  const { month, day, hour } = digitsOf(start)
  const end = readDate(start ?? '')
  end.setDate(end.getDate() + 7)
  const until = (part: string) => dateFormat(end, part)
  return `从${month}月${day}日${hour}时至${until('MM')}月${until('dd')}日${until('h')}时`
}

/** The first 17 characters of a title. */
export const shortTitle = (title: string | null | undefined) => substr(title, 17, '...')

/** The text of an announcement, without what is missing in it. */
export function announce(found: Announcement, today = new Date()) {
  const { dwName, dwPhone, countAuth } = found
  const main = found.voteCheckMainVo ?? {}
  const base = found.voteCheckBase ?? {}
  const owners = found.residentialTotal ?? {}
  const back = found.voteTotalNumMap ?? {}
  const made = found.groupTotal?.num
  const kept = made == null || countAuth == null ? undefined : Number(made) - Number(countAuth)
  const [start, end] = [digitsOf(main.voteStartDate), digitsOf(main.voteEndDate)]
  const date = dateFormat(today, 'yyyy年MM月dd日')
  const text = (parts: TemplateStringsArray, ...values: Value[]) =>
    String.raw({ raw: parts }, ...values.map((value) => value ?? ''))

  return {
    heading: text`${main.unitName}${main.name}`,
    opening: [
      text`${dwName}于${start.year}年${start.month}月${start.day}日至${end.month}月${end.day}日就${main.unitName}小区${main.cause}事宜召开业主大会。全体业主投票表决统计结果如下：`,
      text`一、本小区投票权数建筑物总面积${owners.area}㎡,业主总人数${owners.num}人。`,
      text`二、制作表决票${made}张,发放表决票${countAuth}张,未发放表决票${kept}张,收回表决票${back.participationTicket}张。`,
      text`三、参与表决业主${back.participationTicket}人,占总业主数${share(back.participationTicket, owners.num)}%;参与表决业主建筑物面积${back.structure || '0.00'}㎡,占建筑物总面积${share(back.structure, owners.area)}%。`,
      '四、各表决事项投票情况汇总如下:',
    ],
    counters: [
      text`计票人：${base.ballotCounter}`,
      text`总计票人：${base.mainBallotCounter}`,
      text`监票人：${base.scrutineer}`,
      text`总监票人：${base.mainScrutineer}`,
    ],
    closing: [
      `五、本次业主大会表决统计结果及业主签字意见汇总表一并公示,公示时间7天,${announcedFor(base.resultPublicityGenerationTime)}。`,
      '六、若对本次业主大会表决统计结果有异议,或对本人表决事项有异议的,请于公示期内书面向街道办事处反映。',
    ],
    seals: [
      text`监督电话：${dwPhone}`,
      text`${dwName}（盖章）`,
      date,
      '监督单位：',
      text`${main.streetName}办事处（盖章）`,
      date,
    ],
  }
}

/** How many owners gave each answer to a question, and their share of all who voted. */
export function answersTo(question: QuestionResult, voted: Announcement['voteTotalNumMap']) {
  const { countOne, countTwo, countThree, structure, structureTwo, structureThree } = question
  const of = (choice: VoteChoice, owners: Value, area: Value) => ({
    choice,
    title: `${answerNames[choice]}情况`,
    figures: [
      { name: '业主人数', value: `${owners || 0}` },
      {
        name: '占总参与表决业主数百分比',
        value: `${share(owners, voted?.participationTicket)}%`,
      },
      { name: '建筑面积', value: `${area || '0.00'}㎡` },
      { name: '占总参与表决业主建筑面积百分比', value: `${share(area, voted?.structure)}%` },
    ],
  })
  return [
    of(1, countOne, structure),
    of(2, countTwo, structureTwo),
    of(3, countThree, structureThree),
  ]
}
