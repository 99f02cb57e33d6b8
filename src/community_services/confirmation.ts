// How an owner in the register of a vote confirms it.
import { registeredOwner, registerVote } from './keys'

/** Where the photo (1) or the signature (2) goes. */
export const confirmation = (type: 1 | 2) => ({
  path: '/vote/saveVoteSignature',
  part: 'file',
  form: {
    // Always asked for, also where no owner is known.
    votePlotOwnerDetailRelationId: registeredOwner.get() ?? '',
    voteCheckBaseId: registerVote.get(),
    type,
  },
  ok: 0,
})

/**
 * Under this name the photo waits until the signature has followed. That of an owner whom nobody has named
 * waits for no other one.
 */
export function photoDraft() {
  const owner = registeredOwner.get()
  return owner === undefined ? undefined : `vote confirmation ${owner}`
}
