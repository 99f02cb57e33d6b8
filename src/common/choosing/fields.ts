// One list of fields for each sort of records: page, popup, form and search are made from it.
import { IconPhone } from '@tabler/icons-vue'
import { host } from '@/platform/host'
import type { AskOptions } from '../asking/ask'
import type { Fate } from '../asking/submit'
import { dial } from '../moving/dial'
import type { FieldRow } from '../showing/FieldRows.vue'
import type { InputKind } from './inputs'
import type { Choice } from './sheets'
import type { Fault } from './useCheck'

/** What an entry is chosen from. A list that has to be asked for is nothing when the user was told why. */
export interface ChoiceSource<R> {
  list: Choice[] | ((record: R, options?: AskOptions) => Promise<Choice[] | undefined>)
  /** Saves an entry that was missing. */
  add?: (name: string, record: R) => Promise<Fate<Choice>>
  /** What the field for it says. */
  hint?: string
}

/** What can be typed where a record holds such a value: digits become a number, and so do decimals. */
type InputFor<Value> =
  | (number extends Value ? 'digits' | 'decimal' : never)
  | (string extends Value ? Exclude<InputKind, 'digits'> : never)

export type Field<R> = Described<R> &
  {
    [Name in keyof R & string]: {
      /** Holds what is shown; of a chosen entry its name. */
      field: Name
      input?: InputFor<R[Name]>
    }
  }[keyof R & string]

interface Described<R> {
  label: string
  unit?: string
  /** What is shown, where it isn't the bare value. */
  text?: (record: R) => string | number | null | undefined
  /** Only some records have it. */
  when?: (record: R) => boolean
  /** A tap on the number opens the phone's dialler without a question. */
  dialsAtOnce?: boolean

  // --- The form alone. What can neither be typed nor chosen is only read there. ---

  /** What the form calls it, where that differs; the unit is part of it then. */
  formLabel?: string
  /** How many characters can be typed. */
  limit?: number
  /** It is typed in parts with these names, and holds them joined by commas. */
  parts?: string[]
  from?: ChoiceSource<R>
  /** Where the id of the chosen entry goes. */
  id?: keyof R & string
  /** Can't be left empty; a text tells the user so in its own words. */
  must?: boolean | string
  /** What is wrong with a text that was typed, in words for the user. */
  check?: (text: string) => string | false
}

/** Numbers are never empty, not even 0. */
export const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === false || value === ''

export const shownFields = <R, F extends Field<R>>(fields: F[], record: R) =>
  fields.filter(({ when }) => when?.(record) ?? true)

/** What a record says in a field. */
export function textOf<R>({ field, text, parts, unit = '' }: Field<R>, record: R): string {
  const value = text ? text(record) : record[field]
  if (isEmpty(value)) return ''
  if (!parts) return `${value}${unit}`
  const typed = String(value).split(',')
  return parts.flatMap((name, place) => (typed[place] ? `${name} ${typed[place]}` : [])).join('  ')
}

/**
 * A record as `FieldRows` shows it. Telephone numbers can be called; `more` says by field what else a
 * row can do, or shows otherwise.
 */
export const fieldRows = <R>(
  fields: Field<R>[],
  record: R,
  more: { [field in keyof R]?: Partial<FieldRow> | false } = {},
): FieldRow[] =>
  shownFields(fields, record).map((field) => {
    const value = textOf(field, record)
    const call = field.input === 'phone' && value
    const tap = () => (field.dialsAtOnce ? host.dial(value) : dial(value))
    return {
      label: field.label,
      value,
      ...(call && { tap, icon: IconPhone, action: '拨打电话' }),
      ...more[field.field],
    }
  })

/** Everything that keeps a form from being saved, in the order of its fields. */
export const faultsOf = <R>(fields: Field<R>[], record: R): Fault[] =>
  shownFields(fields, record).flatMap(({ field, label, input, must, check }) => {
    const value = record[field]
    if (isEmpty(value)) {
      const usual = label + (input ? '必填' : '必选')
      return must ? { field, text: must === true ? usual : must } : []
    }
    const text = check?.(String(value))
    return text ? { field, text } : []
  })

/** The names of entries that a record knows by their ids alone. */
export const chosenNames = <R>(fields: Field<R>[], record: R): Partial<R> =>
  Object.fromEntries(
    fields.flatMap(({ field, id, from }) => {
      if (!id || !Array.isArray(from?.list)) return []
      return [[field, from.list.find((choice) => choice.id === record[id])?.name ?? '']]
    }),
  ) as Partial<R>
