// What lies in one residential community, as a list that comes at once.
import { useRoute } from 'vue-router'
import { ask } from '@/common/asking/ask'
import { useEntry } from '@/common/moving/navigation'
import { afterLateSaves } from '@/common/showing/recorded'
import { usePagedList } from '@/common/showing/usePagedList'

/** `askRight` comes along with each load, so that a second try after a dead network brings both. */
export function useParts<Part extends { id: number }>(path: string, askRight?: () => unknown) {
  const estate = String(useRoute().query.id ?? '')
  const list = usePagedList<Part>({
    id: ({ id }) => id,
    async load() {
      void askRight?.()
      const reply = await ask<Part[]>(path, { query: { id: estate }, ok: 1, wait: false })
      return reply && { rows: reply.rows }
    },
  })
  useEntry({ enter: () => list.reload() })
  afterLateSaves(() => list.reload())
  return { estate, list }
}
