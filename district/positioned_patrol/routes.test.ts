// Routes as an estate makes them: without weekdays and times.
import { expect, test } from 'vitest'
import { ask, district, type Query } from '../testDistrict'

test('a route without weekdays and times is walked on any day, and nobody is late with it before', async () => {
  const { id: userId, unit: scid } = district.world.person('estate manager')
  const send = (path: string, form: Query) => {
    // The form is spread after userId, so a form with its own userId would replace the manager's.
    const body = new URLSearchParams({ userId: String(userId), ...(form as object) })
    return ask(`/DotPlacePatrol/${path}`, {}, { method: 'POST', body })
  }
  const points = '106.63,29.72|106.631,29.72'
  // An empty spotInspectionDayDataid becomes an empty list of days, which the card below shows as
  // 每天 with no time. The points are two longitude,latitude pairs with a bar between them.
  const route = { title: '夜巡', spotInspectionDayDataid: '', spotInspectionLocation: points }
  await ask('/DotPlacePatrol/addSpotInspection', { userId, scid, lxDataId: 1, ...route })

  const cards = (await send('getSpotInspectionMapList', {})).rows.spotInspectionMapListMethod
  const [card] = cards.at(-1).list
  expect(card).toMatchObject({ title: '夜巡', wee: '每天', ti: null, isWorkingDa: 1 })
  const { rows: dataId } = await send('addSpotInspectionRecord', {
    ...{ dataId: card.dataid, dataIdType: '1', userIds: '' },
  })
  expect(await send('endSpotInspection', { dataId })).toMatchObject({ code: 200 })
  const lastYear = { date: `${new Date().getFullYear() - 1}-03`, dwId: String(scid) }
  const days = (await send('SpotInspectionRecordCalendarView', lastYear)).rows
  // The set folds the days of the month into their distinct states, so a single day with another
  // state fails this, and so does an empty calendar.
  expect(new Set(days.map(({ t_state }: { t_state: number }) => t_state))).toEqual(new Set([4]))
})
