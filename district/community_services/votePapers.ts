// Votes on paper: which ones are missing, their photos, and the signatures of the owners.
import type {
  MissingPapers,
  OwnerVote,
  VoteBatch,
  VoteChoice,
} from '../../src/community_services/votes'
import { answerNames } from '../../src/community_services/voteText'
import { ok, ok0, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { keepFile } from '../world/uploads'
import { voteKinds, type Vote } from '../world/votes'
import { ballotNumbered, ballotsOf, ownerOf, voteNamed, type Ballot } from './ballots'

/**
 * Looks only among the ballots of this vote, so the number of a ballot from another vote is
 * refused as well. It throws, which ends the calling operation at once.
 */
function ballotNamed({ world, number }: Call, vote: Vote, parameter: string): Ballot {
  const ballot = ballotsOf(world, vote).find(({ id }) => id === number(parameter))
  if (!ballot) throw refuse('投票人不存在或已删除')
  return ballot
}

/**
 * A ballot that has not come back has no choice at this place, and its answer is shown as empty
 * text.
 */
const answerOf = (choice: VoteChoice | undefined) => (choice ? answerNames[choice] : '')

/** Uploaded photos, of which there has to be one. */
function photosIn({ files }: World, paths: string[]) {
  // Splitting an empty text still gives one empty entry, so blanks are dropped before counting.
  // After that a single unknown path refuses the whole set.
  const photos = paths.filter(Boolean)
  if (!photos.length || !photos.every((path) => files.has(path))) throw refuse('请上传图片')
  return photos
}

export default {
  'vote/waitForUpload'(call) {
    const vote = voteNamed(call, 'baseId')
    // An empty list means that papers are awaited; a ballot whose `papers` is undefined is not
    // waited for. `waitUpload` takes a ballot off this list by giving it at least one photo.
    const waiting = ballotsOf(call.world, vote).filter(({ papers }) => papers?.length === 0)
    const list = waiting.map(({ id, flat }) => ({ property: flat.name, vpodrId: id }))
    return ok<MissingPapers>({ title: vote.title, list })
  },

  'vote/waitDec'(call) {
    const vote = voteNamed(call, 'baseId')
    const ballot = ballotNamed(call, vote, 'vpodrId')
    return ok<OwnerVote>({
      title: vote.title,
      typeId: vote.kind,
      votePlotOwnerDetail: { ...ownerOf(vote, ballot), idCard: ballot.flat.number },
      voteResult: vote.questions.map(({ name }, place) => ({
        name,
        result: answerOf(ballot.choices[place]),
      })),
    })
  },

  'vote/waitUpload'(call) {
    const { world, number, text } = call
    const ballot = ballotNumbered(world, number('vpodrId'))
    if (!ballot) return refuse('投票人不存在或已删除')
    // The new photos replace the old ones. When `photosIn` throws, the assignment does not happen
    // and the old ones stay.
    ballot.papers = photosIn(world, text('imgUrls').split(';'))
    return ok()
  },

  /** `type` 1: the photo of the owner, 2: the signature. */
  'POST form vote/saveVoteSignature'(call) {
    const vote = voteNamed(call, 'voteCheckBaseId')
    const ballot = ballotNamed(call, vote, 'votePlotOwnerDetailRelationId')
    // The file is kept only after vote and ballot were found, so a wrong number leaves no stray
    // upload. Any type but 2 goes to the photos, and earlier pictures remain.
    const path = keepFile(call, 'image', 'file')
    ;(call.number('type') === 2 ? ballot.signatures : ballot.photos).push(path)
    return ok0<string>(path)
  },

  'vote/batchDec'(call) {
    const vote = voteNamed(call, 'baseId')
    return ok<VoteBatch>({
      title: vote.title,
      voteType: voteKinds[vote.kind],
      method: '线下投票批量导入',
      time: vote.imported,
    })
  },

  'vote/batchUpload'({ world, number, text }) {
    const item = world.workItems.find(({ id }) => id === number('taskListId'))
    const vote = world.votes.find(({ id }) => id === item?.about)
    if (!item || !vote) return refuse('该工作已不存在')
    // Paths are separated by commas here, but by semicolons in `waitUpload`. The vote is reached
    // through the work item, whose `about` holds its id.
    vote.attachments = photosIn(world, text('url').split(','))
    return ok()
  },
} satisfies Operations
