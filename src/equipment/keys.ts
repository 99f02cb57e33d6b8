// What opens the equipment to inspect.
import { declareQueue } from '@/common/asking/outbox'
import { launch, readId, saved } from '@/common/store'
import { dateFormat } from '@/common/words/dates'
import type { EquipmentCount } from '@/home/keys'
// What was patrolled without a network goes out before what was read.
import '@/patrol/keys'
import type { EquipmentEntry, EquipmentType } from './replies'

/** The user's app type, for the programs that read it of this launch only. */
export const appTypeOfLaunch = launch.text('appType')

/** "/index": the lists lead to the search of the day's board. */
export const boardOpenedFrom = saved.text<'/index'>('sbss_from')

/** The residential community whose equipment is searched, and what of it: 1 lifts, 2 everything else. */
export const searchedEstate = launch.id('sbssdwid')
export const searchedType = launch.number('sbsslb')

/** A search by name that another program of the host has begun. */
export const search = saved.json<{ lbshow?: number; sbmc?: string }>('sbss_cxobj')

/** The type that the board shows, 1 to 7. */
export const shownType = launch.number('sbsslx')

/** The entry whose card or check is open. */
export const openEntry = launch.id('sssbid')

/** What a form of readings does: 1 records new ones, 2 changes those of a record. */
export const readingMode = launch.number('sssbtzshow')

// --- The records of an entry ---

/** Where the lists of records and of found equipment were scrolled to. */
export const recordsOffset = saved.number('sblist_scrollTops')
export const foundOffset = saved.number('sbss_search_result_scrollTop')

/** The check item of the opened record, and the name of its type. */
export const recordItem = launch.id('sssbpatrolTroubleshootInfoId')
export const recordHeading = launch.text('broadHeadingName')

/** 2: the record on display was deleted, so the patrol history that opened it takes out the row. */
export const deletedPatrol = launch.number('sssbxcshow')
/** The place of that row. */
export const openedPlace = launch.number('sssbxcshow_index')

// --- What the board and the search showed last, for days on which no network reaches the equipment ---

export const lastCounts = saved.list<EquipmentCount>('sbss_type_list')

/** The list that was loaded last, whatever its type. */
export const lastEntries = saved.list<EquipmentEntry>('sbss_liebao')

/** The first entries of each type. */
export const entriesByType: Record<number, typeof lastEntries> = {
  1: saved.list('sbsslb_dt'),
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

/** The day whose inspections a list tells of, by its key. */
const toldDays = saved.json<Record<string, string>>('sbss_liebao_days')

export const entryId = ({ equipment_id, id }: EquipmentEntry) => equipment_id ?? id ?? ''

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')

export function keepEntries(list: typeof lastEntries, entries: EquipmentEntry[], day: string) {
  list.set(entries)
  toldDays.set({ ...toldDays.get(), [list.key]: day })
}

/** What is known of a day: what was inspected on another one is still to be done. */
function entriesOn(day: string, list: typeof lastEntries) {
  const entries = list.get() ?? []
  const isTold = toldDays.get()?.[list.key] === day
  return isTold ? entries : entries.map((one) => ({ ...one, todayNum: 0 }))
}

/** The entries of a type as they were loaded last. */
export function keptEntries(type: number, day = today()) {
  const own = entriesByType[type]
  if (own?.get()) return entriesOn(day, own)
  return entriesOn(day, lastEntries).filter(({ typeId }) => typeId === type)
}

/** Remembers an inspection of which the backend can't tell the board yet; `more` is -1 where it was refused. */
export function noteInspected(id: number | string | null | undefined, more = 1) {
  for (const list of [lastEntries, ...Object.values(entriesByType)]) {
    const entries = entriesOn(today(), list).map((one) => {
      const inspected = String(entryId(one)) === String(id)
      return inspected ? { ...one, todayNum: Math.max(0, (one.todayNum ?? 0) + more) } : one
    })
    if (entries.length) keepEntries(list, entries, today())
  }
}

// --- Readings that wait for a network ---

/** What was read at one device of a power distribution or a generator, as it was typed. */
export interface Reading {
  /** 1 power distribution, 0 generator. */
  checkType: 0 | 1
  /** Id of the device. */
  ptid: number | string
  [value: string]: string | number | undefined
}

/** Inspections: the readings of all devices on the form. */
const inspections = (name: string, key: string) =>
  declareQueue<Reading[]>({
    name,
    list: saved.list(key),
    known: async (...readings) =>
      (await import('@/patrol/checking/equipmentArrived')).knownReadings(...readings),
    arrived: async (...readings) =>
      (await import('@/patrol/checking/equipmentArrived')).hasReadings(...readings),
    request: (equipmentInfoVoList, { userId }) => ({
      path: '/partroInspection/equipmentInspection',
      json: { userId: readId(userId), equipmentInfoVoList },
      ok: 200,
    }),
  })
export const offlineDistributions = inspections('配电设备检查', '_doc/sbss_xzlistzysbxz.json')
export const offlineGenerators = inspections('发电机检查', '_doc/sbss_xzlistfdjxz.json')
