// Archives as rows of a list.
import type { ArchiveRows } from '../../src/archive_stats/replies'
import type { World } from '../world'
import { summary, type Archive, type ArchiveOf, type Kind } from './archives'
import { patrolCounts } from './records'

export function archiveRows<K extends Kind>(world: World, archives: ArchiveOf<K>[]) {
  const counts = patrolCounts(world)
  return archives.map((archive): ArchiveRows[Kind] => {
    const { id } = archive
    const count = counts.get(id) ?? 0
    return { id, map: summary(archive).position, xcNum: count, ...columnsOf(archive, count) }
  }) as ArchiveRows[K][]
}

function columnsOf({ kind, record }: Archive, patrolNum: number) {
  if (kind === 'jzw') {
    const { name, address, propertyNature, fireControlInfo, floornum } = record
    return { name, address, propertyNature, fireControlInfo, floornum }
  }
  if (kind === 'jxmd') {
    const { dwMc, address, type, phone } = record
    return { dwMc, address, type, phone }
  }
  if (kind === 'zgf') {
    const { jwd, dizhi, ytid, yt, jzmj, lxdh, xq, dwMc, correspondingmenshi } = record
    return { jwd, dizhi, ytid, yt, jzmj, lxdh, xq, dwMc, correspondingmenshi }
  }
  if (kind === 'zdqy') {
    const { enterpriseName, enterpriseAddress, enterprisePerson, personPhone } = record
    const { longitude, latitude } = record
    const texts = { enterpriseName, enterpriseAddress, enterprisePerson, personPhone }
    return { ...texts, longitude, latitude }
  }
  return kind === 'wf' ? { ...record, patrolNum } : { ...record, xcNum: patrolNum }
}
