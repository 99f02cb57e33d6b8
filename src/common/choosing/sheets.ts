// Sheets that slide in from the bottom to choose something; each answers a promise.
import { markRaw, shallowRef, type Component, type Ref } from 'vue'
import { waitFor } from '../asking/waitFor'
import { tooLate } from '../moving/errand'

interface Sheet {
  /** Tells one opening from the next, also of the same component. */
  id: symbol
  component: Component
  props: Record<string, unknown>
  firm?: boolean
  done: (result?: unknown) => void
}

/** The sheet on display; Overlays.vue shows it. */
export const sheet = shallowRef<Sheet>()

/**
 * Shows a component as a sheet until it emits `done`; answers nothing when the user closed it.
 * A `firm` one is filled in: it may take the height of the screen, and stays when the user taps beside it.
 */
export function openSheet<Result>(
  component: Component,
  props: Record<string, unknown> = {},
  { firm }: { firm?: boolean } = {},
): Promise<Result | undefined> {
  if (tooLate()) return Promise.resolve(undefined)
  sheet.value?.done()
  return new Promise((resolve) => {
    sheet.value = {
      id: Symbol(),
      component: markRaw(component),
      props,
      firm,
      done(result) {
        sheet.value = undefined
        resolve(result as Result | undefined)
      },
    }
  })
}

export interface Choice<Id = string | number> {
  id: Id
  name: string
  /** A second, quieter line. */
  note?: string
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
  const { default: ChoiceSheet } = await waitFor(import('./ChoiceSheet.vue'))
  const choices = options.choices.map((one) =>
    typeof one === 'object' ? one : { id: one, name: String(one) },
  )
  return openSheet<Choice<Id>>(ChoiceSheet, { ...options, choices })
}

/** A day as yyyy-MM-dd. */
export async function chooseDay(options: {
  title?: string
  chosen?: string
  first?: Date
  last?: Date
}): Promise<string | undefined> {
  const { default: DaySheet } = await waitFor(import('./DaySheet.vue'))
  return openSheet<string>(DaySheet, options)
}

/** A day by which something has to be done: today at the earliest. */
export function chooseDueDay(chosen?: string) {
  const first = new Date()
  const last = new Date()
  last.setFullYear(last.getFullYear() + 5)
  return chooseDay({ chosen, first, last })
}

/** A text to type, which stays in `text` even when the user gives up; answers whether they did not. */
export async function askText(
  text: Ref<string>,
  options: {
    title: string
    placeholder?: string
    limit?: number
    long?: boolean
    /** A whole number of these is asked for. */
    unit?: string
    yes?: string
  },
): Promise<boolean> {
  const { default: TextSheet } = await waitFor(import('./TextSheet.vue'))
  const onTyped = (typed: string) => (text.value = typed)
  return (await openSheet<true>(TextSheet, { ...options, text: text.value, onTyped })) ?? false
}
