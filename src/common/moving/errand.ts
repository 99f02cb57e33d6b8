// Only for what goes on `always`, until every save tells and leads on through `useSave`.
import { movedOn, thisStay } from './stay'

let late = false

/** Whether what happens at this moment follows from such an answer, and the user has moved on. */
export const tooLate = () => late

/** All that follows from an answer happens before the next event, in steps like these. */
async function mark() {
  late = true
  for (let step = 0; step < 200; step++) await null
  late = false
}

const gone = () => {
  throw movedOn
}
/** The stay that sends for something at this moment. */
export const sender = () => (late ? gone : thisStay())

export function markLate(stillHere: () => void) {
  try {
    stillHere()
  } catch {
    void mark()
  }
}
