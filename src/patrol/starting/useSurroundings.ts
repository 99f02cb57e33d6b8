// What stands on the object map: the objects of one kind around the user, or the few that a search has found.
import { ref, shallowRef, watch, type Ref } from 'vue'
import { nearby } from '@/archives/kinds'
import type { NearbyArchive } from '@/archives/replies'
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { givenUp, waitFor } from '@/common/asking/waitFor'
import { useAreaScope } from '@/common/choosing/useAreaScope'
import { onBack, useEntry } from '@/common/moving/navigation'
import { say } from '@/common/showing/notices'
import { isKindIn, type Kind } from '@/common/words/kinds'
import { terminals } from '@/platform/host'
import type { Point } from '@/platform/map'
import { openSearchResult } from '../open/objectMap'
import { around, kindLabel, nearbyObject, type MapObject, type Subkinds } from './mapObjects'
import type { ObjectMap } from './useObjectMap'

export function useSurroundings(map: ObjectMap, types: Ref<Subkinds>) {
  const { feed, objects, show, whereNow } = map
  const kind = ref<Kind>()
  const subkind = ref<number | string>('')
  /** Where the user was when the objects were loaded. */
  const from = shallowRef<Point>()
  const note = ref('')
  const text = ref('')
  /** The text whose few hits stand on the map. */
  const found = ref<string>()

  const area = useAreaScope()
  let asked: Promise<boolean | undefined> | undefined
  /** The street and community that the user works in; asked for again when the answer was lost. */
  async function workArea(wait = true) {
    const mine = (asked ??= area.load({ wait, broken: 'silent', other: 'silent' }))
    let told: boolean | undefined
    try {
      told = await mine
    } finally {
      if (!told && asked === mine) asked = undefined
    }
    const { level, street, community } = area
    return {
      jd_id: street.value?.id ?? ('' as const),
      sq_id: (level.value === '2' && community.value?.id) || ('' as const),
    }
  }

  /** Until others have come, what stands on the map stays there. */
  function place(rows: MapObject[], here: Point | undefined, told = '') {
    from.value = here
    objects.value = rows
    note.value = told
  }

  /** The last thing that was asked for; an answer to one before it changes nothing any more. */
  let wanted: symbol

  function load() {
    show(undefined)
    text.value = ''
    return loadAround()
  }

  let unplaced = false
  async function loadAround(wait = true) {
    const mine = (wanted = Symbol())
    const chosen = kind.value
    const known = Promise.all([whereNow(), workArea(wait)])
    // Whoever leaves meanwhile gets them with the first position after the return.
    const [here, { jd_id, sq_id }] = await known.finally(() => (unplaced = true))
    if (mine !== wanted) return
    unplaced = !here
    found.value = undefined
    note.value = ''
    if (!here) return place([], here, '没有获取到定位，可以搜索，或选择常用巡查点')
    if (!chosen) return place([], here, '没有可以巡查的类别')
    if (!(chosen in nearby))
      return place([], here, `地图上没有${kindLabel(chosen)}，可以搜索或创建`)
    const of = chosen as keyof typeof nearby
    const { path, position, area: names, subkind: category } = nearby[of]
    const reply = await ask<NearbyArchive[]>(path, {
      query: {
        [position[0]]: here.lng,
        [position[1]]: here.lat,
        [names[0]]: jd_id,
        [names[1]]: sq_id,
        ...(category && { [category]: subkind.value }),
      },
      ok: 0,
      wait,
      latest: 'objects',
      asSent: category,
    })
    if (mine !== wanted) return
    if (!reply) return void (note.value = `${kindLabel(chosen)}没有加载成功，点击类别重试`)
    const rows = listIn(reply.rows).map((row) => nearbyObject(of, row))
    place(rows, here, around(here, rows).length ? '' : `200米内没有${kindLabel(chosen)}`)
  }
  /** The user waits for a search, which the first position must not end. */
  let searching = false
  /** Who comes up from the cellar sees at once what stands there. */
  const catchUp = () => feed.position.value && unplaced && !searching && void loadAround(false)
  watch(feed.position, catchUp)
  useEntry({ leave: () => (searching = false) })
  watch(givenUp, () => {
    if (!searching) return
    searching = false
    catchUp()
  })

  // --- Search ---

  /** Many hits go to a map of their own, which shows the kinds as this one does. */
  async function search(showKinds: boolean) {
    const mine = (wanted = Symbol())
    searching = true
    const searched = text.value
    const [here, scope] = await Promise.all([whereNow(), workArea()])
    if (mine !== wanted) return
    const page = await waitFor(map.find(searched, here, scope))
    searching = false
    if (!page || mine !== wanted) return void catchUp()
    const { rows, total } = page
    if (!rows.length) {
      void say('查询无数据！')
      return void catchUp()
    }
    show(undefined)
    if (rows.length > 5)
      return openSearchResult({
        init: true,
        showTypes: showKinds,
        b_type: kind.value ?? '',
        s_type: subkind.value,
        types: types.value,
        searchValue: searched,
        jdsqObj: {
          lev: area.level.value,
          ...scope,
          jd_mc: scope.jd_id ? area.street.value?.name : '',
          sq_mc: scope.sq_id ? area.community.value?.name : '',
          isedit: Number(area.mayAdd.value),
        },
        search_list: total > 10 ? [] : rows,
        fenye_flag: total > 10,
        mhcx_flag: true,
        mhcx_position: here && { lng: here.lng, lat: here.lat },
        page: 1,
        pageSize: 20,
        terminal: terminals().android,
      })
    unplaced = false
    place(rows, here)
    found.value = searched
  }
  onBack(load, () => found.value !== undefined)

  return {
    kind,
    subkind,
    from,
    note,
    text,
    found,
    area,
    load,
    search,
    /** Forgets what was there before. */
    begin() {
      asked = undefined
      objects.value = []
      const kinds = (Object.keys(types.value) as Kind[]).filter((one) => !isKindIn(one, 'point'))
      kind.value = kinds.find((one) => one in nearby) ?? kinds[0]
      subkind.value = ''
    },
  }
}
