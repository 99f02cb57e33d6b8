// The end of an inspection: from then on it counts, and whoever has to see to its hazards hears of them.
import type { Call } from '../http/controller'
import type { World } from '../world'
import { locate } from './archives'
import { day, stamp } from './clock'
import { hazardsOf } from './hazards'
import { newFinding, type Finding, type Inspection } from './inspections'
import { drop } from './lists'

/** Ends an inspection, or an edit of one that had ended before. */
export function endInspection(world: World, inspection: Inspection) {
  const hazards = hazardsOf(world, inspection)
  const known = (inspection.before?.findings ?? (inspection.finished ? hazards : [])).map(
    ({ id }) => id,
  )
  delete inspection.before
  inspection.finished ??= stamp()
  for (const finding of hazards) {
    if (finding.disposition === 101) finding.rectified ??= stamp()
    if (finding.disposition === 105) transfer(world, finding, inspection)
    if (!finding.rectified && !known.includes(finding.id)) announce(world, finding, inspection)
  }
}

/** What both ways of ending an ordinary patrol say about it and its object. */
export function noteEnding({ world, number, text }: Call, inspection: Inspection) {
  inspection.flood = number('isFx') === 1
  inspection.experts = number('expertServices') ?? 0
  const archive = world.archives.find(({ id }) => id === number('daId'))
  if (archive && text('jwd')) locate(archive, text('jwd'))
}

export function announce(world: World, finding: Finding, { items, free }: Inspection) {
  const text = finding.text || items.find(({ id }) => id === finding.item)?.name || ''
  for (const { id: person, unit } of world.people) {
    if (unit !== finding.unit) continue
    tell(world, person, 2, `整改隐患：${text}`, finding.id, finding.deadline)
    // Its message would open an inspection.
    if (free) continue
    world.messages.push({
      id: world.newId(),
      to: person,
      type: 1,
      title: '隐患待整改',
      content: text,
      time: stamp(),
      read: false,
      about: finding.id,
    })
  }
}

function transfer(world: World, finding: Finding, { user }: Inspection) {
  const sent = world.transfers.filter((one) => one.finding === finding.id)
  const sender = world.people.find(({ id }) => id === user)!
  for (const to of finding.receivers) {
    if (sent.some((one) => one.to.unit === to.unit && one.to.user === to.user)) continue
    const id = world.newId()
    world.transfers.push({
      id,
      finding: finding.id,
      from: { unit: sender.unit, user },
      to,
      sent: stamp(),
      deadline: finding.deadline ?? '',
      state: 'waiting',
    })
    for (const person of world.people)
      if (to.user ? person.id === to.user : person.unit === to.unit)
        tell(world, person.id, 11, `接收流转隐患：${finding.text}`, id, finding.deadline)
  }
}

const tell = (
  world: World,
  user: number,
  type: 2 | 11,
  content: string,
  about: number,
  due = day(0),
) => world.workItems.push({ id: world.newId(), user, type, content, due, done: false, about })

/** An equipment patrol asks for no disposition: what nobody has settled is to be rectified. */
export function settleAll(world: World, inspection: Inspection) {
  const hazards = hazardsOf(world, inspection)
  for (const { id: item, answer } of inspection.items)
    if (answer === 1 && !hazards.some((finding) => finding.item === item))
      world.findings.push(newFinding(world.newId, inspection, { item }))
  for (const finding of hazardsOf(world, inspection)) finding.disposition ??= 100
}

/** Deletes a hazard with its check item; without any left the inspection goes too. */
export function deleteRecord(world: World, inspection: Inspection, finding?: Finding) {
  delete inspection.before
  if (finding) {
    drop(world.findings, (one) => one === finding)
    drop(inspection.items, ({ id }) => id === finding.item)
    const transfers = world.transfers.filter((one) => one.finding === finding.id)
    const gone = [finding.id, ...transfers.map(({ id }) => id)]
    const isAbout = ({ about }: { about?: number }) => gone.includes(about!)
    drop(world.transfers, (one) => transfers.includes(one))
    drop(world.messages, isAbout)
    drop(world.workItems, isAbout)
  }
  if (!hazardsOf(world, inspection).length) drop(world.inspections, (one) => one === inspection)
}
