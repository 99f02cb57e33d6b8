// A list of patrol records: a tap opens one, and a deleted one is gone from it.
import { useRowList, type RowListOptions } from '@/common/showing/useRowList'
import { isId } from '@/common/store'
import { openRecord, type RecordRef } from '../open/records'
import { shownInspection, shownItem } from './keys'

interface Options<Row> extends Omit<RowListOptions<Row>, 'open'> {
  /** The record behind a row. */
  record: (row: Row) => RecordRef
  /** Opens it; for lists that ask for more than the record, or open other things too. */
  open?: (row: Row) => unknown
}

export function useRecordList<Row extends object>({ record, ...options }: Options<Row>) {
  /** The user may have gone on to another item of the inspection and deleted that one. */
  function deleted(opened: Row, rows: Row[]) {
    if (!isId(record(opened).inspection)) return opened
    // What is no item of an inspection has none.
    const told = (ids: unknown[]) => ids.map((id) => String(id || 0)).join()
    const shown = told([shownInspection.get(), shownItem.get()])
    const isShown = (row: Row) => {
      const { inspection, item } = record(row)
      return told([inspection, item]) === shown
    }
    return [opened, ...rows].find(isShown)
  }
  return useRowList<Row>({ open: (row) => openRecord(record(row)), deleted, ...options })
}
