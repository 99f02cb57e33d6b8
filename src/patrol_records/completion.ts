// What the end of a patrol reports: the record of its object, the task that it completes, its experts.
import { ask, type Fields } from '@/common/asking/ask'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { archiveHandle, expertService } from '@/patrol/keys'
import { completes } from '@/tasks/keys'

/** The archive record on which the end of the patrol is booked, as requests name it. */
export function bookedOn() {
  const { id, type, jwd, oldjwd } = archiveHandle.get() ?? {}
  // Objects without a position get the one where the patrol began.
  return { daId: id, type: kindAs(type, 'finish'), jwd: (!oldjwd && jwd) || undefined }
}

const running = new Set<string>()

/** Nobody waits for these: the next hazard may be saved, and the user elsewhere, before the reply. */
async function report(path: string, query: Fields, ok: number, broken: 'notice' | 'silent') {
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

/** Links the inspection to the task of the three-year action that it was started for. */
export async function getzhuan(patrolTroubleshootId: number) {
  const threeYearActionLogId = completes.get()
  if (!threeYearActionLogId) return
  const query = { patrolTroubleshootId, threeYearActionLogId }
  const reply = await report('/ThreeYearsController/completeThreeYearAction', query, 200, 'notice')
  // The next patrol may have begun, for another task.
  if (reply && completes.get() === threeYearActionLogId) completes.drop()
}

/** Books the experts who were chosen at the start of the patrol. */
export async function gezhuanjiafu() {
  if (!expertService.due.get()) return
  const query = { cdzj: expertService.experts.get() ?? '', fwqy: expertService.service.get() ?? '' }
  const reply = await report('/hundredDayAction/addExpertServiceData', query, 0, 'silent')
  if (reply) expertService.due.drop()
}
