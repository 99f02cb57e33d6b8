// What the end of a patrol reports: the record of its object, the task that it completes, its experts.
import { ask, encode } from '@/common/asking/ask'
import { Lost, submit } from '@/common/asking/submit'
import { follow } from '@/common/asking/deliver'
import { confirm } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { completes } from '@/three_years/keys'
import { archiveHandle, expertService, openInspection } from '../keys'
import { noteReported } from '../starting/unfinished'

/** The archive record on which the end of the patrol is booked, as requests name it. */
export function bookedOn() {
  const { id, type, jwd, oldjwd } = archiveHandle.get() ?? {}
  // Objects without a position get the one where the patrol began.
  return { daId: id, type: kindAs(type, 'finish'), jwd: (!oldjwd && jwd) || undefined }
}

/** What was reported, or is on its way: the next hazard may have read the same before that. */
const reported = new Set<string>()
async function once(what: string, send: () => Promise<unknown>) {
  if (reported.has(what)) return
  reported.add(what)
  let taken: unknown
  try {
    taken = await send()
  } finally {
    // What failed is due again.
    if (!taken) reported.delete(what)
  }
}

/** Whether the stores may hold what belongs to this record, and not to a patrol that was begun since. */
const isOpen = (record: Id) => (openInspection.get() ?? record) === record

/**
 * Links a record to the task of the three-year action that it was made for. What fails with a hazard is tried
 * again at the end of the patrol, from where on it can't get lost. A save reads the task before it begins: by its
 * answer the user may have left, and the next patrol begun.
 */
export async function getzhuan(
  patrolTroubleshootId: Id,
  threeYearActionLogId: ReturnType<typeof completes.get>,
  { ends = false } = {},
) {
  if (!threeYearActionLogId) return
  const path = '/ThreeYearsController/completeThreeYearAction'
  const query = { patrolTroubleshootId, threeYearActionLogId, userId: user.id }
  const done = () => {
    if (isOpen(patrolTroubleshootId) && completes.get() === threeYearActionLogId) completes.drop()
    noteReported(patrolTroubleshootId, 'completes')
  }
  if (ends) {
    const following = follow(path, query, '三年行动任务的关联')
    done()
    return following
  }
  await once(encode(query), async () => {
    const reply = await ask(path, { method: 'POST', query, wait: false, always: true })
    if (reply) done()
    return reply
  })
}

/** The experts who were chosen at the start of the patrol, unless they are booked. */
export const dueExperts = () =>
  expertService.due.get() && {
    cdzj: expertService.experts.get() ?? '',
    fwqy: expertService.service.get() ?? '',
  }

/**
 * Books them, once for a record. Nothing tells whether that has arrived, so after a lost answer only the user can
 * repeat it.
 */
export async function gezhuanjiafu(record: Id, experts: ReturnType<typeof dueExperts>) {
  if (!experts) return
  const [what, query] = [encode(experts), { ...experts, userId: user.id }]
  const path = '/hundredDayAction/addExpertServiceData'
  const options = { method: 'POST', query, ok: 0, wait: false } as const
  await once(`${record} ${what}`, async () => {
    const question = { message: '专家服务的登记没有收到答复，可能没有成功。', yes: '重新登记' }
    let fate
    do fate = await submit(path, options)
    while (fate instanceof Lost && (await confirm(question)))
    if (fate === 'refused') return false
    if (isOpen(record) && encode(dueExperts() || {}) === what) expertService.due.drop()
    noteReported(record, 'due')
    return true
  })
}
