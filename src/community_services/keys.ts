// What opens the photos of an owners' vote on paper.
import { saved } from '@/common/store'

/** The batch of votes, and the item of the work list that asks for its photos. */
export const voteBatch = saved.id('relationId')
export const voteWorkItem = saved.id('taskListId')
