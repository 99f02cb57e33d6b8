// Inspections that units have planned for this month.
import { summary, type Archive } from './archives'

/** An inspection that a unit has planned: 1 key, 2 general, 3 random. */
export interface Plan {
  id: number
  kind: 1 | 2 | 3
  unit: number
  /** The inspected archive, or a patrol category in place of one. */
  archive?: number
  category?: number
  year: number
  month: number
}

/** What can be patrolled without an archived object. */
export const patrolCategories = [
  { id: 8, name: '森林防火' },
  { id: 9, name: '防汛防旱' },
  { id: 10, name: '动物防疫' },
  { id: 11, name: '铁路' },
  { id: 12, name: '施工单位' },
]

/** A key inspection names its object, a general one a category, a random one neither. */
export function buildPlans(units: number[], archives: Archive[], newId: () => number): Plan[] {
  const now = new Date()
  const [year, month] = [now.getFullYear(), now.getMonth() + 1]
  return units.flatMap((unit): Plan[] => {
    const archive = archives.find((one) => summary(one).unit === unit)?.id
    const plan = { unit, year, month }
    return [
      { ...plan, id: newId(), kind: 1, archive },
      { ...plan, id: newId(), kind: 2, category: patrolCategories[0]!.id },
      { ...plan, id: newId(), kind: 3 },
    ]
  })
}
