/** A part of a whole in percent, with one decimal. */
export const share = (part: number, whole: number) =>
  whole ? Math.round((1000 * part) / whole) / 10 : 0
