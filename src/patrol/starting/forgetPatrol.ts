// What a new patrol may not take over from an earlier one.
import { drop } from '@/common/store'
import { completes } from '@/three_years/keys'
import * as keys from '../keys'

/** What no patrol may take over from the one before. */
export const forgetPatrol = () =>
  drop(
    keys.openInspection,
    keys.notApplicable,
    keys.temperature,
    keys.humidity,
    keys.unsent,
    keys.expertCount,
    ...Object.values(keys.expertService),
  )

/** What /detail_list may not take over from the inspection that it showed before. */
export const forgetDetails = () =>
  drop(
    keys.chosenPeople,
    ...Object.values(keys.chosenTasks),
    keys.storedSituation,
    keys.storedAnswers,
    keys.inspector,
    keys.storedHeadCount,
    keys.patrolTeam,
    keys.entered,
    completes,
  )
