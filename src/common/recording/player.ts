// The one player of the client: what plays ends before anything else begins, and when the app is hidden.
import { shallowRef } from 'vue'
import { host } from '@/platform/host'

/** Who plays at the moment; nobody knows another one's mark. */
export const playing = shallowRef<{ by: symbol }>()

/** Plays a recording in place of any other; ends when it does, and fails if it can't be played. */
export async function play(sound: Blob | string, by: symbol) {
  const mine = { by }
  playing.value = mine
  try {
    await host.play(sound)
  } finally {
    if (playing.value === mine) playing.value = undefined
  }
}

export function stopPlaying() {
  host.stopPlaying()
  playing.value = undefined
}

document.addEventListener('visibilitychange', () => document.hidden && stopPlaying())
