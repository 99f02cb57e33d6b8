// Sending what the user wrote: once at a time, after the last upload, and "saved" only when it is.
import { computed, shallowRef } from 'vue'
import { choose } from '../choosing/sheets'
import { back, onDeparture, useEntry } from '../moving/navigation'
import { movedOn, thisVisit } from '../moving/stay'
import { failedUploads, sendAgain, uploading, uploadsEnded } from '../recording/uploads'
import { notice, tellAnew } from '../showing/notices'
import { noteLateSave } from '../showing/recorded'
import { leftSaves, waitFor } from './waitFor'

/** Waits for the uploads; asks about those that failed. Answers whether to go on. */
async function uploadsSettled(): Promise<boolean> {
  // Whoever leaves the screen meanwhile gives up the save.
  while (uploading()) if (!(await waitFor(uploadsEnded(), '正在上传...'))) return false
  const failed = failedUploads()
  if (!failed.length) return true
  const again = '重新上传'
  const choice = await choose({
    title: `${failed.length}个文件没有上传成功`,
    choices: [again, '不带这些文件保存'],
  })
  // What is left out stays in the form: the save may fail too.
  if (choice?.id !== again) return !!choice
  failed.forEach(sendAgain)
  return uploadsSettled()
}

/** What most forms do once they are saved. What only waits for a network was told by `deliver`. */
export function tellAndLeave(saved?: unknown) {
  if (saved !== 'kept') void notice('保存成功')
  back()
}

const onTheirWay = new Set<Promise<unknown>>()

/** Ends when nothing that was being saved is on its way any more, on whatever screen. */
export const savesEnded = () => Promise.allSettled(onTheirWay)

/** Never a `Fate`: that a save was refused or got lost has to be told before. */
export type Answer = object | number | boolean | 'stored' | 'kept' | null | undefined | void

/**
 * `send` sends the form, or what `save` is called with; a further tap does nothing until it has ended. What was
 * typed stays, whatever the reply. Once it was saved, which is what `send` answers, `done` tells so and leads on:
 * only while the user is there, or when they are back. `passes` tells what is missing, as `useCheck` does: before
 * anybody waits for photos, and again once they are there.
 */
export function useSave<What extends unknown[] = [], Saved extends Answer = Answer>(
  send: (...what: What) => Promise<Saved> | Saved,
  done?: (saved: NonNullable<Saved>) => unknown,
  passes: (waited: boolean) => Promise<boolean> | boolean = () => true,
) {
  const running = shallowRef<object>()
  const sent = shallowRef<object>()
  // What an earlier visit of a kept screen has waited for may never come, like a position.
  useEntry({ enter: ({ returning }) => returning || (running.value = undefined) })

  async function attempt(mine: object, what: What) {
    if (!(await passes(false))) return
    const waits = uploading() || failedUploads().length > 0
    if (waits && !((await uploadsSettled()) && (await passes(true)))) return
    let sending = true
    sent.value = mine
    // One that leads on by itself has ended by then.
    onDeparture(() => setTimeout(() => sending && leftSaves.add(mine)))
    try {
      return await send(...what)
    } finally {
      sending = false
      if (leftSaves.delete(mine)) noteLateSave()
    }
  }

  async function save(...what: What) {
    if (running.value) return
    const mine = (running.value = {})
    const backHere = thisVisit()
    const told = tellAnew(save)
    try {
      const going = attempt(mine, what)
      onTheirWay.add(going)
      const saved = await going.finally(() => onTheirWay.delete(going))
      if (!saved || !done) return
      await backHere()
      await done(saved)
    } catch (cause) {
      if (cause !== movedOn) void notice('操作失败，请重试')
      throw cause
    } finally {
      if (running.value === mine) running.value = undefined
      told()
    }
  }

  return {
    save,
    saving: computed(() => !!running.value),
    /** It is on its way, and goes on if the user leaves; until then leaving gives it up. */
    underWay: computed(() => !!running.value && running.value === sent.value),
  }
}
