// The phone number typed at sign-in, which stays while the user reads the legal texts.
import { reactive } from 'vue'

export const draft = reactive({ phone: '' })
