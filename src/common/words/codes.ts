// Code lists: numbers that records carry for words of a fixed list.

const lists = {
  /** Property nature of a building. */
  cqxz: { 1: '住宅', 2: '商用', 3: '商住混合', 4: '其他' },
  /** State of the water supply for fire fighting. */
  xfqk: { 1: '正常', 2: '部分设施缺失但能正常供水', 3: '不能正常供水' },
  /** Category of a small shop. */
  lb: {
    1: '小商场',
    2: '小医院',
    3: '小餐饮场所',
    4: '小旅馆',
    5: '小歌舞厅娱乐场所',
    6: '小网吧',
    7: '小美容洗浴场所',
    8: '小生产加工企业',
    9: '废品回收',
    10: '其他',
  },
  /** What is done about a hazard. */
  disposition: { 100: '限期整改', 101: '即查即改', 102: '落实管控', 105: '流转' },
  /** Overall evaluation of the hazards that an inspection found. */
  situation: { 1: '严重', 2: '较大', 3: '一般' },
  /** What a lift carries. */
  lift: { 0: '客梯', 1: '货梯', 2: '扶梯' },
  /** `taskDictionaryId`: kind of an assigned task. */
  task: { 1: '会议通知', 2: '专项任务', 4: '情况通报', 5: '预警通知' },
} satisfies Record<string, Record<number, string>>

export type CodeList = keyof typeof lists

/** The entries of a list, as a chooser takes them. */
export const choicesOf = (list: CodeList) =>
  Object.entries(lists[list]).map(([code, name]) => ({ id: Number(code), name }))

/** The word of a code, "" for any other value. Only numbers are codes: a text "1" is not. */
export const label = (list: CodeList, code: unknown): string =>
  choicesOf(list).find((entry) => entry.id === code)?.name ?? ''

/** The code of a word. */
export const codeOf = (list: CodeList, word: unknown): number | undefined =>
  choicesOf(list).find((entry) => entry.name === word)?.id

/** Whether a record is of a district leader's inspection. */
export const isOfLeader = (patrolCategory: number | string | null | undefined) =>
  patrolCategory === 2
