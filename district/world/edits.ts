// Edits of finished inspections: begun when the check list is opened again, and ended as a patrol is.
import type { World } from '../world'
import type { Hazard, Inspection } from './inspections'

export function beginEdit(world: World, inspection: Inspection) {
  inspection.before ??= structuredClone(
    world.hazards.filter((hazard) => hazard.inspection === inspection.id),
  )
}

/** Changes a hazard for good, also where its inspector is about to edit it. */
export function report({ inspections }: World, hazard: Hazard, change: (one: Hazard) => void) {
  const edit = inspections.find(({ id }) => id === hazard.inspection)?.before
  const before = edit?.find(({ id }) => id === hazard.id)
  for (const one of [hazard, before]) if (one) change(one)
}
