// Geological-hazard and flood points in lists, and as records.
import type { ArchiveListing, RowsOf } from '@/archive_stats/lists'
import type { ArchiveDefinition } from '@/archives/definitions/definition'
import { areaWord, unitTitle } from '@/archives/keys'
import { openArchive } from '@/archives/open'
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { splitVideos } from '@/common/recording/findingFields'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { kindAs, kindFrom, type KindIn } from '@/common/words/kinds'
import { archivedObject } from '@/patrol/open/checkList'
import { heading, pointUnit, pointUnitName, shownPoint, shownPointId } from './keys'
import type { PointRecord, PointRow } from './replies'

/** The kind of point that the user is looking at. */
export const pointKind = (): KindIn<'point'> =>
  kindFrom('heading', heading.get()) === 'fxd' ? 'fxd' : 'dzzh'

/**
 * The kind is handed over as a function, so each call reads the heading as it stands then, not as
 * it stood at import.
 */
export const pointRows: RowsOf<PointRow> = {
  kind: pointKind,
  name: ({ name }) => name,
  facts: ({ address }) => [unitTitle.get(), address],
  fields: ['name', 'address'],
  patrol: (row) => archivedObject(pointKind(), row),
  open: (row) =>
    openArchive(pointKind(), row.id, { carried: { ...row, typeName: unitTitle.get() } }),
}

/** A page of the points of a unit. */
export async function loadPoints(dwId: number | string | undefined, page: number) {
  const reply = await ask<PointRow[]>('/QueryStatisticalRatio/dzzhFxList', {
    query: { userId: user.id, headingId: heading.get(), dwId, page, pageSize: 50 },
    ok: 0,
    wait: false,
  })
  // Without a reply nothing is made up: the caller gets that empty answer instead of a page with
  // no rows, and can tell the two apart.
  return reply && { rows: reply.rows, total: reply.total }
}

export const pointList: ArchiveListing<PointRow> = {
  ...pointRows,
  // Either name may be unset; it then adds nothing to the title, where the bare template would
  // print "undefined".
  title: () => `${pointUnitName.get() ?? ''}${unitTitle.get() ?? ''}`,
  load: (page) => loadPoints(pointUnit.get(), page),
}

/** The list knows a point better than its record does, and still does where that is refused. */
async function loadPoint(id?: number | string) {
  const row = shownPoint.get() as Partial<PointRow> | undefined
  // Tells a request that broke from one that was merely refused: after a break the listed row must
  // not pass for the record.
  let broken = false
  const reply = await ask<PointRecord>('/QueryStatisticalRatio/selectGetById', {
    query: { id },
    ok: 0,
    broken({ message }) {
      broken = true
      void notice(message)
    },
  })
  // Later spreads win below, so the listed row overrides the record. The count is set once more by
  // hand: a row without xcNum would otherwise let the record's 5 through, and now the field shows
  // an empty text.
  if (!row || broken) return reply
  // Without a count there it has none here.
  const rows = { id, ...reply?.rows, ...row, xcNum: row.xcNum } as PointRecord
  // A reply keeps its own code, since it is spread after the 0; only where there is no reply does
  // the 0 remain, and the row still counts as an answer.
  return { code: 0, ...reply, rows }
}

/** What it was listed as. */
const category = (kind: KindIn<'point'>) => areaWord.get() || kindAs(kind, 'label')

export const pointRecord = (
  kind: KindIn<'point'>,
): ArchiveDefinition<PointRecord & { videos?: PointRecord['fileInfos'] }> => ({
  kind,
  title: () => category(kind),
  fields: [
    { label: '街道', field: 'dwMc', is: 'street' },
    { label: '类别', field: 'typeName', text: () => category(kind) },
    { label: '名称', field: 'name', is: 'name' },
    { label: '具体地址', field: 'dizhi', is: 'address' },
    { label: '定位', field: 'map', is: 'position' },
    { label: '备注', field: 'remark' },
    { label: '巡查记录', field: 'xcNum', text: ({ xcNum }) => xcNum ?? '', is: 'patrols' },
  ],
  photos: 'fileInfos',
  videos: 'videos',
  shown: () => shownPointId.get(),
  load: loadPoint,
  // The stored list mixes both sorts, while the definition names a field for each; without the
  // split, videos would stand among the photos.
  complete({ fileInfos }) {
    const { photos, videos } = splitVideos(listIn(fileInfos))
    return { fileInfos: photos, videos }
  },
  readOnly: true,
})
