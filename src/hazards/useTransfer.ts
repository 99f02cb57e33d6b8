// One hazard as its transfer shows it, to whoever sent it and to whoever is to take it over.
import { ask, inDoubt, type AskOptions } from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
import { back, useEntry } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { useLoaded } from '@/common/showing/useLoaded'
import type { Evidence } from '@/patrol/records/inspection'
import { shownHazard, shownTransfer } from './keys'

type Time = number | string | null

export interface TransferDetail {
  patrolTroubleshoot?: {
    unitsName?: string | null
    address?: string | null
    streetName?: string | null
    communityName?: string | null
    person?: string | null
    participantNumber?: number | null
    addtime?: Time
  } | null
  /** Older clients stored "null" where nobody chose one; so does `userInfo`. */
  dangerCategory?: { value?: string } | 'null' | null
  dangerCategoryName?: string | null
  patrolTroubleshootInfo?: { selectOptionContent?: string | null } | null
  noweInfo?:
    (Evidence & { id?: number; patrolTroubleshoot?: number; rectificationTime?: Time }) | null
  /** Who is to take it over: a unit, and perhaps somebody there. */
  userInfo?:
    | { mc?: string; id?: number; username?: string | null; userid?: number | string | null }
    | 'null'
    | null
  patrolCirculationRecord?: { id?: number; limietTime?: Time } | null
  /** 1 and 2: it was answered. */
  status?: number | string
}

export const receiverOf = ({ userInfo }: TransferDetail) =>
  userInfo && userInfo !== 'null' ? userInfo : undefined

export function useTransfer(side: string | number, loaded?: (detail: TransferDetail) => void) {
  // By the time that an answer got lost, another transfer may be open.
  const { noweInfoId, patrolCirculationRecordId } = shownTransfer.get() ?? {}
  async function askDetail(options: AskOptions) {
    if (!patrolCirculationRecordId) return
    const query = { noweInfoId, patrolCirculationRecordId, type: side }
    const path = '/circulation/dangerDetail'
    return (await ask<TransferDetail | null>(path, { query, ok: 0, ...options }))?.rows
  }
  // It may have been withdrawn meanwhile.
  const [detail, failed, load] = useLoaded(async () => {
    const found = await askDetail({ latest: 'transfer' })
    if (found) loaded?.(found)
    return found
  })
  /** Whether its receiver has answered so by now; nothing where nobody tells. */
  async function isNow(status: number) {
    const found = await askDetail(inDoubt)
    return found && found.status === status
  }
  useEntry({ leave: () => shownHazard.from.drop() })

  /** Sends what the user has decided. */
  const decide = (path: string, options: AskOptions) => submit(path, options)
  /** Then there is nothing more to do here. */
  function leave() {
    shownTransfer.drop()
    void notice('操作成功！')
    back()
  }

  return { detail, failed, load, isNow, decide, leave }
}
