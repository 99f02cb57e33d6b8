// What each item of the work list asks for, and the way there.
import { openDuties, type Duties } from '@/assessment/open'
import { ask, at } from '@/common/asking/ask'
import { inTime } from '@/common/asking/inTime'
import { waitFor } from '@/common/asking/waitFor'
import { whereabouts } from '@/common/places/whereabouts'
import { notice } from '@/common/showing/notices'
import { isId, type Id } from '@/common/store'
import { rights, user } from '@/common/user'
import { kindAs, kindFrom } from '@/common/words/kinds'
import { openVoteBatch } from '@/community_services/open'
import type { Transfer } from '@/hazards/keys'
import { openHazard, openTransfer } from '@/hazards/open'
import type { PatrolObject } from '@/patrol/keys'
import { categoryObject, startPatrol } from '@/patrol/open/checkList'
import { openObjectMap } from '@/patrol/open/objectMap'
import { openDispatched, openRecord } from '@/patrol/open/records'
import { followApproval, followTask, type AssignedTask } from '@/tasks/open'
import { followThreeYearTask, openThreeYearTask } from '@/three_years/open'
import { askPermission } from './rights'

export interface WorkItem {
  id: number
  /**
   * 1 patrol, 2 hazard, 3 three-year task, 4 plan, 5 assigned task, 6 approval, 7 leader's duties,
   * 8 photos of a vote, 10 dispatched inspection, 11 transferred hazard.
   */
  type: number
  content: string
  /** 1: done. */
  status?: number
  /** Due today; what isn't is due this week. */
  isToday?: boolean
  /** The record that it is about. */
  relationId?: Id | null
  patrolTroubleshootId?: Id
  patrolTroubleshootInfoId?: Id
  /** 2: a district leader found the hazard. */
  patrolCategories?: number
  dwId?: Id
  dwName?: string
  /** What a plan has inspected: an archived object, or a category without one. */
  archivesVo?: PlannedArchive | null
  patrolBroadHeading?: { id: number; broadHeadingName: string } | null
  theNewTaskAssign?: AssignedTask | null
}

interface PlannedArchive {
  id: Id
  /** Its kind in words. */
  fileCategory?: string
  typeId?: Id
  typeName?: string
  mc?: string
  /** Longitude and latitude, joined by a comma. */
  map?: string
}

const openers: Record<number, (item: WorkItem) => unknown> = {
  1: openMap,
  2: openFoundHazard,
  3: openOwnThreeYearTask,
  4: startPlanned,
  5: ({ theNewTaskAssign: task }) => followTask(task ?? { id: '' }),
  6: ({ theNewTaskAssign: task, relationId, status }) =>
    followApproval(task ?? { id: '' }, relationId ?? '', status === 1),
  async 7(item) {
    const duties = await askRelated<Duties>(item)
    if (duties) return openDuties(duties)
  },
  8: ({ id, relationId, status }) =>
    openVoteBatch(relationId ?? '', { workItem: id, uploaded: status === 1 }),
  10: ({ id }) => openDispatched(id),
  async 11(item) {
    const transfer = await askRelated<Transfer>(item)
    if (transfer) return openTransfer(transfer, 'answer')
  },
}

/** Whether a tap on the item leads anywhere. */
export const leadsOn = ({ type }: WorkItem) => type in openers

export const openWorkItem = (item: WorkItem) => openers[item.type]?.(item)

async function askRelated<Rows>({ id }: WorkItem) {
  const path = at`/taskList/getRelationInfo/${user.id}/${id}`
  return (await ask<Rows>(path, { ok: 0 }))?.rows
}

function openFoundHazard(item: WorkItem) {
  const { patrolTroubleshootId: inspection, patrolTroubleshootInfoId, relationId, dwId } = item
  if (!isId(inspection)) return openRecord({ free: relationId }, { hazard: true })
  return openHazard({
    inspection,
    item: patrolTroubleshootInfoId,
    ownLevel: '',
    from: '/index',
    leader: item.patrolCategories === 2 ? { unit: dwId ?? '' } : undefined,
  })
}

function openOwnThreeYearTask({ relationId, dwName: jc, dwId }: WorkItem) {
  const task = relationId ?? ''
  // The lists on the way are closed to communities and below; their own task is not.
  if ((user.rank ?? 0) > 2) return openThreeYearTask(task)
  return followThreeYearTask(task, { jc, dwId })
}

/** Plans name an object, a category, or leave it to the inspector; then the object map opens. */
async function startPlanned({ relationId, archivesVo, patrolBroadHeading }: WorkItem) {
  if (relationId === undefined || relationId === null)
    return void notice('请到电脑端上传监督检查计划')
  if (archivesVo) {
    const here = await whereabouts()
    return startPatrol(plannedObject(archivesVo), { road: 'workList', here })
  }
  if (patrolBroadHeading) {
    const here = await whereabouts()
    return startPatrol(categoryObject(patrolBroadHeading), { road: 'workListCategory', here })
  }
  return openMap()
}

/** The map shows the kinds that the user works with, which nobody may have told yet. */
async function openMap() {
  if (rights.appType.get() === undefined) await waitFor(inTime(askPermission(), 10_000))
  return openObjectMap('workList')
}

function plannedObject({ id, fileCategory, typeId, typeName, mc, map }: PlannedArchive) {
  const kind = kindFrom('label', fileCategory)
  return {
    id,
    // Only what the finish of a patrol can book counts as an archived object.
    b_type: kindAs(kind as string, 'finish') && kind,
    s_type: typeId,
    s_type_mc: typeName,
    mc,
    jwd: map ?? '',
  } satisfies PatrolObject
}
