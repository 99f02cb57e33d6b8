// Parts of the client that are loaded behind a screen; on a bad network until they have come.
import { computed, shallowRef, type Component } from 'vue'

export async function untilItComes<Part>(load: () => Promise<Part>): Promise<Part> {
  for (let pause = 1000; ; pause = Math.min(30_000, pause + 1000)) {
    try {
      return await load()
    } catch {
      await new Promise((resolve) => setTimeout(resolve, pause))
    }
  }
}

/** A component that is loaded when it is shown: `v-if` asks for it, since until then there is none. */
export function later<Part extends Component>(load: () => Promise<{ default: Part }>) {
  const part = shallowRef<Part>()
  let coming: Promise<unknown> | undefined
  return computed(() => {
    coming ??= untilItComes(load).then((found) => (part.value = found.default))
    return part.value
  })
}
