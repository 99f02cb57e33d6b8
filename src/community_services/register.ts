// The register of a vote's owners, and what it says of a flat.
import type { VoteOwner } from './votes'

/** A flat in the register. */
export type RegisterEntry = Omit<VoteOwner, 'building'>

/** The flats of a house, line by line. */
export interface Register {
  /** The house. */
  unit?: { mc?: string | null } | null
  list?: RegisterEntry[][] | null
}

/** What is known of where a flat lies. */
export const placeOf = (
  { floor, room }: Partial<Pick<VoteOwner, 'floor' | 'room'>>,
  between = ' - ',
) => [floor, room].filter((part) => (part ?? '') !== '').join(between)
