// What opens the equipment to inspect.
import { declareQueue } from '@/common/asking/outbox'
import { launch, saved } from '@/common/store'
// What was patrolled without a network goes out before what was read.
import '@/patrol/keys'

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
    async request(equipmentInfoVoList, owner, again) {
      const records = again && (await import('./arrived'))
      if (records && (await records.hasReadings(equipmentInfoVoList, owner, again))) return
      return {
        path: '/partroInspection/equipmentInspection',
        json: { userId: Number(owner.userId), equipmentInfoVoList },
        ok: 200,
      }
    },
  })
export const offlineDistributions = inspections('配电设备检查', '_doc/sbss_xzlistzysbxz.json')
export const offlineGenerators = inspections('发电机检查', '_doc/sbss_xzlistfdjxz.json')
