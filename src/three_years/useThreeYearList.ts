// Tasks of the three-year action in a list: those of a unit, or those that a search has found.
import { shallowRef } from 'vue'
import { ask, quietly, type Fields } from '@/common/asking/ask'
import { useRowList, type RowListOptions } from '@/common/showing/useRowList'
import { threeYearRole, threeYearUnit } from './keys'
import { openThreeYearTask } from './open'
import { stateInList, type ThreeYearRow, type ThreeYearRows } from './replies'

interface Options extends Pick<RowListOptions<ThreeYearRow>, 'begin' | 'left' | 'keys'> {
  /** Which ones. */
  query: () => Fields
}

export function useThreeYearList({ query, begin, ...options }: Options) {
  const size = 10
  /** The unit, and how far it is. */
  const unit = shallowRef<NonNullable<ThreeYearRows['mapOne']>>({})

  async function load(page: number) {
    const asked = query()
    const reply = await ask<ThreeYearRows | null>('/ThreeYearsController/selectWorkableUnitId', {
      ...quietly,
      query: { ...asked, page, rows: size },
      // 1: there are none.
      ok: [200, 1],
    })
    if (!reply) return
    // By now the list may be about another unit.
    if (reply.rows?.mapOne && asked.dwId === query().dwId) unit.value = reply.rows.mapOne
    return { rows: reply.rows?.mapList, total: reply.total }
  }

  const list = useRowList<ThreeYearRow>({
    ...options,
    size,
    load,
    begin(entry) {
      if (!entry.returning) unit.value = {}
      return begin?.(entry)
    },
    open: ({ id }) => openThreeYearTask(id),
    changed: (task, row) => ({ states: stateInList(task, row) }),
  })
  return { list, unit, load }
}

/**
 * The unit whose tasks are listed: departments and some sections have only their own, others have chosen
 * one from the table.
 */
export function listedUnit() {
  const { role, section, unit } = threeYearRole
  const kind = Number(role.get())
  const own = kind === 2 || kind === 6 || (kind === 3 && section.get() === 100)
  return (own ? unit : threeYearUnit).get()
}
