// Some records carry no mark of their own: whether one arrived, when no answer came back, shows among those
// that were not there before it went out first. No time is compared: phone and backend each have a clock.
import { hush } from '@/platform/unheard'
import { mayArrive } from './sendOnce'
import { leftSaves } from './waitFor'

/** The numbers of the records that there were before the first try; nothing where nobody has told. */
export type Known = (number | string)[]

export const newSince = <Row>(
  known: Known = [],
  rows: Row[],
  idOf: (row: Row) => number | string | null | undefined,
) => rows.filter((row) => !known.map(String).includes(String(idOf(row))))

/** Asks for what there is while the user writes, since no save waits for that: answers what is known by now. */
export function noteKnown(ask: () => Promise<Known | undefined>) {
  let known: Known | undefined
  // One that may still come would be among them or not.
  if (!leftSaves.size && !mayArrive()) void ask().then((told) => (known = told), hush)
  return () => known
}
