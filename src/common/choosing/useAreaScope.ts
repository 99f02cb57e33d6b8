// The street and community that somebody works in, or those to choose from, by the level of their unit.
import { ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '../asking/ask'
import { user } from '../user'
import type { Choice } from './sheets'

type Area = Choice<number | string>

/** A street or community. */
export interface AreaUnit {
  id: number | string
  mc: string
  /** 1: the unit may add archives. */
  isedit?: number
}
/** Where somebody works. */
export interface AreaScope {
  /** 0 the district, 1 a street, 2 a community. */
  lev: string | number
  /** The user's street and community; the lists of both for somebody above them. */
  jd?: AreaUnit | AreaUnit[]
  sq?: AreaUnit | AreaUnit[]
  /** Id and name of a department. */
  bumenid?: number | string
  bumen?: string
}

/** The id of "不限", which stands among the areas where a search may mean all of them. */
export const everywhere = -1

const areas = (units: AreaUnit | AreaUnit[] | null | undefined): Area[] =>
  [units ?? []].flat().map(({ id, mc }) => ({ id, name: mc }))

/** The communities of a street; nothing when the user has been told why. */
export async function communitiesOf(street: string | number, options: AskOptions = {}) {
  const query = { sid: street }
  const reply = await ask<AreaUnit[]>('/queryFile/queryCommunity', { query, ok: 0, ...options })
  return reply && areas(reply.rows)
}

export function useAreaScope(path = '/nineStore/selectStreetAndCommunity') {
  const level = ref('')
  const department = shallowRef<Area>()
  const streets = shallowRef<Area[]>([])
  const communities = shallowRef<Area[]>([])
  const street = shallowRef<Area>()
  const community = shallowRef<Area>()
  /** The user's street or community may add archives. */
  const mayAdd = ref(false)

  function offerCommunities(found: Area[]) {
    communities.value = found
    community.value = found.length === 1 ? found[0] : undefined
  }

  /** Presets what follows from the user's unit; answers whether that is known, and nothing when they were told why not. */
  async function load(options: AskOptions = {}) {
    const usual: AskOptions = { query: { userId: user.id }, ok: 0, other: '查询失败' }
    const reply = await ask<AreaScope | null>(path, { ...usual, ...options })
    if (!reply) return
    if (!reply.rows) return false
    const { lev, jd, sq, bumenid, bumen } = reply.rows
    level.value = String(lev)
    const ofDepartment = (bumenid ?? '') !== ''
    department.value = ofDepartment ? { id: bumenid!, name: bumen ?? '' } : undefined
    const own = [(level.value === '2' ? sq : jd) ?? []].flat()
    mayAdd.value = level.value !== '0' && own[0]?.isedit === 1
    if (level.value === '0') streets.value = areas(jd)
    if (level.value === '1' || level.value === '2') {
      street.value = areas(jd)[0]
      offerCommunities(areas(sq))
    }
    return true
  }

  /** Takes another street, and offers its communities; answers them unless they did not come. */
  async function chooseStreet(choice: Area | undefined, options?: AskOptions) {
    street.value = choice
    offerCommunities([])
    if (!choice || choice.id === everywhere) return []
    const found = await communitiesOf(choice.id, options)
    // The user may have gone on to another street meanwhile.
    if (found && street.value === choice) offerCommunities(found)
    return found
  }

  return { level, department, streets, communities, street, community, mayAdd, load, chooseStreet }
}
