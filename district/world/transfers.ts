// Hazards that go from one unit to another: with whom each is, who may see to it, who has to hear of it.
import type { World } from '../world'
import { stamp } from './clock'
import type { Finding, Transfer } from './inspections'
import { addWorkItem, tell } from './messages'
import type { Person } from './people'
import { oversees } from './rights'

/** Tells the unit that has to see to a hazard. */
export function announce(world: World, finding: Finding) {
  const { items, free } = world.inspections.find(({ id }) => id === finding.inspection)!
  const text = finding.text || items.find(({ id }) => id === finding.item)?.name || ''
  for (const { id: person, unit } of world.people) {
    if (unit !== finding.unit) continue
    addWorkItem(world, person, 2, `整改隐患：${text}`, finding.id, finding.deadline)
    // Its message would open an inspection.
    if (!free) tell(world, person, 1, '隐患待整改', text, finding.id)
  }
}

// --- Handing over ---

const isOpen = ({ state }: Transfer) => state === 'waiting' || state === 'received'

/** Whoever received the hazard has sent it on. */
export const wentOn = ({ transfers }: World, { id, finding, to }: Transfer) =>
  transfers.some(
    (one) => one.finding === finding && one.id > id && isOpen(one) && one.from.unit === to.unit,
  )

/** Where a hazard is now, or on its way to; nothing while nobody has handed it over. */
const holders = (world: World, finding: Finding) =>
  world.transfers.filter((one) => one.finding === finding.id && isOpen(one) && !wentOn(world, one))

/** Somebody else has it, or still has to answer: then nobody here can see to it. */
export function isElsewhere(world: World, person: Person, finding: Finding) {
  const found = holders(world, finding)
  const isHere = ({ state, to }: Transfer) =>
    state === 'received' && oversees(world, person, to.unit)
  return found.length > 0 && !found.some(isHere)
}

export const maySeeTo = (world: World, person: Person, finding: Finding) =>
  (oversees(world, person, finding.unit) || holders(world, finding).length > 0) &&
  !isElsewhere(world, person, finding)

type Receiver = Transfer['to']

const isTo = (receiver: Receiver) => (one: Transfer) =>
  one.to.unit === receiver.unit && one.to.user === receiver.user

/** Whether the same was asked before: its reply may have been lost. */
export const isSent = (world: World, finding: Finding, receivers: Receiver[], deadline: string) =>
  receivers.every((receiver) =>
    holders(world, finding).some((one) => isTo(receiver)(one) && one.deadline === deadline),
  )

export function handOver(
  world: World,
  finding: Finding,
  { from, to, deadline }: Pick<Transfer, 'from' | 'deadline'> & { to: Receiver[] },
) {
  const content = `接收流转隐患：${finding.text}`
  for (const receiver of to) {
    const id = world.newId()
    world.transfers.push({
      id,
      finding: finding.id,
      from,
      to: receiver,
      sent: stamp(),
      deadline,
      state: 'waiting',
    })
    for (const person of world.people)
      if (isReceiver(person, { to: receiver }))
        addWorkItem(world, person.id, 11, content, id, deadline || undefined)
  }
}

/** A transfer names a whole unit, or one person there. */
export const isReceiver = ({ id, unit }: Person, { to }: Pick<Transfer, 'to'>) =>
  to.user ? id === to.user : unit === to.unit
