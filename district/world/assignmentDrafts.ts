// The tasks with which the sample district begins, and what their units wrote about them.
import type { AssignmentKind } from './assignments'

/**
 * Each id used as a receiver needs at least one person in the town, because buildAssignments looks
 * up a writer for every unit that answers and doesn't check for none.
 */
const streets = [11, 12, 13]
const departments = [21, 22]
const communities = [111, 112, 121, 122, 131]
/**
 * Chances are drawn unit by unit in this order, so moving an id changes which units have answered.
 */
const everybody = [...streets, ...departments, ...communities]
/**
 * 119 isn't in `everybody`: it receives only what 11 sends, and is also the first to approve that.
 */
const ofWillowStreet = [111, 112, 119]

/** The units whose leaders approve what a unit sends, and the words of its documents. */
export const senders: Record<number, { approving: number[]; word: string }> = {
  1: { approving: [211, 1], word: '云安委办' },
  21: { approving: [211, 1], word: '云应急' },
  22: { approving: [22, 1], word: '云建' },
  11: { approving: [119, 11], word: '柳街' },
  111: { approving: [111], word: '桥头社' },
}

export interface Draft {
  /**
   * Decides more than the label: 1 gets receipts without photos, 4 carries two photos of its own,
   * and 5 costs one point instead of two.
   */
  kind: AssignmentKind
  /**
   * Seeds the dice of this draft and names its document, so a new name also changes who has
   * answered and when.
   */
  name: string
  content: string
  /**
   * Must have an entry in `senders` and staff of its own, and each unit approving for it needs a
   * leader; otherwise building the assignments throws.
   */
  from: number
  to: number[]
  /** How long ago it was written. */
  days: number
  /** How much of it the units have done: from 0, nobody has opened it, to 1. */
  done?: number
  /** Days that units have for a receipt, or for which a warning holds. */
  answer?: number
  /**
   * Counted from today, unlike `answer`, which is counted from the day of writing. With days 27,
   * answer 2 and until -24, receipts were due 25 days ago and the warning ended 24 days ago.
   */
  until?: number
  /**
   * Position matters: cycles run 1, 3, 12 months and then start again, each part ends ten days
   * after the one before it, and only the first gets a checklist and an example photo.
   */
  parts?: [name: string, content: string][]
  /** How many have approved it, where that isn't everybody, and whether the next one refused. */
  approved?: number
  /**
   * Takes effect only together with `approved`, whose mere presence keeps the draft from being
   * sent. For sender 11, approved 1 with a text here means that 119 agreed and 11 refused with
   * these words.
   */
  returned?: string
}

/**
 * The place in this list gives the document number, starting at 3, so an insertion renumbers all
 * that follow. The first draft also counts as read by all its receivers, whatever its `done` says.
 */
export const drafts: Draft[] = [
  {
    kind: 1,
    name: '第一季度安全生产例会',
    content: '请各单位负责人准时参加，会议地点：区政府二楼会议室。',
    from: 1,
    to: everybody,
    days: 1,
    done: 0.4,
    answer: 4,
  },
  {
    kind: 2,
    name: '冬春火灾防控专项检查',
    content: '对辖区九小门店、住改非逐户检查，建立台账。',
    from: 21,
    to: everybody,
    days: 2,
    parts: [
      ['九小门店排查', '逐户检查灭火器、疏散通道和用电线路，问题当场交办。'],
      ['住改非排查', '核对房屋用途，重点检查住人店铺的逃生窗口。'],
      ['高层建筑消防检查', '检查消火栓水压、防火门和消防电梯。'],
      ['电动自行车整治', '清理楼道停放和飞线充电，劝导到充电棚充电。'],
    ],
  },
  {
    kind: 4,
    name: '近期安全生产情况通报',
    content: '通报上月隐患整改情况，请对照整改。',
    from: 1,
    to: everybody,
    days: 3,
    answer: 2,
  },
  {
    kind: 5,
    name: '强降雨预警通知',
    content: '未来24小时有中到大雨，请加强低洼地带和地质灾害点巡查。',
    from: 21,
    to: everybody,
    days: 4,
    until: 1,
  },
  {
    kind: 2,
    name: '安全生产百日攻坚行动',
    content: '组织专家上门服务，督促企业自查自改。',
    from: 1,
    to: everybody,
    days: 48,
    done: 0.3,
    parts: [
      ['专家服务', '为重点企业安排专家上门，每家至少一次。'],
      ['企业自查督导', '督促企业对照清单自查，收回自查表。'],
      ['安全宣传进企业', '在班前会上讲解事故案例，发放宣传资料。'],
    ],
  },
  {
    kind: 1,
    name: '网格员月度例会',
    content: '通报上月巡查情况，安排本月重点。请带好巡查台账。',
    from: 11,
    to: ofWillowStreet,
    days: 6,
    done: 0.6,
    answer: 4,
  },
  {
    kind: 2,
    name: '楼道堆物集中清理',
    content: '以楼栋为单位清理楼道杂物，保持疏散通道畅通。',
    from: 11,
    to: ofWillowStreet,
    days: 20,
    done: 0.7,
    parts: [
      ['楼栋摸底', '逐栋登记堆物的位置和责任人。'],
      ['集中清运', '联系清运车辆，三天内清完。'],
    ],
  },
  {
    kind: 4,
    name: '社区微型消防站抽查通报',
    content: '抽查发现两处器材过期、一处值班人员不在岗，请立即整改并报送照片。',
    from: 11,
    to: ofWillowStreet,
    days: 24,
    done: 1,
    answer: 10,
  },
  {
    kind: 5,
    name: '寒潮大风预警通知',
    content: '请检查户外广告牌、脚手架和临时棚屋，提醒居民安全取暖。',
    from: 21,
    to: everybody,
    days: 27,
    done: 1,
    answer: 2,
    until: -24,
  },
  {
    kind: 1,
    name: '建筑工地安全约谈会',
    content: '约谈近期隐患较多的工地负责人，请属地街道派员参加。',
    from: 22,
    to: streets,
    days: 33,
    done: 1,
    answer: 5,
  },
  {
    kind: 2,
    name: '有限空间作业专项整治',
    content: '摸清化粪池、污水井等有限空间，杜绝盲目施救。',
    from: 1,
    to: [...streets, ...departments],
    days: 75,
    done: 1,
    parts: [
      ['建立有限空间台账', '逐处登记位置、责任单位和警示标识。'],
      ['作业审批检查', '抽查作业票、气体检测记录和监护人员。'],
    ],
  },
  {
    kind: 2,
    name: '地下空间消防安全整治',
    content: '检查地下车库、地下商铺的消防设施和出口。',
    from: 21,
    to: [...streets, ...communities],
    days: 1,
    approved: 1,
    parts: [
      ['地下车库检查', '检查喷淋、排烟和充电区域的防火分隔。'],
      ['地下商铺检查', '检查安全出口数量和应急照明。'],
    ],
  },
  {
    kind: 1,
    name: '春季森林防火工作会',
    content: '部署清明前后火源管控，请分管负责人参加。',
    from: 1,
    to: streets,
    days: 2,
    approved: 0,
    answer: 6,
  },
  {
    kind: 4,
    name: '小区消防通道占用情况通报',
    content: '上周巡查发现云栖苑东门消防通道停放车辆，请物业三天内划线并安排专人管理。',
    from: 111,
    to: [1111],
    days: 1,
    approved: 0,
    answer: 5,
  },
  {
    kind: 1,
    name: '小区充电棚建设协调会',
    content: '商定充电棚选址和施工时间，请物业经理参加。',
    from: 111,
    to: [1111],
    days: 9,
    done: 1,
    answer: 3,
  },
  {
    kind: 2,
    name: '沿街店铺燃气安全检查',
    content: '检查气瓶存放、软管和报警器。',
    from: 11,
    to: ofWillowStreet,
    days: 4,
    approved: 1,
    returned: '请补充每家店铺的检查期限后再报。',
    parts: [['餐饮店铺检查', '检查气瓶间、连接软管和燃气报警器。']],
  },
]

/**
 * Drawn for receipts, thus only where a draft has `answer`: `meeting` for kind 1, `report` for the
 * others.
 */
export const answers = {
  meeting: ['已收到，负责人准时参加。', '分管负责人和安全员两人参加。'],
  report: ['已收到，按要求落实。', '已逐项对照整改，照片附后。'],
}
/**
 * Drawn for each unit that is done with a part, and repeated in the document attached to its
 * summary.
 */
export const sums = [
  '已全部检查完毕，问题均已督促整改，台账已更新。',
  '共检查三轮，未发现新的隐患，后续转入日常巡查。',
]
