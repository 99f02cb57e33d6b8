// The kinds of objects that the user patrols, each with its subkinds; of some the district keeps the list.
import { shallowRef } from 'vue'
import type { ChoiceByMc } from '@/archives/replies'
import { ask, quietly } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { HouseType } from '@/housing/records'
import { ownKinds, type Subkinds } from './mapObjects'

const lists = [
  ['zgf', '/queryFile/selectYt'],
  ['wf', '/dilapidatedHouse/typeList'],
] as const
const icons: Record<number, number> = { 1: 1, 2: 2, 3: 3, 4: 4, 6: 5, 7: 6, 8: 7 }

export function useSubkinds() {
  const types = shallowRef<Subkinds>({})

  async function load([kind, path]: (typeof lists)[number]) {
    // Dangerous houses are everybody's concern: without the permission they come last.
    if (types.value[kind]?.length || (kind !== 'wf' && !types.value[kind])) return
    const reply = await ask<(ChoiceByMc | HouseType)[]>(path, {
      ok: 0,
      latest: path,
      asSent: 'id',
      ...quietly,
    })
    // Either may be there without a name in it.
    const rows: { id: number; mc?: string; value?: string }[] = listIn(reply?.rows)
    const subkinds = rows.map(({ id, mc, value }) => ({
      id,
      mc: mc ?? value ?? '',
      img: icons[id] ?? ('' as const),
    }))
    if (subkinds.length) types.value = { ...types.value, [kind]: subkinds }
  }

  return {
    types,
    begin: () => void (types.value = ownKinds()),
    /** Asks for the lists that have not come yet. */
    complete: () => lists.forEach((list) => void load(list)),
  }
}
