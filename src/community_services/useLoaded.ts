// What a screen shows of one request, which it sends at every arrival; or that it has failed.
import { ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '@/common/asking/ask'
import { useEntry } from '@/common/moving/navigation'

export function useLoaded<Content>(path: string, options: AskOptions) {
  const content = shallowRef<Content>()
  const failed = ref(false)

  async function load() {
    failed.value = false
    const reply = await ask<Content | null>(path, options)
    content.value = reply?.rows ?? undefined
    failed.value = !content.value
  }
  useEntry({ enter: load })

  return { content, failed, load }
}
