// The tiles below everything else on a map, also on a bad network.
import L from 'leaflet'
import { settings } from '../settings'

/** A tile that failed counts as one that is still to come, so what was there before stays, scaled. */
class Tiles extends L.TileLayer {
  protected override _tileOnError(_: L.DoneCallback, tile: HTMLElement) {
    this.fire('missing', { tile })
  }
}

/** `gaps` hears whether tiles are missing. */
export function createGround(map: L.Map, gaps: (some: boolean) => void) {
  const { tiles: address, key } = settings.map
  const tiles = new Tiles(address.replace('{key}', key), { maxZoom: map.getMaxZoom() })
  const missing = new Set<HTMLImageElement>()
  const tell = () => gaps(missing.size > 0)
  tiles.on('missing', (event) => {
    missing.add((event as L.TileEvent).tile)
    tell()
  })
  tiles.on('tileload tileunload tileabort', (event) => {
    if (missing.delete((event as L.TileEvent).tile)) tell()
  })
  tiles.addTo(map)

  /** Asks for the missing tiles again. */
  function retry() {
    for (const tile of missing) {
      const { src } = tile
      tile.src = src
    }
  }
  addEventListener('online', retry)
  map.on('unload', () => removeEventListener('online', retry))
  return { retry }
}
