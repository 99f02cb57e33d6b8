// Which figures a unit opens among those of patrols.
import { does } from '@/common/customs'
import type { PatrolLevel } from './keys'
import type { PatrolUnit } from './replies'

/** The figures of a unit, or the records of a person. */
export type Way = 'records' | { route: PatrolLevel; /** 2: only the unit's own staff. */ type?: 2 }

/** A row that stands for a unit without those below it. */
const isOwnLevel = ({ name }: PatrolUnit) => name.includes('本级')

/** With these rights every row is a person. */
const ofPeople = [3, 20, 21]

const ownLevel: Way = { route: '/index_thisLevels', type: 2 }

/** From the figures of the user's whole area; `right` tells how the user looks at them, and an unknown one leads nowhere. */
export function wayBelow(
  unit: PatrolUnit,
  { right, grouping, first }: { right: number; grouping?: number; first?: PatrolUnit },
): Way | undefined {
  if (grouping)
    return {
      route: does('groupsByStaff') ? '/index_thisLevels' : '/index_communityS',
    }
  if (right === 0) return { route: '/index_subordinates' }
  if (right !== 1 && right !== 2) return ofPeople.includes(right) ? 'records' : undefined
  if (isOwnLevel(unit)) return ownLevel
  const hasCommunities = right === 1 || first?.name.includes('街道')
  return { route: hasCommunities ? '/index_communityS' : '/index_thisLevels' }
}

/** From the figures of a street: to its own staff, or to a community. */
export const wayBelowStreet = (unit: PatrolUnit): Way =>
  isOwnLevel(unit) ? ownLevel : { route: '/index_communityS' }

/** From those of a community, where people stand beside the units. */
export const wayBelowCommunity = (unit: PatrolUnit): Way =>
  unit.turn === 3 ? 'records' : isOwnLevel(unit) ? ownLevel : { route: '/index_thisLevels' }
