// Saves of a gas station that arrived although their answer did not: sent again, they would stand there twice.
import { ask, at, inDoubt } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { rights, user } from '@/common/user'
import type { ProcessReport, SelfCheckRecord, SelfCheckRow } from './replies'

/** Whether a check with these photos and videos is among the latest of its kind: each upload has its own path. */
export async function hasCheck(type: number, paths: string[]) {
  const list = await ask<SelfCheckRow[]>(at`/gasStation/checkList/${user.id}`, {
    query: { type, pageNum: 1, pageSize: 50 },
    ok: 0,
    ...inDoubt,
  })
  for (const { patrolTroubleshootId, noweInfoId } of listIn(list?.rows).slice(0, 3)) {
    const reply = await ask<SelfCheckRecord | null>(at`/gasStation/checkDetail/${user.id}`, {
      query: { patrolTroubleshootId, noweInfoId },
      ok: 'any',
      ...inDoubt,
    })
    const stored = (reply?.rows?.imgurl ?? '').split(',')
    if (paths.some((path) => stored.includes(path))) return true
  }
  return false
}

/** Whether the user has announced just this already. */
export async function hasProcess(sent: {
  processCategory: number
  startTime: string
  content?: string
  voice?: string
}) {
  const reply = await ask<ProcessReport[]>('/gasStation/processReportList', {
    query: { userId: user.id, dwId: rights.unitId.get() },
    ok: 0,
    ...inDoubt,
  })
  return listIn(reply?.rows).some(
    (one) =>
      one.username === user.name &&
      one.processCategory === sent.processCategory &&
      one.startTime?.replace('T', ' ') === sent.startTime &&
      (one.content ?? '') === (sent.content ?? '') &&
      (one.voice ?? '') === (sent.voice ?? ''),
  )
}
