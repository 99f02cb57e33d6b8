// Asks before the user leaves a screen whose content would be lost, by its arrow or the phone's back key.
import { onUnmounted, watch } from 'vue'
import { onBack } from './navigation'
import { confirm } from './notices'

export function useLeaveQuestion(options: {
  /** Whether there is something to lose. */
  asks: () => boolean
  question: Parameters<typeof confirm>[0]
  leave: () => unknown
  /** Puts right what whoever stepped back has prepared already. */
  stay?: () => unknown
}) {
  const { asks, question, leave, stay } = options
  let end: (() => void) | undefined

  async function askToLeave() {
    if (!asks() || (await confirm(question))) return leaveNow()
    stay?.()
    guard()
  }
  function leaveNow() {
    end?.()
    leave()
  }
  function guard() {
    end?.()
    end = asks() ? onBack(askToLeave) : undefined
  }
  watch(asks, guard)
  onUnmounted(() => end?.())

  return { askToLeave, leaveNow }
}
