// What the board and the search showed last, for days on which no network reaches the equipment.
import { saved } from '@/common/store'
import { dateFormat } from '@/common/words/dates'
import type { EquipmentCount } from '@/shell/keys'
import type { EquipmentEntry, EquipmentType } from './replies'

export const lastCounts = saved.list<EquipmentCount>('sbss_type_list')

/** The list that was loaded last, whatever its type. */
export const lastEntries = saved.list<EquipmentEntry>('sbss_liebao')

/** The first entries of each type; lifts have no list of their own. */
export const entriesByType: Record<number, typeof lastEntries> = {
  2: saved.list('sbsslb_zy'),
  3: saved.list('sbsslb_pdf'),
  4: saved.list('sbsslb_cyfdj'),
  5: saved.list('sbsslb_cfs'),
  6: saved.list('sbsslb_xfkzs'),
  7: saved.list('sbsslb_xfsbf'),
}

/** What the search has chosen from. */
export const lastTypes = saved.list<EquipmentType>('sbss_list')
export const lastAreas = saved.list<string>('sbss_quyu')
export const lastBuildings = saved.list<number | string>('sbss_ld')

/** The day whose inspections the entries tell of. */
const toldDay = saved.text('sbss_liebao_day')

export const entryId = ({ equipment_id, id }: EquipmentEntry) => equipment_id ?? id ?? ''

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')

export function keepEntries(list: typeof lastEntries, entries: EquipmentEntry[], day: string) {
  list.set(entries)
  toldDay.set(day)
}

/** What is known of a day: what was inspected on another one is still to be done. */
function entriesOn(day: string, list: typeof lastEntries) {
  const entries = list.get() ?? []
  return toldDay.get() === day ? entries : entries.map((one) => ({ ...one, todayNum: 0 }))
}

/** The entries of a type as they were loaded last. */
export const keptEntries = (type: number, day = today()) =>
  entriesOn(day, entriesByType[type] ?? lastEntries)

/** Remembers an inspection without a network, of which the backend can't tell the board yet. */
export function noteInspected(id: number | string | null | undefined) {
  for (const list of [lastEntries, ...Object.values(entriesByType)]) {
    const entries = entriesOn(today(), list).map((one) => {
      const inspected = String(entryId(one)) === String(id)
      return inspected ? { ...one, todayNum: (one.todayNum ?? 0) + 1 } : one
    })
    if (entries.length) list.set(entries)
  }
  toldDay.set(today())
}
