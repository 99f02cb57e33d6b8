// The end of an inspection: from then on it counts, and whoever has to see to its hazards hears of them.
import type { Call } from '../http/operations'
import type { World } from '../world'
import { locate } from './archives'
import { stamp } from './clock'
import { hazardsOf } from './hazards'
import { newHazard, type Hazard, type Inspection } from './inspections'
import { drop } from './lists'
import { carryOut } from './planWork'
import { announce, dropHazards, follow } from './transfers'

/** Ends an inspection, or an edit of one that had ended before. */
export function endInspection(world: World, inspection: Inspection) {
  const hazards = hazardsOf(world, inspection)
  const earlier = inspection.before ?? (inspection.finished ? hazards : [])
  delete inspection.before
  if (!inspection.finished) carryOut(world, inspection)
  inspection.finished ??= stamp()
  const inspector = world.people.find(({ id }) => id === inspection.user)!
  const own = world.unitOf(inspector)
  for (const hazard of hazards) {
    const before = earlier.find(({ id }) => id === hazard.id)
    // Streets, departments and what reports to them follow what they find, wherever that is.
    if ([1, 2].includes(own.lev) && !before) hazard.unit = own.id
    if (hazard.disposition === 101) hazard.rectified ??= stamp()
    follow(world, hazard, inspector, before)
    if (!before) announce(world, hazard)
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
    if (answer === 1 && !hazards.some((hazard) => hazard.item === item))
      world.hazards.push(newHazard(world.newId, inspection, { item }))
  for (const hazard of hazardsOf(world, inspection)) hazard.disposition ??= 100
}

/** Deletes a hazard with its check item; without any left the inspection goes too. */
export function deleteRecord(world: World, inspection: Inspection, hazard?: Hazard) {
  const { id, items, before } = inspection
  if (hazard) {
    dropHazards(world, (one) => one === hazard)
    drop(items, (item) => item.id === hazard.item)
    drop(before ?? [], (one) => one.id === hazard.id)
    if (hazardsOf(world, inspection).length) return
  }
  drop(world.inspections, (one) => one === inspection)
  for (const { inspections } of world.plans) drop(inspections, (one) => one.id === id)
  for (const dispatch of drop(world.dispatches, (one) => one.inspection === id))
    drop(world.workItems, ({ about }) => about === dispatch.id)
}
