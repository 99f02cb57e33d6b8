// The kept screens belong to one user: the cache is emptied whenever the user changes.
import { ref } from 'vue'

export const cacheNumber = ref(0)

export const emptyScreenCache = () => cacheNumber.value++
