// Requests whose reply has a form of its own, without `rows` or a success code, and may be a refusal all the same.
import { notice } from '../showing/notices'
import { askBare, isAnswer, refusalOf, type Reply } from './ask'

/** Answers the body, or nothing when the user has been told why there is none. */
export async function askUncoded<Body>(...request: Parameters<typeof askBare>) {
  const reply = await askBare<Body>(...request)
  if (isAnswer(reply)) return reply
  void notice(refusalOf(reply as Reply))
}
