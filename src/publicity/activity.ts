// What the form of a publicity record holds, and what a save sends beside the finding.
import type { Fields } from '@/common/asking/ask'
import { newParty, writeParty, type Party } from '@/common/choosing/party'
import type { Finding } from '@/common/recording/finding'
import { beginFinding } from '@/common/recording/findingFields'
import { user } from '@/common/user'
import { partyOf } from '@/patrol/free/ordinary'
import { readMarks, written, type Marks } from '@/patrol/records/inspection'
import type { PublicityRecord } from './replies'

export interface ActivityForm extends Finding {
  /** The record that a save has gone to: once more goes to the same. */
  id?: number
  theme: string
  audience: string
  party: Party
  marks: Marks
  /** Experts who were sent, and enterprises that they served. */
  experts?: number[]
  /** It served special tasks before, which can't be changed. */
  tasksFixed: boolean
}

const textOf = (text: string | null | undefined) => (written(text) ? text! : '')

export function beginActivity(stored: PublicityRecord | null): ActivityForm {
  const { theme, audience, participantNumber: persons, taskName } = stored ?? {}
  return {
    ...beginFinding(stored?.NoweInfo?.[0] ?? null, '0"'),
    theme: textOf(theme),
    audience: textOf(audience),
    party: stored ? partyOf({ ...stored, persons }) : newParty(),
    marks: readMarks(stored ?? {}),
    tasksFixed: !!taskName?.length,
  }
}

export const writeActivity = ({ theme, audience, party, marks }: ActivityForm): Fields => ({
  ...marks,
  ...writeParty(party),
  theme,
  audience,
  userId: user.id,
})
