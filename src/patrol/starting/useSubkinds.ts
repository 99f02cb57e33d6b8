// The kinds of objects that the user patrols, each with its subkinds; of some the district keeps the list.
import { computed, shallowRef } from 'vue'
import type { ChoiceByMc } from '@/archives/replies'
import { ask, quietly } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { useNeeded } from '@/common/asking/useNeeded'
import type { Kind } from '@/common/words/kinds'
import type { HouseType } from '@/housing/records'
import type { Subkinds } from './mapObjects'

const icons: Record<number, number> = { 1: 1, 2: 2, 3: 3, 4: 4, 6: 5, 7: 6, 8: 7 }

async function askSubkinds(path: string) {
  const reply = await ask<(ChoiceByMc | HouseType)[]>(path, { ok: 0, asSent: 'id', ...quietly })
  // Either may be there without a name in it.
  const rows: { id: number; mc?: string; value?: string }[] = listIn(reply?.rows)
  const subkinds = rows.map(({ id, mc, value }) => ({
    id,
    mc: mc ?? value ?? '',
    img: icons[id] ?? ('' as const),
  }))
  return subkinds.length ? subkinds : undefined
}

export function useSubkinds() {
  const lists = [
    { kind: 'zgf', ...useNeeded(() => askSubkinds('/queryFile/selectYt')) },
    { kind: 'wf', ...useNeeded(() => askSubkinds('/dilapidatedHouse/typeList')) },
  ] as const
  const begun = shallowRef<Subkinds>({})
  // Dangerous houses are everybody's concern: without the permission they come last.
  const wanted = () => lists.filter(({ kind }) => kind === 'wf' || begun.value[kind])
  const types = computed<Subkinds>(() => ({
    ...begun.value,
    ...Object.fromEntries(
      wanted().flatMap(({ kind, told }) => (told.value ? [[kind, told.value]] : [])),
    ),
  }))
  const missing = (among = types.value) => wanted().filter(({ kind }) => !among[kind]?.length)

  return {
    types,
    begin(kinds: Subkinds) {
      begun.value = kinds
      missing(kinds).forEach(({ load }) => void load())
    },
    /** Asks for the lists that have not come yet. */
    complete: () => missing().forEach(({ load }) => void load()),
    /** For a tap that can't do without the list of a kind. */
    need: (of: Kind | undefined) =>
      missing()
        .find(({ kind }) => kind === of)
        ?.atTap(),
  }
}
