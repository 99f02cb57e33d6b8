// Who walks a patrol: the one who began it first, then the others.
import { listIn } from '@/common/asking/listIn'
import type { Id } from '@/common/store'
import type { PatrolStaff, Worker } from './replies'

export interface Member {
  userName: string
  /** 0 for the starter, whom the backend knows, and for anybody whose id it doesn't tell. */
  userid: Id
}

/** The staff as a patrol names it, with the ids of those who are found among the workers of the unit. */
export function readStaff([staff]: PatrolStaff[], workers: Worker[] = []): Member[] {
  const { addusername: starter, worker } = staff ?? {}
  if (!starter) return []
  const others = (worker ?? '').split(' ').filter((name) => name && name !== starter)
  const idOf = (name: string) =>
    workers.find(({ userName, IsChoese }) => IsChoese && userName === name)?.userid ?? 0
  return [
    { userName: starter, userid: 0 },
    ...others.map((userName) => ({ userName, userid: idOf(userName) })),
  ]
}

/** Whom the staff can be chosen from: the starter always walks along. */
export const candidates = ([starter]: Member[], workers: Worker[]) =>
  listIn(workers).filter(({ userName }) => userName !== starter?.userName)

/** The staff after a choice: the starter, whoever chose, and the chosen ones, each once. */
export function newStaff(starter: Member, me: Member, chosen: Member[]): Member[] {
  if (me.userName === starter.userName) return [starter, ...chosen]
  return [starter, me, ...chosen.filter(({ userid }) => String(userid) !== String(me.userid))]
}
