// Archives as rows of a list.
import type { ArchiveRows } from '../../src/archive_stats/replies'
import type { World } from '../world'
import { summary, type Archive } from '../world/archives'
import { patrolCounts } from '../world/records'

/**
 * Turns archives into the rows that lists and maps show, in the order given. Each row starts from
 * the same id, position and number of patrols, and the kind decides which fields of the record are
 * added.
 */
type Listed = Extract<Archive, { kind: keyof ArchiveRows }>

export function archiveRows(world: World, archives: Listed[]): ArchiveRows[keyof ArchiveRows][] {
  // Counted once for the whole list, not again for each row.
  const counts = patrolCounts(world)
  return archives.map((archive) => {
    const { id, kind, record } = archive
    const shared = { id, map: summary(archive).position, xcNum: counts.get(id) ?? 0 }
    if (kind === 'jzw') {
      const { name, address, propertyNature, fireControlInfo } = record
      return { ...shared, name, address, propertyNature, fireControlInfo }
    }
    if (kind === 'jxmd') {
      const { dwMc, address, type, phone } = record
      return { ...shared, dwMc, address, type, phone }
    }
    if (kind === 'zgf') {
      const { dizhi, yt, jzmj, lxdh, xq, dwMc, correspondingmenshi } = record
      return { ...shared, dizhi, yt, jzmj, lxdh, xq, dwMc, correspondingmenshi }
    }
    // Whatever passes the three tests above is read as an enterprise, so another kind needs its
    // own branch before this line.
    const { enterpriseName, enterpriseAddress, enterprisePerson, personPhone } = record
    return { ...shared, enterpriseName, enterpriseAddress, enterprisePerson, personPhone }
  })
}
