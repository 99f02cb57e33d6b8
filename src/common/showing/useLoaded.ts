// What a screen asks for at every arrival and then shows; or that it has failed, for a `TryAgain`.
import { ref, shallowRef } from 'vue'
import { useEntry } from '../moving/navigation'
import { afterLateSaves } from './recorded'

/** `read` answers nothing when it has failed. */
export function useLoaded<Content>(read: () => Promise<Content | null | undefined>) {
  const content = shallowRef<Content>()
  const failed = ref(false)

  let asked = 0

  async function load() {
    const mine = ++asked
    failed.value = false
    const found = await read()
    // What was asked for since then is newer.
    if (mine !== asked) return
    content.value = found ?? undefined
    failed.value = !content.value
  }
  useEntry({ enter: load })
  afterLateSaves(load)

  return [content, failed, load] as const
}
