// Where the phone is, in the coordinate system of the maps (GCJ-02).
import { settings } from '../settings'

export interface Position {
  lng: number
  lat: number
  /** Radius in metres within which the phone is. */
  accuracy: number
  time: number
}

const options: PositionOptions = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 3_000 }

async function onMap({ coords, timestamp }: GeolocationPosition): Promise<Position> {
  const { default: gcoord } = await import('gcoord')
  const place: [number, number] = [coords.longitude, coords.latitude]
  // Six digits are a tenth of a metre; records keep positions as text.
  const [lng, lat] = gcoord
    .transform(place, gcoord.WGS84, gcoord.GCJ02)
    .map((degrees) => Number(degrees.toFixed(6))) as typeof place
  return { lng, lat, accuracy: coords.accuracy, time: timestamp }
}

/** Only the settings of a sample district name a position for devices that have none. */
function standIn(): Position | undefined {
  const [lng, lat] = settings.standInPosition.split(',').map(Number)
  return lng && lat ? { lng, lat, accuracy: 10, time: Date.now() } : undefined
}

/**
 * What running watches heard last. While one runs, a browser answers anybody else only when the phone
 * has moved.
 */
let heard: Position | undefined
let watches = 0

/** The current position; nothing where there is no fix. */
export function position(): Promise<Position | undefined> {
  if (heard) return Promise.resolve(heard)
  return new Promise((resolve) => {
    if (!navigator.geolocation) return resolve(standIn())
    navigator.geolocation.getCurrentPosition(
      (fix) => resolve(onMap(fix)),
      () => resolve(standIn()),
      options,
    )
  })
}

/**
 * Reports every new position, and nothing while there is no fix; answers a function that ends it.
 * `off`: the phone is not allowed to tell where it is, and won't be before the user changes that.
 */
export function watchPosition(
  report: (position: Position | undefined, off: boolean) => void,
): () => void {
  if (!navigator.geolocation) {
    report(standIn(), !standIn())
    return () => {}
  }
  let ended = false
  const tell = (found?: Position, off = false) => {
    if (ended) return
    heard = found
    report(found, off && !found)
  }
  watches++
  if (heard) queueMicrotask(() => tell(heard))
  const watch = navigator.geolocation.watchPosition(
    (fix) => void onMap(fix).then(tell),
    ({ code, PERMISSION_DENIED }) => tell(standIn(), code === PERMISSION_DENIED),
    options,
  )
  return () => {
    if (ended) return
    ended = true
    navigator.geolocation.clearWatch(watch)
    if (--watches === 0) heard = undefined
  }
}
