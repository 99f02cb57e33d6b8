// Whether somebody keeps the object of a patrol at hand, and the button that changes it.
import { computed, ref } from 'vue'
import { ask } from '@/common/asking/ask'
import { does } from '@/common/customs'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import type { PatrolObject } from '../keys'
import { keepAtHand } from './commonPoints'

export function useCommonPoint(object: PatrolObject | undefined) {
  const type = kindAs(object?.b_type, 'commonPoint')
  const marked = ref<boolean>()

  async function load() {
    const reply = await ask<number>('/partroInspection/selectIsCommon', {
      query: { id: object?.id, type, userId: user.id },
      wait: false,
      broken: 'silent',
    })
    if (reply) marked.value = reply.rows === 1
  }
  if (object?.id && type) void load()

  async function toggle() {
    if (await keepAtHand({ id: object?.id, type }, !marked.value)) await load()
  }

  const offered = does('keepsObjects') && object?.jdjcshow !== 1
  return {
    marked,
    /** Absent where the user can't mark the object. */
    mark: computed(() => (offered && marked.value !== undefined ? toggle : undefined)),
  }
}
