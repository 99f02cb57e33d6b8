// What opens the equipment to inspect.
import { send, type Reply } from '@/common/asking/ask'
import { declareQueue } from '@/common/asking/outbox'
import { launch, saved } from '@/common/store'
// What was patrolled without a network goes out before what was read.
import '@/patrol/keys'

/** The user's app type, for the programs that read it of this launch only. */
export const appTypeOfLaunch = launch.text('appType')

/** "/index": the lists lead to the search of the day's board. */
export const boardOpenedFrom = saved.text<'/index'>('sbss_from')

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
const inspections = (key: string) =>
  declareQueue<Reading[]>({
    list: saved.json(key),
    async send(equipmentInfoVoList, { root, userId }) {
      const json = { userId: Number(userId), equipmentInfoVoList }
      const reply = await send('/partroInspection/equipmentInspection', { root, json })
      return (reply as Reply).code === 200
    },
  })
export const offlineDistributions = inspections('_doc/sbss_xzlistzysbxz.json')
export const offlineGenerators = inspections('_doc/sbss_xzlistfdjxz.json')
