// Sheets that slide in from the bottom to choose something; each answers a promise.
import { markRaw, type Component, type Ref } from 'vue'
import { waitFor } from '../asking/waitFor'
import { onDeparture } from '../moving/navigation'
import { sheets, type OpenedSheet } from '../showing/openedSheets'

/**
 * Shows a component, whose root is a `Sheet`, until it emits `done`; answers nothing when the user closed it.
 * Its code comes when it is wanted: the user sees the wait, and whoever moves on meanwhile gets no sheet.
 */
export async function openSheet<Result>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
): Promise<Result | undefined> {
  const { default: component } = await waitFor(load())
  return new Promise((resolve) => {
    const opened: OpenedSheet = {
      id: Symbol(),
      component: markRaw(component),
      props,
      done(result) {
        const place = sheets.indexOf(opened)
        if (place >= 0) sheets.splice(place, 1)
        resolve(result as Result | undefined)
      },
    }
    sheets.push(opened)
    // A link may lead away below it.
    onDeparture(() => opened.done())
  })
}

export interface Choice<Id = string | number> {
  id: Id
  name: string
  /** A second, quieter line. */
  note?: string
  /** It can't be undone: it stands apart from the others, in red. */
  grave?: boolean
}

/** One of several choices; texts are choices whose id is their name. */
export async function choose<Id extends string | number = string>(options: {
  title?: string
  choices: (Id | Choice<Id>)[]
  /** The id that is marked. */
  chosen?: Id | null
  /** Text of the closing button. */
  cancel?: string
  /** A last row for what isn't in the list yet. The choice ends without an answer. */
  more?: { name: string; tap: (searched: string) => unknown }
}): Promise<Choice<Id> | undefined> {
  // Backends have entries without a name, and lists with gaps.
  const choices = options.choices
    .filter((one) => (one ?? null) !== null)
    .map((one) =>
      typeof one === 'object' ? { ...one, name: one.name ?? '' } : { id: one, name: String(one) },
    )
  return openSheet<Choice<Id>>(() => import('./ChoiceSheet.vue'), { ...options, choices })
}

/** A day as yyyy-MM-dd, or a month as yyyy-MM; empty when the chosen one was taken away. */
export async function chooseDay(options: {
  title?: string
  chosen?: string
  first?: Date
  last?: Date
  months?: boolean
  empties?: boolean
}): Promise<string | undefined> {
  return openSheet<string>(() => import('./DaySheet.vue'), options)
}

/** A time of day as hh:mm. */
export async function chooseTime(options: {
  title?: string
  chosen?: string
  /** The earliest one. */
  first?: string
}): Promise<string | undefined> {
  return openSheet<string>(() => import('./TimeSheet.vue'), options)
}

/** A day by which something has to be done: today at the earliest. */
export function chooseDueDay(chosen?: string) {
  const first = new Date()
  const last = new Date()
  last.setFullYear(last.getFullYear() + 5)
  return chooseDay({ chosen, first, last })
}

/**
 * A text to type, which stays in `text` even when the user gives up; answers whether they did not. Then it has no
 * blanks around it: backends drop them, and nobody would find again what was sent.
 */
export async function askText(
  text: Ref<string>,
  options: {
    title: string
    /** Stands before the field, and in place of the unit. */
    label?: string
    placeholder?: string
    limit?: number
    long?: boolean
    /** A whole number of these is asked for. */
    unit?: string
    /** It can't be left empty. */
    must?: boolean
    yes?: string
  },
): Promise<boolean> {
  const onTyped = (typed: string) => (text.value = typed)
  const props = { ...options, text: text.value, onTyped }
  const sure = await openSheet<true>(() => import('./TextSheet.vue'), props)
  if (sure) text.value = text.value.trim()
  return !!sure
}
