// Puts an inspection back as it was loaded when its check list is left without being finished.
import { ref, watch } from 'vue'
import { accepted, ask, refusalOf, type Outcome } from '@/common/asking/ask'
import { waitFor } from '@/common/asking/waitFor'
import { back } from '@/common/moving/navigation'
import { useLeaveQuestion } from '@/common/moving/useLeaveQuestion'
import { notice } from '@/common/showing/notices'
import { drop, type Id } from '@/common/store'
import { expertCount, storedAnswers, unsent } from '../keys'
import { deleteHazards, hazardsEnded } from './delivery'
import { isAdded } from './useAddedItems'
import type { CheckList } from './useCheckList'

interface Options {
  inspection: Id | undefined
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

  /** Answers as they were stored, the first one of each item. */
  const before = () => storedAnswers.get() ?? []
  const answerBefore = (item: number) => before().find(({ id }) => id === item)?.isok

  /** What is gone for good, or may be. */
  const isFinal = () =>
    begun || before().some(({ id }) => !items.value.some((item) => item.id === id))

  /** Takes out what the edit has added: no answer does that. Tells whether the backend was reached. */
  async function removeNew() {
    const hazards = items.value.filter(({ id, isok }) => isok === 1 && answerBefore(id) !== 1)
    const ids = hazards.map(({ id }) => id)
    const reply = !ids.length || (await waitFor(deleteHazards(inspection!, ids)))
    if (!reply) return false
    // An item that was added goes with whatever it has.
    const own = hazards.filter((item) => !isAdded(item)).map(({ id }) => id)
    standing =
      accepted(reply) || !own.length ? undefined : { items: own, refusal: reply as Outcome }
    // Whoever stays all the same answers them again.
    for (const item of hazards) item.isok = ''
    const added = items.value.filter((item) => isAdded(item) && answerBefore(item.id) === undefined)
    if (added.length && !(await list.remove(added))) return false
    items.value = items.value.filter((item) => !added.includes(item))
    return true
  }

  /** What the edit has added and the backend didn't take out. */
  let standing: { items: number[]; refusal: Outcome } | undefined

  async function restore() {
    const answers = storedAnswers.get()
    // Who has changed nothing needs no network to leave.
    if (!reopened || !answers || !(touched || changed())) return true
    // A hazard or an answer that arrives after this would stay.
    await waitFor(hazardsEnded(inspection!))
    await Promise.all(items.value.map(({ id }) => delivery.value.settled(id)))
    if (!(await removeNew())) return false
    const reply = await ask<string>('/Xx/restoreData', {
      json: { id: inspection, patrolTroubleshootInfoList: answers },
      ok: 'any',
    })
    const done = reply?.rows === '还原成功！'
    if (reply && !done) void notice(refusalOf(reply))
    if (done && standing) await delivery.value.keepHazards(standing.items, standing.refusal)
    return done
  }

  async function clearHazards() {
    const { cleared, keep } = delivery.value
    const answers = new Map(items.value.map(({ id, isok }) => [id, isok]))
    const gone = [...cleared].filter((id) => answers.get(id) !== 1)
    const reply = !gone.length || (await deleteHazards(inspection!, gone))
    if (!reply) return false
    cleared.clear()
    keep()
    // Whoever gives up what they change from now on doesn't get them back.
    const isGone = ({ id, isok }: { id: number; isok: unknown }) => isok === 1 && gone.includes(id)
    if (!accepted(reply)) await delivery.value.keepHazards(gone, reply as Outcome)
    else
      storedAnswers.set(
        before().map((one) => (isGone(one) ? { ...one, isok: answers.get(one.id) ?? '' } : one)),
      )
    return true
  }

  let finished = false
  const { askToLeave, leaveNow } = useLeaveQuestion({
    asks: () => begun || changed() || (!!loaded.value && content() !== loaded.value),
    question: {
      get message() {
        if (!reopened) return '本次检查还没有完成，今天再次巡查该对象时可以继续。'
        const more = isFinal() ? '已经删除或改写的内容不能恢复。' : ''
        return `返回后，本次修改不会保存。${more}`
      },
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
    /** The edit has gone through, and the hazards go that it cleared. Tells whether that was reached. */
    clear: () => waitFor(clearHazards()),
    /** Steps back with everything as it is now. */
    leaveFinished() {
      finished = true
      return leaveNow()
    },
    /** Remembers how the items were when they were loaded first. */
    remember() {
      loaded.value = content()
      if (begun) return
      // Those that an interrupted edit has cleared still have their hazards.
      const { cleared } = delivery.value
      touched ||= cleared.size > 0
      storedAnswers.set(
        items.value.map(({ id, isok }) => ({ id, isok: cleared.has(id) ? 1 : isok })),
      )
    },
  }
}
