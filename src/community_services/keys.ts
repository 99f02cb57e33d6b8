// What the screens of an owners' vote read when they open.
import { launch, saved } from '@/common/store'

/** A vote with papers whose photos are missing, and the item of the work list that asks for them. */
export const voteBatch = saved.id('relationId')
export const voteWorkItem = saved.id('taskListId')

/** An owner in the register of a vote, and that vote: who confirms the vote with photo and signature. */
export const registeredOwner = launch.id('votePlotOwnerDetailRelationId')
export const registerVote = launch.id('voteCheckBaseId')
