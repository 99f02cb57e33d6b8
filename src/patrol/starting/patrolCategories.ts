// What a patrol that is added by hand can be about, on three levels. Four of the five have no names of
// their own below them yet.

interface Part {
  id: number
  name: string
}
export interface PatrolEntry extends Part {
  list: Part[]
}
export interface PatrolCategory extends Part {
  list: PatrolEntry[]
}

/** "存储 运输" under 11 are 111 and 112. */
const parts = (id: number, names: string) =>
  names.split(' ').map((name, place) => ({ id: id * 10 + place + 1, name }))

/** AAA, BBB …, until they get names. */
const unnamed = (first: number, last: number): PatrolEntry[] =>
  Array.from({ length: last - first + 1 }, (_, place) => ({
    id: first + place,
    name: String.fromCharCode(65 + place).repeat(3),
    list: [],
  }))

export const getTypeList = (): PatrolCategory[] => [
  {
    id: 1,
    name: '生产安全',
    list: [
      { id: 11, name: '易燃危化', list: parts(11, '存储 运输') },
      { id: 12, name: '特种设备', list: parts(12, '电梯 锅炉') },
      { id: 13, name: '道路交通', list: parts(13, '道路防护 桥梁涵洞 水上船舶 指示标牌') },
      { id: 14, name: '建筑施工', list: parts(14, '安全防护 脚手架 吊装吊篮 高空坠物 施工用电') },
      { id: 15, name: '市政管网', list: parts(15, '排水 电气通信管线 化粪池 污水排放') },
    ],
  },
  { id: 2, name: '消防安全', list: unnamed(9, 14) },
  { id: 57, name: '房屋建筑', list: unnamed(15, 21) },
  { id: 58, name: '自然灾害', list: unnamed(22, 28) },
  { id: 59, name: '其他安全', list: unnamed(29, 31) },
]
