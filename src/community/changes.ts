// Tells pages and lists when a form or a measurement was accepted after the user had gone back to them.
import { ref } from 'vue'

export const changes = ref(0)

/** Not at once: what follows from a late answer counts as late itself. */
export const noteChange = () => void setTimeout(() => changes.value++)
