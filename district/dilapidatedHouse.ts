// Archives of dangerous houses.
import { ok0, type Controller } from './http/controller'
import { selectNoweInfo } from './patrol/objectRecords'

export default {
  typeList: () =>
    ok0([
      { id: 1, code: 'C', value: 'C级' },
      { id: 2, code: 'D', value: 'D级' },
    ]),
  /** Nobody has recorded one yet. */
  queryByMap: () => ok0([]),

  selectNoweInfo,
} satisfies Controller
