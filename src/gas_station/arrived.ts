// Saves of a gas station that arrived although their answer did not: sent again, they would stand there twice.
import { ask, at, inDoubt } from '@/common/asking/ask'
import { endRows } from '@/common/asking/endRows'
import { listIn } from '@/common/asking/listIn'
import { isId } from '@/common/store'
import { rights, user } from '@/common/user'
import { readDate } from '@/common/words/dates'
import type { ProcessReport, SelfCheckRecord, SelfCheckRow } from './replies'

/**
 * Whether one of the user's latest checks, or of the hazards found on them, has these photos or videos: each upload
 * has its own path. `type` is that of the list in which it stands.
 */
export async function hasCheck(type: number, paths: string[]) {
  const rows = await endRows(50, (pageNum) =>
    ask<SelfCheckRow[]>(at`/gasStation/checkList/${user.id}`, {
      query: { type, pageNum, pageSize: 50 },
      ok: 0,
      ...inDoubt,
    }),
  )
  if (!rows) return
  const timeOf = ({ addtime }: SelfCheckRow) => +readDate(addtime ?? '') || 0
  // Of a check without an inspection there is only the row.
  const own = rows.filter(
    ({ username, patrolTroubleshootId }) => username === user.name && isId(patrolTroubleshootId),
  )
  const latest = own.sort((one, other) => timeOf(other) - timeOf(one)).slice(0, 5)
  const found = await Promise.all(
    latest.map(({ patrolTroubleshootId, noweInfoId }) =>
      ask<SelfCheckRecord | null>(at`/gasStation/checkDetail/${user.id}`, {
        query: { patrolTroubleshootId, noweInfoId },
        ok: 'read',
        ...inDoubt,
      }),
    ),
  )
  const stored = found.flatMap((reply) => (reply?.rows?.imgurl ?? '').split(','))
  if (paths.some((path) => stored.includes(path))) return true
  return found.every((reply) => reply) ? false : undefined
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
  return (
    reply &&
    listIn(reply.rows).some(
      (one) =>
        one.username === user.name &&
        one.processCategory === sent.processCategory &&
        +readDate(one.startTime ?? '') === +readDate(sent.startTime) &&
        (one.content ?? '') === (sent.content ?? '') &&
        (one.voice ?? '') === (sent.voice ?? ''),
    )
  )
}
