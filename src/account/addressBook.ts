// The units and people of the address book, and what a search finds among them.
import { ref, shallowReactive } from 'vue'
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'

export interface ListedUnit {
  dwId: number | string
  dwName: string | null
  /** How many people are listed. */
  number: number
  /** Numbers joined by commas. */
  officeTel?: string | null
  dutyTel?: string | null
}

export interface ListedPerson {
  username: string | null
  /** Position. */
  zhiwu?: string | null
  phone?: string | null
}

/** What can be called; "0" stands for no number. */
export const numbersIn = (joined: string | null | undefined) =>
  (joined ?? '')
    .split(',')
    .map((number) => number.trim())
    .filter((number) => number && Number(number) !== 0)

/** The people of a unit who can be called. */
export async function askPeople(dwId: unknown, broken: 'notice' | 'silent' = 'notice') {
  const reply = await ask<ListedPerson[] | null>('/addressBook/selectUserInfo', {
    query: { dwId: String(dwId) },
    ok: 'any',
    wait: false,
    broken,
  })
  return reply && listIn(reply.rows).filter(({ phone }) => phone)
}

/** The people of all units, for a search: asked for when somebody begins to type. */
export function useEverybody() {
  const people = shallowReactive(new Map<ListedUnit, ListedPerson[]>())
  const state = ref<'loading' | 'failed'>()

  async function load(units: ListedUnit[]) {
    if (state.value === 'loading') return
    const missing = units.filter((unit) => unit.number && !people.has(unit))
    const left = [...missing]
    const askInTurn = async () => {
      for (let unit = left.shift(); unit; unit = left.shift()) {
        const found = await askPeople(unit.dwId, 'silent')
        if (found) people.set(unit, found)
      }
    }
    state.value = 'loading'
    await Promise.all([1, 2, 3, 4].map(askInTurn))
    state.value = missing.every((unit) => people.has(unit)) ? undefined : 'failed'
  }

  return { people, state, load }
}
