// Signs the user in to the video calls of the application around the client.
import { ask, quietly } from '@/common/asking/ask'
import { user } from '@/common/user'
import { host } from '@/platform/host'

const quiet = { ...quietly, ok: 'any', always: true } as const

/** `caller` is what tells the user's devices apart: the user's id, or the phone number. */
export async function signInToCalls(caller: string, about: Record<string, string> = {}) {
  const whose = user.id
  const type = await ask<string>('/tlsSig/appType', quiet)
  if (!type?.rows) return
  const userid = `${type.rows}-App${caller}`
  const signature = await ask<string>('/tlsSig/getSig', { ...quiet, query: { userIdstr: userid } })
  // Somebody else may hold the phone by now.
  if (!signature?.rows || user.id !== whose) return
  host.post({ action: 'TRTCLogin', params: { userid, userSig: signature.rows, ...about } })
}
