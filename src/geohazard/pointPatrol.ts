// The form of a point patrol: what it holds, and what it begins with.
import { newParty, type Party } from '@/common/choosing/party'
import type { Finding } from '@/common/recording/finding'
import { beginFinding } from '@/common/recording/findingFields'
import { partyOf, type FreeRecord } from '@/patrol/free/ordinary'
import type { Evidence } from '@/patrol/records/inspection'
import { pointFormMode, storedPointPatrol } from './keys'

/** A point patrol as its record has it. */
export interface StoredPointPatrol extends Pick<FreeRecord, 'person' | 'taskName'> {
  NoweInfo?: Evidence[] | null
  userName?: string | null
  participantNumber?: number | null
  /** Where it went: of slopes the first, of floods the second. */
  area?: string | null
  dutyLead?: string | null
}

export interface PointForm extends Finding {
  /** The area that was patrolled. */
  area: string
  party: Party
  /** It served special tasks before, which can't be changed. */
  tasksFixed: boolean
}

/** Of a new patrol nothing is fixed, though its tasks are stored before it is signed. */
const hadTasks = () =>
  pointFormMode.get() === 1 &&
  !!(storedPointPatrol.get() as StoredPointPatrol | undefined)?.taskName?.length

export function beginPointPatrol(
  stored: StoredPointPatrol | null,
  { ofSlope, area = '' }: { ofSlope: boolean; area?: string },
): PointForm {
  if (!stored) return { ...beginFinding(null, '0"'), area, party: newParty(), tasksFixed: false }
  return {
    ...beginFinding(stored.NoweInfo?.[0] ?? null, '0"'),
    area: (ofSlope ? stored.area : stored.dutyLead) ?? '',
    party: partyOf({ ...stored, username: stored.userName, persons: stored.participantNumber }),
    tasksFixed: hadTasks(),
  }
}
