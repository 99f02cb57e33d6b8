// What fields accept while somebody types: digits, sums and areas, readings, telephone numbers.

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * What a field accepts of its text after a key. The rest goes at once, and the caret stays. A text that
 * is accepted whole is never written again: that would undo what an input method is still composing.
 */
export function typed<Kept extends string | number>(
  { target }: Event,
  accept: (text: string) => Kept,
): Kept {
  const field = target as Field
  const kept = accept(field.value)
  const text = String(kept)
  if (text !== field.value) {
    const behind = field.value.length - field.selectionEnd!
    field.value = text
    const caret = Math.max(0, text.length - behind)
    field.setSelectionRange(caret, caret)
  }
  return kept
}

/**
 * Places the caret of a field that has just got the focus, after the tap has placed its own. By then
 * somebody may have begun to type, or gone on to the next field, and would be brought back from there.
 */
function afterFocus({ target }: Event, place: (field: Field) => void) {
  const field = target as Field
  const { value } = field
  setTimeout(() => field === document.activeElement && field.value === value && place(field))
}

/** Who taps on a figure means another one, which takes its place: behind the old one it would be part of it. */
export const replaceFigure = (event: Event) => afterFocus(event, (field) => field.select())

/** Who taps on a text goes on writing it. */
export const extendText = (event: Event) =>
  afterFocus(event, (field) => field.setSelectionRange(field.value.length, field.value.length))

/** Goes on to the field below, for the key that says so; behind the last one the keyboard closes. */
export function nextField({ target, isComposing }: KeyboardEvent) {
  if (isComposing) return
  const fields = [...document.querySelectorAll<HTMLElement>('.form-row :is(textarea, input)')]
  const following = fields[fields.indexOf(target as HTMLElement) + 1]
  if (following) following.focus()
  else (target as HTMLElement).blur()
}

/** Whole numbers; an empty field stays empty. */
export function digits(text: string): number | '' {
  const kept = text.replace(/\D/g, '')
  return kept && Number(kept)
}

/** Digits that are a text, like a part of a telephone number: a 0 before them stays. */
export const numeral = (text: string): string => text.replace(/\D/g, '')

/** A number with at most two decimals, as a text while it is typed. */
export function decimal(text: string): string {
  const [whole = '', ...rest] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  const kept = rest.length ? `${whole}.${rest.join('').slice(0, 2)}` : whole
  return kept.replace(/^0(?=\d)/, '')
}

/** What was read off a device, as a text: it can be below zero, and has as many decimals as it has. */
export function reading(text: string): string {
  const [whole = '', ...rest] = text.replace(/[^\d.]/g, '').split('.')
  const sign = /^\s*[-−－]/.test(text) ? '-' : ''
  return sign + (rest.length ? `${whole || 0}.${rest.join('')}` : whole)
}

/** A telephone number, which doesn't begin with the 0 that dials out. */
export const telephone = (text: string): string =>
  text.length === 1 ? text.replace(/[^1-9]/, '') : text.replace(/\D/g, '')

const line = (text: string): string => text.replace(/\n/g, '')

/** One of several that travel in one text: a comma would begin the next. */
export const joined = (text: string): string => line(text).replace(/,/g, '，')

/** What can be typed into a field. */
export const accepts = {
  text: line,
  joined,
  /** Mostly a number, for which the keypad comes; what else is written stays: "6+1". */
  count: line,
  digits,
  numeral,
  decimal,
  reading,
  phone: telephone,
} satisfies Record<string, (text: string) => string | number>
export type InputKind = keyof typeof accepts
