// The search over archives of all kinds.
import type { ArchiveClass } from '../../src/archives/replies'
import type { FoundArchive } from '../../src/archive_stats/replies'
import { kindAs } from '../../src/common/words/kinds'
import { ok, ok0, type Operations, paged } from '../http/operations'
import {
  categoryOf,
  keeperOf,
  liesIn,
  photosOf,
  summary,
  type Archive,
  type Kind,
} from '../world/archives'
import { pointSort, points, type HazardPoint } from '../world/points'
import { patrolCounts } from '../world/records'
import { unitsNamed } from '../world/rights'

/** 0 and nothing mean any, 1 those that have it, 2 those without. */
const fits = (choice: number | undefined, has: boolean) => !choice || has === (choice === 1)

/**
 * Each kind keeps the number in a field of its own. Kinds without one give an empty text, so they
 * drop out as soon as a phone is searched for.
 */
function phoneOf({ kind, record }: Archive): string {
  if (kind === 'jxmd') return record.phone
  if (kind === 'zgf') return record.lxdh
  if (kind === 'nzf') return record.tel
  return kind === 'zdqy' ? record.personPhone : ''
}

export default {
  'JurisdictionArchives/archivesTypeList/{userId}': () =>
    ok<ArchiveClass[]>(
      (['jxmd', 'jzw', 'zgf', 'zdqy', 'dzzh', 'fxd', 'nzf', 'wf'] as const).map((kind) => ({
        id: kindAs(kind, 'archiveClass'),
        broadHeadingName: kindAs(kind, 'label'),
      })),
    ),

  'JurisdictionArchives/selectArchivesByExample'(call) {
    const { world, number, text } = call
    const area = unitsNamed(call, 'communityId', 'streetId')
    const counts = patrolCounts(world)
    type Place = Pick<HazardPoint, 'id' | 'name' | 'address' | 'position'>
    // Archives and points get the same shape here, so that type, name, address and position can be
    // tested on both alike further down.
    const rowOf = (kind: Kind | HazardPoint['kind'], place: Place, typeName: string) => ({
      id: place.id,
      oneType: kindAs(kind, 'archiveClass'),
      name: place.name,
      address: place.address,
      typeName,
      map: place.position,
      xcNum: counts.get(place.id) ?? 0,
    })

    // Unit, keeper, phone and photos are tested on the archive itself, because the finished row no
    // longer carries them.
    const archives = world.archives
      .filter(
        (archive) =>
          liesIn(archive, area) &&
          keeperOf(archive).includes(text('person')) &&
          phoneOf(archive).includes(text('phone')) &&
          fits(number('haveFile'), photosOf(archive).length > 0),
      )
      .map((one) => rowOf(one.kind, { ...summary(one), id: one.id }, categoryOf(one).name))
    // Nobody keeps a point, and it has no photos.
    const fitPoints = !text('person') && !text('phone') && fits(number('haveFile'), false)
    // Points are taken or dropped as a whole before their unit is looked at: `haveFile` 1 drops
    // them, while 0, 2 or nothing keeps them, provided that neither person nor phone is asked for.
    const ofArea = fitPoints ? points(world).filter(({ unit }) => area.has(unit)) : []

    const wanted = text('nameOrAddress')
    // Archives come first and points after them, each in their own order. A `filetype` of 0 or
    // nothing lets all types pass, and the wanted text may stand in the name or the address.
    const found = [
      ...archives,
      ...ofArea.map((point) => rowOf(point.kind, point, pointSort(point))),
    ].filter(
      ({ oneType, name, address, map }) =>
        (!number('filetype') || oneType === number('filetype')) &&
        (name.includes(wanted) || address.includes(wanted)) &&
        fits(number('haveMap'), !!map),
    )
    // Paging must come last, over the joined list; cut earlier, the total would count rows that
    // the filter still removes.
    const [rows, total] = paged(found, number('page'), number('pageSize'))
    return ok0<FoundArchive[]>(rows, total)
  },
} satisfies Operations
