// What each message of the message centre is about, and the way there.
import { ask } from '@/common/asking/ask'
import type { Received } from '@/common/showing/unread'
import type { Id } from '@/common/store'
import { openEmergencyUse } from '@/community_services/open'
import { openHazard } from '@/hazards/open'
import { openPlanHub, openPlanObject } from '@/supervision/open'
import { openApproval, openTask, taskKind } from '@/tasks/open'
import { openThreeYearTask } from '@/three_years/open'

export interface Message extends Received {
  id: number
  /** 1 hazard, 2 three-year task, 3 plan, 4 and 5 assigned task, 6 emergency use, 7 approval. */
  informationTypeId: number
  title: string
  time: string
  content: string

  patrolTroubleshoot?: Id
  patrolTroubleshootInfoId?: Id
  threeYearActionLogId?: Id
  /** Month, and year, of a plan. */
  month?: number
  year?: number
  timeType?: number
  /** 1 key, 2 general, 3 random. */
  supervisionExamineType?: number
  supervisionExaminePlanDetailId?: Id
  supervisionExamineUnitId?: Id
  taskAssignId?: Id
  relationId?: Id
}

/** One page of the message centre. */
export interface Messages {
  /** All of them, by which it is known what is unread; `list1` are those to show. */
  list?: Message[]
  list1?: Message[]
  total?: number
}

/** A warning of bad weather or high water that still holds. */
export interface Warning {
  /** The assigned task that tells it. */
  relationId: number
}

/** Opens what the message is about. */
export function openMessage(message: Message) {
  const { taskAssignId = '', relationId = '' } = message
  switch (message.informationTypeId) {
    case 1:
      return openHazard({
        inspection: message.patrolTroubleshoot ?? '',
        item: message.patrolTroubleshootInfoId,
      })
    case 2:
      return openThreeYearTask(message.threeYearActionLogId ?? '')
    case 3:
      return openPlan(message)
    case 4:
      return openTask({ id: taskAssignId, side: 0 })
    case 5:
      return openTask({ id: relationId, side: 0 })
    case 6:
      return openEmergencyUse(relationId, true)
    case 7:
      return openApprovalOf(relationId)
  }
}

function openPlan(message: Message) {
  const { year: years = '', month: year, timeType } = message
  const period = { years, year, timeType }
  const { supervisionExamineUnitId: unit = '', supervisionExaminePlanDetailId: id = '' } = message
  const kind = message.supervisionExamineType
  if (kind === 3) return openPlanHub({ active: 2, jd: unit }, { period })
  if (kind === 1 || kind === 2) return openPlanObject({ id, roomId: unit, type: kind }, { period })
}

export interface Approval {
  /** 0: it still waits for the user. */
  status?: number
  theNewTaskAssignId?: Id
  approvalRecordId?: Id
  taskDictionaryId?: number
}

async function openApprovalOf(relationId: Id) {
  const reply = await ask<Approval | null>('/Information/getRelationInfo', {
    query: { type: 7, relationId },
    ok: 0,
    broken: 'silent',
  })
  if (!reply?.rows) return
  const { status, theNewTaskAssignId: task = '', approvalRecordId, taskDictionaryId } = reply.rows
  if (status !== 0) return openTask({ id: task, side: 1 })
  return openApproval({ task, kind: taskKind(taskDictionaryId), record: approvalRecordId ?? '' })
}
