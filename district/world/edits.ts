// Edits of finished inspections: begun when the check list is opened again, ended or given up.
import type { World } from '../world'
import type { Finding, Inspection } from './inspections'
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
    findings: world.findings.filter((finding) => finding.inspection === inspection.id),
    traces: { transfers: [], messages: [], workItems: [] },
  })
}

/** Gives up an edit: what it has changed is again as before, and what others have reported since stays. */
export function undoEdit(world: World, inspection: Inspection) {
  const { id, before } = inspection
  if (!before) return
  delete inspection.before
  Object.assign(inspection, before.inspection)
  drop(world.findings, (finding) => finding.inspection === id)
  world.findings.push(...before.findings)
  world.transfers.push(...before.traces.transfers)
  world.messages.push(...before.traces.messages)
  world.workItems.push(...before.traces.workItems)
}

/** Changes a hazard for good, also where its inspector is about to edit it and may give that up. */
export function report({ inspections }: World, finding: Finding, change: (one: Finding) => void) {
  const edit = inspections.find(({ id }) => id === finding.inspection)?.before
  const before = edit?.findings.find(({ id }) => id === finding.id)
  for (const one of [finding, before]) if (one) change(one)
}
