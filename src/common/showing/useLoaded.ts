// What a screen asks for and then shows; or that it has failed, for a `TryAgain`.
import { ref, shallowRef } from 'vue'
import { useEntry } from '../moving/navigation'
import { thisVisit } from '../moving/stay'
import { afterLateSaves } from './recorded'

/**
 * `read` answers nothing when it has failed. It is asked at every arrival; with `once`, what a kept screen
 * has shown is still there on the way back.
 */
export function useLoaded<Content>(
  read: () => Promise<Content | null | undefined>,
  { once = false } = {},
) {
  const content = shallowRef<Content>()
  const failed = ref(false)
  let asked = 0

  /** `anew`: where that fails, what the screen has shown so far is still better than nothing. */
  async function ask(anew: boolean) {
    const mine = ++asked
    const shows = thisVisit()
    failed.value = false
    let found: Content | null | undefined
    try {
      found = await read()
      await shows()
    } finally {
      // Of several the last one counts; without an answer the user can ask again.
      if (mine === asked) {
        content.value = found ?? (anew ? content.value : undefined)
        failed.value = !content.value
      }
    }
  }
  const load = () => ask(false)
  useEntry({
    enter({ returning }) {
      if (once && returning && content.value) return
      if (once) content.value = undefined
      void ask(returning)
    },
  })
  afterLateSaves(() => ask(true))

  return [content, failed, load] as const
}
