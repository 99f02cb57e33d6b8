// The rows of archived objects in lists: what they say, and what they take over from their record.
import type { StoreKey } from '@/common/store'
import { label } from '@/common/words/codes'
import { deletedHousing } from '@/housing/keys'
import type { PatrolObject } from '@/patrol/keys'
import { archivedObject } from '@/patrol/open/checkList'
import type { ArchiveRows } from './replies'

export interface RowDesign<Row> {
  name: (row: Row) => string
  facts: (row: Row) => (string | number | null | undefined)[]
  /** The fields that a change of the record may have changed. */
  fields: (keyof Row)[]
  /** The subkind in words, where the row has only its number. */
  subkind?: (row: Row) => string
  /** Where the row has the number of its patrols. */
  patrols?: 'patrolNum'
  /** The key by which a record says that it was deleted, where it is not the usual one. */
  deletion?: StoreKey<number>
}

const squareMetres = (area: number | null | undefined) => (area ? `${area}m²` : '')

export const rowDesigns: { [Kind in keyof ArchiveRows]: RowDesign<ArchiveRows[Kind]> } = {
  jzw: {
    name: (row) => row.name,
    facts: (row) => [
      label('cqxz', row.propertyNature),
      label('xfqk', row.fireControlInfo),
      row.address,
    ],
    fields: ['name', 'propertyNature', 'fireControlInfo', 'address', 'map'],
    subkind: (row) => label('cqxz', row.propertyNature),
  },
  jxmd: {
    name: (row) => row.dwMc,
    facts: (row) => [label('lb', row.type), row.address],
    fields: ['dwMc', 'type', 'address', 'phone', 'map'],
    subkind: (row) => label('lb', row.type),
  },
  zgf: {
    name: (row) => row.dizhi,
    facts: (row) => [row.yt, squareMetres(row.jzmj)],
    fields: ['dizhi', 'yt', 'jzmj', 'lxdh'],
  },
  zdqy: {
    name: (row) => row.enterpriseName,
    facts: (row) => [row.enterprisePerson, row.enterpriseAddress, row.personPhone ? '' : '无电话'],
    fields: ['enterpriseName', 'enterprisePerson', 'enterpriseAddress', 'personPhone'],
  },
  nzf: {
    name: (row) => row.architectureName,
    facts: (row) => [row.propertyRight, row.address],
    fields: ['architectureName', 'propertyRight', 'address'],
    deletion: deletedHousing,
  },
  wf: {
    name: (row) => row.houseAddress,
    facts: (row) => [row.typeName, squareMetres(row.area)],
    fields: ['houseAddress', 'type', 'typeName', 'area', 'map'],
    patrols: 'patrolNum',
  },
}

export type RowKind = keyof ArchiveRows

/** What a row takes over from its record, when that was changed: what the record lacks was emptied. */
export const changesIn = <Row extends object>(fields: (keyof Row)[], record: Row) =>
  Object.fromEntries(fields.map((field) => [field, record[field]])) as Partial<Row>

/** The object of a row as a patrol takes it. */
export function patrolledRow<Kind extends RowKind>(
  kind: Kind,
  row: ArchiveRows[Kind],
): PatrolObject {
  const object = archivedObject(kind, row)
  return { ...object, s_type_mc: rowDesigns[kind].subkind?.(row) ?? object.s_type_mc }
}
