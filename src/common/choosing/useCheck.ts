// What keeps a form from being saved: the first fault is told and brought into view, all are marked.
import { computed, nextTick, reactive, shallowRef, watchEffect } from 'vue'
import { useEntry } from '../moving/navigation'
import { notice } from '../showing/notices'

export interface Fault {
  /** The name under which the form marks it. */
  field: string
  text: string
}

const fieldsOnScreen = () =>
  [...document.querySelectorAll<HTMLElement>('[data-field]')].map(({ dataset }) => dataset.field)

/**
 * `tell` is how the user hears of the first one. Where the only faults are what is missing, that bears a star also
 * when it has been filled in: `missing` tells what that is of a new form.
 */
export function useCheck(
  faults: () => Fault[],
  tell: (text: string) => unknown = notice,
  missing?: () => Fault[],
) {
  /**
   * What stood there when the user tried to save: nobody is told about mistakes before. From then on the marks
   * follow the typing.
   */
  const judged = shallowRef<ReturnType<typeof fieldsOnScreen>>([])
  // A form that is kept alive holds another record the next time.
  useEntry({ enter: ({ returning }) => returning || (judged.value = []) })
  const wrong = computed(() => {
    const there = judged.value
    return new Set(
      there.length ? faults().flatMap(({ field }) => (there.includes(field) ? field : [])) : [],
    )
  })

  const needed = reactive(new Set<string>())
  if (missing)
    watchEffect(() => [...missing(), ...faults()].forEach(({ field }) => needed.add(field)))

  return {
    /** Answers whether the form can be saved. */
    async passes() {
      const [first] = faults()
      judged.value = first ? fieldsOnScreen() : []
      if (!first) return true
      void tell(first.text)
      await nextTick()
      const row = document.querySelector<HTMLElement>(`[data-field="${first.field}"]`)
      row?.scrollIntoView({ block: 'center' })
      // Nobody types below a dialog.
      if (tell === notice)
        row?.querySelector<HTMLElement>('textarea, input')?.focus({ preventScroll: true })
      return false
    },
    /** Any block shows whether it is right when it is given these: `v-bind="check.marks('media')"`. */
    marks: (field: string) => ({
      'data-field': field,
      class: { wrong: wrong.value.has(field), must: needed.has(field) },
    }),
  }
}

export type Check = ReturnType<typeof useCheck>
