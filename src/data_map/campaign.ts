// The campaign of a hundred days: its table is made of this list, from the heads to what a tap opens.
import type { FigureColumn } from '@/common/showing/figures'
import type { CampaignUnit } from './replies'

/** 1 the streets, 2 the departments. */
export type CampaignView = 1 | 2

interface Column {
  field: CampaignCount
  /** Its heads, the outermost first. */
  heads: string[]
  /** Whether a thing is done, how many enterprises of all have done it, or a count. */
  says: 'whether' | 'share' | 'count'
  /** The view in which none is a dash. */
  dash?: CampaignView
  /** What it stands for in a request, in words, and on which screen. */
  type: number
  word: string
  list: '/brxd_list' | '/byxc_list'
}

const column = <Field extends string>(
  field: Field,
  heads: string[],
  says: Column['says'],
  [type, word, list]: [number, string, 'records' | 'objects'],
  dash?: CampaignView,
) => ({
  field,
  heads,
  says,
  type,
  word,
  list: list === 'records' ? ('/brxd_list' as const) : ('/byxc_list' as const),
  dash,
})

const plan = '安排部署'
const deployed = [plan, '企业部署(家)']
const spread = '宣传造势'
const slogans = [spread, '标语宣传(幅)']
const boards = ['责任到人', '挂牌(家)']
const diligence = '尽职尽责'
const experts = '专家服务'
const own = (type: number): [number, string, 'records'] => [type, plan, 'records']
const atWork = (type: number): [number, string, 'records'] => [type, diligence, 'records']
const ofEnterprises: [number, string, 'objects'] = [4, '企业部署', 'objects']
const ofExperts: [number, string, 'records'] = [17, experts, 'records']

const list = [
  column('formulateScheme', [plan, '制定方案'], 'whether', own(1)),
  column('meetingApproval', [plan, '会议审定'], 'whether', own(2)),
  column('mobilizationAndDeployment', [plan, '动员部署'], 'whether', own(3)),
  column('formulateSchemeByEnterprise', [...deployed, '制定方案'], 'share', ofEnterprises),
  column('meetingApprovalByEnterprise', [...deployed, '会议审定'], 'share', ofEnterprises),
  column(
    'mobilizationAndDeploymentByEnterprise',
    [...deployed, '动员部署'],
    'share',
    ofEnterprises,
  ),
  column('doorPropaganda', [spread, '入户宣传(次)'], 'count', [5, '入户宣传', 'records'], 2),
  column('propagandaSloganByEnterprise', [...slogans, '企业'], 'count', [6, '标语宣传', 'objects']),
  column(
    'propagandaSloganByCommunity',
    [...slogans, '社区'],
    'count',
    [7, '标语宣传', 'objects'],
    2,
  ),
  column('mediaPropaganda', [spread, '媒体宣传(次)'], 'count', [8, '媒体宣传', 'records']),
  column(
    'regulatoryResponsibilityBoard',
    [...boards, '监管责任牌'],
    'count',
    [9, '监管责任牌', 'objects'],
    1,
  ),
  column('riskControlBoard', [...boards, '风险监控牌'], 'count', [10, '风险管控牌', 'objects'], 1),
  column(
    'hiddenDangerRectificationBoard',
    [...boards, '隐患整改牌'],
    'count',
    [11, '隐患整改牌', 'objects'],
    2,
  ),
  column('dispatchedPeople', [diligence, '出动人次'], 'count', atWork(12)),
  column('checkPoint', [diligence, '检查点位'], 'count', atWork(13)),
  column('hiddenDangers', [diligence, '隐患总数'], 'count', atWork(14)),
  column('rectified', [diligence, '已整改数'], 'count', atWork(15)),
  column('notRectified', [diligence, '未整改数'], 'count', atWork(16)),
  column('expertsDispatched', [experts, '出动专家(人次)'], 'count', ofExperts),
  column('serviceEnterprises', [experts, '服务企业(家)'], 'count', ofExperts),
]

export type CampaignCount = (typeof list)[number]['field']
export const campaignColumns: Column[] = list
export const campaignFields: (CampaignCount | 'enterpriseQuantity')[] = [
  ...list.map(({ field }) => field),
  'enterpriseQuantity',
]

/** Departments without enterprises of their own. */
const withoutEnterprises = ['区民宗委', '区人防办', '区规资局']

/** What stands in a cell; the row of sums has no unit. */
export function cellText(row: CampaignUnit, { field, says, dash }: Column, view: CampaignView) {
  const count = row[field] ?? 0
  const isSum = row.unitId === undefined
  if (says === 'whether') return isSum ? '' : count > 0 ? '是' : '否'
  if (says === 'count') return !count && !isSum && dash === view ? '-' : count
  if (!count && view === 2 && withoutEnterprises.includes(row.unitName)) return '_'
  return `${count}/${row.enterpriseQuantity ?? 0}`
}

export const tableColumns = (
  view: CampaignView,
  open: (row: CampaignUnit, column: Column) => unknown,
): FigureColumn<CampaignUnit>[] =>
  campaignColumns.map((one) => ({
    head: one.heads.at(-1)!,
    under: one.heads.slice(0, -1),
    value: (row) => cellText(row, one, view),
    open: (row) => open(row, one),
    opens: ({ hasAuthority }) => hasAuthority !== 0,
  }))
