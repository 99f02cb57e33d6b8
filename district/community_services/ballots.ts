// The owners of a vote, each with a ballot: whether it came back, how, and with which answers.
import type { VoteChoice, VoteOwner } from '../../src/community_services/votes'
import { refuse, type Call } from '../http/operations'
import { dice } from '../town/dice'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { readStamp, stamp } from '../world/clock'
import { estatesOf, flatsOf, type EstateFlat } from '../world/estates'
import { family } from '../world/family'
import type { Vote } from '../world/votes'

export interface Ballot {
  /** Number of the owner in the register of this vote. */
  id: number
  /** Name of the house that the flat is in. */
  building: string
  flat: EstateFlat
  /** It was handed to the owner. */
  given: boolean
  corrected: VoteOwner['modifyType']
  /** One for each question, in their order; none while it has not come back. */
  choices: VoteChoice[]
  time: string
  /** Photos of a vote on paper; an empty list waits for them. */
  papers?: string[]
  /** Photos and signatures by which the owner has confirmed it: one of each, unless something came twice. */
  photos: string[]
  signatures: string[]
}

/** More than half agree, some have no opinion. */
const leanings = [1, 1, 1, 1, 1, 2, 2, 3] as const

const hour = 3_600_000
/** Nobody votes at night. */
function awake(time: number) {
  const date = new Date(time)
  return stamp(date.getHours() < 8 ? new Date(time + 9 * hour) : date)
}

function handOut(world: World, vote: Vote): Ballot[] {
  const houses = estatesOf(world).find(({ id }) => id === vote.estate)?.houses ?? []
  const chance = dice(`ballots ${vote.title}`)
  const [start, end] = [readStamp(vote.start).getTime(), readStamp(vote.end).getTime()]
  const now = Date.now()
  const turnout = (0.72 * (Math.min(now, end) - start)) / (end - start)
  return houses
    .flatMap((house) => flatsOf(world, house).map((flat) => ({ building: house.unit, flat })))
    .filter(({ flat }) => flat.name)
    .map(({ building, flat }, place) => {
      const given = chance.chance(0.97)
      const voted = given && chance.chance(turnout)
      const onPaper = chance.chance(0.2)
      const photographed = now > end || chance.chance(0.9)
      const answer = () => (vote.kind === 3 ? 1 : chance.one(leanings))
      return {
        id: vote.id * 10_000 + place,
        building,
        flat,
        given,
        corrected: chance.one([0, 0, 0, 0, 1, 2]),
        choices: voted ? vote.questions.map(answer) : [],
        photos: [],
        signatures: [],
        time: voted ? awake(chance.between(start, Math.min(now, end) - 9 * hour)) : '',
        ...(voted &&
          onPaper && { papers: photographed ? [photoPath('hall', chance.whole(1, 9999))] : [] }),
      }
    })
}

const known = family(() => new Map<number, Ballot[]>())

/** The ballots of all owners, house by house; made when somebody first asks for them. */
export function ballotsOf(world: World, vote: Vote): Ballot[] {
  const ballots = known(world).get(vote.id) ?? handOut(world, vote)
  known(world).set(vote.id, ballots)
  return ballots
}

/** One of them, by its number. Nobody knows that before they have been asked for. */
export const ballotNumbered = (world: World, id: number | undefined) =>
  [...known(world).values()].flat().find((one) => one.id === id)

export const ownerOf = (vote: Vote, { id, building, flat, corrected }: Ballot): VoteOwner => ({
  id,
  voteCheckBaseId: vote.id,
  building,
  floor: flat.floor,
  room: flat.room,
  property: flat.name,
  phone: flat.phone,
  modifyType: corrected,
})

export function voteNamed({ world, number }: Call, parameter: string): Vote {
  const vote = world.votes.find(({ id }) => id === number(parameter))
  if (!vote) throw refuse('投票不存在或已删除')
  return vote
}
