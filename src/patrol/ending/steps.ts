// How many screens a finished patrol steps back, to the screen where it was started.
import type { ScreenPath } from '@/frame/routes'
import type { entered, startedFrom } from '../keys'
import type { SignatureRoute } from '../records/keys'

type Entered = ReturnType<typeof entered.get>
type StartedFrom = ReturnType<typeof startedFrom.get>

/** Steps back from the signatures of the inspected party, where they don't depend on more. */
const measures: { [from in NonNullable<StartedFrom>]?: number } = {
  '/index': 5,
  '/statistical_patrol': 5,
  '/hard_detail': 4,
  '/community_list': 5,
}

/**
 * Screens where patrols are started. Their measure counts the object map or the scanner with its card, which
 * not every patrol has passed, or whose place the check list has taken: nobody steps past them.
 */
export const starters: ScreenPath[] = [
  '/xcpc_type_list',
  '/community_list',
  '/jdjc_wd',
  '/snxd_detail',
  '/mbkh-table',
  '/mbkh-table2',
]

/** After the signatures. The inspectors' list lies one screen above that of the inspected party. */
export function signatureSteps(list: SignatureRoute, from: StartedFrom, how: Entered): number {
  const fromHub = how === 'result' || how === 'edit' ? 5 : how === 'tjym' ? 3 : 4
  const steps = from === '/statistical_patrol1' ? fromHub : ((from && measures[from]) ?? 3)
  return list === '/signature_list' ? steps + 1 : steps
}

/** After the inspection of a district leader, which isn't signed. */
export const leaderSteps = (how: Entered): number =>
  how === 'result' ? 4 : how === 'results' ? 5 : 3
