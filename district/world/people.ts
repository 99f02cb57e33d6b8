// The people of the district: who signs in to try or test something, and their colleagues.
import { editionNumbers, type EditionNumber } from '../../src/common/edition'

export interface Person {
  id: number
  /** What tests and the list of `npm start` call somebody whom one can sign in as. */
  label?: string
  name: string
  /** Two identities of one person share a phone. */
  phone: string
  unit: number
  /** Position, as the address book shows it. */
  post: string
  /** Where the phone has an account. */
  editions: EditionNumber[]
  canEdit: boolean
  /** Leads the unit: approves tasks and has duties of their own. */
  leads: boolean
  /** District app type, where it isn't that of the edition. */
  appType?: string
  /** The patrol team somebody belongs to. */
  teamUser: number | null
  /** Last reported position and client version. */
  position?: { longitude: string; latitude: string; time: string }
  version?: string
}

type Row = [name: string, unit: number, post: string, more?: Partial<Person>]

const labelled: Record<string, Row> = {
  'grid worker': ['李明', 111, '网格员'],
  'community leader': ['吴桂芳', 111, '社区书记', { leads: true }],
  'street worker': ['陈晓燕', 11, '安全员', { editions: [1, 3] }],
  'street section worker': ['孙立', 119, '应急办科员'],
  'district leader': ['周建国', 1, '副区长', { leads: true, editions: editionNumbers }],
  'department inspector': ['王海涛', 21, '执法人员'],
  'section inspector': ['赵敏', 211, '科长', { leads: true }],
  'special-street worker': ['郑成', 12, '安全员'],
  'gas-station keeper': ['冯刚', 31, '站长'],
  'estate manager': ['何静', 1111, '物业经理'],
  'reader without edit right': ['沈月', 112, '资料员', { canEdit: false }],
  'Dravik equipment keeper': ['罗勇', 1111, '设备管理员', { editions: [2] }],
  'Sunmere worker': ['唐丽', 13, '安全员', { editions: [3] }],
  'Tollan worker': ['梁伟', 131, '网格员', { editions: [4] }],
  'Ostrin worker': ['许强', 112, '网格员', { appType: 'SECURITY_OSTRIN' }],
}

const colleagues: Row[] = [
  // The second identity of the special-street worker.
  ['郑成', 121, '兼职网格员'],
  ['高志远', 1, '安委办主任'],
  ['林秀英', 11, '街道主任', { leads: true }],
  ['马超', 11, '安全员'],
  ['郭鹏', 12, '街道主任', { leads: true }],
  ['谢芳', 13, '街道主任', { leads: true }],
  ['韩冰', 21, '副局长', { leads: true }],
  ['曹阳', 22, '执法人员'],
  ['邓涛', 22, '局长', { leads: true }],
  ['彭慧', 111, '网格员'],
  ['曾琳', 112, '网格员'],
  ['萧红', 112, '社区书记', { leads: true }],
  ['田野', 119, '应急办主任', { leads: true }],
  ['董洁', 121, '社区书记', { leads: true }],
  ['袁浩', 122, '社区书记', { leads: true }],
  ['于娜', 131, '社区书记', { leads: true }],
  ['蒋军', 211, '执法人员'],
  ['蔡云', 32, '站长'],
  ...leaders({
    11: { 方志平: '党工委书记', 沈国栋: '副主任', 罗建华: '武装部长' },
    12: { 贺新民: '党工委书记', 顾晓东: '副主任' },
    13: { 石永强: '党工委书记', 汤丽萍: '副主任' },
    21: { 葛文斌: '局长', 范秀兰: '党委书记' },
    22: { 姚建军: '副局长', 崔海燕: '纪检组长' },
  }),
]

/** Those whose staff writes down what they do. */
function leaders(units: Record<number, Record<string, string>>): Row[] {
  return Object.entries(units).flatMap(([unit, posts]) =>
    Object.entries(posts).map(([name, post]): Row => [
      name,
      Number(unit),
      post,
      { leads: true, canEdit: false },
    ]),
  )
}

/** Numbers that no network hands out: a tap on one of them reaches nobody. */
const phoneOf = (place: number) => `1540000${1000 + place}`

export function buildPeople(): Person[] {
  const people: Person[] = []
  const rows = [
    ...Object.entries(labelled).map(([label, row], at) => ({ place: 1 + at, row, label })),
    // Far enough behind: a further label changes the number of nobody else.
    ...colleagues.map((row, at) => ({ place: 51 + at, row, label: undefined })),
  ]
  for (const { place, row, label } of rows) {
    const [name, unit, post, more] = row
    people.push({
      id: 500 + place,
      label,
      name,
      phone: people.find((other) => other.name === name)?.phone ?? phoneOf(place),
      unit,
      post,
      editions: [1],
      canEdit: true,
      leads: false,
      teamUser: place % 4 ? Math.ceil(place / 4) : null,
      ...more,
    })
  }
  return people
}
