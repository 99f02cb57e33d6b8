// What a gas station does, and what its supervisor sees of it, as the requests of their phones.
import { expect, test } from 'vitest'
import type {
  CheckedDay,
  SelfCheckRecord,
  SelfCheckRow,
  StationStats,
} from '../../src/gas_station/replies'
import { unwritten, type SelfCheck } from '../../src/gas_station/selfCheck'
import { ask, district, rowsOf } from '../testDistrict'

const person = (label: string) => district.world.person(label)

const keeper = 'gas-station keeper'
/**
 * The page is large enough to hold the whole list, since its length is compared with the figures.
 */
const rows = (type: number) => {
  const query = { type, pageNum: 1, pageSize: 500 }
  return rowsOf<SelfCheckRow[]>(`/gasStation/checkList/${person(keeper).id}`, query)
}
/**
 * Relies on the order of the fields in the reply: day, week, month, then hazards. That is the
 * order of types 1 to 4 in which the lengths are gathered.
 */
const counts = async () =>
  Object.values(await rowsOf<object>(`/gasStation/checkStatistics/${person(keeper).id}`))
const lengths = async () => (await Promise.all([1, 2, 3, 4].map(rows))).map((all) => all.length)

/**
 * Also checks that the two replies agree: days marked in the calendar up to today must equal the
 * checked days of the statistics, and the remainder the unchecked ones. On the 5th with 3 marked,
 * that is 3 and 2.
 */
async function seenByDistrict() {
  const { unit } = person(keeper)
  const { id: userId } = person('district leader')
  const all = await rowsOf<StationStats[]>(`/gasStation/statistics/${userId}`)
  const query = { userId, dwId: unit }
  const days = await rowsOf<CheckedDay[]>('/gasStation/dailyCheckCalendar', query)
  const { monthCheckDays, monthUnCheckDays } = all.find(({ dwId }) => dwId === unit)!
  const today = new Date().getDate()
  const checked = days.filter(({ day, num }) => day <= today && num).length
  expect([monthCheckDays, monthUnCheckDays]).toEqual([checked, today - checked])
  return checked
}

/** Sends the check of a day; answers the code. */
async function save(more: Partial<SelfCheck>) {
  // The overrides come last, so a test can replace even the sender.
  const json = { userId: person(keeper).id, checkType: 1, type: 1, ...more }
  return (await ask('/gasStation/saveCheck', {}, { json })).code
}

test('the check of the day shows in the figures of the station and of its supervisor', async () => {
  const [before, seen] = [await counts(), await seenByDistrict()]
  expect(before).toEqual(await lengths())
  expect(await save({ imageList: [] })).toBe(500)

  const allWell = { imageList: ['/a.jpg', '/b.mp4'] }
  expect(await save(allWell)).toBe(0)
  expect(await counts()).toEqual([(before[0] as number) + 1, ...before.slice(1)])
  expect(await counts()).toEqual(await lengths())
  // Days are counted, not checks. The figure rises by one only because the sample station has no
  // check yet today.
  expect(await seenByDistrict()).toBe(seen + 1)
  // The same check from somebody who doesn't work at a gas station is refused.
  expect(await save({ ...allWell, userId: person('grid worker').id })).toBe(500)
})

test('a hazard at which no option is ticked goes by the words of the keeper, else by its item', async () => {
  const found = {
    ...unwritten({ id: 1, name: '油枪是否完好' }),
    isHiddenDanger: true,
    imageList: ['/a.jpg'],
  }
  // The list of hazards has the newest at the top, so this reads the one that was just saved.
  const newest = async () => (await rows(4))[0]!.checkTypeName
  expect(await save({ imageList: [], hiddenDangerList: [{ ...found, content: '滴油' }] })).toBe(0)
  expect(await newest()).toBe('日检查：滴油')
  expect(await save({ imageList: [], hiddenDangerList: [found] })).toBe(0)
  expect(await newest()).toBe('日检查：油枪是否完好')
})

test('a hazard that is closed twice has two reports', async () => {
  // The first closing must bring the count to 1, so the hazard at the top may not have any
  // follow-ups yet.
  const [found] = await rows(4)
  const { patrolTroubleshootId, noweInfoId } = found!
  const { id } = person(keeper)
  const report = { fid: noweInfoId, adduserid: id, title: '已处理', imgurl: '/a.jpg' }
  for (const expected of [1, 2]) {
    const { code } = await ask('/gasStation/trackingPatrol', { userId: id }, { json: report })
    const query = { patrolTroubleshootId, noweInfoId }
    const record = await rowsOf<SelfCheckRecord>(`/gasStation/checkDetail/${id}`, query)
    expect([code, record.noweInfoVoList!.length]).toEqual([0, expected])
  }
})
