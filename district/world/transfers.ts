// Hazards that go from one unit to another: with whom each is, who may see to it, who has to hear of it.
import type { World } from '../world'
import { stamp } from './clock'
import { report } from './edits'
import { titleOf } from './hazards'
import type { Hazard, Transfer } from './inspections'
import { drop } from './lists'
import { addWorkItem, tell, type WorkItem } from './messages'
import { headline } from './news'
import type { Person } from './people'
import { mayEdit, oversees } from './rights'

/**
 * Tells the unit that has to see to a hazard, unless it is on its way to another one; whoever had to before
 * has no work with it any more.
 */
export function announce(world: World, hazard: Hazard) {
  const inspection = inspectionOf(world, hazard)
  const title = titleOf(inspection, hazard)
  const isWork = ({ type, about }: WorkItem) => type === 2 && about === hazard.id
  const responsible = world.people.filter((person) => oversees(world, person, hazard.unit))
  drop(world.workItems, (one) => isWork(one) && !responsible.some(({ id }) => id === one.user))
  if (hazard.rectified || isOnItsWay(world, hazard)) return
  const busy = world.workItems.filter(isWork).map(({ user }) => user)
  for (const person of responsible) {
    if (person.unit !== hazard.unit) continue
    if (mayEdit(person) && !busy.includes(person.id))
      addWorkItem(world, person.id, 2, `整改隐患：${headline(title)}`, hazard.id, hazard.deadline)
    // Its message would open an inspection.
    if (!inspection.free) tell(world, person.id, 1, '隐患待整改', title, hazard.id)
  }
}

const inspectionOf = ({ inspections }: World, hazard: Hazard) =>
  inspections.find(({ id }) => id === hazard.inspection)!

/** The only way to take hazards out. Their transfers go with them, and what people were told of both. */
export function dropHazards(world: World, isGone: (one: Hazard) => boolean) {
  const hazards = new Set(drop(world.hazards, isGone).map(({ id }) => id))
  const transfers = drop(world.transfers, ({ hazard }) => hazards.has(hazard))
  const gone = new Set([...hazards, ...transfers.map(({ id }) => id)])
  const isAbout = ({ about = 0 }: { about?: number }) => gone.has(about)
  drop(world.messages, isAbout)
  drop(world.workItems, isAbout)
}

// --- Handing over ---

type Transfers = Pick<World, 'transfers'>

const isOpen = ({ state }: Transfer) => state === 'waiting' || state === 'received'

/** Where whoever received the hazard has sent it on to. */
const onward = ({ transfers }: Transfers, { id, hazard, to }: Transfer) =>
  transfers.filter(
    (one) => one.hazard === hazard && one.id > id && isOpen(one) && one.from.unit === to.unit,
  )
export const wentOn = (world: Transfers, transfer: Transfer) => onward(world, transfer).length > 0

/** Where a hazard is now, or on its way to; nothing while nobody has handed it over. */
const holders = (world: Transfers, hazard: Hazard) =>
  world.transfers.filter((one) => one.hazard === hazard.id && isOpen(one) && !wentOn(world, one))

/** It was handed over, and nobody has taken it on yet. */
export function isOnItsWay(world: Transfers, hazard: Hazard) {
  const found = holders(world, hazard)
  return found.length > 0 && found.every(({ state }) => state === 'waiting')
}

/** Somebody else has it, or still has to answer: then nobody here can see to it. Whoever has it may send it down. */
export function isElsewhere(world: World, person: Person, hazard: Hazard) {
  const found = holders(world, hazard)
  const isHere = ({ state, to }: Transfer) =>
    state === 'received' && [to.unit, hazard.unit].some((unit) => oversees(world, person, unit))
  return found.length > 0 && !found.some(isHere)
}

export const maySeeTo = (world: World, person: Person, hazard: Hazard) =>
  (oversees(world, person, hazard.unit) || holders(world, hazard).length > 0) &&
  !isElsewhere(world, person, hazard)

type Receiver = Transfer['to']

/** Ends a transfer: the hazard is again with whoever sent it, wherever it has gone since. */
export function takeBack(
  world: World,
  transfer: Transfer,
  end: 'recalled' | 'refused' = 'recalled',
) {
  for (const next of onward(world, transfer)) takeBack(world, next)
  const hazard = world.hazards.find(({ id }) => id === transfer.hazard)!
  const { state, from } = transfer
  transfer.state = end
  // Of several who have taken it on the others keep it.
  const keeper = holders(world, hazard).find((one) => one.state === 'received')?.to ?? from
  if (state === 'received') report(world, hazard, (one) => (one.unit = keeper.unit))
  if (state === 'received' || hazard.unit === from.unit) announce(world, hazard)
}

/** Sends a hazard to those whom its inspector has chosen since, and takes it back from whom an edit left out. */
export function follow(world: World, hazard: Hazard, sender: Person, before?: Hazard) {
  const chosen = (one?: Hazard) => (one?.disposition === 105 ? one.receivers : [])
  const without = (some: Receiver[], others: Receiver[]) =>
    some.filter((one) => !others.some((other) => isSame(one, other)))
  const { deadline = '' } = hazard
  const from = { unit: sender.unit, user: sender.id }
  handOver(world, hazard, { from, to: without(chosen(hazard), chosen(before)), deadline })
  for (const gone of without(chosen(before), chosen(hazard)))
    for (const one of world.transfers)
      if (one.hazard === hazard.id && isOpen(one) && isSame(one.to, gone)) takeBack(world, one)
  if (before && before.deadline !== hazard.deadline)
    for (const one of world.transfers)
      if (one.hazard === hazard.id && isOpen(one) && one.from.user === sender.id)
        one.deadline = deadline
}

const isSame = (one: Receiver, other: Receiver) =>
  one.unit === other.unit && one.user === other.user

export function handOver(
  world: World,
  hazard: Hazard,
  { from, to, deadline }: Pick<Transfer, 'from' | 'deadline'> & { to: Receiver[] },
) {
  const content = `接收流转隐患：${headline(titleOf(inspectionOf(world, hazard), hazard))}`
  for (const receiver of to) {
    const id = world.newId()
    world.transfers.push({
      id,
      hazard: hazard.id,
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

/** A transfer names a whole unit, or one person there; only who may edit can take a hazard over. */
export const isReceiver = (person: Person, { to }: Pick<Transfer, 'to'>) =>
  mayEdit(person) && person.unit === to.unit && (!to.user || person.id === to.user)

export const mayReceive = ({ people }: World, to: Receiver) =>
  people.some((person) => isReceiver(person, { to }))
