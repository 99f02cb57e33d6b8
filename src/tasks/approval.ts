// What the backend tells about the approval of an assigned task.

/** One step that was given. */
export interface ApprovalStep {
  approvalUserName?: string
  endTime?: string | null
  approvalComments?: string | null
  /** The recording, and its length in milliseconds. */
  voice?: { path?: string | null; remark?: number | string | null } | null
}

export interface ApprovalHistory {
  approvalRecordList?: ApprovalStep[] | null
}

/** The record that a decision fills in and sends back whole. */
type ApprovalRecord = Record<string, string | number | boolean | null>

export interface PendingApproval {
  approvalRecord?: ApprovalRecord | null
  /** Who has to approve it next; nobody after the last one. */
  nextApprovalProcess?: { approvalUserName: string }[] | null
}
