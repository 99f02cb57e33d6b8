// Names of people, shops and companies; invented, with telephone numbers that nobody has.
import type { Dice } from './dice'

/**
 * Each character is a family name of its own, and shop relies on that when it takes the first
 * character of the keeper. 戴 stands here twice and so is drawn twice as often as a name listed
 * once.
 */
const families =
  '王李张刘陈杨黄赵周吴徐孙马朱胡郭何高林罗郑梁谢宋唐许邓冯韩曹曾彭萧蔡潘田董袁于余叶蒋杜苏魏程吕丁沈任姚卢傅钟姜崔谭廖范汪陆金石戴贾韦夏邱方侯邹熊孟秦白江阎薛尹段雷黎史龙陶贺顾毛郝龚邵万钱严覃武戴莫孔向汤'
/**
 * One of the two lists is picked first, then a name in it, so both are equally likely whatever
 * their length.
 */
const given = [
  '建国 建华 志强 志明 国庆 德贵 德才 永福 永昌 光荣 光明 文彬 文军 小军 小龙 俊杰 俊峰 浩然 子轩 宇航 天明 世平 世荣 大勇 正华 正国 开明 家兴 祥云 昌平 兴旺 长江 少华 成林 立新 卫东',
  '秀英 秀兰 桂英 桂花 玉兰 玉梅 春梅 春燕 小红 小燕 晓丽 晓梅 丽娟 丽萍 淑芬 淑珍 雪梅 雪莲 思雨 思琪 雨桐 欣怡 佳慧 佳琪 明芳 明霞 素琴 素华 红霞 海燕 冬梅 月华 婷婷 莉莉 敏 静 芳 丽 燕 娟',
].map((list) => list.split(' '))
const surnames = [...families]

/**
 * The default draws from the dice only if no family is passed, so giving one saves a draw and
 * shifts whatever the same dice yield afterwards.
 */
export function person(chance: Dice, family = chance.one(surnames)): string {
  return family + chance.one(chance.one(given))
}

/** The first seven digits belong to no network. */
export const phone = (chance: Dice) => `1540000${String(chance.whole(0, 9999)).padStart(4, '0')}`

/** The ten categories of small shops; their numbers are part of the records. */
export const shopKinds = [
  '小商场',
  '小医院',
  '小餐饮场所',
  '小旅馆',
  '小歌舞厅娱乐场所',
  '小网吧',
  '小美容洗浴场所',
  '小生产加工企业',
  '废品回收',
  '其他',
] as const

/**
 * One row for each kind of shop, found by kind - 1, so the rows must keep the order of shopKinds.
 */
const trades: string[][] = [
  '超市 便利店 副食店 水果店 五金店 日杂店 文具店 粮油店 服装店 鞋店 母婴店 烟酒行 家电行 茶叶店'.split(
    ' ',
  ),
  '诊所 口腔诊所 中医馆 卫生室 康复诊所 大药房'.split(' '),
  '面馆 小面 火锅 豆花饭 烧烤 饭店 餐馆 包子铺 抄手 酸辣粉 羊肉汤锅 早餐店 鱼庄 茶楼 奶茶店 卤菜店'.split(
    ' ',
  ),
  '宾馆 旅馆 招待所 客栈 商务酒店'.split(' '),
  '歌城 音乐餐吧 台球俱乐部 棋牌室 影吧'.split(' '),
  '网吧 网咖 电竞馆'.split(' '),
  '理发店 美容院 足浴店 浴室 美发沙龙 养生馆'.split(' '),
  '门窗加工店 挂面加工坊 家具作坊 印刷店 豆制品坊 广告制作部 服装加工店'.split(' '),
  '废品回收站 旧货回收店'.split(' '),
  '干洗店 打印店 快递驿站 手机维修店 宠物店 照相馆 彩票店 琴行'.split(' '),
]
/**
 * Percentages, in the order of shopKinds. They must add up to 100, or a high roll would match no
 * share and give kind 0.
 */
const shares = [30, 6, 31, 5, 3, 2, 10, 4, 2, 7]
const brands =
  '好又多 惠民 兴隆 顺发 聚贤 一品 江边 鑫鑫 福源 金阳 小城 老街 城南 阿美 鸿运 百姓 佳佳 乐购 康乐 同心 和顺 天天 新时代 巴山 渝香 春天 星光 悦来 四季 家家福 老码头 荷塘'.split(
    ' ',
  )

/** A shop with its keeper: 老张面馆 belongs to a Zhang. */
export function shop(chance: Dice, street: string) {
  // The shares are taken off the roll until it falls below zero: 33 minus 30 leaves 3, minus 6
  // leaves -3, so the second share wins and the kind is 2.
  let roll = chance() * 100
  const kind = shares.findIndex((share) => (roll -= share) < 0) + 1
  const keeper = person(chance)
  // Drops the ending that marks a street, so both 人民路 and 人民大道 would give 人民.
  const place = street.replace(/[路街巷]$|大道$/, '')
  // Of 100 shops about 22 are named after the keeper's family. Of the other 78, 16 in 100 take the
  // street, some 12 in all, and the remaining 65 or so carry a brand.
  const brand = chance.chance(0.22)
    ? chance.one([`老${keeper[0]}`, `${keeper[0]}记`, `${keeper[0]}姐`, `${keeper[0]}三`])
    : chance.chance(0.16)
      ? place
      : chance.one(brands)
  return { kind, keeper, name: brand + chance.one(trades[kind - 1]!) }
}

interface Category {
  code: number
  name: string
  firms: [trade: string, scope: string][]
}

/** Categories of enterprises. */
export const enterpriseCategories: Category[] = [
  {
    code: 1,
    name: '工业制造',
    firms: [
      ['机械制造', '机械零部件加工、销售'],
      ['汽车配件', '汽车、摩托车配件制造'],
      ['塑料制品', '塑料制品生产、销售'],
      ['电子科技', '电子元件制造'],
      ['包装印刷', '包装装潢印刷品印刷'],
      ['金属制品', '金属门窗、结构件制造'],
    ],
  },
  {
    code: 2,
    name: '危险化学品',
    firms: [
      ['化工', '危险化学品经营（不带储存）'],
      ['气体', '工业气体充装、销售'],
      ['涂料', '油漆、涂料销售'],
    ],
  },
  {
    code: 3,
    name: '建筑施工',
    firms: [
      ['建筑工程', '房屋建筑工程施工'],
      ['装饰工程', '室内外装饰装修'],
      ['劳务', '建筑劳务分包'],
      ['消防工程', '消防设施工程施工、维护保养'],
    ],
  },
  {
    code: 4,
    name: '仓储物流',
    firms: [
      ['物流', '普通货运、仓储服务'],
      ['冷链', '冷藏仓储、配送'],
      ['运输', '道路普通货物运输'],
    ],
  },
  {
    code: 5,
    name: '商贸流通',
    firms: [
      ['商贸', '日用百货批发、零售'],
      ['建材', '建筑材料销售'],
      ['农产品', '农副产品收购、销售'],
      ['医疗器械', '医疗器械销售'],
    ],
  },
  {
    code: 6,
    name: '食品加工',
    firms: [
      ['食品', '糕点、调味品生产'],
      ['粮油', '粮油加工、销售'],
      ['饮品', '饮用水生产、配送'],
    ],
  },
  {
    code: 7,
    name: '文化旅游',
    firms: [
      ['文化传播', '文化活动策划、广告设计'],
      ['旅行社', '国内旅游业务'],
      ['教育咨询', '教育信息咨询'],
    ],
  },
  {
    code: 8,
    name: '信息服务',
    firms: [
      ['网络科技', '软件开发、信息技术服务'],
      ['物业管理', '物业管理、家政服务'],
      ['财务咨询', '代理记账、财务咨询'],
    ],
  },
]

const firmNames =
  '宏达 恒通 金鼎 瑞丰 华泰 永固 天成 鼎盛 博远 嘉禾 新兴 盛隆 正源 安顺 中和 巨力 三江 明珠 长风 恒信 佳诚 旭日 同创 万和 渝东 江源 凯达 卓越 利民 联众 泰和 启航 百川 鸿图 德胜 广联 润泽 兆丰 欣荣 森源'.split(
    ' ',
  )

export function firm(chance: Dice, codes: number[]) {
  // A code listed twice is drawn twice as often. Each must exist in enterpriseCategories, since
  // the result of the search is used unchecked.
  const wanted = chance.one(codes)
  const category = enterpriseCategories.find(({ code }) => code === wanted)!
  const [trade, scope] = chance.one(category.firms)
  const town = chance.chance(0.55) ? '云栖' : ''
  return { category, scope, name: `${town}${chance.one(firmNames)}${trade}有限公司` }
}

/** What a flat is used for when nobody lives in it; the ids are part of the records. */
export const usages = [
  { id: 1, name: '三合一场所' },
  { id: 2, name: '住改仓' },
  { id: 3, name: '经营' },
  { id: 4, name: '群租' },
  { id: 5, name: '网约房' },
  { id: 6, name: '办公' },
  { id: 7, name: '其他' },
] as const

/**
 * Keyed by the ids in usages. convertFlats draws from the row unchecked, so a new usage needs
 * names here too.
 */
export const usageNames: Record<number, string[]> = {
  1: ['制衣作坊', '糕点作坊', '手工作坊'],
  2: ['网店仓库', '货品仓库', '酒水仓库'],
  3: ['私房菜', '棋牌室', '美容工作室', '烘焙工坊'],
  4: ['公寓', '青年公寓', '员工宿舍'],
  5: ['民宿', '江景民宿', '青年旅舍'],
  6: ['工作室', '会计服务部', '设计室', '中介服务部'],
  7: ['书画培训', '晚托班', '日间照料室'],
}

export const flatBrands =
  '小城 悦读 云上 初见 拾光 向阳 木棉 江畔 巧手 知行 花间 半山 暖阳 青禾 墨香 开心'.split(' ')

/** Property management companies. */
export const managements = [
  '云栖物业',
  '滨江物业',
  '安居物业',
  '康达物业',
  '嘉和物业',
  '新城物业',
  '诚信物业',
  '桥头社区代管',
].map((name, i) => ({ id: i + 1, name }))

/**
 * Three names from each of the 15 make 45, and oldHouses spends one draw on each to shuffle them.
 * Another builder would thus shift whatever the same dice give next.
 */
const builders =
  '邮电局 粮站 供销社 纺织厂 航运社 船厂 农机厂 百货公司 副食公司 酒厂 印刷厂 医药公司 糖果厂 建筑社 水电站'.split(
    ' ',
  )

/** Old houses that keep the name of whoever built them, in no order. */
export const oldHouses = (chance: Dice): string[] =>
  builders
    .flatMap((builder) => [`${builder}宿舍`, `${builder}家属楼`, `${builder}综合楼`])
    .map((name) => ({ name, rank: chance() }))
    .sort((a, b) => a.rank - b.rank)
    .map(({ name }) => name)
