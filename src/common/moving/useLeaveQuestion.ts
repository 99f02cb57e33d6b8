// Asks before the user leaves a screen whose content would be lost, by its arrow or the phone's back key.
import { onUnmounted, watch } from 'vue'
import { confirm } from '../showing/notices'
import { onBack } from './navigation'

export function useLeaveQuestion(options: {
  /** Whether there is something to lose. */
  asks: () => boolean
  question: Parameters<typeof confirm>[0]
  /** Answers false where the user has to stay. */
  leave: () => unknown
  /** Leaving takes more than a step back, even with nothing to lose. */
  always?: boolean
  /** Puts right what whoever stepped back has prepared already. */
  stay?: () => unknown
}) {
  const { asks, question, leave, always, stay } = options
  let end: (() => void) | undefined

  async function askToLeave() {
    if ((!asks() || (await confirm(question))) && (await leaveNow()) !== false) return
    stay?.()
    guard()
  }
  function leaveNow() {
    end?.()
    return leave()
  }
  function guard() {
    end?.()
    end = always || asks() ? onBack(askToLeave) : undefined
  }
  watch(asks, guard, { immediate: always })
  onUnmounted(() => end?.())

  return { askToLeave, leaveNow }
}
