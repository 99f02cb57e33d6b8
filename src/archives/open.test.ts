/*
 * Runs the openers of the archives, and the parking of a form, through `watchHandover`, which
 * reports the route taken and what then stands in `saved` and `launch`. Most cases start from
 * `left`, the remains of earlier visits, so that an opener that forgets to drop a key shows up as
 * a difference. The last table starts without remains and does two steps in order: it parks a
 * form, then asks for it back.
 */
import { expect, test } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { pickPosition, takeParkedForm } from '@/patrol/open/places'
import { openArchive, openArchiveList, openEditor, openEditorFromMap } from './open'

const shop = { id: 9, b_type: 'jxmd', s_type: 3, mc: '小面馆' } as const
const left = {
  saved: {
    xqda_params: { xq_id: 1, name: 'earlier' },
    xcdx_map_action: { type: 'add', obj: { id: 1 } },
    oldEditObj: { route: '/qy_edit' },
    MapPosResult: { jd: 1, wd: 1 },
    list_update: { id: 1 },
  },
  launch: { jzw_see: 2, nzf_see: 2 },
}
const fromMap = { xcdx_map_action: { type: 'add', obj: shop } }

// With an id, `openEditor` spreads the old parameters and replaces only `xq_id`, so 1 becomes 9
// and `name` stays; without one it drops them all. An object whose id is null has no record to
// change, so its form opens on top of the map instead of in its place.
test.each([
  ['a new record', () => openEditor('jzw'), '/jzw_edit', {}],
  [
    'the record on display',
    () => openEditor('wf', 9),
    '/wf_edit',
    { xqda_params: { xq_id: 9, name: 'earlier' } },
  ],
  [
    'an object on the map',
    () => openEditorFromMap(shop, 'map'),
    'instead: /jxmd_edit?id=9&xg=2',
    fromMap,
  ],
  [
    'an object on the result map',
    () => openEditorFromMap(shop, 'results'),
    'instead: /jxmd_edit?id=9&xg=1',
    fromMap,
  ],
  [
    'an object described on the spot',
    () => openEditorFromMap({ ...shop, id: null }, 'map'),
    '/jxmd_edit',
    { xcdx_map_action: { type: 'add', obj: { ...shop, id: null } } },
  ],
])('the form of %s takes over nothing of an earlier one', async (_, way, route, saved) => {
  const seen = await watchHandover(way, left)
  expect(seen.route).toBe(route)
  // `list_update` outlives every form here, as these openers don't drop it.
  expect(seen.saved).toEqual({ list_update: { id: 1 }, ...saved })
})

test('a record opens without the marks of another list', async () => {
  const seen = await watchHandover(
    () => openArchive('nzf', 9, { from: '/file_query1', carried: { name: '桥头' }, patrol: true }),
    left,
  )
  // Unlike the editor, the viewer replaces the old parameters, so 'earlier' is gone. The 2s in
  // `launch` must go too: `outcomeOf` would take one for a deletion of this record.
  expect(seen).toEqual({
    route: '/nzf_see?id=9',
    saved: {
      ...left.saved,
      xqda_params: { name: '桥头', xq_id: 9, from: '/file_query1' },
      list_update: undefined,
      nzf_id: 9,
    },
    launch: { xqdalb: 17 },
  })
})

// Kinds without a street field send the community alone: 11 appears nowhere in their query.
test.each([
  ['jzw', '/mode_list_jzw', { dwStreetId: 11, dwCommunityId: 111 }, {}],
  ['jxmd', '/mode_list_jxmd', { streetId: 11, communityId: 111, dwCommunityId: 111 }, {}],
  ['zgf', '/mode_list', { dwid: 11, sqid: 111 }, { xqda_zgfwId: 111 }],
  ['zdqy', '/mode_list_qy', { communityId: 111 }, {}],
  ['nzf', '/nzf_list', { dwId: 111 }, { nzfmc: '桥头社区', communityId: 111, nzfcxlist: 2 }],
  ['wf', '/mode_list_wf', { dwId: 111 }, {}],
] as const)('the list of %s is about the chosen community', async (kind, route, query, launch) => {
  const area = { street: 11, community: 111, name: '桥头社区' }
  const seen = await watchHandover(() => openArchiveList(kind, area, '/switch_address'), left)
  expect(seen.route).toBe(route)
  expect(seen.saved.xqda_params).toMatchObject({ title: '桥头社区', cs_cx: query })
  // `area` has no `by`, so enterprises fall back to 2, the street.
  expect(seen.saved.qy_sfbm).toBe(kind === 'zdqy' ? 2 : undefined)
  const { xqdalb, ...rest } = seen.launch
  expect(xqdalb).toBeGreaterThan(0)
  expect(rest).toEqual(launch)
})

test.each([
  ['the same form, back from the picker', '/jzw_edit', 9, '/MapPos', 'typed'],
  ['the form of another record', '/jzw_edit', 8, '/MapPos', undefined],
  ['another form', '/jxmd_edit', 9, '/MapPos', undefined],
  ['the same form, opened anew', '/jzw_edit', 9, '/jzw_see', undefined],
] as const)('a parked form is for %s', async (_, route, record, from, name) => {
  let taken: { form: { name?: string } } | undefined
  const { saved } = await watchHandover(async () => {
    await pickPosition({ route: '/jzw_edit', record: 9 }, { name: 'typed' }, '2,2')
    taken = takeParkedForm({ route, record }, { from })
  })
  expect(taken?.form.name).toBe(name)
  // Holds for all four rows: asking uses up the parked form even when it is refused.
  expect(saved).toEqual({ MapPosObj: { address: '111', jwd: '2,2' } })
})
