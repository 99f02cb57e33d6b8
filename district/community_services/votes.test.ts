// What is counted of votes is as long as the lists behind it.
import { expect, test } from 'vitest'
import type { Announcement, VoteCount } from '../../src/community_services/votes'
import { ask, district } from '../testDistrict'
import { day } from '../world/clock'

const year = day(0).slice(0, 4)

test.each(['district leader', 'community leader', 'estate manager'])(
  'a %s finds as many votes of each unit as are counted',
  async (label) => {
    const { id } = district.world.person(label)
    const { rows } = await ask<VoteCount[]>('/vote/selectVoteCount', { userId: id, year })
    // Without this the test would pass on counts that are all zero and prove nothing.
    expect(rows.some(({ count }) => count)).toBe(true)
    for (const { id: unit, count } of rows) {
      // The total is compared, not the number of rows, so a unit with more than 50 votes still
      // fits. The month is left blank because the count was asked for the whole year.
      const query = { dwId: unit, year, moth: '', page: 1, rows: 50 }
      expect((await ask('/vote/selectVoteList', query)).total).toBe(count)
    }
  },
)

test('every answer that is announced has its owner in the list', async () => {
  const [{ id } = { id: 0 }] = district.world.votes
  const { rows } = await ask<Announcement>('/vote/getVoteCountInfo', { voteBaseId: id })
  const list = async (filter = {}) =>
    (await ask('/vote/selectVoteInfos', { vbId: id, page: 1, rows: 50, ...filter })).total
  // Without a filter each ballot with an answer gives one row, however many questions it answers.
  expect(await list()).toBe(rows.voteTotalNumMap!.participationTicket)
  for (const question of rows.voteResultList!) {
    const counts = [question.countOne, question.countTwo, question.countThree]
    // Places count from 0, while `checkType` counts from 1: yes, no, abstained.
    for (const [place, count] of counts.entries())
      expect(await list({ candidateId: question.id, checkType: place + 1 })).toBe(count)
  }
})
