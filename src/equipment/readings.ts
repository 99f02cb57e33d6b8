// What is read at power distributions and at generators: the fields of their forms and records.
import type { Queue } from '@/common/asking/outbox'
import type { Field } from '@/common/choosing/fields'
import type { ScreenPath } from '@/frame/routes'
import { offlineDistributions, offlineGenerators, type Reading } from './keys'
import type { EquipmentDevice } from './replies'

/** Texts as they were typed; what has no field is sent back as it came. */
export type Values = Record<string, string | null | undefined>

export interface ReadingKind {
  checkType: Reading['checkType']
  /** The screen that records and changes readings. */
  form: ScreenPath
  /** What a new inspection begins with, in the order in which everything is sent. */
  begin: Values
  /** In the order in which it is read. */
  fields: Field<Values>[]
  /** Where the devices of an entry stand. */
  heading: (first: Pick<EquipmentDevice, 'typeName' | 'position'>) => string
  queue: Queue<Reading[]>
}

const measured = (label: string, field: string): Field<Values> => ({
  label,
  field,
  input: 'reading',
})
const phases = (label: string, field: string): Field<Values> => ({
  label,
  field,
  parts: ['A', 'B', 'C'],
})
const written = (label: string, field: string): Field<Values> => ({ label, field, input: 'text' })

export const distribution: ReadingKind = {
  checkType: 1,
  form: '/sbss_zysb',
  begin: {
    voltage: ',,',
    electricity: ',,',
    powerFactor: '0.99',
    hz: '50',
    temperature: '',
    humidity: '',
    remark: '',
  },
  fields: [
    phases('三相电压（V）', 'voltage'),
    phases('三相电流（KA）', 'electricity'),
    measured('功率因素', 'powerFactor'),
    measured('频率（HZ）', 'hz'),
    measured('温度（℃）', 'temperature'),
    measured('湿度', 'humidity'),
    written('备注', 'remark'),
  ],
  heading: ({ position }) => `配电设备—${position ?? ''}`,
  queue: offlineDistributions,
}

export const generator: ReadingKind = {
  checkType: 0,
  form: '/sbss_fdj',
  begin: {
    voltage: '380',
    hz: '50',
    rpm: '1500',
    batteryVoltage: '',
    bar: '',
    electricity: undefined,
    temperature: '',
    totalTime: '',
    runTime: '',
    roomTemperature: '',
    remark: '',
  },
  fields: [
    measured('电压（V）', 'voltage'),
    measured('频率（HZ）', 'hz'),
    { label: '转速（RPM）', field: 'rpm', input: 'count' },
    measured('电池电压（V）', 'batteryVoltage'),
    measured('油压（BAR/PSI）', 'bar'),
    measured('水温（℉/℃）', 'temperature'),
    measured('机房温度', 'roomTemperature'),
    measured('本班运行时间', 'runTime'),
    measured('累计时间', 'totalTime'),
    written('备注', 'remark'),
  ],
  heading: ({ typeName, position }) => `${typeName ?? ''}—${position ?? ''}`,
  queue: offlineGenerators,
}

/** What a record says, in the order in which it is sent back. */
export const valuesOf = ({ begin }: ReadingKind, record: object): Values =>
  Object.fromEntries(Object.keys(begin).map((name) => [name, (record as Values)[name]]))
