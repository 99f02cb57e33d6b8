// Ways to the owners' votes.
import { open } from '@/common/moving/navigation'
import * as keys from './keys'

/** The photos of a batch of votes on paper, which a work item asks for. */
export function openVoteBatch(
  batch: number | string,
  { workItem, uploaded }: { workItem: number | string; uploaded: boolean },
) {
  keys.voteBatch.set(batch)
  keys.voteWorkItem.set(workItem)
  return open('/batch_upload_adjunct', { ysc: uploaded ? 'Y' : 'N' })
}
