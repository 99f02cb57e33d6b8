// Some records carry no mark of their own: whether one arrived, when no answer came back, shows among those
// that were not there before it went out first. No time is compared: phone and backend each have a clock.

/** The numbers of the records that there were before the first try; nothing where nobody has told. */
export type Known = (number | string)[]

/** Without knowing what there was before, none counts as new: twice is better than never. */
export const newSince = <Row>(
  known: Known | undefined,
  rows: Row[],
  idOf: (row: Row) => number | string | null | undefined,
) => (known ? rows.filter((row) => !known.map(String).includes(String(idOf(row)))) : [])
