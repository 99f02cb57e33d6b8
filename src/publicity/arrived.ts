// What arrived although its answer did not. An information report has no number before it is stored: it shows
// among the latest reports.
import { ask, inDoubt } from '@/common/asking/ask'
import { endRows } from '@/common/asking/endRows'
import { listIn } from '@/common/asking/listIn'
import { newSince, type Known } from '@/common/asking/newSince'
import type { Finding } from '@/common/recording/finding'
import { findingNames, isStoredAs, readFinding } from '@/common/recording/findingFields'
import { user } from '@/common/user'
import { reportType } from './kinds'
import type { ActivityForm } from './activity'
import type { InformationReport, PublicityRecord, PublicityRows } from './replies'

/** Whether a publicity record holds just this already: it is there before it is filled. */
export async function hasActivity(sent: ActivityForm) {
  const query = { patrolTroubleshootId: sent.id }
  const path = '/partroInspection/deploymentDec'
  const reply = await ask<PublicityRecord | null>(path, { query, ...inDoubt })
  const [stored] = listIn(reply?.rows?.NoweInfo)
  // Speech may have made the text longer than what goes out.
  const { limit } = findingNames['/partroInspection/deloymentSave']
  const asSent = { ...sent, text: sent.text.slice(0, limit) }
  return reply && !!stored && isStoredAs(readFinding(stored), asSent)
}

/** The numbers of the user's latest reports; nothing where nobody tells. */
export async function latestReports() {
  const rows = await endRows(10, async (page) => {
    const reply = await ask<PublicityRows | null>('/partroInspection/deploymentList', {
      query: { userId: user.id, page, num: 10 },
      ok: 'read',
      ...inDoubt,
    })
    return reply && { rows: reply.rows?.list, total: reply.rows?.total }
  })
  return rows?.flatMap(({ id, type, name }) =>
    id && type === reportType && name === user.name ? [id] : [],
  )
}

/**
 * Whether the user has sent just this report since then; nothing where one that might be it isn't told.
 * `about` names what it is about.
 */
export async function hasReport(finding: Finding, about: string | undefined, known?: Known) {
  const latest = await latestReports()
  if (!latest) return
  let told = true
  for (const id of newSince(known, latest, (id) => id)) {
    const query = { id, userid: user.id }
    const path = '/Information/selectInformationById'
    const report = (await ask<InformationReport | null>(path, { query, ...inDoubt }))?.rows
    if (report?.infoName === about && isStoredAs(readFinding(report), finding)) return true
    told &&= !!report
  }
  return told ? false : undefined
}
