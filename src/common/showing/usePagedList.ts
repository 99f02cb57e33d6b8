// A list that comes in pages: where it ends, what a failed or late page does, rows that changed.
import { computed, ref, shallowRef } from 'vue'
import { listIn } from '../asking/listIn'
import { orOnReturn } from '../moving/stay'

export interface Page<Row> {
  /** What is no list counts as an empty one. */
  rows: Row[] | null | undefined
  /** Number of all rows; a reply without it is the whole list. */
  total?: number | null
  /** Whether another page follows, where the rows don't tell it. */
  more?: boolean
}

/** A page of a list that nobody has counted: the first one with fewer rows than `size` is the last. */
export const uncounted = <Row>(rows: Page<Row>['rows'], size: number): Page<Row> => ({
  rows,
  total: listIn(rows).length < size ? undefined : Infinity,
})

export interface PagedListOptions<Row> {
  /** Loads one page, counted from 1; nothing when it failed and the user has been told. */
  load: (page: number) => Promise<Page<Row> | undefined>
  /** Rows a page; needed where rows are dropped from the list. */
  size?: number
  /** What tells rows apart. The whole row unless given; needed where rows are changed. */
  id?: (row: Row) => unknown
  /** Keep rows that an earlier page had: only for lists whose source really repeats them. */
  repeats?: boolean
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>

export function usePagedList<Row>(options: PagedListOptions<Row>) {
  const { load, size = 20, id = (row: Row) => JSON.stringify(row), repeats = false } = options
  const rows = shallowRef<Row[]>([])
  const total = ref<number>()
  const state = ref<'new' | 'loading' | 'ready' | 'failed' | 'ended'>('new')
  /** The rows on display wait for those that take their place. */
  const renewing = ref(false)
  /** What the rows on display are known by. */
  let known = new Set<unknown>()
  let page = 0
  /** The last page that came; one before it is asked again after rows were dropped. */
  let reached = 0
  /** Pages on display: as many take their place. */
  let length = 0
  let run = 0

  /** Loads the next page; of several, the rows show when the last one is there. */
  async function next(pages = 1) {
    const mine = run
    const anew = !reached
    const come: Row[] = []
    const show = () => {
      rows.value = [...(anew ? [] : rows.value), ...come]
      length = reached
    }
    renewing.value = anew && rows.value.length > 0
    state.value = 'loading'
    for (; pages > 0; pages--) {
      const ask = async () => (mine === run ? load(page + 1) : undefined)
      const reply = await orOnReturn(ask).catch((cause: unknown) => {
        if (mine === run) state.value = 'failed'
        throw cause
      })
      if (mine !== run) return
      if (!reply) {
        if (come.length) show()
        state.value = 'failed'
        return
      }
      if (!reached) known = new Set()
      const found = listIn(reply.rows)
      // Equal rows of one page are as many records; on a later one they are those that have moved there.
      const fresh = found.filter((row) => !known.has(id(row)))
      for (const row of fresh) known.add(id(row))
      // Of a page that is asked again most rows are on display.
      come.push(...(repeats && page >= reached ? found : fresh))
      total.value = reply.total ?? undefined
      // Some sources repeat their last page for ever.
      const brings = fresh.length > 0 || page < reached
      const count = come.length + (anew ? 0 : rows.value.length)
      const more = reply.more ?? (brings && total.value !== undefined && count < total.value)
      reached = Math.max(reached, ++page)
      if (more) continue
      show()
      state.value = 'ended'
      return
    }
    show()
    state.value = 'ready'
  }

  function restart() {
    run++
    page = reached = 0
  }
  const renew = () => next(Math.max(1, length))

  return {
    rows,
    total,
    state,
    renewing: computed(() => renewing.value && state.value === 'loading'),
    empty: computed(() => state.value === 'ended' && !rows.value.length),
    /** Loads from the first page; what is shown stays until the reply is there. */
    async reload() {
      restart()
      await next()
    },
    /** Loads all pages on display again: whoever is deep in the list keeps the place. */
    async refresh() {
      restart()
      await renew()
    },
    /** Loads the next page, or a failed one again. */
    async more() {
      if (state.value === 'ready' || state.value === 'failed') await (reached ? next() : renew())
    },
    /** Empties the list, as before its first load. */
    clear() {
      restart()
      length = 0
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
