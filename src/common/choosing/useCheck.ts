// What keeps a form from being saved: the first fault is told and brought into view, all are marked.
import { computed, nextTick, reactive, ref, watchEffect } from 'vue'
import { useEntry } from '../moving/navigation'
import { notice } from '../showing/notices'

export interface Fault {
  /** The name under which the form marks it. */
  field: string
  text: string
}

/**
 * `tell` is how the user hears of the first one. `stars` is for forms whose only faults are what is missing:
 * that bears a star from the beginning, also when it has been filled in.
 */
export function useCheck(
  faults: () => Fault[],
  tell: (text: string) => unknown = notice,
  { stars = false } = {},
) {
  /** Nobody is told about mistakes before having tried to save; from then on the marks follow the typing. */
  const tried = ref(false)
  // A form that is kept alive holds another record the next time.
  useEntry({ enter: ({ returning }) => returning || (tried.value = false) })
  const wrong = computed(() => new Set(tried.value ? faults().map(({ field }) => field) : []))

  const needed = reactive(new Set<string>())
  if (stars) watchEffect(() => faults().forEach(({ field }) => needed.add(field)))

  return {
    /** Answers whether the form can be saved. */
    async passes() {
      const [first] = faults()
      tried.value = Boolean(first)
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
