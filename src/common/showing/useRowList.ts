// A list whose rows open records: it stays as it was while the user looks at one, and takes over what became of it.
import { shallowReactive } from 'vue'
import { changedRecord, listOffset, openedRecord } from '../keys'
import { useEntry, type Entry } from '../moving/navigation'
import type { StoreKey } from '../store'
import { afterLateSaves, lateSaves, noteRecorded, takeRecorded } from './recorded'
import { usePagedList, type PagedListOptions } from './usePagedList'

export interface RowListOptions<Row> extends PagedListOptions<Row> {
  /** Opens the record behind a row; answers the promise of it. */
  open: (row: Row) => unknown
  /**
   * Comes before the first page: reads what the screen was opened with. False where nothing shows
   * until the user searches. `returning` tells that the user comes back from one of the rows.
   */
  begin?: (entry: Entry) => unknown
  /** Loads anew also when the user comes back from a record; its rows stay until the new ones are there. */
  reloads?: boolean
  /** Whether the list shows what a new visit wants to see: its rows stay until the new ones are there. */
  resumes?: () => boolean
  /** One of several lists on its screen: it stays as it is when another one, or a figure, has led on. */
  beside?: boolean
  /** What a row takes over from its record when that was changed; rows are told apart by `id` then. */
  changed?: (record: Row, row: Row) => Partial<Row>
  /** What is different after a patrol of the row. Without it the list loads anew then. */
  patrolled?: (row: Row) => Partial<Row>
  /** The row to take out when a record was deleted: the opened one unless given. */
  deleted?: (opened: Row, rows: Row[]) => Row | undefined
  /** The user leaves for something that the list has not opened. */
  left?: () => unknown
  /** The keys by which the list and its record speak, where they are not the usual ones. */
  keys?: {
    /** Where the list was scrolled to. */
    offset?: StoreKey<number>
    /** 2: the record was deleted. */
    deleted?: StoreKey<number>
    /** Place of the opened row. */
    index?: StoreKey<number>
  }
}

export type RowList<Row extends object> = ReturnType<typeof useRowList<Row>>

export function useRowList<Row extends object>(options: RowListOptions<Row>) {
  const { begin, reloads, resumes, changed, patrolled, left } = options
  const { deleted = (row: Row) => row } = options
  const { offset = listOffset, deleted: deletion = openedRecord, index } = options.keys ?? {}
  const idOf = (row: Row) => (row as { id?: unknown }).id
  const list = usePagedList({ ...options, id: options.id ?? (changed && idOf) })
  /** Rows that the user has opened since they were loaded. */
  const seen = shallowReactive(new Set<Row>())

  let opened: Row | undefined
  /** The user went on from what stands beside the rows. */
  let onward: 'stays' | 'reloads' | undefined
  /** The screen that either led to. */
  let detail: string | undefined
  let known = lateSaves.value
  /** Something was patrolled, recorded or deleted behind a row: what led to the list shows that too. */
  let tellsBack = false

  const keyOf = options.id ?? (changed ? idOf : (row: Row) => JSON.stringify(row))
  async function refresh() {
    known = lateSaves.value
    const looked = new Set([...seen].map(keyOf))
    await list.refresh()
    list.rows.value.forEach((row) => looked.has(keyOf(row)) && seen.add(row))
  }
  afterLateSaves(() => list.state.value !== 'new' && refresh())

  function patch(row: Row, changes: Partial<Row>) {
    const place = list.rows.value.indexOf(row)
    list.patch((one) => one === row, changes)
    if (seen.has(row) && place >= 0) seen.add(list.rows.value[place]!)
  }

  function takeOver(row: Row, patrol: boolean) {
    if (deletion.get() === 2) {
      const gone = deleted(row, list.rows.value)
      return list.drop((one) => one === gone)
    }
    const record = changedRecord.get() as Row | undefined
    const isOfRow = record && String(idOf(record) ?? idOf(row)) === String(idOf(row))
    patch(row, { ...(isOfRow && changed?.(record, row)), ...(patrol && patrolled?.(row)) })
  }

  /** Whether the row tells by itself what became of its record. */
  const rowTells = (patrol: boolean, recorded: ReturnType<typeof takeRecorded>) =>
    recorded !== 'perhaps' && (!!patrolled || (!patrol && (!!changed || !recorded)))

  useEntry({
    enter(entry) {
      const { returning } = entry
      if (options.beside && returning && !opened) return
      // Who comes back from another screen than the one that the row led to has finished a patrol there.
      const patrol = entry.from !== detail
      const recorded = takeRecorded()
      const holds = (opened ? list.rows.value.length : onward) && (returning || resumes?.())
      const isCurrent =
        holds &&
        returning &&
        !reloads &&
        onward !== 'reloads' &&
        !list.renewing.value &&
        known === lateSaves.value &&
        (!opened || rowTells(patrol, recorded))
      const differs = !!opened && (patrol || !!recorded || deletion.get() === 2)
      tellsBack = returning && (tellsBack || differs)
      if (holds && opened) takeOver(opened, patrol)
      opened = onward = detail = undefined
      for (const key of [offset, changedRecord, deletion, index]) key?.drop()
      if (isCurrent) return
      // The old rows stay until the new ones are there.
      if (!holds) {
        seen.clear()
        list.clear()
      }
      if (begin?.({ ...entry, returning: returning && !!holds }) !== false) void refresh()
    },
    leave({ to }) {
      if (!opened && !onward) {
        if (tellsBack) noteRecorded()
        return left?.()
      }
      detail = to
      if (onward !== 'reloads') offset.set(document.querySelector('main')?.scrollTop)
    },
  })

  return {
    ...list,
    seen,
    /** Opens the record of a row; or leads elsewhere from it, as to its patrol. */
    async open(row: Row, way?: () => unknown) {
      opened = row
      changedRecord.drop()
      deletion.drop()
      index?.set(list.rows.value.indexOf(row))
      if (!way) seen.add(row)
      try {
        await (way ?? (() => options.open(row)))()
      } finally {
        // Nothing was behind it: what the user opens next is another thing.
        if (!detail) opened = undefined
      }
    },
    /** Leads on from what stands beside the rows, which are still there on the way back. */
    async goOn(way: () => unknown, { reloads = false } = {}) {
      onward = reloads ? 'reloads' : 'stays'
      try {
        await way()
      } finally {
        if (!detail) onward = undefined
      }
    },
  }
}
