/*
 * Runs `exchange` with `keepalive` against a district server started afresh for each test, and
 * tells three ways to fail apart by `kind`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { startDistrict, type District } from '../../district/server'
import { exchange } from './transfer'

let district: District
beforeEach(async () => (district = await startDistrict({ town: 'small' })))
afterEach(() => district.close())

test('a request that outlives its page fails like any other', async () => {
  const url = `${district.url}/SecurityKelmor/lock`
  const ask = (abort?: AbortSignal) => exchange(url, { keepalive: true, abort })
  district.reply('/lock', 'free')
  expect(await ask()).toContain('free')
  district.status('/lock', 502)
  await expect(ask()).rejects.toMatchObject({ kind: 'status' })
  // The signal is aborted before `fetch` starts, so `ended` is already set and `??=` doesn't turn
  // it into 'network'.
  await expect(ask(AbortSignal.abort())).rejects.toMatchObject({ kind: 'dropped' })
  district.down()
  await expect(ask()).rejects.toMatchObject({ kind: 'network' })
})
