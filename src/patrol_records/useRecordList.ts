// A list whose rows open records: it stays as it was while the user looks at one, and drops one that was deleted.
import { shallowReactive } from 'vue'
import { listOffset, openedRecord } from '@/common/keys'
import { useEntry, type Entry } from '@/common/moving/navigation'
import { usePagedList, type PagedListOptions } from '@/common/showing/usePagedList'
import { shownInspection, shownItem } from './keys'
import { openRecord, type RecordRef } from './open'

interface Options<Row> extends PagedListOptions<Row> {
  /** The record behind a row. */
  record: (row: Row) => RecordRef
  /** Opens it; for lists that ask for more than the record, or open other things too. */
  open?: (row: Row) => unknown
  /** Comes before the first page. */
  begin?: (entry: Entry) => unknown
  /** The key by which the list tells its place. */
  offset?: typeof listOffset
}

export function useRecordList<Row extends object>(options: Options<Row>) {
  const { record, open = (row) => openRecord(record(row)), begin, offset = listOffset } = options
  const list = usePagedList(options)
  const seen = shallowReactive(new Set<Row>())
  let opened: Row | undefined
  /** The screen that it opened. */
  let detail: string | undefined

  /** The user may have gone on to another item of the inspection and deleted that one. */
  function deletedRow() {
    if (!Number(record(opened!).inspection)) return opened
    const shown = [shownInspection.get(), shownItem.get()].map(Number)
    const isShown = (row: Row) => {
      const { inspection, item } = record(row)
      return Number(inspection) === shown[0] && Number(item) === shown[1]
    }
    return isShown(opened!) ? opened : list.rows.value.find(isShown)
  }

  useEntry({
    enter(entry) {
      offset.drop()
      const goesOn = entry.returning && opened && entry.from === detail
      if (goesOn && list.rows.value.length) {
        const gone = openedRecord.get() === 2 && deletedRow()
        if (gone) list.drop((row) => row === gone)
      } else {
        seen.clear()
        list.clear()
        begin?.(entry)
        void list.reload()
      }
      opened = detail = undefined
    },
    leave({ to }) {
      if (!opened) return
      detail = to
      offset.set(document.querySelector('main')?.scrollTop)
    },
  })

  return {
    ...list,
    /** Rows that the user has opened since they were loaded. */
    seen,
    open(row: Row) {
      opened = row
      seen.add(row)
      return open(row)
    },
  }
}
