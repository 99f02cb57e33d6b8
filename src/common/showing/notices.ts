// What the client tells the user over any screen: short notices, dialogs, and that it is waiting.
import { computed, reactive, shallowReactive, type Ref } from 'vue'

export interface Dialog {
  title: string
  message: string
  yes: string
  /** Text of the refusing button; without one there is nothing to choose. */
  no?: string
  answer: (yes: boolean) => void
}

const state = reactive({ notice: '', notices: 0 })
const dialogs = shallowReactive<Dialog[]>([])
const waits = shallowReactive<{ text: string; share?: Ref<number> }[]>([])

export const shown = {
  notice: computed(() => state.notice),
  dialog: computed(() => dialogs[0]),
  waiting: computed(() => waits.at(-1)?.text),
  share: computed(() => waits.at(-1)?.share?.value),
}

let timer: ReturnType<typeof setTimeout> | undefined

/** Shows a short text for about two seconds; the promise ends when it is gone. */
export function notice(text: string): Promise<void> {
  clearTimeout(timer)
  state.notice = text
  const mine = ++state.notices
  return new Promise((resolve) => {
    const time = Math.min(5000, 1800 + text.length * 40)
    timer = setTimeout(() => {
      if (mine === state.notices) state.notice = ''
    }, time)
    setTimeout(resolve, time)
  })
}

function ask(dialog: Omit<Dialog, 'answer'>): Promise<boolean> {
  return new Promise((resolve) => {
    const entry: Dialog = {
      ...dialog,
      answer(yes) {
        const index = dialogs.indexOf(entry)
        if (index >= 0) dialogs.splice(index, 1)
        resolve(yes)
      },
    }
    dialogs.push(entry)
  })
}

/** A message that the user must close; answers whether that was by its button. */
export const say = (message: string, title = '提示') => ask({ title, message, yes: '确定' })

/** A question; answers whether the user agreed. The phone's back key declines. */
export const confirm = (question: { message: string; title?: string; yes?: string; no?: string }) =>
  ask({ title: '提示', yes: '确定', no: '取消', ...question })

/**
 * Covers the content until the returned function is called; several waits end with the last.
 * `share` is how much is done, from 0 to 1; 0 stands for "nobody knows".
 */
export function wait(text = '正在加载...', share?: Ref<number>): () => void {
  const entry = { text, share }
  waits.push(entry)
  return () => {
    const index = waits.indexOf(entry)
    if (index >= 0) waits.splice(index, 1)
  }
}
