// Hazards between units, as the requests of several phones: who can see to one, and what comes twice.
import { beforeEach, expect, test } from 'vitest'
import { ask, district } from '../testDistrict'
import { endInspection } from '../world/ending'
import { rectificationOf } from '../world/hazards'
import { newHazard, newInspection, type Hazard } from '../world/inspections'

/**
 * The helpers below read this when they are called, so a test may put another hazard here and go
 * on using them.
 */
let hazard: Hazard
// Looks for an open hazard of unit 111 that has never been handed over, so sent() starts out empty
// for it. The world has to contain one, or every helper fails on undefined.
beforeEach(() => {
  const { hazards, transfers, inspections } = district.world
  hazard = hazards.find(
    ({ id, unit, rectified, inspection }) =>
      unit === 111 &&
      !rectified &&
      inspections.some((one) => one.id === inspection && one.sort === 'object') &&
      !transfers.some((one) => one.hazard === id),
  )!
})

const person = (label: string) => district.world.person(label).id

/**
 * The day is left unpadded, so that the first test can see it stored as 2027-03-05. The empty
 * receiveUserId addresses a unit as a whole, not one person in it.
 */
const order = (label: string, ...units: number[]) => ({
  limitTime: '2027-3-5',
  noweInfoId: hazard.id,
  operatorId: String(person(label)),
  receiveList: units.map((receiveDwId) => ({ receiveDwId, receiveUserId: '' })),
})
/**
 * Gives just the code: 0 when the order went through, 500 when it was refused.
 */
const transfer = async (label: string, ...units: number[]) =>
  (await ask('/circulation/transfer', {}, { json: order(label, ...units) })).code
const sent = () => district.world.transfers.filter((one) => one.hazard === hazard.id)

/**
 * Takes the latest transfer to that unit, since the same hazard may have gone there more than
 * once. It fails if none was ever sent there.
 */
const answerFor = (label: string, unit: number) => ({
  userId: person(label),
  patrolCirculationRecordId: sent().findLast(({ to }) => to.unit === unit)!.id,
})
const receive = async (label: string, unit: number) =>
  (await ask('/circulation/receive', answerFor(label, unit), { json: {} })).code
const refuse = (label: string, unit: number) => ask('/circulation/refuseYh', answerFor(label, unit))

/** Who has to rectify the hazard. */
const busy = () =>
  district.world.workItems
    .filter(({ type, about }) => type === 2 && about === hazard.id)
    .map(({ user }) => user)

/** Whether the hazard is somebody else's for now. */
async function isElsewhere(label: string) {
  // The answer covers all hazards of this check item, so it is true as soon as one of them is
  // elsewhere for the person.
  const { inspection: patrolTroubleshoot, item: patrolTroubleshootInfoId } = hazard
  const query = { patrolTroubleshoot, patrolTroubleshootInfoId, userId: person(label) }
  return (await ask('/remediaHiddenDangers/dangerPointList', query)).rows.haveCirculationRecord
}

// Follows one hazard from unit 111 to 119 and on to 21, while 112 is asked at the same time, and
// then undoes the chain from its far end.
test('a hazard is with one unit after the other, and comes back when it is taken back', async () => {
  expect(await isElsewhere('community leader')).toBe(false)
  expect(await transfer('gas-station keeper', 119)).toBe(500)
  // Nobody there could take it.
  const toReader = { receiveDwId: 112, receiveUserId: person('reader without edit right') }
  // The later receiveList replaces the one that order() made, so only the reader is asked.
  const json = { ...order('community leader'), receiveList: [toReader] }
  expect((await ask('/circulation/transfer', {}, { json })).code).toBe(500)
  // One order goes to two units, and each of them answers for itself later on.
  expect(await transfer('community leader', 119, 112)).toBe(0)
  expect(await isElsewhere('community leader')).toBe(true)

  // Somebody to whom the transfer was not addressed cannot take it.
  expect(await receive('section inspector', 119)).toBe(500)
  expect(await receive('street section worker', 119)).toBe(0)
  // Taking the same transfer again succeeds and changes nothing.
  expect(await receive('street section worker', 119)).toBe(0)
  // Receiving has moved the hazard to 119, so the leader of 111 can no longer send it on. Before
  // that, the unit was still 111.
  expect(await transfer('community leader', 21)).toBe(500)
  expect(hazard).toMatchObject({ unit: 119, deadline: '2027-03-05' })
  expect(await isElsewhere('street section worker')).toBe(false)
  expect(await isElsewhere('street worker')).toBe(false)
  expect(await isElsewhere('community leader')).toBe(true)

  expect(await transfer('street section worker', 21)).toBe(0)
  expect(await isElsewhere('street section worker')).toBe(true)
  // The oldest transfer, the one to 119. It cannot be taken back while 119 has passed the hazard
  // on to 21.
  const [first] = sent()
  const recall = (label: string, id: number) =>
    ask(
      '/circulation/recall',
      { userId: person(label), patrolCirculationRecordId: id },
      { json: {} },
    )
  expect(await recall('community leader', first!.id)).toMatchObject({ msg: '对方已再次移交' })
  // Once the last link is undone, the first one can be recalled as well.
  expect(await recall('street section worker', sent().at(-1)!.id)).toMatchObject({ code: 0 })
  expect(await recall('community leader', first!.id)).toMatchObject({ code: 0 })
  expect(hazard.unit).toBe(111)
  // The other community has it still.
  expect(busy()).not.toContain(person('community leader'))
  // This was the last transfer still open, so the work now falls back to the sender.
  await refuse('Ostrin worker', 112)
  expect(busy()).toContain(person('community leader'))
  expect(busy()).not.toContain(person('street section worker'))
})

// Here the transfers come from ending a patrol, not from an order, and the sender must hear
// nothing until both units have refused.
test('whoever hands a hazard over at the end of a patrol hears of it once it comes back', async () => {
  const { world } = district
  const { id: user, unit } = world.person('community leader')
  const at = { name: '新店', address: '', position: '', unit, user }
  const item = { id: world.newId(), standard: 0, name: '通道是否畅通', answer: 1 } as const
  const patrol = newInspection(world.newId, { ...at, items: [item] })
  const receivers = [{ unit: 119 }, { unit: 112 }]
  // Replaces the hazard that beforeEach chose, so that busy() and refuse() work on this one.
  hazard = newHazard(world.newId, patrol, { item: item.id, disposition: 105, receivers })
  world.inspections.push(patrol)
  world.hazards.push(hazard)
  endInspection(world, patrol)
  const told = () =>
    world.messages
      .filter(({ about, to }) => about === hazard.id && to === user)
      .map(({ content }) => content)
  const state = () => rectificationOf(world, hazard)
  // Nothing for the sender to do and no message as long as another unit may still take it.
  expect([busy(), told(), state()]).toEqual([[], [], 7])

  // One refusal changes nothing, because 112 has not answered yet.
  await refuse('street section worker', 119)
  expect([busy(), told(), state()]).toEqual([[], [], 7])
  await refuse('Ostrin worker', 112)
  // Nobody has typed or ticked anything: it goes by its check item.
  expect([busy().includes(user), told(), state()]).toEqual([true, ['通道是否畅通'], 4])
})

test('what is sent twice is stored twice', async () => {
  // Nothing is merged: the hazard stays with 111 until it is received, so the second order is as
  // valid as the first and adds its own transfer.
  const before = sent().length
  expect(await transfer('community leader', 119)).toBe(0)
  expect(await transfer('community leader', 119)).toBe(0)
  expect(sent()).toHaveLength(before + 2)
})

test('a hazard is sent down to the unit that was chosen', async () => {
  // The names of the follow-up kinds that this person is offered.
  const kinds = async (label: string) =>
    (await ask('/partroInspection/selectDangerType', { type: 1, userId: person(label) })).rows.map(
      ({ name }: { name: string }) => name,
    )
  // Sending down is offered to the street worker but not to the community leader.
  expect(await kinds('street worker')).toContain('下发')
  expect(await kinds('community leader')).not.toContain('下发')
  const query = { userId: person('street worker'), noweInfoid: hazard.id, yhlb: 104, jsdwid: 112 }
  // A picture has to come along, as a follow-up without photo or video is refused. Its caption is
  // expected back as the remark of the photo.
  const more = { title: '请河湾社区处理', imgurl: '/a.png', imgtext: '门口' }
  expect(await ask('/partroInspection/addHazard', { ...query, ...more })).toMatchObject({
    code: 200,
  })
  // The array has to match in length too, so exactly one follow-up was added.
  expect(hazard).toMatchObject({ unit: 112, followUps: [{ photos: [{ remark: '门口' }] }] })
})

test('whoever gets a hazard from a department that had received it can see to it', async () => {
  expect(await transfer('community leader', 21)).toBe(0)
  // Receiving comes first, since it is what makes 21 the unit of the hazard and lets its inspector
  // follow it up.
  expect(await receive('department inspector', 21)).toBe(0)
  const userId = person('department inspector')
  const down = { userId, noweInfoid: hazard.id, yhlb: 104, jsdwid: 112, imgurl: '/a.png' }
  expect(await ask('/partroInspection/addHazard', down)).toMatchObject({ code: 200 })
  expect(busy()).toContain(person('Ostrin worker'))
  expect(await isElsewhere('Ostrin worker')).toBe(false)
  // For the first sender it stays elsewhere, although it went on by a follow-up and not by a
  // second transfer.
  expect(await isElsewhere('community leader')).toBe(true)
})
