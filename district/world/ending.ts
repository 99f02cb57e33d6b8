// The end of an inspection: from then on it counts, and whoever has to see to its hazards hears of them.
import type { Call } from '../http/operations'
import type { World } from '../world'
import { locate } from './archives'
import { stamp } from './clock'
import { hazardsOf } from './hazards'
import { newFinding, type Finding, type Inspection } from './inspections'
import { drop } from './lists'
import { carryOut } from './planWork'
import { announce, dropHazards, follow } from './transfers'

/** Ends an inspection, or an edit of one that had ended before. */
export function endInspection(world: World, inspection: Inspection) {
  const hazards = hazardsOf(world, inspection)
  const earlier = inspection.before?.findings ?? (inspection.finished ? hazards : [])
  delete inspection.before
  if (!inspection.finished) carryOut(world, inspection)
  inspection.finished ??= stamp()
  const inspector = world.people.find(({ id }) => id === inspection.user)!
  const own = world.unitOf(inspector)
  for (const finding of hazards) {
    const before = earlier.find(({ id }) => id === finding.id)
    // Streets, departments and what reports to them follow what they find, wherever that is.
    if ([1, 2].includes(own.lev) && !before) finding.unit = own.id
    if (finding.disposition === 101) finding.rectified ??= stamp()
    follow(world, finding, inspector, before)
    if (!finding.rectified && !before) announce(world, finding)
  }
}

/** What both ways of ending an ordinary patrol say about it and its object. */
export function noteEnding({ world, number, text }: Call, inspection: Inspection) {
  inspection.flood = number('isFx') === 1
  inspection.experts = number('expertServices') ?? 0
  const archive = world.archives.find(({ id }) => id === number('daId'))
  if (archive && text('jwd')) locate(archive, text('jwd'))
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
  const { id, items, before } = inspection
  if (finding) {
    dropHazards(world, (one) => one === finding)
    // An edit that is under way doesn't bring it back.
    for (const list of [items, before?.inspection.items ?? []])
      drop(list, (item) => item.id === finding.item)
    drop(before?.findings ?? [], (one) => one.id === finding.id)
    if (before?.findings.length || hazardsOf(world, inspection).length) return
  }
  drop(world.inspections, (one) => one === inspection)
  for (const { inspections } of world.plans) drop(inspections, (one) => one.id === id)
  for (const dispatch of drop(world.dispatches, (one) => one.inspection === id))
    drop(world.workItems, ({ about }) => about === dispatch.id)
}
