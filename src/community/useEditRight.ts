// Whether the user may change the records of residential communities.
import { computed, shallowRef } from 'vue'
import type { ArchiveUser } from '@/archives/replies'
import { ask } from '@/common/asking/ask'
import { user } from '@/common/user'

export function useEditRight() {
  /** What the backend said; nothing while nobody knows. */
  const right = shallowRef<number>()
  return {
    granted: computed(() => right.value === 1),
    /** A form that is open already stops nobody whose right is only unknown. */
    refused: computed(() => right.value !== undefined && right.value !== 1),
    async ask() {
      right.value = undefined
      const reply = await ask<ArchiveUser | null>('/archives/getUser', {
        query: { userid: user.id },
        ok: 'any',
        wait: false,
      })
      right.value = reply?.rows?.isedit
    },
  }
}
