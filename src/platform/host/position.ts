// Where the phone is, in the coordinate system of the maps (GCJ-02).
import { settings } from '../settings'
import { hush } from '../unheard'

export interface Position {
  lng: number
  lat: number
  /** Radius in metres within which the phone is. */
  accuracy: number
  time: number
}

const options: PositionOptions = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 3_000 }

/** Nothing where the conversion can't be loaded: a client that was never open with a network. */
async function onMap({ coords, timestamp }: GeolocationPosition): Promise<Position | undefined> {
  const gcoord = await import('gcoord').then((loaded) => loaded.default, hush)
  if (!gcoord) return
  const place: [number, number] = [coords.longitude, coords.latitude]
  // Six digits are a tenth of a metre; records keep positions as text.
  const [lng, lat] = gcoord
    .transform(place, gcoord.WGS84, gcoord.GCJ02)
    .map((degrees) => Number(degrees.toFixed(6))) as typeof place
  return { lng, lat, accuracy: coords.accuracy, time: timestamp }
}

/** Whether this device has ever told where it is. */
let located = false

/** Only a sample district names a position, for devices that have none: what was located can't be elsewhere. */
function standIn(): Position | undefined {
  const [lng, lat] = located ? [] : settings.standInPosition.split(',').map(Number)
  return lng && lat ? { lng, lat, accuracy: 10, time: Date.now() } : undefined
}

type Report = (position: Position | undefined, off: boolean) => void

/** A browser answers a second watch only when the phone has moved, so one serves all. */
const listeners = new Set<Report>()
let watch: number | undefined
let heard: Position | undefined

function tell(found?: Position, off = false) {
  heard = found
  for (const report of [...listeners]) report(found, off && !found)
}

function begin() {
  if (watch !== undefined) navigator.geolocation.clearWatch(watch)
  const mine = (watch = navigator.geolocation.watchPosition(
    async (fix) => {
      const found = await onMap(fix)
      located ||= !!found
      if (watch === mine && (found || !heard)) tell(found)
    },
    ({ code, PERMISSION_DENIED }) => {
      // Pages without encryption are refused by the browser itself: there is nothing to switch on.
      if (code === PERMISSION_DENIED) tell(isSecureContext ? undefined : standIn(), true)
      // Without a fix for a moment, the phone is where it was.
      else if (!heard) tell(standIn())
    },
    options,
  ))
}

/**
 * Reports every new position, and nothing while there is no fix; answers a function that ends it.
 * `off`: the phone is not allowed to tell where it is, and won't be before the user changes that.
 */
export function watchPosition(report: Report): () => void {
  if (!navigator.geolocation) {
    report(standIn(), !standIn())
    return () => {}
  }
  // A function of its own: the same one may listen twice.
  const listener: Report = (...found) => report(...found)
  listeners.add(listener)
  if (heard) queueMicrotask(() => listeners.has(listener) && listener(heard, false))
  else begin()
  return () => {
    if (!listeners.delete(listener) || listeners.size) return
    navigator.geolocation.clearWatch(watch!)
    watch = heard = undefined
  }
}

/** The current position; nothing where there is no fix. */
export function position(): Promise<Position | undefined> {
  return new Promise((resolve) => {
    const end = watchPosition((found) => {
      resolve(found)
      queueMicrotask(() => end())
    })
  })
}
