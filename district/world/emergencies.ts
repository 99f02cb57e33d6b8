// Requests to use the maintenance fund of a residential community in an emergency, and the steps that they take.
import type { EmergencyFile } from '../../src/community_services/emergencyUse'
import { voicePath } from '../services/voices'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { daysAgo } from './clock'
import { family } from './family'

/** What somebody wrote and photographed. */
export interface EmergencyRecord {
  user: number
  time: string
  content: string
  files: EmergencyFile[]
  voice?: EmergencyFile
}

export interface Emergency extends EmergencyRecord {
  id: number
  /** The estate that asks. */
  unit: number
  address: string
  /** In their order; the first without a record is open. */
  steps: { id: number; name: string; record?: EmergencyRecord }[]
  /** It was found not to be needed. */
  ended: boolean
}

/** At this step a request can end. */
export const decision = '查勘结果'
const steps = ['受理申请', '现场查勘', decision, '组织抢修', '竣工验收']

export const newEmergency = (
  { newId }: World,
  about: Omit<Emergency, 'id' | 'steps' | 'ended'>,
): Emergency => ({
  ...about,
  id: newId(),
  steps: steps.map((name) => ({ id: newId(), name })),
  ended: false,
})

type Row = [unit: number, days: number, done: number, photo: string, place: string, content: string]

const rows: Row[] = [
  [
    1111,
    0,
    2,
    'switchboard',
    '云栖苑1栋',
    '1栋两台电梯同时停运，高层老人无法下楼，请求紧急动用维修资金更换曳引机。',
  ],
  [1111, 9, 0, 'hydrant', '云栖苑5栋', '5栋屋面渗水，顶层住户家中积水，配电箱受潮。'],
  [1111, 40, 5, 'stairwell', '云栖苑3栋', '3栋外墙瓷砖脱落，砸向人行道，需立即拆除松动部分。'],
  [1111, 65, 3, 'gas', '云栖苑2栋', '2栋化粪池堵塞，污水倒灌至一层。'],
  [11201, 5, 1, 'exit', '1栋', '消防水泵无法启动，整栋楼消火栓无水。'],
  [12101, 12, 4, 'switchboard', '地下车库', '地下室排水泵损坏，车库积水。'],
]
const notes = [
  '材料齐全，已受理。',
  '已到现场查勘，情况属实，存在安全隐患。',
  '经查勘，符合紧急动用条件，进入下一环节。',
  '施工单位已进场，预计三日内完成抢修。',
  '抢修完成，运行正常，业主代表已签字确认。',
]

export const emergenciesOf = family((world): Emergency[] =>
  rows.map(([unit, days, done, photo, address, content], place) => {
    const { community } = world.estates.find(({ id }) => id === unit)!
    // An estate without staff is looked after by its community.
    const own = world.people.filter((one) => one.unit === unit)
    const staff = own.length ? own : world.people.filter((one) => one.unit === community)
    const leader = staff.find(({ leads }) => leads) ?? staff[0]!
    const picture = (seed: number, remark?: string): EmergencyFile => ({
      id: world.newId(),
      path: photoPath(photo, seed),
      remark,
    })
    const files = [picture(place * 10 + 1, '现场情况'), picture(place * 10 + 2)]
    const about = { unit, user: leader.id, time: daysAgo(days, 9, 20), content, address, files }
    const emergency = newEmergency(world, about)
    emergency.steps.slice(0, done).forEach((step, at) => {
      step.record = {
        user: staff[at % staff.length]!.id,
        time: daysAgo(Math.max(0, days - at), 14, 10 + at),
        content: notes[at]!,
        files: [picture(place * 10 + 3 + at)],
        ...(at === 1 && {
          voice: { id: world.newId(), path: voicePath('stairwell'), remark: '4900' },
        }),
      }
    })
    emergency.ended = done === 3
    return emergency
  }),
)
