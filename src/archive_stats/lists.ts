// The lists of archived objects: what each asks for, what heads it, and where its rows lead.
import { noteChange } from '@/archives/changes'
import { unitTitle, type ArchiveParams } from '@/archives/keys'
import { archiveAs, isArchiveIn } from '@/archives/kinds'
import { openArchive } from '@/archives/open'
import { ask, type Fields } from '@/common/asking/ask'
import { someDistrict } from '@/common/customs'
import type { Page } from '@/common/showing/usePagedList'
import { user } from '@/common/user'
import { kindAs, kindFrom, type Kind } from '@/common/words/kinds'
import type { PatrolObject } from '@/patrol/keys'
import { enterprisesBy, statsUnit, type ArchiveKind } from './keys'
import type { ArchivePage, ArchiveRows, FoundArchive } from './replies'
import { changesIn, patrolledRow, rowDesigns, type RowDesign, type RowKind } from './rows'

/** What every row of such a list has. */
export interface ListedObject {
  id: number | string
  xcNum?: number | null
  patrolNum?: number | null
}

/** What rows say, and what is behind them. */
export interface RowsOf<Row> extends RowDesign<Row> {
  kind: (row: Row) => Kind | undefined
  /** What a patrol of it needs; without it none starts here. */
  patrol?: (row: Row) => PatrolObject
  /** The number that a button calls in place of that. */
  phone?: (row: Row) => string | null
  /** Where a row leads, if not to the record of its kind. */
  open?: (row: Row) => unknown
}

/** What a list takes over when the user comes back from one of its objects. */
export const takesOver = <Row extends ListedObject>(rows: RowsOf<Row>) => ({
  changed: (record: Row) => changesIn(rows.fields, record),
  patrolled(row: Row) {
    noteChange()
    const field = rows.patrols ?? 'xcNum'
    return { [field]: (row[field] ?? 0) + 1 } as Partial<Row>
  },
  deleted(row: Row) {
    noteChange()
    return row
  },
})

/** The record behind a row; `carried` is what its list was opened with. */
export function openRow<Row extends ListedObject>(
  rows: RowsOf<Row>,
  row: Row,
  { from, carried }: { from: string; carried?: ArchiveParams },
) {
  if (rows.open) return rows.open(row)
  const kind = rows.kind(row)
  if (!kind || !isArchiveIn(kind, 'viewer')) return
  // The record of a point takes what it says of itself from its row.
  const known = kindAs(kind, 'point') ? { ...(row as object) } : carried
  return openArchive(kind, row.id, { from, carried: known })
}

export interface ArchiveListing<Row> extends RowsOf<Row> {
  /** What tells rows apart, where their number alone doesn't. */
  id?: (row: Row) => unknown
  /** The heading, from what the list was opened with. */
  title: (query: ArchiveParams) => string
  load: (page: number, query: ArchiveParams) => Promise<Page<Row> | undefined>
  /** Word of the kind on which the archive search starts afterwards. */
  searched?: string
  /** No tab bar stands below it. */
  tabless?: true
}

/** The objects of a kind as the archives list them, 50 at a time. */
async function loadRows<K extends ArchiveKind>(kind: K, page: number, query: Fields) {
  const reply = await ask<ArchivePage<ArchiveRows[K]>>(`/archives/${kindAs(kind, 'query')}/list`, {
    query: { pageNum: page, pageSize: 50, userId: user.id, ...query },
    ok: 0,
    asSent: 'type',
    wait: false,
  })
  return reply && { rows: reply.rows?.list, total: reply.rows?.total }
}

/** What a search over them found, by the same request. */
export async function searchRows<K extends ArchiveKind>(kind: K, page: number, asked: Fields) {
  const query = { ...asked, page, pageSize: 50 }
  const options = { query, ok: 0, asSent: 'type', wait: false }
  const reply = await ask<ArchiveRows[K][]>(archiveAs(kind, 'search'), options)
  return reply && { rows: reply.rows, total: reply.total }
}

const own = () => unitTitle.get() ?? ''

/**
 * Under what a converted residence is patrolled from its figures and from the list of its unit: a name of
 * its own. Other lists know it by its estate, and so does one that has no other name.
 */
const residenceNames = {
  figures: ({ dwMc, xq, correspondingmenshi, yt }: ArchiveRows['zgf']) => ({
    mc: dwMc || xq,
    s_type_mc: correspondingmenshi || yt,
  }),
  unit: ({ correspondingmenshi, dwMc, xq }: ArchiveRows['zgf']) => ({
    mc: correspondingmenshi || dwMc || xq,
  }),
}

export const rowsOf = <K extends RowKind>(
  kind: K,
  from?: keyof typeof residenceNames,
): RowsOf<ArchiveRows[K]> => ({
  kind: () => kind,
  ...rowDesigns[kind],
  patrol: (row: ArchiveRows[K]) => ({
    ...patrolledRow(kind, row),
    ...(kind === 'zgf' && from && residenceNames[from](row as ArchiveRows['zgf'])),
  }),
})

/** The unit of a list; each kind knows it by another name. */
const unitOf: Record<ArchiveKind, (asked: NonNullable<ArchiveParams['cs_cx']>) => Fields> = {
  jzw: ({ dwCommunityId }) => ({ dwId: dwCommunityId as string }),
  jxmd: ({ dwCommunityId }) => ({ dwId: dwCommunityId as string }),
  zgf: () => ({ dwId: statsUnit.zgf.get() }),
  zdqy: ({ communityId }) => ({ dwId: communityId as string, dwType: enterprisesBy.get() }),
}

/** The objects of one unit, or those that a search found. */
export function ofUnit<K extends ArchiveKind>(kind: K): ArchiveListing<ArchiveRows[K]> {
  const word = kindAs(kind, 'label')
  return {
    ...rowsOf(kind, 'unit'),
    title: ({ title }) => (title ? title + word : `${own()}${word}档案`),
    load: (page, { path, cs_cx = {} }) =>
      path === '/file_query1'
        ? searchRows(kind, page, cs_cx as Fields)
        : loadRows(kind, page, unitOf[kind](cs_cx)),
    searched: kindAs(kind, 'query'),
  }
}

/** What stands behind the category in the heading: with the unit handed over, and without. */
const categoryWords: Record<ArchiveKind, [string, string]> = {
  jzw: ['建筑', '建筑档案'],
  jxmd: ['', '档案'],
  zgf: ['', '档案'],
  zdqy: ['档案', '档案'],
}

/** The objects of one category in a unit. */
export function ofCategory<K extends ArchiveKind>(kind: K): ArchiveListing<ArchiveRows[K]> {
  const [withUnit, without] = categoryWords[kind]
  return {
    ...rowsOf(kind),
    title({ title, type }) {
      if (!type) return `${own()}${kind === 'zdqy' ? '' : kindAs(kind, 'label')}档案`
      return title ? title + type + withUnit : own() + type + without
    },
    load(page, { cs_cx = {} }) {
      const { type, dwId, gd } = cs_cx as Fields
      return loadRows(kind, page, {
        type,
        ...(kind === 'zdqy' ? { dwType: enterprisesBy.get() } : { dwId }),
        // Of buildings: 1 ordinary, 2 high-rise.
        gd,
      })
    },
    searched: kind === 'zdqy' ? kindAs(kind, 'query') : undefined,
  }
}

/** What the archive search found: objects of all kinds. */
export const found: ArchiveListing<FoundArchive> = {
  // Each kind is numbered by itself.
  id: ({ oneType, id }) => `${oneType} ${id}`,
  kind: ({ oneType }) => kindFrom('archiveClass', oneType),
  name: ({ name }) => name,
  facts: ({ typeName, address }) => [typeName, address],
  fields: [],
  patrol: ({ id, oneType, typeName, name, address, map }) => ({
    id,
    b_type: kindFrom('archiveClass', oneType),
    s_type_mc: typeName,
    mc: name,
    address,
    jwd: map,
  }),
  title() {
    const { jc, lxMc, mc = '' } = user.unit ?? {}
    if (jc === '区应急局') return `${someDistrict}档案`
    return ['社区', '街道'].includes(lxMc ?? '') ? `${mc}档案` : '档案'
  },
  async load(page, query) {
    const path = '/JurisdictionArchives/selectArchivesByExample'
    const options = { query: { ...(query as Fields), page }, ok: 0, wait: false }
    const reply = await ask<FoundArchive[]>(path, options)
    return reply && { rows: reply.rows, total: reply.total }
  },
  searched: 'jxmd',
}
