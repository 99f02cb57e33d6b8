// Archives as rows of a list.
import type { ArchiveRows } from '../../src/archive_stats/replies'
import type { World } from '../world'
import { summary, type Archive, type ArchiveOf, type Kind } from './archives'
import { patrolCounts } from './records'

/**
 * Rows keep the order of `archives`, and one without patrols counts 0. The callback takes the wide
 * `Archive` so that testing `kind` narrows `record`; the final cast gives callers the row of their
 * own kind.
 */
export function archiveRows<K extends Kind>(world: World, archives: ArchiveOf<K>[]) {
  const counts = patrolCounts(world)
  return archives.map((archive: Archive): ArchiveRows[Kind] => {
    const { id, kind, record } = archive
    const [map, count] = [summary(archive).position, counts.get(id) ?? 0]
    // `id` and `map` follow the spread, so they win over columns of the same name.
    if (kind !== 'wf') return { ...columnsOf(archive), id, map, xcNum: count }
    const { houseAddress, type, typeName, area } = record
    return { id, map, patrolNum: count, houseAddress, type, typeName, area }
  }) as ArchiveRows[K][]
}

function columnsOf({ kind, record }: Exclude<Archive, ArchiveOf<'wf'>>) {
  if (kind === 'jzw') {
    const { name, address, propertyNature, fireControlInfo, floornum } = record
    return { name, address, propertyNature, fireControlInfo, floornum }
  }
  if (kind === 'jxmd') {
    const { dwMc, address, type, phone } = record
    return { dwMc, address, type, phone }
  }
  if (kind === 'zgf') {
    // With an even id `jwd` goes out empty, though `map` in the same row still has the position: 8
    // sends '', 9 the stored text.
    const { jwd, dizhi, ytid, yt, jzmj, lxdh, xq, dwMc, correspondingmenshi } = record
    // Some have the position in one place alone.
    return {
      jwd: record.id % 2 ? jwd : '',
      dizhi,
      ytid,
      yt,
      jzmj,
      lxdh,
      xq,
      dwMc,
      correspondingmenshi,
    }
  }
  if (kind === 'zdqy') {
    const { enterpriseName, enterpriseAddress, enterprisePerson, personPhone } = record
    const { longitude, latitude } = record
    const texts = { enterpriseName, enterpriseAddress, enterprisePerson, personPhone }
    return { ...texts, longitude, latitude }
  }
  // Only `nzf` gets here, and its whole record becomes columns; the caller spreads it into a new
  // row.
  return record
}
