// Patrols and publicity records as rows of what counts for something: for the campaign, or for a task.
import type { CountedRecord } from '../../src/patrol/records/replies'
import type { World } from '../world'
import type { Activity } from '../world/activities'
import { ownRow, type PatrolRecord } from '../world/records'
import { activityRow } from './activities'

export function countedActivity(world: World, activity: Activity): CountedRecord {
  const { id, type, title: content, name: userName, TIME: addTime } = activityRow(world, activity)
  return { id, ptId: id, infoId: 0, type, content, userName, addTime }
}

export function countedPatrol(world: World, record: PatrolRecord): CountedRecord {
  const row = ownRow(world, record)
  return {
    id: row.id,
    ptId: row.patrol_troubleshoot,
    infoId: row.patrol_troubleshoot_info_id,
    type: row.jgconfigname,
    content: row.title,
    userName: row.userName,
    addTime: row.addtime,
    yhlb: row.yhlb,
    isRectifica: 'isRectifica' in row ? row.isRectifica : undefined,
    status: row.status,
    // A hazard that belongs to a check item, or a record in free form.
    isok: record.inspection.free ? -1 : Number(!!record.hazard),
  }
}
