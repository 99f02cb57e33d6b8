// What was done for publicity and training, and the information reports beside it.
import { dice } from '../town/dice'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { partsOn } from './assignments'
import { day, daysAgo } from './clock'
import { noEvidence, type Evidence } from './evidence'
import { family } from './family'
import type { Participant } from './inspections'
import type { Person } from './people'

export const activityTypes = [
  '风险研判',
  '安排部署',
  '安全培训',
  '桌面推演',
  '实战演练',
  '警示约谈',
  '隐患协调',
  '现场安全宣传',
  '入户安全宣传',
  '网络安全宣传',
  '信息报送',
].map((mc, place) => ({ id: 1050 + place, mc }))
export const reportType = activityTypes.at(-1)!.id

/** What a report can be about. */
export const informationTypes = ['突发事件', '工作动态', '经验做法', '问题建议'].map(
  (informationName, place) => ({ id: place + 1, informationName }),
)

export interface Activity extends Evidence {
  id: number
  types: number[]
  user: number
  theme: string
  audience: string
  people: Participant[]
  /** How many took part, whoever recorded it included. */
  headCount: number
  /** Parts of special tasks that it served. */
  tasks: number[]
  flood: boolean
  experts: number
  /** What a report is about. */
  information?: number
  /** Absent as long as nothing has been saved in it. */
  time?: string
}

export const newActivity = (id: number, user: number): Activity => ({
  ...noEvidence(),
  id,
  user,
  types: [],
  theme: '',
  audience: '',
  people: [],
  headCount: 1,
  tasks: [],
  flood: false,
  experts: 0,
})

const themes: [type: string, theme: string, audience: string, text: string][] = [
  ['安全培训', '灭火器使用培训', '沿街商户', '现场讲解灭火器的检查和使用方法，商户逐一实操。'],
  ['现场安全宣传', '用电安全宣传', '辖区居民', '在小区门口发放宣传资料，讲解私拉电线的危害。'],
  ['入户安全宣传', '燃气安全入户宣传', '独居老人', '逐户检查燃气软管并讲解泄漏后的处置办法。'],
  ['安排部署', '本月安全工作安排', '网格员', '传达上级要求，明确本月检查重点和责任人。'],
  ['风险研判', '汛期风险研判', '值班人员', '梳理低洼地段和老旧房屋，确定值守点位。'],
  ['实战演练', '消防疏散演练', '学校师生', '演练从教室疏散到操场，用时3分钟。'],
  ['警示约谈', '占用消防通道约谈', '物业负责人', '约谈负责人，要求三天内清理通道并长期保持。'],
]

function past(world: World, person: Person): Activity[] {
  const { assignments, newId } = world
  const roll = dice(`publicity ${person.id}`)
  const joins = dice(`leaders with ${person.id}`)
  const above = world.units.find(({ id, lev }) => lev === 1 && world.within(id).has(person.unit))
  const leaders = world.people.filter(
    ({ id, unit, leads }) => leads && unit === above?.id && id !== person.id,
  )
  // Two years, so that the last one is whole on any day.
  return Array.from({ length: 20 }, (_, place) => {
    const [type, theme, audience, text] = roll.one(themes)
    const days = 2 + place * 38 + roll.whole(0, 20)
    const people = leaders
      .filter(() => joins.chance(0.3))
      .map(({ id: user, unit, name, teamUser: team }) => ({ unit, level: 1, name, team, user }))
    const tasks = partsOn(assignments, person.unit, day(-days))
    return {
      ...newActivity(newId(), person.id),
      people,
      types: activityTypes.filter(({ mc }) => mc === type).map(({ id }) => id),
      theme,
      audience,
      text,
      photos: [{ id: newId(), path: photoPath('shop', roll.whole(1, 9999)), remark: theme }],
      headCount: Math.max(roll.whole(1, 6), people.length + 1),
      tasks: tasks.slice(-1),
      time: daysAgo(days, roll.whole(9, 16), roll.whole(0, 59)),
    }
  })
}

/** What somebody told those above them, with the time of an activity. */
const report = ({ user, time }: Activity, newId: () => number): Activity => ({
  ...newActivity(newId(), user),
  types: [reportType],
  information: 2,
  text: '本周完成沿街商户用电安全排查，已督促整改私拉乱接电线3处。',
  photos: [{ id: newId(), path: photoPath('switchboard', user), remark: '' }],
  time,
})

export const activities = family((world): Activity[] =>
  world.people
    .filter(({ canEdit }) => canEdit)
    .flatMap((person) => {
      const done = past(world, person)
      return [report(done[0]!, world.newId), ...done]
    }),
)

/** What is in them: the newest first, without the empty ones. */
export const savedActivities = (world: World) =>
  activities(world)
    .filter(({ time }) => time)
    .sort((a, b) => b.time!.localeCompare(a.time!) || b.id - a.id)
