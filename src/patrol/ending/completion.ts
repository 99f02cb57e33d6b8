// What the end of a patrol reports: the record of its object, the task that it completes, its experts.
import { ask, encode, type AskOptions, type Fields } from '@/common/asking/ask'
import { tellKept } from '@/common/asking/deliver'
import { delay } from '@/common/asking/outbox'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { completes } from '@/three_years/keys'
import { archiveHandle, expertService } from '../keys'

/** The archive record on which the end of the patrol is booked, as requests name it. */
export function bookedOn() {
  const { id, type, jwd, oldjwd } = archiveHandle.get() ?? {}
  // Objects without a position get the one where the patrol began.
  return { daId: id, type: kindAs(type, 'finish'), jwd: (!oldjwd && jwd) || undefined }
}

const running = new Set<string>()

/** Nobody waits for these: the next hazard may be saved, and the user elsewhere, before the reply. */
async function report(path: string, query: Fields, ok: number, broken: AskOptions['broken']) {
  const what = path + JSON.stringify(query)
  if (running.has(what)) return
  running.add(what)
  return ask(path, {
    method: 'POST',
    query: { ...query, userId: user.id },
    ok,
    broken,
    wait: false,
    always: true,
  }).finally(() => running.delete(what))
}

/**
 * Links the inspection to the task of the three-year action that it was started for. What fails with a hazard
 * is tried again at the end of the patrol; what fails there waits for a network. A save reads the task before
 * it begins: by its answer the user may have left, and the next patrol begun.
 */
export async function getzhuan(
  patrolTroubleshootId: Id,
  threeYearActionLogId: ReturnType<typeof completes.get>,
  { ends = false } = {},
) {
  if (!threeYearActionLogId) return
  const path = '/ThreeYearsController/completeThreeYearAction'
  const query = { patrolTroubleshootId, threeYearActionLogId }
  const later = `${path}?${encode({ ...query, userId: user.id })}`
  const keep = () => tellKept(delay('post', later, {}, '三年行动任务的巡查'))
  const reply = await report(path, query, 200, ends ? keep : 'notice')
  if (reply && completes.get() === threeYearActionLogId) completes.drop()
}

/** The experts who were chosen at the start of the patrol, unless they are booked. */
export const dueExperts = () =>
  expertService.due.get() && {
    cdzj: expertService.experts.get() ?? '',
    fwqy: expertService.service.get() ?? '',
  }

/** Books them. */
export async function gezhuanjiafu(query: ReturnType<typeof dueExperts>) {
  if (!query) return
  const reply = await report('/hundredDayAction/addExpertServiceData', query, 0, 'silent')
  if (reply && encode(dueExperts() || {}) === encode(query)) expertService.due.drop()
}
