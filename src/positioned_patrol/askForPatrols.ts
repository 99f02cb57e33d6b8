// Asks which patrols of a unit to list, and notes it for the list.
import { openSheet } from '@/common/choosing/sheets'
import { patrolQuery } from './keys'
import { listPatrols } from './open'
import type { PatrolSearch } from './queryPopup.vue'

/** What the list shows by now. */
export function listedPatrols(): PatrolSearch {
  const { mc = '', zt, beginDate, endDate } = patrolQuery.get() ?? {}
  const state = zt === '' ? undefined : zt
  return { name: mc, state, from: beginDate || undefined, to: endDate || undefined }
}

/** Answers whether the user has asked for something; what was typed stays in `search` in any case. */
export async function askForPatrols(unit: string, search: PatrolSearch) {
  const asked = await openSheet<PatrolSearch>(() => import('./queryPopup.vue'), { search })
  if (!asked) return false
  // A day that was left open is asked for as such.
  listPatrols(unit, { ...asked, from: asked.from ?? '', to: asked.to ?? '' })
  return true
}
