// Stands in for the backend before this one, which still tells some records.
import type { OlderReply } from '../../src/patrol/records/olderRecords'
import { bare, type Operations } from '../http/operations'
import { activityRow } from '../publicity/activities'
import type { World } from '../world'
import { activities, type Activity } from '../world/activities'
import { evidenceFields } from '../world/evidence'
import { findFree, olderDetail } from '../world/freeRecords'
import { authorOf } from '../world/records'

/**
 * Answers the details of a single record in the reply shape of the older backend. The handler
 * tries the id on the free patrols, then on the activities. This constant is both the reply when
 * neither knows the id and the base that an activity's reply spreads and then overrides.
 */
const nothing = { Result: '', jgmxtext: '', Data: [], Nowe_info_chuzhi: null }

/**
 * The spread has to come first, so that `Result` and `Data` replace the empty ones. The activity
 * must have a time: its first space becomes a T, as in 2024-05-01T08:30.
 */
function olderActivity(world: World, activity: Activity): OlderReply {
  const { dwname: dwmc, username: userName } = authorOf(world, activity)
  const { type: lev2mc } = activityRow(world, activity)
  const author = { dwmc, userName, persons: activity.headCount, status: 1, yhlb: 0 }
  return {
    ...nothing,
    Result: 'ok',
    Data: [
      {
        lev1mc: '宣传部署',
        lev2mc,
        ...evidenceFields(activity),
        ...author,
        addtime: activity.time!.replace(' ', 'T'),
      },
    ],
  }
}

export default {
  'POST form View/HomeHandler.ashx'({ world, text, number }) {
    // Another `Type` is answered with the empty reply, not refused.
    if (text('Type') !== 'GetNowe_infoItemByID') return bare<OlderReply>(nothing)
    const patrol = findFree(world, number('id'))
    if (patrol) return bare<OlderReply>(olderDetail(world, patrol))
    const activity = activities(world).find(({ id }) => id === number('id'))
    return bare<OlderReply>(activity ? olderActivity(world, activity) : nothing)
  },
} satisfies Operations
