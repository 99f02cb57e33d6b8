// What fields accept while somebody types: digits, sums and areas, telephone numbers.

/** Whole numbers; an empty field stays empty. */
export function digits(text: string): number | '' {
  const kept = text.replace(/\D/g, '')
  return kept && Number(kept)
}

/** A number with at most two decimals, as a text while it is typed. */
export function decimal(text: string): string {
  const [whole = '', ...rest] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  const kept = rest.length ? `${whole}.${rest.join('').slice(0, 2)}` : whole
  return kept.replace(/^0(?=\d)/, '')
}

/** A telephone number, which doesn't begin with the 0 that dials out. */
export const telephone = (text: string): string =>
  text.length === 1 ? text.replace(/[^1-9]/, '') : text.replace(/\D/g, '')
