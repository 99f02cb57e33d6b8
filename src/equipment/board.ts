// The equipment of a day: from the backend, and without a network as it was loaded last.
import { ask, quietly, type AskOptions } from '@/common/asking/ask'
import { reach } from '@/common/asking/inTime'
import { listIn } from '@/common/asking/listIn'
import { rights, user } from '@/common/user'
import { lateRequests, offlinePatrols } from '@/patrol/keys'
import {
  entriesByType,
  entryId,
  keepEntries,
  keptEntries,
  lastCounts,
  lastEntries,
  offlineDistributions,
  offlineGenerators,
} from './keys'
import type { DayCounts, EquipmentEntry } from './replies'

/** How many entries there are of each type; nothing where nobody has told yet. */
export async function countTypes(date: string): Promise<Partial<DayCounts> | undefined> {
  const reply = await reach((broken) =>
    ask<DayCounts>('/partroInspection/equipmentTypeNumx', {
      query: { userId: user.id, date },
      wait: false,
      empty: '查询设备设施类别数量',
      latest: 'counts',
      broken,
    }),
  )
  if (reply === 'unreached') {
    const list = lastCounts.get()
    return list && { list }
  }
  if (!reply) return
  const list = listIn(reply.rows?.list)
  lastCounts.set(list)
  return { ...reply.rows, list }
}

interface Wanted {
  /** Number of the type. */
  lx: number
  date: string
  page: number
}

const askEntries = (wanted: Wanted & { pageSize: number }, options: AskOptions) =>
  ask<EquipmentEntry[]>('/partroInspection/selectEquipmentx', {
    query: { dwId: rights.planUnit.get(), lb: 0, ...wanted },
    wait: false,
    ...options,
  })

const queues = [offlineDistributions, offlineGenerators, offlinePatrols, lateRequests]

/** What still waits on the phone counts as well, though the backend can't know it. */
function withWaiting(found: EquipmentEntry[], type: number, date: string) {
  const entries = listIn(found)
  if (!queues.some(({ list }) => list.get()?.length)) return entries
  const kept = new Map(keptEntries(type, date).map((one) => [entryId(one), one.todayNum]))
  const counted = (one: EquipmentEntry) => Math.max(one.todayNum ?? 0, kept.get(entryId(one)) ?? 0)
  return entries.map((one) => ({ ...one, todayNum: counted(one) }))
}

/** A page of entries, which goes on from those `before` it. */
export async function loadEntries(wanted: Wanted, before: EquipmentEntry[]) {
  const { lx, date, page } = wanted
  const reply = await reach((broken) =>
    askEntries({ ...wanted, pageSize: 30 }, { latest: 'entries', broken }),
  )
  if (reply === 'unreached')
    return page === 1 ? { rows: keptEntries(lx, date), offline: true } : undefined
  if (!reply) return
  const rows = withWaiting(reply.rows, lx, date)
  keepEntries(lastEntries, [...before, ...rows], date)
  return { rows, total: reply.total, offline: false }
}

/** In the cellar every type has to be at hand, however soon the user goes there. */
export function copyEntries(date: string) {
  for (const [type, entries] of Object.entries(entriesByType)) {
    const lx = Number(type)
    void askEntries({ lx, date, page: 1, pageSize: 100 }, { ...quietly, always: true }).then(
      (reply) => reply && keepEntries(entries, withWaiting(reply.rows, lx, date), date),
    )
  }
}
