// Hazards that go from one unit to another: with whom each is, who may see to it, who has to hear of it.
import type { World } from '../world'
import { stamp } from './clock'
import { report } from './edits'
import type { Finding, Traces, Transfer } from './inspections'
import { drop } from './lists'
import { addWorkItem, tell, type WorkItem } from './messages'
import type { Person } from './people'
import { mayEdit, oversees } from './rights'

/** Tells the unit that has to see to a hazard; whoever had to before has no work with it any more. */
export function announce(world: World, finding: Finding) {
  const { items, free } = world.inspections.find(({ id }) => id === finding.inspection)!
  const text = finding.text || items.find(({ id }) => id === finding.item)?.name || ''
  const isWork = ({ type, about }: WorkItem) => type === 2 && about === finding.id
  const responsible = world.people.filter((person) => oversees(world, person, finding.unit))
  drop(world.workItems, (one) => isWork(one) && !responsible.some(({ id }) => id === one.user))
  const busy = world.workItems.filter(isWork).map(({ user }) => user)
  for (const person of responsible) {
    if (person.unit !== finding.unit) continue
    if (mayEdit(person) && !busy.includes(person.id))
      addWorkItem(world, person.id, 2, `整改隐患：${text}`, finding.id, finding.deadline)
    // Its message would open an inspection.
    if (!free) tell(world, person.id, 1, '隐患待整改', text, finding.id)
  }
}

/** The only way to take hazards out. Their transfers go with them, and what people were told of both. */
export function dropHazards(world: World, isGone: (one: Finding) => boolean): Traces {
  const hazards = new Set(drop(world.findings, isGone).map(({ id }) => id))
  const transfers = drop(world.transfers, ({ finding }) => hazards.has(finding))
  const gone = new Set([...hazards, ...transfers.map(({ id }) => id)])
  const isAbout = ({ about = 0 }: { about?: number }) => gone.has(about)
  return {
    transfers,
    messages: drop(world.messages, isAbout),
    workItems: drop(world.workItems, isAbout),
  }
}

// --- Handing over ---

const isOpen = ({ state }: Transfer) => state === 'waiting' || state === 'received'

/** Where whoever received the hazard has sent it on to. */
const onward = ({ transfers }: World, { id, finding, to }: Transfer) =>
  transfers.filter(
    (one) => one.finding === finding && one.id > id && isOpen(one) && one.from.unit === to.unit,
  )
export const wentOn = (world: World, transfer: Transfer) => onward(world, transfer).length > 0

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

/** Ends a transfer: the hazard is again with whoever sent it, wherever it has gone since. */
export function takeBack(world: World, transfer: Transfer) {
  for (const next of onward(world, transfer)) takeBack(world, next)
  const finding = world.findings.find(({ id }) => id === transfer.finding)!
  const { state, from } = transfer
  transfer.state = 'recalled'
  if (state !== 'received') return
  report(world, finding, (one) => (one.unit = from.unit))
  announce(world, finding)
}

/** Sends a hazard to those whom its inspector has chosen since, and takes it back from whom an edit left out. */
export function follow(world: World, finding: Finding, sender: Person, before?: Finding) {
  const chosen = (one?: Finding) => (one?.disposition === 105 ? one.receivers : [])
  const without = (some: Receiver[], others: Receiver[]) =>
    some.filter((one) => !others.some((other) => isSame(one, other)))
  for (const gone of without(chosen(before), chosen(finding)))
    for (const one of world.transfers)
      if (one.finding === finding.id && isOpen(one) && isSame(one.to, gone)) takeBack(world, one)
  const { deadline = '' } = finding
  if (before && before.deadline !== finding.deadline)
    for (const one of world.transfers)
      if (one.finding === finding.id && isOpen(one) && one.from.user === sender.id)
        one.deadline = deadline
  const from = { unit: sender.unit, user: sender.id }
  handOver(world, finding, { from, to: without(chosen(finding), chosen(before)), deadline })
}

const isSame = (one: Receiver, other: Receiver) =>
  one.unit === other.unit && one.user === other.user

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

/** A transfer names a whole unit, or one person there; only who may edit can take a hazard over. */
export const isReceiver = (person: Person, { to }: Pick<Transfer, 'to'>) =>
  mayEdit(person) && person.unit === to.unit && (!to.user || person.id === to.user)

export const mayReceive = ({ people }: World, to: Receiver) =>
  people.some((person) => isReceiver(person, { to }))
