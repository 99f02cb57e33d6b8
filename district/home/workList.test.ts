// What the work list ticks: the work itself tells it, whoever has done it.
import { expect, test } from 'vitest'
import { ask, district } from '../testDistrict'
import { day, stamp } from '../world/clock'

/**
 * Asks for the work list a month ahead and reads whether one entry is ticked. Both tests change
 * records in the shared district and ask again, so each answer shows the work as it stands at that
 * moment; no work item is ticked by hand. The entry has to be on the list, since a missing one
 * throws instead of counting as open.
 */
const isTicked = async (label: string, work: string) => {
  const query = { userId: district.world.person(label).id, type: 2 }
  const { rows } = await ask<{ content: string; status: number }[]>('/taskList/get', query)
  return rows.find(({ content }) => content.startsWith(work))!.status === 1
}

test('the patrol of the day is done once the user has finished one', async () => {
  const { inspections, person } = district.world
  const { id: user } = person('grid worker')
  const [patrol] = inspections.filter((one) => one.sort === 'object')
  expect(await isTicked('grid worker', '完成今日巡查')).toBe(false)
  for (const [finished, done] of [
    [`${day(-1)} 10:00:00`, false],
    [undefined, false],
    [stamp(), true],
  ] as const) {
    Object.assign(patrol!, { user, finished })
    // The time stands on both sides so that a failure shows which case broke.
    expect([finished, await isTicked('grid worker', '完成今日巡查')]).toEqual([finished, done])
  }
})

test('a plan for several months is done for this one; the papers of a vote once they are there', async () => {
  const { plans, votes, workItems, person } = district.world
  const { id: user } = person('community leader')
  const mine = (type: number) => workItems.find((one) => one.user === user && one.type === type)!
  const plan = plans.find(({ id }) => id === mine(4).about)!
  const { content } = mine(4)
  // The second month stays without an inspection, which proves that the first one alone decides.
  plan.months.push(plan.months[0]! + 1)
  expect(await isTicked('community leader', content)).toBe(false)
  plan.inspections.push({ month: plan.months[0]!, id: 1 })
  expect(await isTicked('community leader', content)).toBe(true)

  expect(await isTicked('community leader', '上传附件')).toBe(false)
  votes.find(({ id }) => id === mine(8).about)!.attachments.push('/a.png')
  expect(await isTicked('community leader', '上传附件')).toBe(true)
})
