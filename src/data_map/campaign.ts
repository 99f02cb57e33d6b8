// The campaign of a hundred days: its table is made of this list, from the heads to what a tap opens.
import type { FigureColumn } from '@/common/showing/figures'
import type { CampaignUnit } from './replies'

/** 1 the streets, 2 the departments. */
export type CampaignView = 1 | 2

interface Column {
  /** Its heads, the outermost first. */
  heads: string[]
  /** Whether a thing is done, or how many enterprises of all have done it, in place of a count. */
  says?: 'whether' | 'share'
  /** The view in which none is a dash. */
  dash?: CampaignView
  opens: ReturnType<typeof records | typeof objects>
}

/** What stands behind a count: its number in requests, and the word that heads its list. */
const records = (type: number, word: string) => ({ type, word, list: '/brxd_list' as const })
const objects = (type: number, word: string) => ({ type, word, list: '/byxc_list' as const })

const plan = '安排部署'
const byEnterprises = '企业部署(家)'
const spread = '宣传造势'
const slogans = '标语宣传(幅)'
const [personal, boards] = ['责任到人', '挂牌(家)']
const diligence = '尽职尽责'
const experts = '专家服务'

export const campaignColumns = {
  formulateScheme: { heads: [plan, '制定方案'], says: 'whether', opens: records(1, plan) },
  meetingApproval: { heads: [plan, '会议审定'], says: 'whether', opens: records(2, plan) },
  mobilizationAndDeployment: {
    heads: [plan, '动员部署'],
    says: 'whether',
    opens: records(3, plan),
  },
  formulateSchemeByEnterprise: {
    heads: [plan, byEnterprises, '制定方案'],
    says: 'share',
    opens: objects(4, '企业部署'),
  },
  meetingApprovalByEnterprise: {
    heads: [plan, byEnterprises, '会议审定'],
    says: 'share',
    opens: objects(4, '企业部署'),
  },
  mobilizationAndDeploymentByEnterprise: {
    heads: [plan, byEnterprises, '动员部署'],
    says: 'share',
    opens: objects(4, '企业部署'),
  },
  doorPropaganda: { heads: [spread, '入户宣传(次)'], dash: 2, opens: records(5, '入户宣传') },
  propagandaSloganByEnterprise: {
    heads: [spread, slogans, '企业'],
    opens: objects(6, '标语宣传'),
  },
  propagandaSloganByCommunity: {
    heads: [spread, slogans, '社区'],
    dash: 2,
    opens: objects(7, '标语宣传'),
  },
  mediaPropaganda: { heads: [spread, '媒体宣传(次)'], opens: records(8, '媒体宣传') },
  regulatoryResponsibilityBoard: {
    heads: [personal, boards, '监管责任牌'],
    dash: 1,
    opens: objects(9, '监管责任牌'),
  },
  // Its list has another word.
  riskControlBoard: {
    heads: [personal, boards, '风险监控牌'],
    dash: 1,
    opens: objects(10, '风险管控牌'),
  },
  hiddenDangerRectificationBoard: {
    heads: [personal, boards, '隐患整改牌'],
    dash: 2,
    opens: objects(11, '隐患整改牌'),
  },
  dispatchedPeople: { heads: [diligence, '出动人次'], opens: records(12, diligence) },
  checkPoint: { heads: [diligence, '检查点位'], opens: records(13, diligence) },
  hiddenDangers: { heads: [diligence, '隐患总数'], opens: records(14, diligence) },
  rectified: { heads: [diligence, '已整改数'], opens: records(15, diligence) },
  notRectified: { heads: [diligence, '未整改数'], opens: records(16, diligence) },
  expertsDispatched: { heads: [experts, '出动专家(人次)'], opens: records(17, experts) },
  serviceEnterprises: { heads: [experts, '服务企业(家)'], opens: records(17, experts) },
} satisfies Record<string, Column>

export type CampaignCount = keyof typeof campaignColumns
const counts = Object.keys(campaignColumns) as CampaignCount[]
export const campaignSums = [...counts, 'enterpriseQuantity' as const]

/** Departments without enterprises of their own. */
const withoutEnterprises = ['区民宗委', '区人防办', '区规资局']

/** What stands in a cell; the row of sums has no unit. */
function cellText(row: CampaignUnit, field: CampaignCount, view: CampaignView) {
  const { says, dash }: Column = campaignColumns[field]
  const count = Number(row[field] ?? 0)
  const isSum = row.unitId === undefined
  if (says === 'whether') return isSum ? '' : count > 0 ? '是' : '否'
  if (!says) return !count && !isSum && dash === view ? '-' : count
  if (!count && view === 2 && withoutEnterprises.includes(row.unitName)) return '_'
  return `${count}/${row.enterpriseQuantity || 0}`
}

const mayOpen = ({ hasAuthority }: CampaignUnit) => hasAuthority !== 0

export function tableColumns(
  view: CampaignView,
  rows: CampaignUnit[],
  /** Opens what a unit has done, or all of them. */
  open: (behind: Column['opens'], row?: CampaignUnit) => unknown,
): FigureColumn<CampaignUnit>[] {
  // Behind a sum stand the records of every unit.
  const mayOpenAll = rows.every(mayOpen)
  return counts.map((field) => {
    const { heads, says, opens }: Column = campaignColumns[field]
    return {
      head: heads.at(-1)!,
      under: heads.slice(0, -1),
      value: (row) => cellText(row, field, view),
      open: (row) => open(opens, row),
      opens: mayOpen,
      openSum: mayOpenAll && says !== 'whether' ? () => open(opens) : undefined,
    }
  })
}
