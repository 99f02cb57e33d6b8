// What the client tells the user over any screen: short notices, dialogs, and that it is waiting.
import { computed, shallowReactive, type Ref } from 'vue'

/** Tells one opening from the next, also of the same text. */
let count = 0

export interface Notice {
  id: number
  text: string
}

interface Dialog {
  id: number
  title: string
  message: string
  yes: string
  /** Text of the refusing button; without one there is nothing to choose. */
  no?: string
  answer: (yes: boolean) => void
}

const notices = shallowReactive<Notice[]>([])
const dialogs = shallowReactive<Dialog[]>([])
const waits = shallowReactive<{ text: string; share?: Ref<number> }[]>([])

export const shown = {
  notices,
  dialog: computed(() => dialogs[0]),
  waiting: computed(() => waits.at(-1)?.text),
  share: computed(() => waits.at(-1)?.share?.value),
}

/** Takes a notice away before its time, if it still stands. */
export function end(notice?: Notice) {
  const index = notices.indexOf(notice!)
  if (index >= 0) notices.splice(index, 1)
}

/** What a notice is about, for whoever tells about it again. */
const subjects = new WeakMap<Notice, unknown>()

/**
 * What was told about something at the last try goes: beside the outcome of this one it would contradict it.
 * The answered function notes what this one has told.
 */
export function tellAnew(subject: unknown) {
  notices.filter((one) => subjects.get(one) === subject).forEach(end)
  const others = [...notices]
  return () => notices.forEach((one) => void (others.includes(one) || subjects.set(one, subject)))
}

let come: () => void
/** The overlays come beside the first screen; what was told before they can show it waits for them. */
const readable = new Promise<void>((resolve) => (come = resolve))
export const overlaysCame = () => come()

/** Shows a short text as long as it takes to read it. Nobody waits for that. */
export function notice(text: string): void {
  // The same one again begins anew; of many the last three are read.
  end(notices.find((one) => one.text === text) ?? notices.at(-3))
  const shown = { id: ++count, text }
  notices.push(shown)
  void readable.then(() => setTimeout(() => end(shown), 1600 + 160 * text.length))
}

function ask(dialog: Omit<Dialog, 'id' | 'answer'>, gone?: AbortSignal): Promise<boolean> {
  return new Promise((resolve) => {
    const entry: Dialog = {
      ...dialog,
      id: ++count,
      answer(yes) {
        const index = dialogs.indexOf(entry)
        if (index >= 0) dialogs.splice(index, 1)
        resolve(yes)
      },
    }
    dialogs.push(entry)
    gone?.addEventListener('abort', () => entry.answer(false))
  })
}

/** A message that the user must close; answers whether that was by its button. */
export const say = (message: string, title = '提示') => ask({ title, message, yes: '确定' })

/**
 * A question; answers whether the user agreed. The phone's back key declines, and so does `gone`, when
 * there is nothing left to ask.
 */
export const confirm = (
  question: { message: string; title?: string; yes?: string; no?: string },
  gone?: AbortSignal,
) => ask({ title: '提示', yes: '确定', no: '取消', ...question }, gone)

/** The question before something is deleted; `about` says what is to be known of that. */
export const confirmDeletion = (about = '删除不可逆') =>
  confirm({ title: '确认删除吗？', message: about })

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
