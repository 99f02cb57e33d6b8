// An information report has no number before it is stored: whether one arrived, when no answer came back,
// shows among the latest reports. In doubt it goes out again, since twice is better than never.
import { ask, inDoubt } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Finding } from '@/common/recording/finding'
import { isStoredAs, readFinding } from '@/common/recording/findingFields'
import { user } from '@/common/user'
import { readDate } from '@/common/words/dates'
import { reportType } from './kinds'
import type { InformationReport, PublicityRows } from './replies'

/** The clocks of phone and backend may differ by so much. */
const tolerance = 600_000

/** Whether the user has sent just this report since a time; `about` names what it is about. */
export async function hasReport(finding: Finding, about: string | undefined, since: number) {
  const reply = await ask<PublicityRows | null>('/partroInspection/deploymentList', {
    query: { userId: user.id, page: 1, num: 10 },
    ok: 'any',
    ...inDoubt,
  })
  const mine = listIn(reply?.rows?.list).filter(
    ({ id, type, name }) => id && type === reportType && name === user.name,
  )
  for (const { id } of mine.slice(0, 3)) {
    const query = { id, userid: user.id }
    const path = '/Information/selectInformationById'
    const report = (await ask<InformationReport | null>(path, { query, ...inDoubt }))?.rows
    const isIt = report?.infoName === about && isStoredAs(readFinding(report), finding)
    if (isIt && +readDate(report?.time ?? 0) > since - tolerance) return true
  }
  return false
}
