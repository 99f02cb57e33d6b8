// Saves that arrived although their answer did not: the user's own, that were not there before and hold just this.
import { ask, inDoubt } from '@/common/asking/ask'
import { endRows } from '@/common/asking/endRows'
import { listIn } from '@/common/asking/listIn'
import { newSince, type Known } from '@/common/asking/newSince'
import type { Finding } from '@/common/recording/finding'
import { isStoredAs, readFinding } from '@/common/recording/findingFields'
import { isId, saved, type Id } from '@/common/store'
import { user } from '@/common/user'
import { readDate } from '@/common/words/dates'
import type { OwnRecords } from '../records/replies'
import type { FreeFollowUp, FreeForm, FreeRecord } from './ordinary'

const askFree = async (noweInfoId: number | string) =>
  (
    await ask<FreeRecord | null>('/partroInspection/generyDec', {
      query: { userId: user.id, noweInfoId },
      ...inDoubt,
    })
  )?.rows

/** The numbers of the user's latest ordinary patrols; nothing where nobody tells. */
export async function latestFree() {
  const rows = await endRows(20, async (page) => {
    const reply = await ask<OwnRecords | null>('/SearchScreen/selectSearchScreenByUnitsId', {
      query: { userId: user.id, page, pageSize: 20 },
      ok: 0,
      ...inDoubt,
    })
    return reply && { rows: reply.rows?.list, total: reply.rows?.total }
  })
  const free = rows?.filter((row) => !isId(row.patrol_troubleshoot))
  const timeOf = ({ addtime }: NonNullable<typeof free>[number]) => +readDate(addtime ?? '') || 0
  return free?.sort((one, other) => timeOf(other) - timeOf(one)).map(({ id }) => id)
}

/** Patrols that belong to a form by now: none of them is what another one has sent. */
const own = saved.list<Id>('ownPatrols')
export const noteOwn = ({ id }: FreeForm) => own.set([...new Set(own.get()).add(id)].slice(-20))

/** The number under which an ordinary patrol is stored already; nothing where nobody can tell. */
export async function findStored(sent: FreeForm, known?: Known) {
  const latest = await latestFree()
  if (!latest) return
  const others = newSince([...(known ?? []), ...(own.get() ?? [])], latest, (id) => id)
  for (const id of others.slice(0, 5)) {
    const stored = await askFree(id)
    if (!stored) return
    // Colleagues who took the user along may have stored one since.
    const isOwn = (stored.username ?? user.name) === user.name
    const isAlike = String(stored.typeAId) === String(sent.category)
    if (isOwn && isAlike && isStoredAs(readFinding(stored), sent)) return { id }
  }
  return false
}

/** The follow-ups that a record has got; nothing where nobody tells. */
const followUpsOf = async (record: string) => {
  const stored = await askFree(record)
  return stored && listIn(stored.list)
}
export const knownFollowUps = async (record: string) =>
  (await followUpsOf(record))?.map(({ addtime }) => addtime ?? '')

/** Whether a record has this follow-up already. */
export async function isFollowedUp(
  record: string,
  finding: Finding,
  { status, persons }: Pick<FreeFollowUp, 'status' | 'persons'>,
  known?: Known,
) {
  const all = await followUpsOf(record)
  return (
    all &&
    newSince(known, all, ({ addtime }) => addtime).some(
      (one) =>
        isStoredAs(readFinding(one), finding) &&
        one.username === user.name &&
        Number(one.status || 0) === Number(status || 0) &&
        Number(one.persons) === Number(persons),
    )
  )
}
