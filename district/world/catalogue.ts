// What an ordinary patrol can be about: two levels of categories, and what to look at in each.

interface Category {
  id: number
  name: string
  kinds: { id: number; name: string; items: { id: number; name: string }[] }[]
}

const names: Record<string, Record<string, string[]>> = {
  消防安全: {
    消防通道: ['疏散通道堆放杂物', '安全出口上锁', '占用消防车通道'],
    消防设施: ['灭火器过期或缺失', '消火栓无水', '应急照明损坏', '防火门常开'],
    电动自行车: ['楼道内停放充电', '飞线充电', '充电桩损坏'],
  },
  用电用气: {
    用电安全: ['私拉乱接电线', '配电箱无防护', '大功率电器长时间使用'],
    燃气安全: ['气瓶间不通风', '软管老化', '无报警装置'],
  },
  公共区域: {
    道路设施: ['井盖缺失或松动', '护栏损坏', '路面塌陷'],
    高空坠物: ['外墙脱落', '广告牌松动', '窗台堆放杂物'],
    临时施工: ['围挡不牢', '未设警示标志'],
  },
  防汛防灾: {
    低洼积水: ['排水口堵塞', '地下车库进水'],
    边坡山体: ['边坡开裂', '落石'],
  },
  日常走访: { 安全宣传: [], 重点人员走访: [], 其他: [] },
}

/** What cameras report by themselves; nobody chooses these. */
const seen: typeof names = {
  智能监控: { 高空抛物: ['3栋东侧点位5', '6栋南侧点位2'], 烟雾: ['地下车库点位3'] },
}

const build = (from: typeof names, start: number) =>
  Object.entries(from).map(([name, kinds], place): Category => {
    const id = start + place
    return {
      id,
      name,
      kinds: Object.entries(kinds).map(([kind, items], second) => ({
        id: id * 100 + second + 1,
        name: kind,
        items: items.map((item, third) => ({ id: id * 10_000 + second * 100 + third, name: item })),
      })),
    }
  })

export const catalogue = build(names, 1)
const alerts = build(seen, 50)

/** The category of the second level with the one above it. */
export function categoryNamed(id: number) {
  for (const above of [...catalogue, ...alerts]) {
    const kind = above.kinds.find((one) => one.id === id)
    if (kind) return { above, kind }
  }
}

export const isAlert = (category: number) =>
  alerts.some(({ kinds }) => kinds.some(({ id }) => id === category))
