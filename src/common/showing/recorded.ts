// What was recorded behind the lists and records that show it.
import { ref, watch } from 'vue'
import { uncovered } from '../asking/waitFor'
import { useHere } from '../moving/navigation'

let recorded: 'surely' | 'perhaps' | undefined

/**
 * The rows of a list may tell another state now, or none belong there. `perhaps`: not even the record knows,
 * since the answer to its deletion got lost.
 */
export const noteRecorded = (how: 'surely' | 'perhaps' = 'surely') => void (recorded = how)

/** Whether that has happened since a screen asked last: all its lists ask at once, and hear of it. */
export function takeRecorded() {
  queueMicrotask(() => (recorded = undefined))
  return recorded
}

/** Saves that ended when the user had left their form: what shows by then still holds the old values. */
export const lateSaves = ref(0)

/** Not at once: the answer to what is asked at this moment still belongs to the form. */
export const noteLateSave = () => void setTimeout(() => lateSaves.value++)

/** Loads again what the user looks at when such a save has ended. */
export function afterLateSaves(load: () => unknown) {
  const here = useHere()
  watch(lateSaves, () => here.value && uncovered(load))
}
