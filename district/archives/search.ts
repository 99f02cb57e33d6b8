// The search over archives of all kinds.
import type { ArchiveClass } from '../../src/archives/replies'
import type { FoundArchive } from '../../src/archive_stats/replies'
import { kindAs } from '../../src/common/words/kinds'
import { ok0, paged, type Operations } from '../http/operations'
import {
  categoryOf,
  keeperOf,
  kindNames,
  liesIn,
  photosOf,
  summary,
  type Archive,
} from '../world/archives'
import { patrolCounts } from '../world/records'
import { unitsNamed } from '../world/rights'

/** 0 and nothing mean any, 1 those that have it, 2 those without. */
const fits = (choice: number | undefined, has: boolean) => !choice || has === (choice === 1)

function phoneOf({ kind, record }: Archive): string {
  if (kind === 'jxmd') return record.phone
  if (kind === 'zgf') return record.lxdh
  if (kind === 'nzf') return record.tel
  return kind === 'zdqy' ? record.personPhone : ''
}

export default {
  'JurisdictionArchives/archivesTypeList/{userId}': () =>
    ok0<ArchiveClass[]>(
      (['jxmd', 'jzw', 'zgf', 'zdqy', 'nzf', 'wf'] as const).map((kind) => ({
        id: kindAs(kind, 'archiveClass'),
        broadHeadingName: kindNames[kind],
      })),
    ),

  'JurisdictionArchives/selectArchivesByExample'(call) {
    const { world, number, text } = call
    const area = unitsNamed(call, 'communityId', 'streetId')
    const counts = patrolCounts(world)
    const found = world.archives.filter((archive) => {
      const { name, address, position } = summary(archive)
      const wanted = text('nameOrAddress')
      return (
        liesIn(archive, area) &&
        (!number('filetype') || kindAs(archive.kind, 'archiveClass') === number('filetype')) &&
        (name.includes(wanted) || address.includes(wanted)) &&
        keeperOf(archive).includes(text('person')) &&
        phoneOf(archive).includes(text('phone')) &&
        fits(number('haveMap'), !!position) &&
        fits(number('haveFile'), photosOf(archive).length > 0)
      )
    })
    const [rows, total] = paged(found, number('page'), number('pageSize'))
    return ok0<FoundArchive[]>(
      rows.map((archive) => {
        const { name, address, position: map } = summary(archive)
        return {
          id: archive.id,
          oneType: kindAs(archive.kind, 'archiveClass'),
          name,
          address,
          typeName: categoryOf(archive).name,
          map,
          xcNum: counts.get(archive.id) ?? 0,
        }
      }),
      total,
    )
  },
} satisfies Operations
