// What a record is headed, by the way that led to it.
import { fromScore } from '../keys'
import { subjectOfVisit } from '../moving/navigation'

/** The usual heading, or 评分结果 where a score led to the record. */
export const recordTitle = (usual: string) =>
  subjectOfVisit(() => (fromScore.take() === 'Y' ? '评分结果' : usual))
