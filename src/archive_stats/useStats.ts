// The figures of one unit on a screen. Its own objects are a list, and the figures come with the first page.
import { shallowRef } from 'vue'
import { useRoute } from 'vue-router'
import { changesSoFar } from '@/archives/changes'
import { deletedArchive, unitTitle } from '@/archives/keys'
import type { ArchiveIn } from '@/archives/kinds'
import { changeSubject, subjectOfVisit, useEntry } from '@/common/moving/navigation'
import type { Page } from '@/common/showing/usePagedList'
import { useRowList } from '@/common/showing/useRowList'
import type { StoreKey, Id } from '@/common/store'
import type { Kind } from '@/common/words/kinds'
import type { Category, Unit, UnitFigures } from './figures'
import { openRow, takesOver, type ListedObject, type RowsOf } from './lists'
import { openArchiveMap, ownUnit } from './open'

/** The unit that a screen shows; without an id the user's own. */
export interface StatsUnit {
  id?: Id
  name: string
  /** What else its figures are asked by: of enterprises whether it is a department (1) or a street (2). */
  by?: number
  /** Of a unit that was opened in place: what its row said, and the unit to which the way up leads. */
  step?: { count?: number; level?: number }
  above?: StatsUnit
}

interface StatsDefinition<Row> {
  kind: Kind
  /** Where the screen was scrolled to; what stands there marks that the user comes back. */
  offset?: StoreKey<number>
  /** The key that names the unit; without it the user's own unit is shown. */
  unit?: StoreKey<Id>
  /** The key that tells by what else its figures are asked. */
  by?: StoreKey<number>
  /** The unit of a new visit, where the key alone does not tell it. */
  begin?: () => StatsUnit | undefined
  load: (unit: StatsUnit) => Promise<UnitFigures<Row> | undefined>
  /** A page of the objects of a community that stands alone. */
  more?: (community: Id, page: number) => Promise<Page<Row> | undefined>
  rows: RowsOf<Row>
  openUnit: (unit: Unit, from: StatsUnit) => unknown
  openCategory?: (category: Category, from: StatsUnit) => unknown
  /** Whose objects its map shows. */
  map?: ArchiveIn<'statsTag'>
}

export type Stats<Row extends ListedObject> = ReturnType<typeof useStats<Row>>

export function useStats<Row extends ListedObject>(of: StatsDefinition<Row>) {
  const route = useRoute().path
  const unit = shallowRef<StatsUnit>({ name: '' })
  const figures = shallowRef<UnitFigures<Row>>()

  const asked = (): StatsUnit => ({
    ...(of.begin?.() ?? { id: of.unit?.get(), name: unitTitle.get() ?? '' }),
    by: of.by?.get(),
  })

  function take(now: StatsUnit) {
    if (now.id !== unit.value.id) figures.value = undefined
    unit.value = now
    // Whatever opens from here is headed by it; deeper screens have left their own unit there.
    unitTitle.set(now.name)
    of.unit?.set(now.id)
    if (now.by) of.by?.set(now.by)
  }
  const arrive = () => take(subjectOfVisit(asked))
  // Also before a screen that is built anew reads its kind, which a key may tell.
  arrive()

  let counted = 0
  async function count() {
    counted = changesSoFar()
    const found = await of.load(unit.value)
    if (found) figures.value = found
    return found
  }

  const list = useRowList<Row>({
    begin: arrive,
    resumes: () => of.offset?.get() !== undefined && asked().id === unit.value.id,
    async load(page) {
      if (page === 1) {
        const found = await count()
        if (!found) return
        if (found.community === undefined) return { rows: found.objects }
      }
      return of.more?.(figures.value!.community!, page)
    },
    size: 50,
    open: (row) => openRow(of.rows, row, { from: route }),
    ...takesOver(of.rows),
    keys: { offset: of.offset, deleted: of.rows.deletion ?? deletedArchive },
  })
  useEntry({
    // Also where the list stays as it was.
    enter() {
      arrive()
      if (!figures.value || counted === changesSoFar()) return
      // A list that waits for the last count would fail with it.
      void (list.state.value === 'loading' ? list.refresh() : count())
    },
  })

  return {
    kind: of.kind,
    rows: of.rows,
    unit,
    figures,
    list,
    /** Another unit in place of the one on display. */
    show(other: StatsUnit) {
      const shown = { ...other, by: unit.value.by }
      changeSubject(shown)
      take(shown)
      list.clear()
      return list.reload()
    },
    openUnit: (below: Unit) =>
      list.goOn(() => of.openUnit(below, unit.value), { reloads: below.last }),
    openCategory:
      of.openCategory &&
      ((category: Category) =>
        list.goOn(() => of.openCategory!(category, unit.value), { reloads: true })),
    openMap:
      of.map &&
      (() => {
        const { mapUnits, mapLevel } = figures.value!
        const units = mapUnits || String(unit.value.id ?? ownUnit())
        return list.goOn(() => openArchiveMap(of.map!, units, mapLevel), { reloads: true })
      }),
  }
}
