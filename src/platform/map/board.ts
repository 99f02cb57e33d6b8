// A map on a page element: tiles, pins, lines, areas and the user's own position, drawn by Leaflet.
import L from 'leaflet'
import 'leaflet/dist/leaflet.css'
import './board.css'
import { createGround } from './ground'
import { createMarker, createPins, latLng, part, pointOf, type Pin, type PinEvents } from './pins'
import { middleOf, type Point } from './points'

export interface Line {
  path: Point[]
  colour?: string
  width?: number
}

/** A closed path, or a circle of so many metres. */
export type Area = ({ path: Point[] } | { centre: Point; radius: number }) & {
  colour?: string
  width?: number
  /** Stands in the middle; a tap on it is a tap on the area. */
  label?: string
  /** Only the outline is drawn. */
  hollow?: boolean
}

/** What a board tells its owner. */
export interface BoardEvents<P extends Pin, A extends Area> extends PinEvents<P> {
  /** A tap beside everything that can be tapped. */
  tap(point: Point): void
  area(area: A): void
  /** The user has moved the view, which came to rest. */
  dragged(): void
  /** Whether tiles are missing. */
  gaps(some: boolean): void
}

const blue = '#0966e3'

/** Pixels of a map beyond which nothing is fitted: pins stand above their points. */
const margins = { top: 56, right: 32, bottom: 32, left: 32 }

export type Board<P extends Pin, A extends Area> = ReturnType<typeof createBoard<P, A>>

export function createBoard<P extends Pin, A extends Area>(
  element: HTMLElement,
  start: { centre: Point; zoom: number; still: boolean },
  tell: BoardEvents<P, A>,
) {
  const moves = !start.still
  const map = L.map(element, {
    zoomControl: false,
    attributionControl: false,
    dragging: moves,
    touchZoom: moves,
    doubleClickZoom: moves,
    scrollWheelZoom: moves,
    keyboard: moves,
    minZoom: 4,
    maxZoom: 20,
  }).setView(latLng(start.centre), start.zoom)

  const ground = createGround(map, tell.gaps)
  const pins = createPins(map, tell, showBounds)

  // --- Lines, areas, the user ---

  const shapes = L.featureGroup().addTo(map)
  const lines: { line: Line; shape: L.Polyline }[] = []
  const areas = L.featureGroup().addTo(shapes)
  let drawnAreas: A[] = []
  /** What is written on them. */
  let labels: HTMLElement[] = []

  /** A line that only grew or changed its colour stays: a walk has thousands of points. */
  function drawLines(wanted: Line[]) {
    for (const { shape } of lines.splice(wanted.length)) shapes.removeLayer(shape)
    wanted.forEach((line, place) => {
      const { path, colour = blue, width = 4 } = line
      const style = { color: colour, weight: width, interactive: false }
      const known = lines[place]
      if (!known) lines.push({ line, shape: L.polyline(path.map(latLng), style).addTo(shapes) })
      else if (known.line !== line) {
        if (known.line.path !== path) known.shape.setLatLngs(path.map(latLng))
        known.shape.setStyle(style)
        known.line = line
      }
    })
  }

  function drawAreas(wanted: A[]) {
    if (wanted === drawnAreas) return
    drawnAreas = wanted
    areas.clearLayers()
    labels = []
    wanted.forEach(drawArea)
    part(labels)
  }
  map.on('zoomend resize', () => part(labels))

  function drawArea(area: A) {
    if ('path' in area && !area.path.length) return
    const { colour = blue, width = 2, label, hollow } = area
    const style: L.PathOptions = {
      color: colour,
      weight: width,
      fill: !hollow,
      fillOpacity: 0.3,
      // A tap on it is none beside it.
      bubblingMouseEvents: false,
    }
    const [shape, middle] =
      'path' in area
        ? [L.polygon(area.path.map(latLng), style), middleOf(area.path)]
        : [L.circle(latLng(area.centre), { ...style, radius: area.radius }), area.centre]
    const tapped = () => tell.area(area)
    shape.on('click', tapped).addTo(areas)
    if (!label) return
    const html = document.createElement('span')
    html.textContent = label
    labels.push(html)
    const icon: L.DivIconOptions = { className: 'map-label', html, iconSize: [0, 0] }
    createMarker(latLng(middle), label, icon, tapped).addTo(areas)
  }

  const me = L.marker([0, 0], {
    icon: L.divIcon({ className: 'map-me', iconSize: [22, 22] }),
    interactive: false,
    keyboard: false,
    // Above all pins but the chosen one.
    zIndexOffset: 5000,
  })
  const around = L.circle([0, 0], {
    radius: 0,
    stroke: false,
    fillColor: blue,
    fillOpacity: 0.12,
    interactive: false,
  })

  // --- The view ---

  let dragged = false
  /** What was asked of a map that is hidden: it has no size, and nothing fits into it. */
  let waiting: (() => void) | undefined

  function whenSeen(act: () => void) {
    if (element.clientWidth) act()
    else waiting = act
  }

  /** Where something lies over the map, like a search or the buttons that zoom: all that shares its frame. */
  function covers() {
    const { x, y } = element.getBoundingClientRect()
    return [...element.parentElement!.children]
      .filter((one) => one !== element && one.clientHeight)
      .map((one) => one.getBoundingClientRect())
      .map(({ left, right, top, bottom }) => ({
        left: left - x,
        right: right - x,
        top: top - y,
        bottom: bottom - y,
      }))
  }

  /** The margins with the strip that a cover lies in, at the side where that costs least. */
  function without(cover: typeof margins, from: typeof margins) {
    const { x: width, y: height } = map.getSize()
    const room = ({ top, right, bottom, left }: typeof margins) =>
      Math.max(0, width - left - right) * Math.max(0, height - top - bottom)
    const [best] = [
      { ...from, top: cover.bottom + margins.top },
      { ...from, right: width - cover.left + 16 },
      { ...from, bottom: height - cover.top + 16 },
      { ...from, left: cover.right + 16 },
    ].sort((one, other) => room(other) - room(one))
    return room(best!) > (width * height) / 4 ? best! : from
  }

  /** Brings bounds into view, with none of the places below something else. */
  function showBounds(
    bounds: L.LatLngBounds,
    places: L.LatLng[],
    { maxZoom = 18, animate }: { maxZoom?: number; animate?: boolean },
  ) {
    const over = covers()
    const size = map.getSize()
    const ends = [bounds.getSouthWest(), bounds.getNorthEast()]
    let free = margins
    for (;;) {
      const { top, right, bottom, left } = free
      const room = map.getBoundsZoom(bounds, false, L.point(left + right, top + bottom))
      const zoom = Math.min(maxZoom, room)
      const [one, other] = ends.map((end) => map.project(end, zoom)) as [L.Point, L.Point]
      const middle = one
        .add(other)
        .add(L.point(right - left, bottom - top))
        .divideBy(2)
      const corner = middle.subtract(size.divideBy(2))
      const pins = places.map((place) => map.project(place, zoom).subtract(corner))
      const met = over.findIndex(({ left, right, top, bottom }) =>
        pins.some(({ x, y }) => x + 16 > left && x - 16 < right && y > top && y - 44 < bottom),
      )
      if (met < 0) return void map.setView(map.unproject(middle, zoom), zoom, { animate })
      // Room for all of them from the start would cost most maps a step of their scale.
      free = without(over.splice(met, 1)[0]!, free)
    }
  }

  /** Brings some points into view, or everything that is on the map. */
  function fit(points?: Point[]) {
    whenSeen(() => {
      const places = (points ?? pins.points()).map(latLng)
      const bounds = L.latLngBounds(places)
      const drawn = shapes.getBounds()
      if (!points && drawn.isValid()) bounds.extend(drawn)
      if (!points && map.hasLayer(me)) bounds.extend(me.getLatLng())
      if (!bounds.isValid()) return
      const corners = [
        bounds.getNorthWest(),
        bounds.getNorthEast(),
        bounds.getSouthWest(),
        bounds.getSouthEast(),
      ]
      showBounds(bounds, places.length ? places : corners, { animate: false })
    })
  }

  let moving = false
  /** Where the map is on its way to: its middle is another one once its size has changed. */
  let goal: L.LatLng | undefined
  map.on('movestart', () => (moving = true))
  map.on('moveend', () => {
    moving = false
    goal = undefined
  })

  const size = new ResizeObserver(() => {
    if (!element.clientWidth) return
    const middle = goal
    // The card that opens below the map would cover the pin that it is about.
    const chosen = pins.chosenAt()
    const follows = chosen && map.getBounds().contains(chosen)
    map.invalidateSize()
    if (middle) map.setView(middle, map.getZoom(), { animate: false })
    else if (follows) map.panInside(chosen, { padding: [32, 56], animate: false })
    waiting?.()
    waiting = undefined
  })
  size.observe(element)

  map.on('click', ({ latlng }) => tell.tap(pointOf(latlng)))
  map.on('dragstart', () => (dragged = true))
  map.on('moveend', () => {
    if (dragged) tell.dragged()
    dragged = false
  })

  return {
    /** Draws this in place of what was there; `fitted`: all of it comes into view. */
    show(what: { pins: P[]; grouped: boolean; lines: Line[]; areas: A[] }, fitted: boolean) {
      drawLines(what.lines)
      drawAreas(what.areas)
      pins.set(what.pins, what.grouped, () => fitted && fit())
    },
    choose: pins.choose,
    /** Where the user stands; without a position nowhere. */
    setMe(position?: Point & { accuracy?: number }) {
      if (!position) {
        me.remove()
        around.remove()
        return
      }
      me.setLatLng(latLng(position)).addTo(map)
      around.setLatLng(latLng(position)).setRadius(position.accuracy ?? 0)
      around.addTo(map)
    },
    /** Puts a point into the middle. */
    goTo(point: Point, zoom = map.getZoom()) {
      whenSeen(() => {
        map.setView(latLng(point), zoom)
        if (moving) goal = latLng(point)
      })
    },
    fit,
    zoomTo(zoom: number | 'in' | 'out') {
      if (zoom === 'in') map.zoomIn()
      else if (zoom === 'out') map.zoomOut()
      else map.setZoom(zoom)
    },
    /** Asks for missing tiles again. */
    retry: ground.retry,
    end() {
      size.disconnect()
      // Else Leaflet goes on with a zoom that has just begun, and fails.
      Object.assign(map, { _animatingZoom: false })
      map.remove()
    },
  }
}
