// The patrol records of one object, which every kind of archive answers under its own path.
import type { ObjectRecord } from '../../src/patrol/records/replies'
import { ok0, paged, type Call } from '../http/operations'
import type { Inspection } from '../world/inspections'
import { objectRow, objectsOf, patrolRecords } from '../world/records'

/** One page of records, and how many there are: `ok<ObjectRecord[]>(...objectRecords(call, …))`. */
export function objectRecords(
  { world, number }: Call,
  isWanted: (one: Inspection) => boolean,
  page = 'page',
): [rows: ObjectRecord[], total: number] {
  const [rows, total] = paged(patrolRecords(world, isWanted), number(page), number('pageSize'))
  return [rows.map((record) => objectRow(world, record)), total]
}

/** Without an id there is no object, and so no record. */
export function selectNoweInfo(call: Call) {
  const id = call.number('id')
  return ok0<ObjectRecord[]>(
    ...objectRecords(call, (one) => id !== undefined && objectsOf(one).includes(id)),
  )
}
