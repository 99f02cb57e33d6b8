// The phone: everything that the client asks of the device it runs on.
// This is the browser's implementation; an app that hosts the client may offer another one.
import { keepAwake } from './keepAwake'
import * as media from './media'
import { openAddress } from './openAddress'
import { openPage } from './openPage'
import { play, stopPlaying } from './player'
import { position, watchPosition } from './position'
import type { Scan } from './scanner'
import { versionIn } from './version'

/** Device kind as the browser names itself; desktop Linux counts as Android. */
export function terminals() {
  const { userAgent } = navigator
  return {
    android: /Android|Linux/.test(userAgent),
    iPhone: userAgent.includes('iPhone'),
    iPad: userAgent.includes('iPad'),
  }
}

const calls = {
  /**
   * Pixels of the status bar that lie over the page, which the client leaves free above its title bar. A page
   * in a browser begins below it.
   */
  statusBar: async () => 0,
  position,
  watchPosition,
  /** Opens the page of the phone's settings where location is switched on; a browser can't. */
  openLocationSettings: (): boolean => false,
  keepAwake,
  ...media,
  /** Gets ready to record, so that no word is lost at the first press. */
  prepareRecorder: () => import('./recorder').then(() => {}),
  /** Records from now on; a refusal is a `RecorderFault`. */
  record: async () => (await import('./recorder')).record(terminals().android ? 'amr' : 'wav'),
  /** Shows the camera in part of a screen until it sees a code; a refusal has words for the user. */
  scan: async (options: Scan) => (await import('./scanner')).scan(options),
  /** The code in a picture; nothing where none can be read. */
  readCode: async (picture: Blob) => (await import('./scanner')).readCode(picture),
  /** Plays a recording or the file at an address until its end; whatever played before stops. */
  play,
  stopPlaying,
  openAddress,
  dial(number: string) {
    location.href = `tel:${encodeURIComponent(number)}`
  },
  openPage,
  /** Turns the screen upright again after a film; browsers do so by themselves. */
  lockPortrait() {},
  /** Hands a message to the application around the client, which hears the event of this call. */
  post: (message: { action: string; params: Record<string, unknown> }) => void message,
  /** Ends the client. A browser closes only windows that it opened itself: the page says goodbye. */
  quit() {
    window.close()
    location.replace('closed.html')
  },
  /** Version of the client that runs. */
  version: async () => versionIn(document),
  /** Installs a package for the next start, if its version passes the check; answers that. */
  install: async (archive: Blob, check: (version: string) => Promise<void>) =>
    (await import('./package')).install(archive, check),
  restart: () => location.reload(),
}

/** Every call is also a window event `host` with { call, args }, for the application around it. */
function announced<Calls extends Record<string, unknown>>(all: Calls): Calls {
  return Object.fromEntries(
    Object.entries(all).map(([call, act]) => [
      call,
      (...args: unknown[]) => {
        dispatchEvent(new CustomEvent('host', { detail: { call, args } }))
        return (act as (...args: unknown[]) => unknown)(...args)
      },
    ]),
  ) as Calls
}

export const host = announced(calls)
