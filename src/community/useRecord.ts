// Loads one record of a residential community, and tells when that has failed.
import { ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '@/common/asking/ask'
import type { EstatePart } from './fields'

export function useRecord<R>({ path, complete }: EstatePart<R>) {
  /** Stays until another one is there. */
  const record = shallowRef<R>()
  const failed = ref(false)

  /** What was asked for last; an answer before it changes nothing any more. */
  let wanted: symbol
  /** Answers nothing when it has failed, or when another record is wanted by now. */
  async function load(id: string | number, options?: AskOptions): Promise<R | undefined> {
    const mine = (wanted = Symbol())
    failed.value = false
    const reply = await ask<R | null>(path, { query: { id }, ok: 1, ...options })
    if (mine !== wanted) return
    failed.value = !reply
    if (!reply) return
    const loaded = reply.rows ?? ({} as R)
    return (record.value = { ...loaded, ...complete?.(loaded) })
  }

  return { record, failed, load }
}
