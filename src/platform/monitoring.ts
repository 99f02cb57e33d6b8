// The outside monitoring service: a connection that stays, over which both sides call each other by name.
import type { HubConnection } from '@microsoft/signalr'
import { rootOf, settings } from './settings'

export interface Monitoring {
  /** Doesn't wait for an answer; without a connection the call is lost. */
  call(name: 'StartPush' | 'StopPush', camera: string): void
  end(): void
}

/** Stays connected until `end`, and tries ever more slowly where that fails. */
export function connectMonitoring(options: {
  user: string
  role: number | string
  /** The service ends what the user watches. */
  stopPlay: () => void
}): Monitoring {
  const { user, role, stopPlay } = options
  const query = new URLSearchParams({ ct: 'wc', userId: user, role: String(role) })
  let hub: HubConnection | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let over = false
  let greeted = false
  let failures = 0
  let connectedAt = 0
  /** What was said last, until it is out. */
  let said: Promise<unknown> | undefined

  const send = (name: string, ...values: string[]) => {
    if (hub?.state === 'Connected') said = hub.send(name, ...values).catch(() => {})
  }

  async function start() {
    try {
      await hub!.start()
      connectedAt = Date.now()
      if (!greeted) send('CheckOnline')
      greeted = true
    } catch {
      tryLater()
    }
  }

  function tryLater() {
    if (!over) timer = setTimeout(start, Math.min(60_000, 5000 * 2 ** failures++))
  }

  function onClose() {
    // A service that hangs up at once has not let anybody in.
    if (Date.now() - connectedAt < 1000) return tryLater()
    failures = 0
    if (!over) void start()
  }

  void import('@microsoft/signalr').then(({ HubConnectionBuilder, LogLevel }) => {
    if (over) return
    hub = new HubConnectionBuilder()
      .withUrl(`${rootOf(settings.monitoring)}/notify?${query}`)
      .configureLogging(LogLevel.None)
      .build()
    hub.on('StopPlay', stopPlay)
    hub.onclose(onClose)
    return start()
  })

  return {
    call: send,
    async end() {
      over = true
      clearTimeout(timer)
      await said
      await hub?.stop().catch(() => {})
    },
  }
}
