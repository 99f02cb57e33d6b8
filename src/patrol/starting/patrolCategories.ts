// What a patrol that is added by hand can be about, on up to three levels.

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

/** Entries without parts, numbered from `first` on. */
const entries = (first: number, names: string): PatrolEntry[] =>
  names.split(' ').map((name, place) => ({ id: first + place, name, list: [] }))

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
  {
    id: 2,
    name: '消防安全',
    list: entries(9, '消防通道 消防设施 用电安全 燃气安全 电动自行车 易燃杂物'),
  },
  {
    id: 57,
    name: '房屋建筑',
    list: entries(15, '危房 住改非 农转非 违规改建 外墙门窗 屋面天台 楼梯护栏'),
  },
  {
    id: 58,
    name: '自然灾害',
    list: entries(22, '地质灾害 防汛 低洼积水 边坡山体 大风雷电 冰冻雨雪 森林火灾'),
  },
  { id: 59, name: '其他安全', list: entries(29, '有限空间 高空坠物 其他') },
]
