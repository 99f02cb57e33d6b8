// Reports where the user is: every five minutes, all day or in working hours, as they have chosen.
import { ask, quietly } from '@/common/asking/ask'
import { edition } from '@/common/edition'
import { remindOfLocation } from '@/common/places/askForLocation'
import { launch } from '@/common/store'
import { session, user } from '@/common/user'
import { host } from '@/platform/host'
import type { Position } from '@/platform/host/position'

const every = 300_000

/** Whether a position goes out in this hour of the day; `choice` 2 stands for working hours. */
export const reportsIn = (hour: number, choice: number | undefined) =>
  choice !== 2 || (hour > 9 && hour < 18)
const reportsNow = (choice: number | undefined) => reportsIn(new Date().getHours(), choice)

/** Whose position it is, also after they have signed out, and when it is reported. */
interface Reporter {
  userId: string
  root?: string
  choice?: number
}
let reporter: Reporter | undefined

let timer: ReturnType<typeof setInterval> | undefined
/** Number of the schedule that counts: one that still waits for a position may be outdated. */
let current = 0

export function stopReports() {
  current++
  clearInterval(timer)
  reporter = undefined
}

async function report(position: Position | undefined) {
  if (!position || !reporter) return
  const { userId, root } = reporter
  const query = { userId, latitude: position.lat, longitude: position.lng }
  await ask('/user/updateJwd', { ...quietly, always: true, root, query, ok: 'any' })
}

/** The first position, and whether the phone may tell it; none in a cellar is no refusal. */
const locate = () =>
  new Promise<{ found?: Position; off: boolean }>((resolve) => {
    const end = host.watchPosition((found, off) => {
      resolve({ found, off })
      queueMicrotask(() => end())
    })
  })

/** Begins anew, with a report `atOnce` or after the first five minutes. */
export async function startReports(atOnce = false, from?: Reporter) {
  stopReports()
  const mine = current
  const choice = from ? from.choice : session.positionHours.get()
  reporter = from ?? { userId: user.id, root: edition.host, choice }
  const { found, off } = await locate()
  if (mine !== current) return
  // A screen that needs the position asks for it in its own words.
  if (off) return void setTimeout(remindOfLocation, 1000)
  if (atOnce && reportsNow(choice)) void report(found)
  // A phone that is put away tells no position until it is taken out again.
  let waiting = false
  timer = setInterval(async () => {
    if (!reportsNow(choice)) return stopReports()
    if (waiting) return
    waiting = true
    const here = await host.position()
    waiting = false
    if (mine === current) await report(here)
  }, every)
}

/** Begins anew where reports are due at this hour, else stops. */
export const adjustReports = () =>
  reportsNow(session.positionHours.get()) ? startReports() : stopReports()

/** A sign-out begins the page anew, and does not end the reports. */
const handedOn = launch.json<Reporter>('reporter')
export const handReportsOn = () => handedOn.set(reporter)
export function takeReportsOver() {
  const from = handedOn.take()
  if (from && !user.id) void startReports(false, from)
}
