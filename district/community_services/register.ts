// The register of a vote's owners, house by house.
import type { Register, RegisterEntry } from '../../src/community_services/register'
import { type Call, ok0, okNone, type Operations, refuse } from '../http/operations'
import { estatesOf, flatsOf } from '../world/estates'
import { ballotsOf } from './ballots'

/** The flats of a house; one without a voter is there all the same. */
function flatsIn({ world, number, text }: Call): RegisterEntry[] {
  const vote = world.votes.find(({ id }) => id === number('voteCheckBaseId'))
  const houses = estatesOf(world).find(({ id }) => id === vote?.estate)?.houses
  const house = houses?.find(({ unit }) => unit === text('building'))
  // An unknown vote leaves `houses` undefined and ends here too. The refusal is thrown, so both
  // operations below can use the result without a check.
  if (!vote || !house) throw refuse('投票或楼栋不存在')
  // Keyed by flat, so that the walk over the house decides the rows: a flat without a ballot keeps
  // its row, with `id` null and `modifyType` 0.
  const ballots = new Map(ballotsOf(world, vote).map((ballot) => [ballot.flat.id, ballot]))
  return flatsOf(world, house).map((flat) => {
    const ballot = ballots.get(flat.id)
    const { floor, room, name: property, phone } = flat
    const { id = null, corrected: modifyType = 0 } = ballot ?? {}
    return { id, voteCheckBaseId: vote.id, floor, room, property, phone, modifyType }
  })
}

export default {
  'vote/listVoteOwnerDetailUpdateByBuilding'(call) {
    const flats = flatsIn(call)
    // One inner list for each floor, in the order in which the floors first appear among the
    // flats.
    const floors = [...new Set(flats.map(({ floor }) => floor))]
    return okNone<Register>({
      unit: { mc: call.text('building') },
      list: floors.map((one) => flats.filter(({ floor }) => floor === one)),
    })
  },

  /** By a room like "3-2", or a part of the name. */
  'vote/selectByName'(call) {
    // All blanks go, so "3 - 2" finds floor 3, room 2. Flats without a ballot are left out by
    // their null `id`, and an empty search finds all the others.
    const searched = call.text('name').replace(/\s/g, '')
    const found = flatsIn(call).filter(
      ({ id, floor, room, property }) =>
        id && (`${floor}-${room}` === searched || property.includes(searched)),
    )
    return ok0<RegisterEntry[] | null>(found.length ? found : null)
  },
} satisfies Operations
