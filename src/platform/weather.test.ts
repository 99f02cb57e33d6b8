/*
 * Asks a district server for the sky and checks the text, the empty answer and the rejection.
 */
import { expect, test, vi } from 'vitest'
import { startDistrict } from '../../district/server'
import { getRealtimeWeatherSkycon } from './weather'

/**
 * Hoisted because `vi.mock` moves above the imports; the test fills in `root` once the server has
 * its address.
 */
const weather = vi.hoisted(() => ({ root: '', key: 'a/b' }))
vi.mock('./settings', async (real) => ({ ...(await real<object>()), settings: { weather } }))

test('the sky is a text, an answer without one is empty, and a failure is told', async () => {
  const district = await startDistrict({ town: 'small' })
  weather.root = `${district.url}/weather/`
  const sky = () => getRealtimeWeatherSkycon('106.63,29.72')

  expect(await sky()).toBe('小雨')
  // The slash in the key is encoded, while the comma between the coordinates stays.
  expect(district.sent('/weather/v2.5/a%2Fb/106.63,29.72/weather.json')).toHaveLength(1)
  district.reply('/weather', { result: { realtime: { skycon: 'LIGHT_HAZE' } } }, 1)
  expect(await sky()).toBe('轻度雾霾')
  // Plain objects inherit `constructor`, so without `Object.hasOwn` the lookup would find a
  // function.
  for (const answer of [{}, null, { result: { realtime: { skycon: 'constructor' } } }]) {
    district.reply('/weather', answer, 1)
    expect(await sky()).toBe('')
  }
  district.status('/weather', 503, 1)
  await expect(sky()).rejects.toThrow()
  await district.close()
  await expect(sky()).rejects.toThrow()
})
