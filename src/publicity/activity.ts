// What the form of a publicity record holds, and what a save sends beside the finding.
import type { Fields } from '@/common/asking/ask'
import { newParty, writeParty, type Party, type PartyForm } from '@/common/choosing/party'
import type { Offer } from '@/common/choosing/people'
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
  const finding = stored?.NoweInfo?.[0]
  return {
    ...beginFinding(finding ?? null, '0"'),
    // A record that never had a recording stays without a length.
    ...(finding && !finding.contractime && { unspoken: '' }),
    theme: textOf(theme),
    audience: textOf(audience),
    // Its author may be among them, as one of the leaders whose duty it fulfils.
    party: stored ? partyOf({ ...stored, persons, username: undefined }) : newParty(),
    marks: readMarks(stored ?? {}),
    tasksFixed: !!taskName?.length,
  }
}

// --- Who took part ---

const withUnits = ({ lev, levs, fid }: Offer) =>
  lev === 1 || lev === 2 || (levs === 100 && (fid === 1 || (fid === 16113 && lev === 0)))

type RecordId = () => number | undefined

const either = (record: RecordId) => ({
  countsTyped: true,
  dropsNameless: true,
  peopleOf: record,
  tasksOf: record,
  registers: () => ({ patrolTroubleshootId: record(), type: 1 }),
})

export const ofNew = (record: RecordId): PartyForm => ({
  ...either(record),
  shows: (offer) => [
    offer.isxiaoqu === 0,
    withUnits(offer),
    offer.levs === 2 || offer.levs === 98,
    offer.isxiaoqu === 1,
  ],
  types: () => [false, true, true, true],
  typedFirst: true,
  experts: ['出动专家(人次):', '服务企业(家):'],
})

/** Whoever corrects a record may name others than whoever made it. */
export const ofChanged = (record: RecordId): PartyForm => ({
  ...either(record),
  shows: (offer) => [offer.isxiaoqu === 0, withUnits(offer), offer.lev === 2, offer.isxiaoqu === 1],
  types: ({ lev }) => [lev !== 0, lev === 1 || lev === 2, lev === 2, true],
})

export const writeActivity = ({ theme, audience, party, marks }: ActivityForm): Fields => ({
  ...marks,
  ...writeParty(party),
  theme,
  audience,
  userId: user.id,
})
