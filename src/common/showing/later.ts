// Parts of the client that are loaded behind a screen; on a bad network until they have come.
import { computed, shallowRef, type Component } from 'vue'
import { hush } from '@/platform/unheard'

/**
 * Fetches one part a call, since of several that fail together only the first is caught. Whoever waits for it
 * hears that it does not come: `awaited` tells whether anybody does.
 */
export async function untilItComes<Part>(
  load: () => Promise<Part>,
  awaited = () => false,
): Promise<Part> {
  for (let pause = 1000; ; pause = Math.min(30_000, pause + 1000)) {
    try {
      return await load()
    } catch (cause) {
      const heard = awaited()
      if (!heard) hush(cause)
      // Whoever begins to wait meanwhile needs the next try at once.
      for (let left = pause; left > 0; left -= 500) {
        await new Promise((resolve) => setTimeout(resolve, 500))
        if (awaited() !== heard) left = pause = 0
      }
    }
  }
}

/**
 * A component that is loaded when it is shown: `v-if` asks for it, since until then there is none. One that only
 * shows at a tap is `awaited`.
 */
export function later<Part extends Component>(
  load: () => Promise<{ default: Part }>,
  awaited = false,
) {
  const part = shallowRef<Part>()
  let coming: Promise<unknown> | undefined
  return computed(() => {
    coming ??= untilItComes(load, () => awaited).then((found) => (part.value = found.default))
    return part.value
  })
}
