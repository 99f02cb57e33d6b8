// The three-year action: what each unit has to do for it, and what shows that it was done.
import { dice } from '../town/dice'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { activities } from './activities'
import { day } from './clock'
import type { Inspection } from './inspections'
import type { Person } from './people'
import type { Unit } from './units'
import { storedText, type StoredFile } from './uploads'

/** What a unit filed itself to show that a task was done. */
interface Filing {
  user: number
  time: string
  companions: string[]
  text: string
  photos: { path: string }[]
  files: { path: string; name: string }[]
}

/** A unit's part in the three-year action. */
export interface ThreeYearTask {
  id: number
  unit: number
  /** 1 given to the whole district, 2 set by the unit itself. */
  scope: 1 | 2
  serial: string
  name: string
  /** What is to be reached, and by which means. */
  aim: string
  measures: string
  department: string
  deadline: string
  /** What can be recorded for it: 1 a patrol, 2 publicity. */
  ways: '1' | '2' | '12'
  filings: Filing[]
  /** Inspections and publicity records that were made for it. */
  records: number[]
}

type Row = [
  name: string,
  aim: string,
  measures: string,
  ways: ThreeYearTask['ways'],
  /** Days from today; without them it is the end of the year. */
  due?: number,
]

const rows: Row[] = [
  [
    '开展消防通道专项整治',
    '全面整治占用、堵塞、封闭消防通道的行为，确保生命通道畅通。',
    '逐小区排查消防车通道标线和疏散楼梯；对反复占用的约谈物业负责人，并向居民做好宣传。',
    '12',
  ],
  [
    '燃气使用场所安全整治',
    '餐饮等燃气使用场所全部安装报警装置，软管和减压阀更换到位。',
    '逐户检查燃气软管、减压阀和报警器，发现隐患当场整改。',
    '1',
    20,
  ],
  [
    '安全宣传进社区、进企业',
    '每季度至少开展一次面向居民和从业人员的安全宣传。',
    '利用宣传栏、微信群和现场活动，讲解用火用电用气常识。',
    '2',
    45,
  ],
  [
    '电动自行车停放充电整治',
    '杜绝电动自行车进楼入户、飞线充电。',
    '清查楼道和架空层，协调增设集中充电设施。',
    '12',
    -6,
  ],
  [
    '九小场所火灾隐患排查',
    '摸清辖区九小场所底数，建立隐患台账并逐项销号。',
    '对照清单逐一检查用电、灭火器材和住宿分隔，每月通报整改进度。',
    '1',
    -25,
  ],
  [
    '高层建筑消防设施检测',
    '高层建筑消防设施完好率达到百分之九十五以上。',
    '督促管理单位委托检测，对停用、故障设施限期修复。',
    '1',
    -60,
  ],
  [
    '安全生产责任书签订',
    '与辖区重点单位全部签订安全生产责任书。',
    '逐家上门签订并讲解责任内容，汇总归档。',
    '2',
    -90,
  ],
  [
    '危险化学品储存专项检查',
    '查清辖区危险化学品储存点，取缔违规储存。',
    '会同相关部门检查储存条件、台账和应急物资。',
    '1',
    -150,
  ],
  [
    '自建房安全风险摸排',
    '完成经营性自建房安全风险摸排，做到不漏一栋。',
    '逐栋登记结构、用途和人员情况，高风险的先行停用。',
    '1',
    -200,
  ],
  [
    '应急疏散演练',
    '重点场所每年至少组织一次疏散演练。',
    '制定演练方案，演练后评估并完善预案。',
    '2',
    -260,
  ],
  [
    '老旧小区用电线路改造排查',
    '掌握老旧小区用电线路状况，提出改造清单。',
    '邀请电工逐栋查看配电箱和公共线路。',
    '1',
    -320,
  ],
]

interface Records {
  units: Unit[]
  people: Person[]
  inspections: Inspection[]
  files: Map<string, StoredFile>
  newId: () => number
}

/** Streets, departments and what belongs to them have the same tasks, and are differently far with them. */
export function buildThreeYearTasks({ units, people, inspections, files, newId }: Records) {
  /** An inspection shows only one task. */
  const used = new Set<number>()

  /** What the staff of a unit wrote down for a task. */
  function file(staff: Person[], text: string, date: string): Filing {
    const id = newId()
    const path = `/upload/threeYears/${id}.txt`
    files.set(path, storedText([`落实日期：${date}`, text]))
    return {
      user: staff[0]!.id,
      time: `${date} 15:${10 + (id % 50)}`,
      companions: staff.slice(1, 3).map(({ name }) => name),
      text,
      photos: [photoPath('site', id), photoPath('shop', id)].map((path) => ({ path })),
      files: [{ path, name: '落实情况.txt' }],
    }
  }

  return units
    .filter(({ lev }) => lev === 1 || lev === 2)
    .flatMap(({ id: unit, jc }) => {
      const staff = people.filter((person) => person.unit === unit)
      return rows.map(([name, aim, measures, ways, due], place): ThreeYearTask => {
        const roll = dice(`three years ${unit} ${place}`)
        const deadline = due === undefined ? `${new Date().getFullYear()}-12-31` : day(due)
        const task: ThreeYearTask = {
          id: newId(),
          unit,
          scope: place % 5 === 4 ? 2 : 1,
          serial: `${1 + Math.floor(place / 4)}-${1 + (place % 4)}`,
          name,
          aim,
          measures,
          department: jc,
          deadline,
          ways,
          filings: [],
          records: [],
        }
        // What is due later is still open; a few are late with the rest.
        if (due === undefined || due > 0 || !staff.length || roll.chance(0.25)) return task
        const late = roll.chance(0.25)
        const date = day(Math.min(due + (late ? roll.whole(1, 5) : -roll.whole(1, 20)), -1))
        task.filings.push(file(staff, `${name}已完成。${measures}`, date))
        if (ways === '2' || late) return task
        const made = inspections.find(
          ({ id, sort, user, finished = '' }) =>
            sort === 'object' &&
            !used.has(id) &&
            staff.some((person) => person.id === user) &&
            finished > day(due - 40) &&
            finished < deadline,
        )
        if (made) {
          used.add(made.id)
          task.records.push(made.id)
        }
        return task
      })
    })
}

/** The day of the first record that shows it; none as long as the task is open. */
export function doneOn(world: World, { filings, records }: ThreeYearTask): string | undefined {
  const made = records.map(
    (record) =>
      world.inspections.find(({ id }) => id === record)?.finished ??
      activities(world).find(({ id }) => id === record)?.time,
  )
  return [...filings.map(({ time }) => time), ...made]
    .flatMap((time) => time?.slice(0, 10) ?? [])
    .sort()[0]
}
