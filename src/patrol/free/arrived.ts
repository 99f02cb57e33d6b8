// Saves that arrived although their answer did not: sent again, they would stand there twice. The files
// tell, since each upload has a path like no other; without any we can only send again.
import { ask, inDoubt } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Finding } from '@/common/recording/finding'
import { isStoredAs, mediaPaths, readFinding } from '@/common/recording/findingFields'
import { user } from '@/common/user'
import type { OwnRecords } from '../records/replies'
import type { FreeFollowUp, FreeRecord } from './ordinary'

const askFree = async (noweInfoId: number | string) =>
  (
    await ask<FreeRecord | null>('/partroInspection/generyDec', {
      query: { userId: user.id, noweInfoId },
      ...inDoubt,
    })
  )?.rows

/** The number under which an ordinary patrol is stored already. */
export async function findStored(finding: Finding): Promise<number | undefined> {
  const paths = mediaPaths(finding)
  if (!paths.length) return
  const reply = await ask<OwnRecords | null>('/SearchScreen/selectSearchScreenByUnitsId', {
    query: { userId: user.id, page: 1, pageSize: 20 },
    ok: 0,
    ...inDoubt,
  })
  const free = listIn(reply?.rows?.list).filter((row) => !Number(row.patrol_troubleshoot))
  // Colleagues who took the user along may have stored one since.
  for (const { id } of free.slice(0, 3)) {
    const stored = readFinding(await askFree(id))
    if (mediaPaths(stored).some((path) => paths.includes(path))) return id
  }
}

/** Whether a record has this follow-up already. */
export async function isFollowedUp(
  record: string,
  finding: Finding,
  { status, persons }: Pick<FreeFollowUp, 'status' | 'persons'>,
) {
  if (!mediaPaths(finding).length) return false
  return listIn((await askFree(record))?.list).some(
    (one) =>
      isStoredAs(readFinding(one), finding) &&
      Number(one.status || 0) === Number(status || 0) &&
      Number(one.persons) === Number(persons),
  )
}
