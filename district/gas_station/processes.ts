// The risky processes that gas stations announce before they begin.
import type { ProcessCategory, ProcessReport } from '../../src/gas_station/replies'
import { ok0, refuse, type Operations } from '../http/operations'
import type { World } from '../world'
import { day, daysAgo, readStamp, stamp } from '../world/clock'
import { family } from '../world/family'
import { isGasStation, oversees, placeIn } from '../world/rights'

/**
 * The ids follow from the order, 1 for the first name and 6 for the last. The sample reports below
 * refer to them by number, so a new name belongs at the end; anywhere else it would shift the
 * meaning of those that follow.
 */
const categories: ProcessCategory[] = [
  '卸油作业',
  '动火作业',
  '清罐作业',
  '高处作业',
  '临时用电',
  '吊装作业',
].map((name, place) => ({ id: place + 1, name }))

interface Announced {
  id: number
  station: number
  user: number
  /**
   * An id from the categories above. It must exist there, because the reply looks up its name
   * without a fallback.
   */
  category: number
  /** "2024-03-05 08:30:00", as is the time of reporting. */
  start: string
  time: string
  text: string
  voice: string
  voiceLength: string
  /** Who has confirmed it for the district. */
  confirmedBy?: number
}

/**
 * The days count back from today to the time of reporting, so 0 is a report of this morning.
 */
const past: [category: number, days: number, text: string, voice?: string][] = [
  [1, 0, '92号汽油卸油，已设置警戒区，安排专人监护。'],
  // An earlier client sent no recordings, only where they lie on its phone.
  [5, 3, '罩棚灯具更换，使用防爆配电箱。', '_doc/audio/1704096000000.amr'],
  [1, 6, '95号汽油卸油，静电接地已检查。'],
  [3, 19, '2号罐清洗，委托有资质单位施工，已完成气体检测。'],
]

/** The reports of all stations. */
export const processReports = family(({ units, people, newId }: World): Announced[] =>
  units.filter(isGasStation).flatMap(({ id: station }) => {
    // Each station needs at least one person in the sample district; without one, reading the id
    // throws.
    const user = people.find(({ unit }) => unit === station)!.id
    // Where no recording is given, voice is an empty text, and the && then makes its length empty
    // too. Only the second sample has both.
    return past.map(([category, days, text, voice = '']) => ({
      id: newId(),
      station,
      user,
      category,
      start: `${day(1 - days)} 08:30:00`,
      time: daysAgo(days, 8, 10),
      text,
      voice,
      voiceLength: voice && '6"',
    }))
  }),
)

/** As phones know it: the start has a T between day and time. */
const processReport = (world: World, report: Announced): ProcessReport => ({
  id: report.id,
  processCategory: report.category,
  processCategoryName: categories.find(({ id }) => id === report.category)!.name,
  startTime: report.start.replace(' ', 'T'),
  addTime: report.time,
  content: report.text,
  voice: report.voice,
  voiceTime: report.voiceLength,
  username: world.nameOf(report.user),
  dwName: world.unit(report.station)?.jc,
})

export default {
  'gasStation/processCategoryList': () => ok0<ProcessCategory[]>(categories),

  'gasStation/processReportList'(call) {
    const { world, user } = call
    const station = placeIn(call)
    if (!oversees(world, user, station)) return refuse('没有权限查看该单位的上报')
    const reports = processReports(world).filter((one) => one.station === station)
    // Newest first, and of two with the same time the one with the higher id. The filter has made
    // a new array, so sorting doesn't disturb the shared list.
    reports.sort((a, b) => b.time.localeCompare(a.time) || b.id - a.id)
    return ok0<ProcessReport[]>(reports.map((report) => processReport(world, report)))
  },

  'gasStation/processReport/{id}'({ world, user, number }) {
    const report = processReports(world).find(({ id }) => id === number('id'))
    // A report that doesn't exist and one of a station outside the asker's reach get the same
    // answer.
    if (!report || !oversees(world, user, report.station)) return refuse('上报不存在或已删除')
    return ok0<ProcessReport>(processReport(world, report))
  },

  'POST query json gasStation/processReport/confirm/{id}'({ world, editor, number }) {
    const report = processReports(world).find(({ id }) => id === number('id'))
    if (!report || !oversees(world, editor, report.station)) return refuse('上报不存在或已删除')
    // The first to confirm stays on record; a repeated request succeeds without changing it.
    report.confirmedBy ??= editor.id
    return ok0()
  },

  'POST json gasStation/saveProcessReport'({ world, editor, number, text }) {
    if (!isGasStation(world.unitOf(editor))) return refuse('只有加油站可以上报')
    // Only an id found in the list gets through. As ids begin at 1, the test for a falsy value
    // below can't reject a valid one.
    const category = categories.find(({ id }) => id === number('processCategory'))?.id
    const start = readStamp(text('startTime'))
    if (!category) return refuse('请选择上报工艺类别')
    // An unreadable start yields an invalid date, whose number is NaN. It has to be caught before
    // stamp() writes the date in the stored form, with a space where phones have a T.
    if (Number.isNaN(+start)) return refuse('请选择开始日期')
    const told = {
      id: world.newId(),
      time: stamp(),
      station: editor.unit,
      user: editor.id,
      category,
      start: stamp(start),
      text: text('content'),
      voice: text('voice'),
      voiceLength: text('voiceTime'),
    }
    // Words or a recording will do; only a report with neither is refused, and it hasn't been
    // added to the list yet.
    if (!told.text && !told.voice) return refuse('请填写巡查内容或按住语音说话')
    // Saving is no more than this push, so processReports must hand out the same array for a world
    // each time, or the new report would be lost.
    processReports(world).push(told)
    return ok0()
  },
} satisfies Operations
