// What a SearchScreen searches for, for the list that it shows: `begin: search.begin`, and its requests
// carry `search.sent()`.
import { ref } from 'vue'
import type { Entry } from '../moving/navigation'
import type { RowList } from '../showing/useRowList'
import { newSearch } from './RangeSearch.vue'

export function useSearch() {
  const form = ref(newSearch())
  const busy = ref(false)
  let sent: ReturnType<typeof newSearch> | undefined
  return {
    form,
    busy,
    /** Nothing shows until the user searches. Whoever comes back from a changed record has done so. */
    begin({ returning }: Entry) {
      if (returning && sent) return true
      form.value = newSearch()
      sent = undefined
      return false
    },
    /** What was searched for: the fields may hold something else by now. */
    sent: () => sent!,
    async find<Row extends object>(list: RowList<Row>) {
      if (busy.value) return
      busy.value = true
      sent = { ...form.value }
      list.clear()
      try {
        await list.reload()
      } finally {
        busy.value = false
      }
    },
  }
}
