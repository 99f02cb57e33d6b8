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
  const [lng, lat] = gcoord.transform(
    [coords.longitude, coords.latitude],
    gcoord.WGS84,
    gcoord.GCJ02,
  )
  return { lng, lat, accuracy: coords.accuracy, time: timestamp }
}

/** Only the settings of a sample district name a position for devices that have none. */
function standIn(): Position | undefined {
  const [lng, lat] = settings.standInPosition.split(',').map(Number)
  return lng && lat ? { lng, lat, accuracy: 10, time: Date.now() } : undefined
}

/** The current position; nothing where there is no fix. */
export function position(): Promise<Position | undefined> {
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
  let ended = false
  const tell = (found?: Position, off = false) => {
    if (!ended) report(found, off && !found)
  }
  if (!navigator.geolocation) {
    tell(standIn(), true)
    return () => {}
  }
  const watch = navigator.geolocation.watchPosition(
    (fix) => void onMap(fix).then(tell),
    ({ code, PERMISSION_DENIED }) => tell(standIn(), code === PERMISSION_DENIED),
    options,
  )
  return () => {
    ended = true
    navigator.geolocation.clearWatch(watch)
  }
}
