// How the calendar marks a day: only one that has come can have been missed.
import type { MonthDay } from '@/common/choosing/MonthGrid.vue'
import type { CheckedDay } from './replies'

export function markOf({ day, num }: CheckedDay, today: number): MonthDay {
  const checked = Number(num ?? 0) !== 0
  if (day > today) return checked ? { day } : { day, mark: 'still' }
  return checked ? { day, mark: 'good', says: '已检查' } : { day, mark: 'bad', says: '未检查' }
}
