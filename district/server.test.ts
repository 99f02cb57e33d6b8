/*
 * Runs the sample district as a real server and speaks to it over HTTP and a WebSocket. Each test
 * gets a newly started small district, which is closed afterwards, so changed records and bent
 * replies don't reach the next test. The tests cover the life of an SMS code, the ways a test can
 * alter replies, and input that nothing can answer or read.
 */
import { once } from 'node:events'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { type District, startDistrict } from './server'

let district: District
beforeEach(async () => (district = await startDistrict({ town: 'small' })))
afterEach(async () => {
  // Runs after a failed test too, so a faked clock never leaks into the next one.
  vi.useRealTimers()
  await district.close()
})

async function post(path: string, options?: RequestInit) {
  const response = await fetch(district.url + path, { method: 'POST', ...options })
  return response.json()
}

test('an SMS code opens the account for five minutes, and no other code does', async () => {
  const { phone, id } = district.world.person('grid worker')
  const signIn = (code: string) => post(`/PellorApp/loginyz?phone=${phone}&authnum=${code}`)
  district.world.person('grid worker').editions = [2]

  expect(await signIn('')).toMatchObject({ code: 400 })
  expect(await post(`/SecurityKelmor/getAuthNum?phone=${phone}`)).toMatchObject({ code: 300 })
  expect(district.smsCode(phone)).toBeUndefined()

  expect(await post(`/PellorApp/getAuthNum?phone=${phone}`)).toMatchObject({ code: 200 })
  const code = district.smsCode(phone)!
  // Picks a code that is sure to be wrong, even when the real one is 0000.
  expect(await signIn(code === '0000' ? '1111' : '0000')).toMatchObject({ code: 500 })
  // Only Date is faked, since the network still needs real timers. At 299 seconds the code is
  // valid; the 2 more below make 301, past the 300 it lasts.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 299_000 })
  expect(await signIn(code)).toMatchObject({ code: 200, data: { userid: id } })
  vi.setSystemTime(Date.now() + 2_000)
  expect(await signIn(code)).toMatchObject({ code: 400 })
})

test('what a test bends, holds and breaks ends when it says so', async () => {
  const path = '/SecurityKelmor/showedition'
  const version = await post(path)
  const undo = district.reply('/showedition', { code: 7 })
  // The youngest change answers first: this one serves a single request and is gone, so the next
  // request gets the older code 7 until undo.
  district.reply('/showedition', ({ query }: { query: object }) => query, 1)
  expect(await post(`${path}?type=2`)).toEqual({ type: '2' })
  expect(await post(path)).toEqual({ code: 7 })
  undo()

  const release = district.hold('/showedition')
  const late = post(path)
  expect(await Promise.race([late, new Promise((done) => setTimeout(done, 50, 'waits'))])).toBe(
    'waits',
  )
  release()
  expect(await late).toEqual(version)

  district.down()
  await expect(post(path)).rejects.toThrow()
  district.up()
  expect(await post(path)).toEqual(version)
  // Requests count when they arrive, bent and held ones included: the first, two bent, one held
  // and the last. The one sent while the district was down never arrived.
  expect(district.sent('/showedition')).toHaveLength(5)
})

test('an unknown path, a broken body and a very long address are answered', async () => {
  expect(await post('/SecurityKelmor/enterprise/unknown?secret=1')).toMatchObject({ code: 501 })
  expect(district.unanswered).toEqual(['/enterprise/unknown'])
  const headers = { 'Content-Type': 'application/json' }
  expect(await post('/SecurityKelmor/addLogs', { headers, body: '{' })).toMatchObject({ code: 400 })
  // Each character takes 9 in the address once encoded, about 108,000 in all: far over Node's
  // default header limit, but within the 1 MiB the server allows.
  const long = `/SecurityKelmor/checkUser?remark=${'长'.repeat(12_000)}`
  expect(await post(long)).toMatchObject({ code: 501 })
})

test('a text that is no call ends nothing', async () => {
  const socket = new WebSocket(`${district.url.replace('http', 'ws')}/notify?userId=501`)
  await once(socket, 'open')
  // Listening starts before anything is sent, so the answer can't be missed. The first message
  // back must be the handshake's, which shows that the two texts before it got no reply and left
  // the socket open.
  const answered = once(socket, 'message')
  for (const text of ['hello', 'null\x1e', '{"protocol":"json","version":1}\x1e']) socket.send(text)
  const [answer] = await answered
  expect(String(answer)).toBe('{}\x1e')
  socket.close()
})
