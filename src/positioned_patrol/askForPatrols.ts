// Asks which patrols of a unit to list, and remembers it for the list.
import { waitFor } from '@/common/asking/waitFor'
import { openSheet } from '@/common/choosing/sheets'
import { listPatrols } from './open'
import type { PatrolSearch } from './queryPopup.vue'

/** What was asked for last; it is offered again as long as the client runs. */
let last: PatrolSearch = { name: '' }

/** Answers whether the user has asked for something. */
export async function askForPatrols(unit: string): Promise<boolean> {
  const { default: queryPopup } = await waitFor(import('./queryPopup.vue'))
  const asked = await openSheet<PatrolSearch>(queryPopup, { search: last })
  if (!asked) return false
  last = asked
  // A day that was left open is asked for as such.
  listPatrols(unit, { ...asked, from: asked.from ?? '', to: asked.to ?? '' })
  return true
}
