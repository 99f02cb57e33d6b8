// One archive record: found, read as viewers and forms get it, and deleted.
import { refuse } from '../http/operations'
import type { World } from '../world'
import type { Archive, Kind, Records } from './archives'
import { stamp } from './clock'
import { family } from './family'
import { patrolCounts } from './records'

/** Who deleted an archive, when and why. */
interface Deletion {
  archive: Archive
  user: number
  time: string
  reason: string
}

const deletions = family((): Deletion[] => [])

export function findArchive<K extends string>(
  { archives }: World,
  kind: K | undefined,
  id: number | undefined,
) {
  const found = archives.find((one) => one.id === id && one.kind === kind)
  if (!found) throw refuse('档案不存在或已删除')
  return found as Extract<Archive, { kind: K }>
}

/** What each kind calls the number of its patrols. Two have a name for the viewer and one for the form. */
const countNames: Record<Kind, string[]> = {
  jzw: ['patrolCount', 'xxNum'],
  jxmd: ['patrolCount', 'xxNum'],
  zgf: ['xxNum'],
  zdqy: ['count'],
  nzf: ['xcNum'],
  wf: ['patrolNum'],
}

/** The record with the number of its patrols. */
export function readArchive<K extends Kind>(world: World, kind: K, id: number | undefined) {
  const record = findArchive(world, kind, id).record as Records[K]
  const count = patrolCounts(world).get(record.id) ?? 0
  return { ...record, ...Object.fromEntries(countNames[kind].map((name) => [name, count])) }
}

export function deleteArchive(world: World, archive: Archive, user: number, reason: string) {
  if (!reason) throw refuse('请输入删除原因')
  if (archive.kind === 'zdqy' && archive.record.isdel) throw refuse('该档案由计划导入，不能删除')
  world.archives.splice(world.archives.indexOf(archive), 1)
  deletions(world).push({ archive, user, time: stamp(), reason })
}
