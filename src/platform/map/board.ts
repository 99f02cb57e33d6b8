// A map on a page element: tiles, pins, lines, areas and the user's own position, drawn by Leaflet.
import L from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { h, render, type Component } from 'vue'
import { settings } from '../settings'
import './board.css'
import { group } from './crowd'
import { middleOf, type Point } from './points'

export interface Pin extends Point {
  /** Tells pins apart. */
  id: string | number
  /** What it stands for: read aloud, and offered where several lie on one spot. */
  name: string
  /** The name also stands below the pin. */
  labelled?: boolean
  icon?: Component
  colour?: string
  draggable?: boolean
}

export interface Line {
  path: Point[]
  colour?: string
  width?: number
}

/** A closed path, or a circle of so many metres. */
export type Area = (Line | (Omit<Line, 'path'> & { centre: Point; radius: number })) & {
  /** Stands in the middle; a tap on it is a tap on the area. */
  label?: string
  /** Only the outline is drawn. */
  hollow?: boolean
}

/** What a board tells its owner. */
export interface BoardEvents<P extends Pin, A extends Area> {
  tap(point: Point): void
  pin(pin: P): void
  /** Pins so close to each other that zooming can't part them. */
  pins(pins: P[]): void
  drop(pin: P, point: Point): void
  area(area: A): void
  /** The view came to rest; `byHand` when the user has dragged it. */
  moved(centre: Point, zoom: number, byHand: boolean): void
  /** Whether some of the map's pictures are missing. */
  gaps(some: boolean): void
}

/** Pixels at the edges that something else covers. */
export interface Covered {
  top?: number
  bottom?: number
}

const closest = 20
const at = ({ lng, lat }: Point) => L.latLng(lat, lng)
const pointOf = ({ lng, lat }: L.LatLng): Point => ({
  lng: Number(lng.toFixed(6)),
  lat: Number(lat.toFixed(6)),
})

export function createBoard<P extends Pin, A extends Area>(
  element: HTMLElement,
  start: { centre: Point; zoom: number; small?: boolean },
  tell: BoardEvents<P, A>,
) {
  const map = L.map(element, {
    zoomControl: false,
    attributionControl: false,
    dragging: !start.small,
    maxZoom: closest,
    minZoom: 4,
  }).setView(at(start.centre), start.zoom)

  let covered: Covered = {}
  const inset = () => {
    const { top = 0, bottom = 0 } = covered
    return {
      paddingTopLeft: L.point(32, top + 56),
      paddingBottomRight: L.point(32, bottom + 32),
    }
  }

  // --- The ground ---

  const { tiles: address, key } = settings.map
  const tiles = L.tileLayer(address.replace('{key}', key), { maxZoom: closest }).addTo(map)
  const redraw = () => void tiles.redraw()
  tiles.on('load', () => {
    tell.gaps(!!element.querySelector('.leaflet-tile:not(.leaflet-tile-loaded)'))
  })
  addEventListener('online', redraw)

  // --- Pins ---

  // 5,000 of Leaflet's own markers take one to two seconds to draw on a slow phone and hold up every
  // zoom for six; on its canvas they take half a second, and lie on top of each other. So pins that
  // would cover each other are one with their number, and only what is in view is on the page.
  type Spot = { at: L.LatLng; pins: P[] }
  const shown = new Map<P | Spot, L.Marker>()
  let pins: P[] = []
  let spots: Spot[] = []
  let grouped = false
  let chosen: P | undefined
  let drawn: L.LatLngBounds

  function arrange() {
    const zoom = map.getZoom()
    const single = (pin: P): Spot => ({ at: at(pin), pins: [pin] })
    if (!grouped) return (spots = pins.map(single))
    const placed = pins.map((pin) => ({ pin, ...pick(map.project(at(pin), zoom)) }))
    spots = group(placed, 40).map((members) => {
      if (members.length === 1) return single(members[0]!.pin)
      const mean = (axis: 'x' | 'y') => members.reduce((sum, one) => sum + one[axis], 0)
      const middle = L.point(mean('x'), mean('y')).divideBy(members.length)
      return { at: map.unproject(middle, zoom), pins: members.map(({ pin }) => pin) }
    })
  }

  function draw() {
    drawn = map.getBounds().pad(0.5)
    const wanted = new Map<P | Spot, () => L.Marker>()
    for (const spot of spots) {
      if (!drawn.contains(spot.at)) continue
      const [first] = spot.pins as [P]
      if (spot.pins.length > 1) wanted.set(spot, () => crowdMarker(spot))
      else if (first !== chosen) wanted.set(first, () => pinMarker(first))
    }
    for (const [key, marker] of shown)
      if (!wanted.has(key)) {
        marker.remove()
        shown.delete(key)
      }
    for (const [key, create] of wanted) if (!shown.has(key)) shown.set(key, create().addTo(map))
  }

  let chosenMarker: L.Marker | undefined
  function choose(pin?: P) {
    chosenMarker?.remove()
    chosen = pin
    chosenMarker = pin && pinMarker(pin, 'chosen').addTo(map)
  }

  function marker(where: L.LatLng, name: string, icon: L.DivIconOptions, tapped?: () => void) {
    const made = L.marker(where, {
      icon: L.divIcon(icon),
      interactive: !!tapped,
      keyboard: !!tapped,
    })
    made.on('add', () => made.getElement()!.setAttribute('aria-label', name))
    made.on('click', () => tapped?.())
    made.on('keypress', (event) => {
      const { originalEvent } = event as L.LeafletKeyboardEvent
      if (originalEvent.key === 'Enter') tapped?.()
    })
    return made
  }

  function pinMarker(pin: P, look = '') {
    const html = document.createElement('div')
    html.style.setProperty('--pin', pin.colour ?? '')
    render(
      h('div', { class: 'pin-body' }, [
        h('i', pin.icon && h(pin.icon, { size: 20, stroke: 2 })),
        (pin.labelled || look) && h('span', pin.name),
      ]),
      html,
    )
    const [iconSize, iconAnchor] = [L.point(44, 48), L.point(22, 46)]
    const icon = { className: `pin ${look}`, html, iconSize, iconAnchor }
    const made = marker(at(pin), pin.name, icon, () => tell.pin(pin))
    made.options.draggable = pin.draggable
    made.options.autoPan = true
    made.setZIndexOffset(look ? 10_000 : 0)
    made.on('dragend', () => tell.drop(pin, pointOf(made.getLatLng())))
    return made
  }

  function crowdMarker({ at, pins }: Spot) {
    // The ring shows how the group is made up, so that a red one in it is not overlooked.
    const colours = pins.map(({ colour = 'var(--blue)' }) => colour).sort()
    const share = 100 / pins.length
    const ring = colours.flatMap((colour, index) =>
      colour === colours[index + 1]
        ? []
        : `${colour} ${colours.indexOf(colour) * share}% ${(index + 1) * share}%`,
    )
    const html = document.createElement('div')
    html.textContent = String(pins.length)
    html.style.background = `radial-gradient(closest-side, #fff 74%, #fff0 77%), conic-gradient(${ring})`
    const icon = { className: 'pin-crowd', html, iconSize: [44, 44] as [number, number] }
    return marker(at, `${pins.length}处`, icon, () => {
      const bounds = L.latLngBounds(pins.map((pin) => [pin.lat, pin.lng]))
      if (map.getZoom() === closest || bounds.getNorthEast().equals(bounds.getSouthWest()))
        tell.pins(pins)
      else map.fitBounds(bounds, inset())
    })
  }

  // --- Lines, areas, the user ---

  const shapes = L.featureGroup().addTo(map)

  function drawLine({ path, colour = '#0966e3', width = 4 }: Line) {
    L.polyline(path.map(at), { color: colour, weight: width, interactive: false }).addTo(shapes)
  }

  function drawArea(area: A) {
    const { colour = '#0966e3', width = 2, label, hollow } = area
    const style = { color: colour, weight: width, fill: !hollow, fillOpacity: 0.3 }
    const shape =
      'radius' in area
        ? L.circle(at(area.centre), { ...style, radius: area.radius })
        : L.polygon(area.path.map(at), style)
    const tapped = () => tell.area(area)
    shape.on('click', tapped).addTo(shapes)
    if (!label) return
    const html = document.createElement('span')
    html.textContent = label
    const middle = 'radius' in area ? area.centre : middleOf(area.path)
    marker(at(middle), label, { className: 'area-label', html, iconSize: [0, 0] }, tapped).addTo(
      shapes,
    )
  }

  const me = L.marker([0, 0], {
    icon: L.divIcon({ className: 'me', iconSize: [22, 22] }),
    interactive: false,
    keyboard: false,
    zIndexOffset: 20_000,
  })
  const around = L.circle([0, 0], {
    radius: 1,
    stroke: false,
    fillOpacity: 0.12,
    interactive: false,
  })

  // --- The view ---

  let dragged = false
  let pending: (() => void) | undefined
  /** A map that is hidden has no size, and nothing fits into it: what is asked of it waits. */
  function whenSized(act: () => void) {
    if (element.clientWidth) act()
    else pending = act
  }
  const size = new ResizeObserver(() => {
    map.invalidateSize({ pan: false })
    if (!element.clientWidth) return
    pending?.()
    pending = undefined
    draw()
  })

  map.on('click', ({ latlng }) => tell.tap(pointOf(latlng)))
  map.on('dragstart', () => (dragged = true))
  map.on('move', () => drawn.contains(map.getBounds()) || draw())
  map.on('zoomend', () => {
    if (grouped) arrange()
    draw()
  })
  map.on('moveend', () => {
    tell.moved(pointOf(map.getCenter()), map.getZoom(), dragged)
    dragged = false
  })
  draw()
  size.observe(element)

  return {
    setPins(next: P[], joins: boolean) {
      pins = next
      grouped = joins
      arrange()
      draw()
    },
    choose(pin?: P) {
      choose(pin)
      draw()
    },
    setShapes(lines: Line[], areas: A[]) {
      shapes.clearLayers()
      lines.forEach(drawLine)
      areas.forEach(drawArea)
    },
    /** The user's own position; nothing takes it off the map. */
    setMe(position?: Point & { accuracy?: number }) {
      if (!position) {
        me.remove()
        around.remove()
        return
      }
      me.setLatLng(at(position)).addTo(map)
      around
        .setLatLng(at(position))
        .setRadius(position.accuracy ?? 0)
        .addTo(map)
    },
    setCovered(next: Covered) {
      covered = next
    },
    /** Puts a point into the middle of what can be seen. */
    goTo(point: Point, zoom = map.getZoom()) {
      whenSized(() => {
        const { top = 0, bottom = 0 } = covered
        const middle = map.project(at(point), zoom).add([0, (bottom - top) / 2])
        map.setView(map.unproject(middle, zoom), zoom)
      })
    },
    /** Shows everything that is on the map, or what is given. */
    fit(points: Point[] = pins) {
      whenSized(() => {
        const bounds = L.latLngBounds(points.map(at))
        if (points === pins) {
          const drawnShapes = shapes.getBounds()
          if (drawnShapes.isValid()) bounds.extend(drawnShapes)
          if (map.hasLayer(me)) bounds.extend(me.getLatLng())
        }
        if (bounds.isValid()) map.fitBounds(bounds, { ...inset(), maxZoom: 18 })
      })
    },
    zoomBy: (steps: number) => map.setZoom(map.getZoom() + steps),
    redraw,
    end() {
      removeEventListener('online', redraw)
      size.disconnect()
      map.remove()
    },
  }
}

const pick = ({ x, y }: L.Point) => ({ x, y })
