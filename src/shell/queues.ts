// Everything that may wait for a network. Importing these files declares their queues, in the order in
// which they go out; one that is not declared would be lost with the sign-in.
import '@/patrol/keys'
import '@/equipment/keys'

export { clearSaved, replay } from '@/common/outbox'
