// The outside monitoring service: a connection that stays, over which both sides call each other by name.
import type { HubConnection } from '@microsoft/signalr'
import { rootOf, settings } from './settings'

export interface Monitoring {
  /** Doesn't wait for an answer; without a connection the call is lost. */
  call(name: 'StartPush' | 'StopPush', camera: string): void
  end(): void
}

/** Stays connected, and tries ever more slowly where that fails, until `end`. */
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

  const send = (name: string, ...values: string[]) => {
    if (hub?.state === 'Connected') hub.send(name, ...values).catch(() => {})
  }

  async function start(failures = 0) {
    try {
      await hub!.start()
      if (!greeted) send('CheckOnline')
      greeted = true
    } catch {
      if (!over) timer = setTimeout(start, Math.min(60_000, 5000 * 2 ** failures), failures + 1)
    }
  }

  void import('@microsoft/signalr').then(({ HubConnectionBuilder, LogLevel }) => {
    if (over) return
    hub = new HubConnectionBuilder()
      .withUrl(`${rootOf(settings.monitoring)}/notify?${query}`)
      .configureLogging(LogLevel.None)
      .build()
    hub.on('StopPlay', stopPlay)
    hub.onclose(() => over || void start())
    return start()
  })

  return {
    call: send,
    end() {
      over = true
      clearTimeout(timer)
      hub?.stop().catch(() => {})
    },
  }
}
