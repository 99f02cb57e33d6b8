// Puts an inspection back as it was loaded when its check list is left without being finished.
import { ref, watch } from 'vue'
import { ask, refusalOf } from '@/common/asking/ask'
import { back } from '@/common/moving/navigation'
import { useLeaveQuestion } from '@/common/moving/useLeaveQuestion'
import { notice } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { expertCount, storedAnswers, unsent } from '../keys'
import type { CheckList } from './useCheckList'

interface Options {
  inspection: number | undefined
  list: CheckList
  /** It is a record that was opened again: it must not stay half changed. */
  reopened: boolean
  /** Whether more than the items was changed. */
  changed: () => boolean
}

export function useUndo({ inspection, list, reopened, changed }: Options) {
  const { items, delivery } = list
  /** The user was here before, and has recorded or finished something since. */
  const begun = !!storedAnswers.get()
  const loaded = ref('')
  const content = () => JSON.stringify(items.value)
  /** An answer that was taken back may have been sent all the same. */
  let touched = begun
  watch(content, (now) => (touched ||= !!loaded.value && now !== loaded.value))

  async function restore() {
    const answers = storedAnswers.get()
    // Who has changed nothing needs no network to leave.
    if (!reopened || !answers || !(touched || changed())) return true
    // An answer that arrives after this would stay.
    await Promise.all(items.value.map(({ id }) => delivery.value.settled(id)))
    const reply = await ask<string>('/Xx/restoreData', {
      json: { id: inspection, patrolTroubleshootInfoList: answers },
      ok: 'any',
    })
    const done = reply?.rows === '还原成功！'
    if (reply && !done) void notice(refusalOf(reply))
    return done
  }

  let finished = false
  const { askToLeave, leaveNow } = useLeaveQuestion({
    asks: () => begun || changed() || (!!loaded.value && content() !== loaded.value),
    question: {
      message: reopened
        ? '返回后，本次修改不会保存。'
        : '本次检查还没有完成，今天再次巡查该对象时可以继续。',
      yes: '返回',
      no: '继续检查',
    },
    always: reopened,
    async leave() {
      if (!finished && !(await restore())) return false
      drop(storedAnswers, unsent)
      if (!finished) expertCount.drop()
      back()
    },
  })

  return {
    askToLeave,
    /** Steps back with everything as it is now. */
    leaveFinished() {
      finished = true
      return leaveNow()
    },
    /** Remembers how the items were when they were loaded first. */
    remember() {
      loaded.value = content()
      if (!begun) storedAnswers.set(items.value.map(({ id, isok }) => ({ id, isok })))
    },
  }
}
