// Archives of dangerous houses.
import { ok0, type Operations } from '../http/operations'

export default {
  'dilapidatedHouse/typeList': () =>
    ok0<unknown>([
      { id: 1, code: 'C', value: 'C级' },
      { id: 2, code: 'D', value: 'D级' },
    ]),
  /** Nobody has recorded one yet. */
  'dilapidatedHouse/queryByMap': () => ok0<unknown>([]),
} satisfies Operations
