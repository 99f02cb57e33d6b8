// Saves that arrived although their answer did not: sent again, they would stand there twice. The files
// tell, since each upload has a path like no other; without any nobody can.
import { ask, inDoubt } from '@/common/asking/ask'
import { endRows } from '@/common/asking/endRows'
import { listIn } from '@/common/asking/listIn'
import type { Finding } from '@/common/recording/finding'
import { isStoredAs, mediaPaths, readFinding } from '@/common/recording/findingFields'
import { isId } from '@/common/store'
import { user } from '@/common/user'
import { readDate } from '@/common/words/dates'
import type { OwnRecords } from '../records/replies'
import type { FreeFollowUp, FreeRecord } from './ordinary'

const askFree = async (noweInfoId: number | string) =>
  (
    await ask<FreeRecord | null>('/partroInspection/generyDec', {
      query: { userId: user.id, noweInfoId },
      ...inDoubt,
    })
  )?.rows

/** The number under which an ordinary patrol is stored already; nothing where nobody can tell. */
export async function findStored(finding: Finding): Promise<number | false | undefined> {
  const paths = mediaPaths(finding)
  if (!paths.length) return
  const rows = await endRows(20, async (page) => {
    const reply = await ask<OwnRecords | null>('/SearchScreen/selectSearchScreenByUnitsId', {
      query: { userId: user.id, page, pageSize: 20 },
      ok: 0,
      ...inDoubt,
    })
    return reply && { rows: reply.rows?.list, total: reply.rows?.total }
  })
  if (!rows) return
  const free = rows.filter((row) => !isId(row.patrol_troubleshoot))
  const timeOf = ({ addtime }: (typeof free)[number]) => +readDate(addtime ?? '') || 0
  // Colleagues who took the user along may have stored one since.
  const latest = free.sort((one, other) => timeOf(other) - timeOf(one)).slice(0, 5)
  for (const { id } of latest) {
    const stored = readFinding(await askFree(id))
    if (mediaPaths(stored).some((path) => paths.includes(path))) return id
  }
  return false
}

/** Whether a record has this follow-up already. */
export async function isFollowedUp(
  record: string,
  finding: Finding,
  { status, persons }: Pick<FreeFollowUp, 'status' | 'persons'>,
) {
  const stored = mediaPaths(finding).length ? await askFree(record) : undefined
  return (
    stored &&
    listIn(stored.list).some(
      (one) =>
        isStoredAs(readFinding(one), finding) &&
        Number(one.status || 0) === Number(status || 0) &&
        Number(one.persons) === Number(persons),
    )
  )
}
