// Edits of finished inspections: begun when the check list is opened again, ended or given up.
import type { World } from '../world'
import type { Hazard, Inspection } from './inspections'
import { drop } from './lists'

/** What an edit may change beside the hazards. */
const edited = [
  'items',
  'people',
  'headCount',
  'tasks',
  'situation',
  'address',
  'experts',
  'summary',
] as const

export function beginEdit(world: World, inspection: Inspection) {
  inspection.before ??= structuredClone({
    inspection: Object.fromEntries(edited.map((field) => [field, inspection[field]])),
    hazards: world.hazards.filter((hazard) => hazard.inspection === inspection.id),
    traces: { transfers: [], messages: [], workItems: [] },
  })
}

/** Gives up an edit: what it has changed is again as before, and what others have reported since stays. */
export function undoEdit(world: World, inspection: Inspection) {
  const { id, before } = inspection
  if (!before) return
  delete inspection.before
  Object.assign(inspection, before.inspection)
  drop(world.hazards, (hazard) => hazard.inspection === id)
  world.hazards.push(...before.hazards)
  world.transfers.push(...before.traces.transfers)
  world.messages.push(...before.traces.messages)
  world.workItems.push(...before.traces.workItems)
}

/** Changes a hazard for good, also where its inspector is about to edit it and may give that up. */
export function report({ inspections }: World, hazard: Hazard, change: (one: Hazard) => void) {
  const edit = inspections.find(({ id }) => id === hazard.inspection)?.before
  const before = edit?.hazards.find(({ id }) => id === hazard.id)
  for (const one of [hazard, before]) if (one) change(one)
}
