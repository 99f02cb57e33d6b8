// Owners' votes, counted and listed by unit, with their results.
import type {
  Announcement,
  OwnerAnswer,
  VoteChoice,
  VoteCount,
  VoteFigures,
  VoteRow,
} from '../../src/community_services/votes'
import { daysOf } from '../../src/common/words/period'
import { answer, ok0, paged, type Call, type Operations } from '../http/operations'
import { round } from '../town/plane'
import type { World } from '../world'
import { readStamp, stamp } from '../world/clock'
import { estatesIn, estatesOf, flatsOf } from '../world/estates'
import type { Person } from '../world/people'
import { workArea } from '../world/rights'
import { areasBelow, district } from '../world/units'
import { voteKinds, type Vote } from '../world/votes'
import { ballotsOf, ownerOf, voteNamed, type Ballot } from './ballots'

/** The votes that went on in a year or month, in an estate, a community or all of a street. */
function votesIn({ world, number }: Call, unit: number | undefined) {
  const [year = 0, month] = [number('year'), number('moth')]
  // Without a month the period is the whole year, and the 1 given for it is a mere filler.
  const [first, last] = daysOf({ kind: month ? 'month' : 'year', year, month: month ?? 1, day: 1 })
  const units = world.within(unit ?? 0)
  // A vote counts when it overlaps the period: one from 28 March to 5 April is found in both
  // months. Dates are compared as text, and the time is cut off first, since "2021-03-31 09:00"
  // would sort after "2021-03-31" and fall out of March. `unit` may also be the id of an estate,
  // as `unitsBelow` hands those out too.
  return world.votes
    .filter((one) => units.has(one.unit) || one.estate === unit)
    .filter(({ start, end }) => start.slice(0, 10) <= last && end.slice(0, 10) >= first)
    .sort((one, other) => (one.start < other.start ? 1 : -1))
}

/** The streets, communities or estates below somebody's unit; departments see to the whole district. */
function unitsBelow(world: World, person: Person): VoteCount[] {
  const area = workArea(world, person)
  const top = area.dwlxid === 1 ? district : area.id
  const below = areasBelow(world.units, top)
  // Where no areas lie below, the estates take their place, under the same two fields, so the
  // caller need not tell them apart.
  if (below.length) return below.map(({ id, jc: title }) => ({ id, title }))
  return estatesIn(world, 'xq', world.within(top)).map(({ id, name: title }) => ({ id, title }))
}

/**
 * 0 is not yet begun, 1 going on, 2 over. The moment of the start already counts as going on, the
 * moment of the end as over.
 */
const stateOf = ({ start, end }: Vote) => {
  const now = stamp()
  return now < start ? 0 : now < end ? 1 : 2
}

/**
 * An empty list of choices means that the owner has not voted; the results and the participation
 * are counted from the others.
 */
const isBack = ({ choices }: Ballot) => choices.length > 0
/**
 * Takes anything that carries a `flat`, so plain flats can be measured like ballots. Rounding to
 * two places removes the noise of adding fractions, and an empty list gives 0.
 */
const areaOf = (ballots: Pick<Ballot, 'flat'>[]) =>
  round(
    ballots.reduce((all, { flat }) => all + Number(flat.area), 0),
    2,
  )
/**
 * In percent with two places: 1 of 3 gives 33.33. A whole of 0 gives 0 instead of NaN.
 */
const share = (part: number, whole: number) => (whole ? round((part / whole) * 100, 2) : 0)

/** A question with the ballots that gave each answer. */
const resultsOf = (vote: Vote, ballots: Ballot[]) =>
  vote.questions.map((question, place) => {
    // Choices stand in the order of the vote's questions, so the place of a question finds its
    // answer. A ballot without an answer there falls into none of the three groups.
    const chose = (choice: VoteChoice) => ballots.filter(({ choices }) => choices[place] === choice)
    return { ...question, yes: chose(1), no: chose(2), abstained: chose(3) }
  })

const counters = { ballotCounter: '谢敏', mainBallotCounter: '罗建华' }
const scrutineers = { scrutineer: '唐静', mainScrutineer: '许文军' }

export default {
  'vote/selectVoteCount': (call) =>
    ok0<VoteCount[]>(
      unitsBelow(call.world, call.user).map((unit) => ({
        ...unit,
        count: votesIn(call, unit.id).length,
      })),
    ),

  'vote/selectVoteList'(call) {
    const { world, number } = call
    const estates = new Map(world.estates.map(({ id, name }) => [id, name]))
    const rows = votesIn(call, number('dwId')).map((vote): VoteRow => ({
      id: vote.id,
      name: voteKinds[vote.kind],
      title: vote.title,
      isOverTime: stateOf(vote),
      xqName: estates.get(vote.estate) ?? '',
      startTime: vote.start,
      endTime: vote.end,
    }))
    return ok0<VoteRow[]>(...paged(rows, number('page'), number('rows')))
  },

  'vote/getVoteCountInfo'(call) {
    const { world } = call
    const vote = voteNamed(call, 'voteBaseId')
    const community = world.unit(vote.unit)!
    const ballots = ballotsOf(world, vote)
    // Totals of the estate are taken from all ballots, turnout and results only from those that
    // came back. The time of publication is added only when the vote is over.
    const back = ballots.filter(isBack)
    return ok0<Announcement>({
      dwName: `${community.jc}居民委员会`,
      dwPhone: community.officeTel,
      countAuth: ballots.filter(({ given }) => given).length,
      voteCheckMainVo: {
        // The announcement adds that word to every name.
        unitName: world.estates.find(({ id }) => id === vote.estate)?.name.replace(/小区$/, ''),
        name: '业主大会',
        voteStartDate: vote.start,
        voteEndDate: vote.end,
        cause: vote.cause,
        streetName: world.unit(community.parent)?.jc,
      },
      voteCheckBase: {
        title: vote.title,
        voteTypeDictId: vote.kind,
        ...(stateOf(vote) === 2 && { resultPublicityGenerationTime: publishedAt(vote) }),
        ...counters,
        ...scrutineers,
      },
      residentialTotal: { area: areaOf(ballots), num: ballots.length },
      groupTotal: { num: ballots.length },
      voteTotalNumMap: { participationTicket: back.length, structure: areaOf(back) },
      voteResultList: resultsOf(vote, back).map(({ id, name, yes, no, abstained }) => ({
        id,
        name,
        countOne: yes.length,
        structure: areaOf(yes),
        countTwo: no.length,
        structureTwo: areaOf(no),
        countThree: abstained.length,
        structureThree: areaOf(abstained),
      })),
    })
  },

  'vote/selectVoteCountInfo'(call) {
    const { world } = call
    const vote = voteNamed(call, 'vbId')
    const ballots = ballotsOf(world, vote)
    const back = ballots.filter(isBack)
    const { length: participationTicket } = back
    const houses = estatesOf(world).find(({ id }) => id === vote.estate)?.houses ?? []
    // Flats of the whole estate, with or without a ballot; they are wrapped to suit `areaOf`.
    const homes = houses.flatMap((house) => flatsOf(world, house)).map((flat) => ({ flat }))
    // Has to start from `back`: `every` is true for an empty list, so ballots not returned would
    // count as agreeing to everything.
    const all = (choice: VoteChoice) =>
      back.filter(({ choices }) => choices.every((one) => one === choice)).length
    // One no makes the whole ballot a no, and a yes needs yes throughout, so the two cannot
    // overlap. What remains is `give`: of the ballots [1,1], [1,2] and [1,3] one falls to each.
    const [yes, noo] = [all(1), back.filter(({ choices }) => choices.includes(2)).length]
    return ok0<VoteFigures>({
      APA: {
        Number: homes.length,
        areaOfStructure: areaOf(homes),
      },
      voteTotalNumMap: {
        countUser: ballots.length,
        participationTicket,
        noParticipation: ballots.length - participationTicket,
      },
      queryVoteCountInfo: {
        participationTicket,
        yes,
        noo,
        give: participationTicket - yes - noo,
      },
      AvgMap: {
        participationTicket,
        countUserPercentage: `${share(participationTicket, ballots.length)}%`,
        structurePercentage: `${share(areaOf(back), areaOf(ballots))}%`,
      },
      CandidateVoteCondition: {
        maps: resultsOf(vote, back).map(({ id, name, yes }) => ({
          id,
          name,
          countOne: yes.length,
          votePercentag: share(yes.length, participationTicket),
          structure: areaOf(yes),
          structurePercentag: share(areaOf(yes), areaOf(back)),
        })),
      },
    })
  },

  'vote/selectVoteInfos'(call) {
    const { world, number, text } = call
    const vote = voteNamed(call, 'vbId')
    const wanted = number('checkType')
    // -1 when no question is named or the id is unknown; then the answers to all questions are
    // looked through.
    const question = vote.questions.findIndex(({ id }) => id === number('candidateId'))
    // As text, an empty `begin` sorts before any date and "9999" after those in use, so an open
    // end needs no case of its own.
    const [begin, end] = [text('begin'), text('end') || '9999']
    const rows = ballotsOf(world, vote).flatMap((ballot): OwnerAnswer[] => {
      const asked = question < 0 ? ballot.choices : [ballot.choices[question]]
      // The first fitting answer stands for the ballot, so an owner appears at most once. For the
      // choices [1,2] that is 2 when `checkType` is 2, and 1 when no type is given.
      const choice = asked.find((one) => one && (!wanted || one === wanted))
      // Name, phone and building match by a part. Floor and room have to match in full, so floor 1
      // does not bring up 11; the empty text in their lists lets a blank filter pass.
      const { building, floor, room, property, phone } = ownerOf(vote, ballot)
      const matches =
        property.includes(text('property').trim()) &&
        phone.includes(text('phone')) &&
        building.includes(text('unit').trim()) &&
        [floor, ''].map(String).includes(text('floor')) &&
        [room, ''].map(String).includes(text('room')) &&
        ballot.time.slice(0, 10) >= begin &&
        ballot.time.slice(0, 10) <= end
      // A ballot without a fitting answer is dropped even if the owner matches, which keeps the
      // total in step with the counted answers.
      return choice && matches
        ? [{ building, floor, room, property, phone, check_type: choice, vote_time: ballot.time }]
        : []
    })
    return answer(1)<OwnerAnswer[]>(...paged(rows, number('page'), number('rows')))
  },
} satisfies Operations

/** Counted over night, and announced in the morning. */
function publishedAt({ end }: Vote) {
  // `setDate` carries over the end of a month: a vote that ends on 30 April is announced on 1 May
  // at 9:30.
  const date = readStamp(end)
  date.setDate(date.getDate() + 1)
  date.setHours(9, 30, 0)
  return stamp(date)
}
