// What both object maps do: they know where the user stands, show the card of an object, start its patrol
// and lead to its archive.
import { shallowRef } from 'vue'
import { archiveAs, factsOf } from '@/archives/kinds'
import { openEditorFromMap } from '@/archives/open'
import { ask, quietly } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { useSave } from '@/common/asking/useSave'
import { useEntry } from '@/common/moving/navigation'
import { usePositionFeed } from '@/common/places/usePositionFeed'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { formatJwd, type Point } from '@/platform/map'
import { savedObject, shownObject, type SearchedArea } from '../keys'
import { startPatrol } from '../open/checkList'
import { useLeaderRoad } from '../open/leader'
import { foundObject, idOf, withSubkind, type FoundObjects, type MapObject } from './mapObjects'
import type { useSubkinds } from './useSubkinds'

export type ObjectMap = ReturnType<typeof useObjectMap>

export function useObjectMap(
  { types, need }: ReturnType<typeof useSubkinds>,
  map: 'map' | 'results',
) {
  useLeaderRoad()
  /** Who has waited for a position in vain doesn't wait again before every further step. */
  let inVain = false
  const feed = usePositionFeed({ onFix: () => (inVain = false) })
  useEntry({ enter: () => (inVain = false) })
  /** The objects that were loaded or found. */
  const objects = shallowRef<MapObject[]>([])
  /** The one whose card is open. */
  const shown = shallowRef<MapObject>()

  /** Where the user is; nothing in a cellar, where one goes on without a position. */
  async function whereNow() {
    if (inVain) return
    const here = await feed.fix(4000, '正在加载...')
    inVain = !here
    return here
  }

  /** The object on the card. A search may have found it before the list of its subkinds had come. */
  async function chosen() {
    const object = shown.value!
    if (object.type && object.s_type === undefined) await need(object.b_type)
    return withSubkind(types.value, object)
  }

  const { save: start } = useSave(async () => {
    const object = await chosen()
    const here = await whereNow()
    await startPatrol(object, {
      road: map === 'map' ? 'mapCard' : 'resultCard',
      here: here && { jwd: formatJwd(here) },
    })
  })

  /** The stored record of an object, under the names that the map uses. */
  async function read(kind: MapObject['b_type'], id: MapObject['id'], options = {}) {
    const [path, by] = [archiveAs(kind, 'load'), archiveAs(kind, 'loadBy')]
    if (!path || !by) return
    const asSent = archiveAs(kind, 'subkindField')
    return ask<object | null>(path, { query: { [by]: id }, ok: 'read', asSent, ...options })
  }

  const { save: edit } = useSave(async () => {
    const object = await chosen()
    const { b_type, id } = object
    if (!b_type) return
    // The map may have been drawn before the record was deleted.
    if (map === 'map' && archiveAs(b_type, 'load')) {
      const reply = await read(b_type, id)
      if (!reply) return
      if (!reply.rows) return void notice('暂无数据')
    }
    await openEditorFromMap({ ...object, b_type }, map)
  })

  return {
    feed,
    objects,
    shown,
    whereNow,
    start,
    /** Absent where the user can't change the record. */
    edit: (object: MapObject) =>
      user.unit?.isedit && archiveAs(object.b_type, 'form') ? edit : undefined,

    show(object: MapObject | undefined) {
      shown.value = object
      if (object) shownObject.set(object)
    },

    /** Shows what an archive form has saved of the object whose card is open. */
    async refresh() {
      const kind = savedObject.kind.get()
      const card = shown.value
      if (!card || !kind || String(savedObject.id.get()) !== String(card.id)) return
      const changed = { ...card, b_type: kind, s_type_mc: savedObject.s_type_mc.get() }
      const reply = await read(kind, card.id, quietly)
      const facts = reply?.rows && factsOf(kind, reply.rows)
      const known = Object.entries(facts ?? {}).filter(([, value]) => value !== undefined)
      // Both may have been emptied.
      const texts = facts && { mc: facts.mc ?? '', address: facts.address ?? '' }
      const saved = { ...changed, ...Object.fromEntries(known), ...texts }
      objects.value = objects.value.map((one) => (idOf(one) === idOf(card) ? saved : one))
      if (shown.value === card) this.show(saved)
    },

    /** A page of the objects whose name or address holds a text, the nearest first. */
    async find(text: string, here: Point | undefined, { jd_id, sq_id }: SearchedArea, page = 1) {
      const reply = await ask<FoundObjects | null>('/nineStore/selectDataBySearch', {
        query: {
          jd: here?.lng ?? 1,
          wd: here?.lat ?? 1,
          streetId: jd_id,
          communityId: sq_id,
          addrOrname: text,
          page,
          pageSize: 20,
        },
        latest: 'objects',
        wait: page === 1,
      })
      if (!reply) return
      const rows = listIn(reply.rows?.data).map((row) => foundObject(types.value, row))
      return { rows, total: reply.rows?.total ?? rows.length }
    },
  }
}
