// What became of a hazard that was handed over, and whether it can still be taken back.
import { ask, inDoubt } from '@/common/asking/ask'
import { endRows } from '@/common/asking/endRows'
import { does } from '@/common/customs'
import { user } from '@/common/user'
import type { Transfer } from './keys'

export interface TransferRow extends Transfer {
  /** Kind and name of the inspected object. */
  archivesType?: string
  checkObjectName?: string
  username?: string
  dwName?: string
  addtime?: string
  /** 2 taken back, 3 refused. */
  handel?: number | null
  /** It can still be taken back; once it is rectified it can't. */
  recall?: boolean | number | null
}

/**
 * The numbers of the user's latest transfers of some hazards: a further one tells that it has arrived, though its
 * answer got lost. Nothing where nobody tells.
 */
export async function ownTransfers(hazards: unknown[]) {
  const rows = await endRows(50, (pageNum) =>
    ask<TransferRow[]>('/circulation/transferList', {
      query: { userId: user.id, pageNum, pageSize: 50 },
      ok: 0,
      ...inDoubt,
    }),
  )
  const ids = hazards.map(String)
  return rows
    ?.filter(({ noweInfoId }) => ids.includes(String(noweInfoId)))
    .map((row) => row.patrolCirculationRecordId)
}

const canBeTaken = ({ recall }: TransferRow) => recall === true || recall === 1
const isRectified = ({ recall }: TransferRow) => recall === false || recall === 0

/** Each for itself: a refused transfer may be rectified all the same. */
export const marksOf = (row: TransferRow) => [
  ...(row.handel === 2 && canBeTaken(row) ? ['已撤回'] : []),
  ...(isRectified(row) ? ['已整改'] : []),
  ...(row.handel === 3 ? ['已拒绝'] : []),
]

/** Only one edition takes transfers back. */
export const mayRecall = (row: TransferRow) =>
  does('recallsHazards') && canBeTaken(row) && ![2, 3].includes(row.handel ?? 0)
