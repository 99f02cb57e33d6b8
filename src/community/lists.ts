// The lists of residential communities (`xq`) and single buildings (`dtl`).
import type { ArchiveListing, RowsOf } from '@/archive_stats/lists'
import { openEstate } from '@/archives/open'
import { ask } from '@/common/asking/ask'
import type { Id } from '@/common/store'
import { kindAs } from '@/common/words/kinds'
import { settings } from '@/platform/settings'
import { estateWord, listedEstates, listedEstatesTitle } from './keys'
import { openEstateRecord } from './open'
import type { EstateRow } from './records'

type EstateKind = 'xq' | 'dtl'

function openRow(kind: EstateKind, row: EstateRow, toEquipment = false) {
  estateWord.set(kindAs(kind, 'label'))
  // Some estates have an archive of their own.
  const own = kind === 'xq' && (toEquipment || settings.estates.includes(row.name))
  return own ? openEstate(row.dwid ?? row.id, row.jc ?? row.name) : openEstateRecord(kind, row.id)
}

/** The rows below figures: communities lead to what they have of equipment. */
export const estateRows = (kind: EstateKind): RowsOf<EstateRow> => ({
  kind: () => kind,
  name: ({ name }) => name,
  facts: () => [],
  fields: [],
  open: (row) => openRow(kind, row, true),
})

/** A page of those in one unit. */
export async function loadEstates(kind: EstateKind, unit: Id | undefined, page: number) {
  const query = { dwid: unit, xqtype: kind === 'dtl' ? 1 : 0, page, rows: 50 }
  const reply = await ask<EstateRow[]>('/archives/ListResidential', { query, ok: 1, wait: false })
  return reply && { rows: reply.rows, total: reply.total }
}

/** Of which kind the list is now: both have the same. */
const listed = (): EstateKind => (listedEstates.get()?.xqtype === 1 ? 'dtl' : 'xq')

export const estateList: ArchiveListing<EstateRow> = {
  ...estateRows('xq'),
  open: (row) => openRow(listed(), row),
  title: () => listedEstatesTitle.get() ?? '',
  load: (page) => loadEstates(listed(), listedEstates.get()?.id, page),
}
