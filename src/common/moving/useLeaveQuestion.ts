// Asks before the user leaves a screen whose content would be lost, by its arrow or the phone's back key.
import { confirm } from '../showing/notices'
import { currentVisit, onBack, onDeparture } from './navigation'

const unsaved = { message: '填写的内容还没有保存', yes: '离开', no: '继续填写' }

export function useLeaveQuestion(options: {
  /** Whether there is something to lose. */
  asks: () => boolean
  question?: Parameters<typeof confirm>[0]
  /** Answers false where the user has to stay. */
  leave: () => unknown
  /** Leaving takes more than a step back, even with nothing to lose. */
  always?: boolean
  /** Puts right what whoever stepped back has prepared already. */
  stay?: () => unknown
}) {
  const { asks, question = unsaved, leave, always = false, stay } = options
  /** A second step means the same question, or is on its way already. */
  let leaving = false

  async function leaveBy(asking: boolean) {
    if (leaving) return
    leaving = true
    const visit = currentVisit()
    // A save that was on its way may end the screen, and the question with it.
    const gone = new AbortController()
    if (asking) onDeparture(() => gone.abort())
    try {
      const sure = await (!asking || confirm(question, gone.signal))
      if (visit !== currentVisit()) return
      if (!sure || (await leave()) === false) stay?.()
    } finally {
      leaving = false
    }
  }
  const askToLeave = () => leaveBy(asks())

  onBack(
    askToLeave,
    () => always || asks(),
    () => leaving,
  )
  return { askToLeave, leaveNow: () => leaveBy(false) }
}
