// The approval of tasks before they go out: what an approver reads, the record, the decision.
import { label } from '../../src/common/words/codes'
import type { ApprovalHistory, PendingApproval } from '../../src/tasks/approval'
import type { SubmittedItem, SubmittedTask } from '../../src/tasks/taskBlocks'
import { ok0, refuse, type Call, type Operations } from '../http/operations'
import type { Assignment, Part } from '../world/assignments'
import { approversAfter, decide } from '../world/taskWork'
import { keepFile } from '../world/uploads'
import { filesOf, photosOf } from './assignments'

/**
 * Shows a task and its approval record to an approver and takes the decision. Reading a task and
 * reading its history start from an assignment's id, the other two operations from the id of an
 * approval record. Lookups throw a refusal if nothing matches, so the code after them has a real
 * record. A decision passes its checks, then any spoken opinion is stored, and decide gets the
 * result.
 */
const content = (call: Call) => {
  // `returnReceipt` is 0 when the task has a date to answer by and 1 when it has none, so
  // `endTime` is filled exactly when it is 0. The task and each of its parts carry their own files
  // and photos.
  const task = taskIn(call)
  return ok0<SubmittedTask>({
    taskDictionaryName: label('task', task.kind),
    taskName: task.name,
    fileNumber: task.number,
    createUnitName: call.world.unit(task.from)!.jc,
    addtime: task.written,
    taskSpecific: {
      returnReceipt: task.answerBy ? 0 : 1,
      endTime: task.answerBy,
      content: task.content,
      pointDeduction: task.points,
    },
    ...evidenceOf(task),
    taskSpecificList: task.parts.map((part): SubmittedItem => ({
      concretenessName: part.name,
      periodId: part.cycle,
      startTime: part.start,
      endTime: part.end,
      pointDeduction: part.points,
      content: part.content,
      ...evidenceOf(part),
    })),
  })
}

function taskIn({ world, number }: Call): Assignment {
  const task = world.assignments.find(({ id }) => id === number('id'))
  if (!task) throw refuse('任务不存在')
  return task
}

/**
 * A task and a part both have files and photos, so one function serves for the two. The result is
 * spread into the reply beside the other fields.
 */
const evidenceOf = ({ files, photos }: Assignment | Part) => ({
  otherFileList: filesOf(files),
  imageList: photosOf(photos),
})

/**
 * Reads the same parameter `id` as taskIn, but as the id of an approval record. The two can't be
 * swapped: the task behind a record is found through its `assignment`.
 */
const approvalIn = ({ world, number }: Call) => {
  const approval = world.approvals.find(({ id }) => id === number('id'))
  if (!approval) throw refuse('审批记录不存在')
  return approval
}

/** By the `status` of an approval record. */
const states = ['pending', 'approved', 'returned'] as const

export default {
  'taskAssign/getMeetingNotice/{id}': content,
  'taskAssign/getTaskSpecific/{id}': content,

  'approval/getApprovalApplyInfo/1/{id}'(call) {
    // An unknown task is refused here instead of giving an empty history. Records still pending
    // are left out, since they hold no decision yet.
    const { id } = taskIn(call)
    const given = call.world.approvals.filter(
      ({ assignment, state }) => assignment === id && state !== 'pending',
    )
    // `voice` is null where nothing was spoken; otherwise the length of the recording travels as
    // its `remark`.
    return ok0<ApprovalHistory>({
      approvalRecordList: given.map(({ approver, time, opinion, voice: path, voiceLength }) => ({
        approvalUserName: call.world.nameOf(approver),
        endTime: time,
        approvalComments: opinion,
        voice: path ? { path, remark: voiceLength } : null,
      })),
    })
  },

  'approval/getApprovalRecord/{id}'(call) {
    // The status is the position in `states`: pending 0, approved 1, returned 2. The decision
    // below reads the same list in the other direction, so its order must not change. An empty
    // opinion is sent as null.
    const approval = approvalIn(call)
    return ok0<PendingApproval>({
      approvalRecord: {
        id: approval.id,
        relationId: approval.assignment,
        approvalUserId: approval.approver,
        approvalComments: approval.opinion || null,
        status: states.indexOf(approval.state),
      },
      nextApprovalProcess: approversAfter(call.world, approval).map(({ name }) => ({
        approvalUserName: name,
      })),
    })
  },

  /** The record comes back filled in: `status` 1 approves, 2 returns the task. */
  'POST form taskAssign/approval'(call) {
    const { world, number, text, files } = call
    const approval = approvalIn(call)
    // A missing status counts as 0 and gives pending, which is refused below like a number outside
    // the list: 7 gives undefined. Only 1 and 2 get through.
    const state = states[number('status') ?? 0]
    if (!state || state === 'pending' || approval.approver !== number('approvalUserId'))
      return refuse('没有审批权限')
    const opinion = text('approvalComments')
    // Comes before the upload is kept, so that a repeated request neither decides a second time
    // nor stores another recording.
    if (approval.state !== 'pending') return refuse('该任务已审批')
    // The file is stored first because decide needs its path. Without a file the object stays
    // empty and decide gets no `voice` key at all.
    const spoken = files.length ? { voice: keepFile(call, 'audio', 'file') } : {}
    decide(world, approval, { state, opinion, voiceLength: number('voiceDuration'), ...spoken })
    return ok0()
  },
} satisfies Operations
