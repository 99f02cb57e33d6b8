// What a screen asks for at every arrival and then shows; or that it has failed, for a `TryAgain`.
import { ref, shallowRef } from 'vue'
import { useEntry } from '../moving/navigation'

/** `read` answers nothing when it has failed. */
export function useLoaded<Content>(read: () => Promise<Content | null | undefined>) {
  const content = shallowRef<Content>()
  const failed = ref(false)

  async function load() {
    failed.value = false
    content.value = (await read()) ?? undefined
    failed.value = !content.value
  }
  useEntry({ enter: load })

  return [content, failed, load] as const
}
