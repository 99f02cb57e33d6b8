// What is saved after its form was left: the screen that the user has gone back to is out of date then.
import { ref, watch } from 'vue'

const saves = ref(0)

export const savedLate = () => void saves.value++

/** Loads the screen on display again; not at once, since all that follows from the save belongs to its form. */
export const onSavedLate = (load: () => unknown) => watch(saves, () => setTimeout(load))
