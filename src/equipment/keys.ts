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

/** 2: the record on display was deleted, so the patrol history that opened it takes out the row. */
export const deletedPatrol = launch.number('sssbxcshow')

/** What was read at one device of a power distribution or a generator, as it was typed. */
export interface Reading {
  /** 1 power distribution, 0 generator. */
  checkType: 0 | 1
  /** Id of the device. */
  ptid: number | string
  [value: string]: string | number
}

/** Inspections that were made without a network: the readings of all devices on the form. */
const inspections = (name: string, key: string) =>
  declareQueue<Reading[]>({
    name,
    list: saved.list(key),
    request: (equipmentInfoVoList, { userId }) => ({
      path: '/partroInspection/equipmentInspection',
      json: { userId: Number(userId), equipmentInfoVoList },
      ok: 200,
    }),
  })
export const offlineDistributions = inspections('配电设备检查', '_doc/sbss_xzlistzysbxz.json')
export const offlineGenerators = inspections('发电机检查', '_doc/sbss_xzlistfdjxz.json')
