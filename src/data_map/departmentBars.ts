// The eleven bars of a department's publicity: types of activity, those of earlier years among them.
import type { DepartmentType } from './replies'

interface Bar {
  name: string
  /** Types that count for it whatever they are called. */
  more?: number[]
}

const common = (analysis: Bar, coordination: Bar): Bar[] => [
  analysis,
  { name: '安排部署', more: [1040] },
  { name: '安全培训', more: [1041] },
  { name: '桌面推演' },
  { name: '实战演练' },
  { name: '警示约谈', more: [1044] },
  coordination,
  { name: '现场安全宣传', more: [1047] },
  { name: '入户安全宣传' },
  { name: '网络安全宣传' },
  { name: '媒体宣传' },
]
const usual = common(
  { name: '风险研判', more: [1043, 1038] },
  { name: '隐患协调', more: [1046, 22] },
)
/** The special street calls two of them otherwise. */
const special = common(
  { name: '风险预警', more: [1050, 1038] },
  { name: '紧急处置', more: [1046, 1056] },
)

export function departmentBars(types: DepartmentType[], inSpecialStreet: boolean) {
  return (inSpecialStreet ? special : usual).map(({ name, more = [] }) => {
    // Of several with its name the last one counts.
    const named = types.filter(({ mc }) => mc === name).at(-1)
    const others = types.filter((type) => type !== named && more.includes(type.id))
    const counted = [...(named ? [named] : []), ...others]
    return { name, count: counted.reduce((sum, { fxyp }) => sum + (Number(fxyp) || 0), 0) }
  })
}

const firstWith = (name: string, ids: Record<string, number>) =>
  Object.entries(ids).find(([word]) => name.includes(word))?.[1]

/** The type whose records stand behind a bar; the last of the types that tells one decides. */
export const typeBehind = (bar: string, types: DepartmentType[]): number | undefined =>
  types
    .map(({ id, mc }) =>
      bar.includes(mc)
        ? (firstWith(bar, { 研判: 1050, 部署: 1051, 培训: 1052, 约谈: 1055 }) ?? id)
        : firstWith(bar, { 协调: 1056, 处置: 1056, 现场: 1057, 预警: 1050 }),
    )
    .filter((id) => id !== undefined)
    .at(-1)
