/*
 * Runs the ways into and out of a patrol against a store that earlier patrols have filled, and
 * checks the route that opens and what is left for the next page. `watchHandover` takes the action
 * and the starting content, and returns `route`, `saved` and `launch`. Most cases start from
 * `left`, so a value that a way forgets to drop shows up as an extra key.
 */
import { expect, test, vi } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { startPatrol } from './checkList'
import { leaveMapForm, noteSavedMeanwhile, openObjectMap, patrolFromForm } from './objectMap'
import { openRecord } from './records'
import { reopenInspection } from './storedCheckList'

/**
 * `vi.mock` is lifted above the imports, so what its factory uses has to be hoisted with it. An
 * object, because a test changes `id` later and the mock reads it at each call.
 */
const created = vi.hoisted(() => ({ id: 55 as number | undefined }))
vi.mock('../starting/createInspection', () => ({ createInspection: async () => created.id }))

const team = { personnum: 3 }
/** What an earlier patrol may have left, whatever its road. */
const left = {
  saved: {
    patrolTroubleshootId_FGD: 77,
    param_fgd: team,
    threeYearActionLogId: 5,
    busheji_list: [1],
    xcdx_map_xcdxObj: { id: 1, mc: 'earlier' },
    xcpc_da_obj: { id: 1, type: 'jzw', jwd: '1,1', oldjwd: '' },
    feigudingdian_type: 'results',
    xcpc_scan_fanhui: '/index',
    noToMap: 'Y',
    workListGo: 'snxdxq',
  },
  launch: {
    zjfwdy: 2,
    cdzj: 4,
    fwqy: 1,
    temperature: 20,
    humidity: 60,
    detailsession: [],
    str: '1,,2',
  },
}

/**
 * Its own position is 2,2 and that of `here` is 3,3, so the expected `jwd` tells which of the two
 * was booked.
 */
const shop = {
  id: 9,
  b_type: 'jxmd',
  s_type: 3,
  mc: '小面馆',
  address: '桥头路1号',
  jwd: '2,2',
} as const
const here = { jwd: '3,3', address: '桥头路2号' }
/**
 * Same values as in `left`: on the roads that expect this, the chosen team and task outlive the
 * start; on the others they must be gone.
 */
const chosenBefore = { param_fgd: team, threeYearActionLogId: 5 }
const plan = { workListGo: 'jdjcwd', xcdx_map_manager: { from: '/feiguding', init: true } }

// The object that is patrolled; the positions that are booked on its record; how the list was
// entered and from where; what else is in the store.
test.each([
  ['archive', '/feiguding', { jdjcshow: 1 }, null, 'results', '/jdjc_wd', {}],
  ['mapCard', 'instead: /feiguding', {}, '3,3', undefined, '/index', chosenBefore],
  ['mapPoint', '/feiguding', {}, '2,2', undefined, '/index', chosenBefore],
  ['onTheSpot', '/feiguding', {}, '3,3', undefined, '/index', chosenBefore],
  ['resultCard', 'instead: /feiguding', {}, '3,3', 'result', '/index', chosenBefore],
  ['pointList', '/feiguding', {}, '2,2', 'result', '/index', chosenBefore],
  ['category', '/feiguding', here, '3,3', 'type_list', '/index', { noToMap: 'Y' }],
  ['plan', '/feiguding', { ...here, jdjcshow: 1 }, '3,3', 'results', '/jdjc_wd', plan],
  ['foundPlan', '/feiguding', here, '3,3', 'results', '/jdjc_search_result', plan],
  [
    'workList',
    '/index',
    here,
    '3,3',
    undefined,
    '/statistical_patrol1',
    { workListGo: 'fgddxcpc', fgddxcpc_isZhzf: 'Y' },
  ],
  [
    'workListCategory',
    '/index',
    here,
    '3,3',
    'tjym',
    '/statistical_patrol1',
    { workListGo: 'fgddxcpc', fgddxcpc_isZhzf: 'N', noToMap: 'Y' },
  ],
] as const)(
  'a patrol that starts by "%s" takes over nothing that it should not',
  async (road, route, object, position, entered, startedFrom, more) => {
    const seen = await watchHandover(() => startPatrol(shop, { road, here }), left)
    // `toEqual` fails on a surplus key but treats an undefined one as absent. So the earlier
    // inspection 77 must be gone, and a road with `entered` undefined must not keep the old
    // 'results'. A null position spreads to nothing, which demands that the earlier `xcpc_da_obj`
    // with 1,1 is dropped too.
    expect(seen).toEqual({
      route,
      saved: {
        xcdx_map_xcdxObj: { ...shop, ...object },
        ...(position && { xcpc_da_obj: { id: 9, type: 'jxmd', jwd: position, oldjwd: '2,2' } }),
        feigudingdian_type: entered,
        xcpc_scan_fanhui: startedFrom,
        ...more,
      },
      launch: { detailsession: [], str: '1,,2' },
    })
  },
)

test.each([
  ['hub', '/statistical_patrol1', {}, {}],
  ['leader', '/statistical_patrol1', {}, { toQldjc: 'Y' }],
  ['workList', undefined, {}, {}],
  ['threeYearTask', '/hard_detail', { threeYearTask: 8 }, { threeYearActionLogId: 8 }],
  ['duties', '/hard_detail', { team }, { param_fgd: team }],
  ['randomPlan', '/hard_detail', {}, { workListGo: 'jdjcwd' }],
] as const)('the object map for "%s" starts afresh', async (opener, startedFrom, brings, more) => {
  // The leader's mark is put in for each opener: 'leader' has to end up with it, the others have
  // to lose it.
  const { route, saved, launch } = await watchHandover(() => openObjectMap(opener, brings), {
    ...left,
    saved: { ...left.saved, toQldjc: 'Y' },
  })
  // These two are checked in part only; everything else must match exactly, for example task 8 in
  // place of the earlier 5.
  const { xcdx_map_manager, xcdx_map_xcdxObj, ...rest } = saved
  expect(route).toBe('/xcdx_map')
  expect(xcdx_map_manager).toMatchObject({ init: true })
  expect(xcdx_map_xcdxObj).not.toMatchObject({ mc: 'earlier' })
  expect(rest).toEqual({ xcpc_scan_fanhui: startedFrom, ...more })
  expect(Object.keys(launch)).toEqual(['detailsession', 'str'])
})

test('a district leader gets a form in place of the check list, also after a failure', async () => {
  const start = () => startPatrol(shop, { road: 'mapCard', here })
  const leader = { ...left.saved, toQldjc: 'Y', xcpc_scan_fanhui: '/hard_detail' }
  // Without an id the creation counts as failed, and no page may open.
  created.id = undefined
  const failed = await watchHandover(start, { saved: leader })
  // The mark has to survive the failure, or the second try would open the ordinary check list.
  expect(failed).toMatchObject({ route: '', saved: { toQldjc: 'Y' } })
  created.id = 55
  // Goes on from what the failed try left, not from a fresh store.
  const { route, saved } = await watchHandover(start, { saved: failed.saved })
  expect(route).toBe('/leader?id=1111')
  expect(saved).toMatchObject({ patrolTroubleshootId_FGD: 55, feigudingdian_type: 'results' })
  // Used up by the successful start, so that the next patrol is an ordinary one again.
  expect(saved).not.toHaveProperty('toQldjc')
})

// For `jzw` the query decides: `xg` 1 leads to the result list, 2 to the map, none to the check
// list. `wf` goes to the check list even with the query that sends `jzw` to the map.
test.each([
  ['jzw', { xg: '1', id: '9' }, 'instead: /xcdx_map_result?xgtk=1'],
  ['jzw', { xg: '2', id: '9' }, 'instead: /xcdx_map?xgtk=1'],
  ['jzw', {}, 'instead: /feiguding'],
  ['nzf', {}, 'instead: /xcdx_map?xgtk=1'],
  ['wf', { xg: '2', id: '9' }, '/feiguding'],
] as const)('the form of %s with %o hands the saved record on', async (kind, query, route) => {
  const record = { id: 9, map: '2,2', address: '桥头路1号' }
  const seen = await watchHandover(() => leaveMapForm({ kind, record, query }), left)
  expect(seen.route).toBe(route)
  expect(seen.saved).toMatchObject({
    xcdx_map_xcdxObj: { id: 9, b_type: kind, jwd: '2,2' },
    xcpc_da_obj: { id: 9, type: kind, jwd: '2,2', oldjwd: '' },
    feigudingdian_type: 'edit',
    xcdx_map_resuly_query_lx: kind,
  })
  // The saved object must not go on with inspection 77 of the earlier one.
  expect(seen.saved).not.toHaveProperty('patrolTroubleshootId_FGD')
})

// The position of record 9 is handed on only if 9 is the object being patrolled; with 8 in the
// store nothing is written.
test.each([
  [9, { id: 9, type: 'zdqy', jwd: '2,2', oldjwd: '' }],
  [8, undefined],
])('a position that is accepted while %i is patrolled', async (id, told) => {
  const record = { id: 9, enterpriseName: '云栖食品', jwd: '2,2' }
  const { saved } = await watchHandover(
    () => noteSavedMeanwhile({ kind: 'zdqy', record, query: { id: '9', xg: '2' } }),
    { saved: { xcdx_map_xcdxObj: { id, b_type: 'zdqy' } } },
  )
  expect(saved.xcpc_da_obj).toEqual(told)
})

// The phone number comes from the object that the map showed, so it is taken over only if that has
// the id of the saved record.
test.each([
  [9, { id: 9, b_type: 'jxmd', dwMc: '小面馆', tel: '123' }],
  [8, { id: 9, b_type: 'jxmd', dwMc: '小面馆' }],
])('a changed shop is patrolled as itself, though the map showed %i', async (shown, object) => {
  const record = { id: 9, dwMc: '小面馆', type: 6, lb: '小网吧' }
  const { saved } = await watchHandover(
    () => patrolFromForm({ kind: 'jxmd', record, query: { id: '9', xg: '2' } }),
    { saved: { xcdx_map_objdata: { id: shown, b_type: 'jxmd', dwMc: '小面馆', tel: '123' } } },
  )
  const subkind = { s_type: 6, type: 6, s_type_mc: '小网吧', mc: '小面馆' }
  expect(saved.xcdx_map_xcdxObj).toMatchObject({ ...object, ...subkind })
  // `toMatchObject` lets extra fields pass, so a number taken from shop 8 would go unnoticed
  // without this line.
  expect('tel' in (saved.xcdx_map_xcdxObj as object)).toBe('tel' in object)
})

const flood = { patrol_troubleshoot: 40, jgconfigname: '防汛' }
const equipment = { pdsssbxg: 'pdsssbxg', sssbpatrolTroubleshootId: 40 }
// Marks count only if they name inspection 40, the one reopened; in the last case both name 39 and
// are ignored. A flood point whose `nineStoreId` is 0 gets the check list instead of its form.
test.each([
  ['an inspection', {}, 3, '/detail_list?id=111', 'jxmd'],
  ['a flood point', { dzzhxgpd: flood }, 3, '/dzzh', 'jxmd'],
  ['a flood point without form', { dzzhxgpd: flood }, 0, '/detail_list?id=111', 'jxmd'],
  ['equipment', equipment, 3, '/detail_list', 'sssb'],
  [
    'an inspection after a flood point and equipment',
    { dzzhxgpd: { ...flood, patrol_troubleshoot: 39 }, ...equipment, sssbpatrolTroubleshootId: 39 },
    3,
    '/detail_list?id=111',
    'jxmd',
  ],
])('%s is changed on its own form', async (_, marks, nineStoreId, route, kind) => {
  const seen = await watchHandover(
    () => reopenInspection(40, { unitsName: '', bigClass: 1, nineStoreId }),
    { ...left, launch: { ...left.launch, ...marks } },
  )
  expect(seen.route).toBe(route)
  // The empty `unitsName` turns into 无对象. The kind follows from `bigClass` 1, except for
  // equipment, which is set to 'sssb' whatever the class.
  expect(seen.saved).toEqual({
    noToMap: 'Y',
    workListGo: 'snxdxq',
    patrolTroubleshootId: 40,
    xcdx_map_xcdxObj: { id: 40, mc: '无对象', b_type: kind },
    xcpc_scan_fanhui: '/hard_detail',
  })
  // Starting a patrol leaves this key alone; reopening has to clear it.
  expect(seen.launch).not.toHaveProperty('detailsession')
})

// Ids may be text. Both 0 and '0' mean that there is no inspection, and then the free id is used,
// with `ids` 14 because the record is not one of publicity.
test.each([
  [{ inspection: 'T37', item: 'T5' }, '/hard_detail', { inspection_patrolTroubleshootId: 'T37' }],
  [{ inspection: '0', free: 'T37' }, '/ptlook?id=T37&ids=14', {}],
  [{ inspection: 0, free: 8 }, '/ptlook?id=8&ids=14', {}],
])('the record of %o is found, whatever its ids look like', async (record, route, launch) => {
  const seen = await watchHandover(() => openRecord(record))
  expect(seen.route).toBe(route)
  expect(seen.launch).toMatchObject(launch)
})
