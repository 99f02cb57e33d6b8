// Everything that may wait for a network. Importing the keys declares their queues; one that is not
// declared would be lost with the sign-in.
import '@/equipment/keys'
import '@/patrol/keys'
// eslint-disable-next-line no-restricted-imports -- its keys are loaded at every start, its queues aren't
import '@/positioned_patrol/kept'

export { clearSaved, forgetAccount, replay } from '@/common/asking/outbox'
