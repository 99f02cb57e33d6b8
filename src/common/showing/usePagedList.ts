// A list that comes in pages: where it ends, what a failed or late page does, rows that changed.
import { computed, ref, shallowRef } from 'vue'

export interface Page<Row> {
  /** An empty page may come without a list. */
  rows: Row[] | null | undefined
  /** Number of all rows; a reply without it is the whole list. */
  total?: number
}

export interface PagedListOptions<Row> {
  /** Loads one page, counted from 1; nothing when it failed and the user has been told. */
  load: (page: number) => Promise<Page<Row> | undefined>
  /** Rows a page; needed where rows are dropped from the list. */
  size?: number
  /** What tells rows apart. The whole row unless given. */
  id?: (row: Row) => unknown
  /** Keep rows that came before: only for lists whose source really repeats them. */
  repeats?: boolean
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>

export function usePagedList<Row>(options: PagedListOptions<Row>) {
  const { load, size = 20, id = (row: Row) => JSON.stringify(row), repeats = false } = options
  const rows = shallowRef<Row[]>([])
  const total = ref<number>()
  const state = ref<'new' | 'loading' | 'ready' | 'failed' | 'ended'>('new')
  let page = 0
  let run = 0

  async function next() {
    const mine = run
    state.value = 'loading'
    const reply = await load(page + 1).catch((cause: unknown) => {
      if (mine === run) state.value = 'failed'
      throw cause
    })
    if (mine !== run) return
    if (!reply) {
      state.value = 'failed'
      return
    }
    const found = reply.rows ?? []
    const first = page === 0
    page++
    const known = new Set(first || repeats ? [] : rows.value.map(id))
    const isNew = (row: Row) => !known.has(id(row)) && known.add(id(row))
    const fresh = repeats ? found : found.filter(isNew)
    rows.value = first ? fresh : [...rows.value, ...fresh]
    total.value = reply.total
    const all = reply.total === undefined || rows.value.length >= reply.total
    state.value = all || !found.length ? 'ended' : 'ready'
  }

  return {
    rows,
    total,
    state,
    empty: computed(() => state.value === 'ended' && !rows.value.length),
    /** Loads from the first page; what is shown stays until the reply is there. */
    async reload() {
      run++
      page = 0
      await next()
    },
    /** Loads the next page, or a failed one again. */
    async more() {
      if (state.value === 'ready' || state.value === 'failed') await next()
    },
    /** Empties the list, as before its first load. */
    clear() {
      run++
      page = 0
      rows.value = []
      total.value = undefined
      state.value = 'new'
    },
    /** Changes the rows that `test` names, after a detail changed them. */
    patch(test: (row: Row) => boolean, changes: Partial<Row>) {
      rows.value = rows.value.map((row) => (test(row) ? { ...row, ...changes } : row))
    },
    /** Takes out deleted rows. What follows moved up, so the last page is asked again. */
    drop(test: (row: Row) => boolean) {
      const rest = rows.value.filter((row) => !test(row))
      const gone = rows.value.length - rest.length
      if (!gone) return
      rows.value = rest
      if (total.value !== undefined) total.value -= gone
      page = Math.min(page, Math.floor(rest.length / size))
    },
  }
}
