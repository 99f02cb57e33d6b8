/*
 * Checks one list of fields from both sides: the rows it shows and the faults that keep a form
 * from being saved.
 */
import { expect, test } from 'vitest'
import { chosenNames, faultsOf, fieldRows, type Field } from './fields'

interface Lift {
  voltage?: string | null
  fund?: number
  kind?: number
  kindName?: string
  phone?: string
}
const fields: Field<Lift>[] = [
  { label: '三相电压', field: 'voltage', input: 'reading', parts: ['A', 'B', 'C'] },
  { label: '大修基金', field: 'fund', input: 'decimal', unit: '元', must: true },
  {
    label: '电梯类别',
    field: 'kindName',
    id: 'kind',
    from: { list: [{ id: 0, name: '客梯' }] },
    must: '请选择电梯',
  },
  {
    label: '联系电话',
    field: 'phone',
    input: 'phone',
    when: ({ kind }) => kind === 0,
    check: (text) => text.length !== 11 && '请输入正确的电话号码',
  },
]

// The empty record has three rows, since without `kind` 0 the phone is left out. In the second,
// '220,,221' skips B, a fund of 0 counts as filled, and '154' is too short.
test.each<[Lift, string[], string[]]>([
  [{}, ['', '', ''], ['大修基金必填', '请选择电梯']],
  [
    { voltage: '220,,221', fund: 0, kind: 0, phone: '154' },
    ['A 220  C 221', '0元', '客梯', '154'],
    ['请输入正确的电话号码'],
  ],
])('%o is shown as it is, and misses what can not be empty', (record, values, faults) => {
  // Fills `kindName` from `kind`, or with '' where no entry matches, which `must` then reports.
  const lift = { ...record, ...chosenNames(fields, record) }
  expect(fieldRows(fields, lift).map(({ value }) => value)).toEqual(values)
  expect(faultsOf(fields, lift).map(({ text }) => text)).toEqual(faults)
})
