// Whether somebody keeps the object of a patrol at hand, and the button that changes it.
import { computed, ref } from 'vue'
import { ask } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import type { PatrolObject } from './keys'

export function useCommonPoint(object: PatrolObject | undefined) {
  const type = kindAs(object?.b_type, 'commonPoint')
  const query = { id: object?.id, type, userId: user.id }
  const marked = ref<boolean>()

  async function load() {
    const reply = await ask('/partroInspection/selectIsCommon', {
      query,
      wait: false,
      broken: 'silent',
    })
    if (reply) marked.value = reply.rows === 1
  }
  // Without an id or a type nothing is asked, so `marked` stays undefined and no button appears.
  if (object?.id && type) void load()

  // Sends the state before the tap, 1 for a marked object and 0 for an unmarked one, then reads
  // the new state back through load() rather than flipping `marked` itself.
  async function toggle() {
    const reply = await ask('/partroInspection/setCommonPoint', {
      query: { ...query, isfix: Number(marked.value) },
      ok: 0,
      empty: '修改失败',
    })
    // The reply carries a second code in `rows`: only 200 there counts as changed. Without a reply
    // nothing more happens here.
    if (reply && reply.rows !== 200) void notice('修改失败')
    else if (reply) await load()
  }

  // Read once at setup, while `marked` may still arrive later and make the button appear.
  const offered = user.appType === 'SECURITY_OSTRIN' && object?.jdjcshow !== 1
  return {
    marked,
    /** Absent where the user can't mark the object. */
    mark: computed(() => (offered && marked.value !== undefined ? toggle : undefined)),
  }
}
