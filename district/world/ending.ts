// The end of an inspection: from then on it counts, and whoever has to see to its hazards hears of them.
import type { Call } from '../http/operations'
import type { World } from '../world'
import { locate } from './archives'
import { stamp } from './clock'
import { hazardsOf } from './hazards'
import { newFinding, type Finding, type Inspection } from './inspections'
import { drop } from './lists'
import { carryOut } from './planWork'
import { announce, handOver } from './transfers'

/** Ends an inspection, or an edit of one that had ended before. */
export function endInspection(world: World, inspection: Inspection) {
  const hazards = hazardsOf(world, inspection)
  const known = (inspection.before?.findings ?? (inspection.finished ? hazards : [])).map(
    ({ id }) => id,
  )
  delete inspection.before
  if (!inspection.finished) carryOut(world, inspection)
  inspection.finished ??= stamp()
  const inspector = world.people.find(({ id }) => id === inspection.user)!
  const own = world.unitOf(inspector)
  for (const finding of hazards) {
    // Streets, departments and what reports to them follow what they find, wherever that is.
    if ([1, 2].includes(own.lev) && !known.includes(finding.id)) finding.unit = own.id
    if (finding.disposition === 101) finding.rectified ??= stamp()
    if (finding.disposition === 105) transfer(world, finding, inspection)
    if (!finding.rectified && !known.includes(finding.id)) announce(world, finding)
  }
}

/** What both ways of ending an ordinary patrol say about it and its object. */
export function noteEnding({ world, number, text }: Call, inspection: Inspection) {
  inspection.flood = number('isFx') === 1
  inspection.experts = number('expertServices') ?? 0
  const archive = world.archives.find(({ id }) => id === number('daId'))
  if (archive && text('jwd')) locate(archive, text('jwd'))
}

function transfer(world: World, finding: Finding, { user }: Inspection) {
  const sent = world.transfers.filter((one) => one.finding === finding.id)
  const sender = world.people.find(({ id }) => id === user)!
  const to = finding.receivers.filter(
    (receiver) =>
      !sent.some((one) => one.to.unit === receiver.unit && one.to.user === receiver.user),
  )
  const from = { unit: sender.unit, user }
  handOver(world, finding, { from, to, deadline: finding.deadline ?? '' })
}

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
  if (hazardsOf(world, inspection).length) return
  drop(world.inspections, (one) => one === inspection)
  for (const { inspections } of world.plans) drop(inspections, ({ id }) => id === inspection.id)
}
