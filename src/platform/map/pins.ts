// The pins of a map: only those in view are on the page, and a crowd of them is one with its number.
import L from 'leaflet'
import { h, render, type Component } from 'vue'
import { group } from './crowd'
import type { Point } from './points'

export interface Pin extends Point {
  /** Tells pins apart. */
  id: string | number
  /** What it stands for: read aloud, and offered where several lie on one spot. */
  name: string
  /** The name also stands below the pin. */
  labelled?: boolean
  icon?: Component
  /** Stands in place of an icon, as on the points of a route. */
  number?: number
  colour?: string
  draggable?: boolean
}

export interface PinEvents<P extends Pin> {
  pin(pin: P): void
  /** Pins so close to each other that zooming can't part them. */
  pins(pins: P[]): void
  /** The user dragged a pin to another place. */
  drop(pin: P, point: Point): void
}

/** One or several pins in one place on the screen. */
interface Spot<P> {
  at: L.LatLng
  pins: P[]
}

/** Pixels between two pins that can be told apart and tapped. */
const reach = 44

export const latLng = ({ lng, lat }: Point) => L.latLng(lat, lng)
export const pointOf = ({ lng, lat }: L.LatLng): Point => ({
  lng: Number(lng.toFixed(6)),
  lat: Number(lat.toFixed(6)),
})

/** A marker that is a button when `tapped` is given. Its content is an element, so texts stay texts. */
export function createMarker(
  at: L.LatLng,
  name: string,
  icon: L.DivIconOptions,
  tapped?: () => void,
): L.Marker {
  const marker = L.marker(at, {
    icon: L.divIcon(icon),
    interactive: !!tapped,
    keyboard: !!tapped,
  })
  marker.on('add', () => marker.getElement()!.setAttribute('aria-label', name))
  marker.on('click', () => tapped?.())
  marker.on('keypress', (event) => {
    if (event.originalEvent.key === 'Enter') tapped?.()
  })
  return marker
}

/** Names that would cover something else or each other don't show before the user comes closer. */
export function part(names: HTMLElement[], taken: DOMRect[] = []) {
  const boxes = names.map((name) => ({ name, box: name.getBoundingClientRect() }))
  for (const { name, box } of boxes) {
    const covers = taken.some(
      (other) =>
        box.left < other.right &&
        other.left < box.right &&
        box.top < other.bottom &&
        other.top < box.bottom,
    )
    name.style.visibility = covers ? 'hidden' : ''
    if (!covers) taken.push(box)
  }
}

/** A marker on the map, and the pin that it stands for unless it is a crowd. */
interface Shown<P> {
  marker: L.Marker
  pin?: P
  /** The user is dragging it. */
  held?: boolean
}

/** On such a colour a white icon can't be read. */
function isPale(colour: string) {
  const [red = 0, green = 0, blue = 0] = (colour.match(/[\da-f]{2}/gi) ?? []).map(
    (part) => (Number(`0x${part}`) / 255) ** 2.2,
  )
  return 0.21 * red + 0.72 * green + 0.07 * blue > 0.35
}

function showPin<P extends Pin>(pin: P, chosen: boolean, tell: PinEvents<P>): Shown<P> {
  const { name, labelled, icon, number, colour = '', draggable } = pin
  const html = document.createElement('div')
  html.style.setProperty('--pin', colour)
  const head = h('i', number ?? (icon && h(icon, { size: 20, stroke: 2 })))
  render(h('div', [head, (labelled || chosen) && h('span', name)]), html)
  const marker = createMarker(
    latLng(pin),
    number === undefined ? name : `${number} ${name}`,
    {
      className: `map-pin${chosen ? ' chosen' : ''}${isPale(colour) ? ' pale' : ''}`,
      html,
      iconSize: [44, 48],
      iconAnchor: [22, 46],
    },
    () => tell.pin(shown.pin),
  )
  Object.assign(marker.options, { draggable, autoPan: true, zIndexOffset: chosen ? 10_000 : 0 })
  const shown = { marker, pin, held: false }
  marker.on('dragstart', () => (shown.held = true))
  marker.on('dragend', () => {
    shown.held = false
    tell.drop(shown.pin, pointOf(marker.getLatLng()))
  })
  return shown
}

const looks = ['id', 'name', 'labelled', 'icon', 'number', 'colour', 'draggable'] as const

/** Lets a marker stand for a newer record of its pin, where that lies now; not if it looks otherwise. */
function renew<P extends Pin>(shown: Shown<P>, pin: P): boolean {
  if (looks.some((look) => shown.pin![look] !== pin[look])) return false
  shown.pin = pin
  if (!shown.held) shown.marker.setLatLng(latLng(pin))
  return true
}

function crowdMarker<P extends Pin>({ at, pins }: Spot<P>, tapped: () => void) {
  // The ring shows how the crowd is made up, so that a red one in it is not overlooked.
  const colours = pins.map(({ colour = 'var(--blue)' }) => colour).sort()
  const share = 100 / pins.length
  const ring = [...new Set(colours)].map((colour) => {
    const [from, to] = [colours.indexOf(colour), colours.lastIndexOf(colour) + 1]
    return `${colour} ${from * share}% ${to * share}%`
  })
  const html = document.createElement('div')
  html.textContent = String(pins.length)
  html.style.background = `radial-gradient(closest-side, #fff 74%, #fff0 77%), conic-gradient(${ring})`
  const size = pins.length < 100 ? 44 : 48
  const name = `${pins.length}处`
  return createMarker(at, name, { className: 'map-crowd', html, iconSize: [size, size] }, tapped)
}

/**
 * 5,000 of Leaflet's own markers take one to two seconds to draw on a slow phone and hold up every
 * zoom for six; on its canvas they take half a second, but cover each other. Joined and limited to
 * the view they take a quarter of a second, and each can be tapped.
 */
export function createPins<P extends Pin>(
  map: L.Map,
  tell: PinEvents<P>,
  showBounds: (bounds: L.LatLngBounds, places: L.LatLng[], options: { maxZoom: number }) => void,
) {
  const shown = new Map<P | Spot<P>, Shown<P>>()
  let given: P[] | undefined
  let pins: P[] = []
  let spots: Spot<P>[] = []
  let joined = false
  let chosen: P | undefined
  let chosenPin: Shown<P> | undefined
  /** The view moves before what lies in it is known. */
  let looking = false
  let drawn = map.getBounds()

  function join(pins: P[], zoom: number): Spot<P>[] {
    const placed = pins.map((pin) => {
      const { x, y } = map.project(latLng(pin), zoom)
      return { pin, x, y }
    })
    return group(placed, reach).map((members) => ({
      // In the middle of its members a crowd could cover its neighbours.
      at: latLng(members[0]!.pin),
      pins: members.map(({ pin }) => pin),
    }))
  }

  function arrange() {
    spots = joined
      ? join(pins, map.getZoom())
      : pins.map((pin) => ({ at: latLng(pin), pins: [pin] }))
  }

  function open(spot: Spot<P>) {
    const maxZoom = map.getMaxZoom()
    if (join(spot.pins, maxZoom).length === 1) tell.pins(spot.pins)
    else {
      const places = spot.pins.map(latLng)
      showBounds(L.latLngBounds(places), places, { maxZoom })
    }
  }

  function draw() {
    drawn = map.getBounds().pad(0.25)
    const wanted = new Map<P | Spot<P>, () => Shown<P>>()
    for (const spot of spots) {
      if (!drawn.contains(spot.at)) continue
      const [first] = spot.pins as [P]
      if (spot.pins.length > 1)
        wanted.set(spot, () => ({ marker: crowdMarker(spot, () => open(spot)) }))
      else if (first !== chosen) wanted.set(first, () => showPin(first, false, tell))
    }
    for (const [key, { marker }] of shown)
      if (!wanted.has(key)) {
        marker.remove()
        shown.delete(key)
      }
    for (const [key, show] of wanted)
      if (!shown.has(key)) {
        const one = show()
        one.marker.addTo(map)
        shown.set(key, one)
      }
    partNames()
  }

  function partNames() {
    if (!pins.some(({ labelled }) => labelled)) return
    const markers = [chosenPin, ...shown.values()].flatMap((one) => one?.marker.getElement() ?? [])
    // The head of a pin, or a whole crowd.
    const taken = markers.map((one) => (one.querySelector('i') ?? one).getBoundingClientRect())
    const names = markers.flatMap((one) => one.querySelector('span') ?? [])
    part(names, taken)
  }

  /** What looks as before keeps its marker, so that a walker moves and a dragged pin is not lost. */
  function takeOver() {
    const known = new Map(pins.map((pin) => [pin.id, pin]))
    for (const [key, one] of [...shown]) {
      const pin = one.pin && known.get(one.pin.id)
      if (!pin || shown.has(pin) || !renew(one, pin)) continue
      shown.delete(key)
      shown.set(pin, one)
    }
    if (chosen) chosen = known.get(chosen.id)
  }

  map.on('move', () => {
    if (!looking && !drawn.contains(map.getBounds())) draw()
  })
  map.on('zoomend', () => {
    if (looking) return
    if (joined) arrange()
    draw()
  })
  map.on('resize', draw)

  return {
    /** `look` may move the view before anything is drawn in it. */
    set(next: P[], joins: boolean, look: () => void) {
      if (next === given && joins === joined) return look()
      given = next
      // One record with a broken position must not cost the others their map.
      pins = next.filter(({ lng, lat }) => Number.isFinite(lng) && Number.isFinite(lat))
      joined = joins
      looking = true
      look()
      looking = false
      takeOver()
      arrange()
      draw()
    },
    /** The pin that stands out, whatever lies around it. */
    choose(pin?: P) {
      chosen = pin
      if (!pin || !chosenPin || !renew(chosenPin, pin)) {
        chosenPin?.marker.remove()
        chosenPin = pin && showPin(pin, true, tell)
        chosenPin?.marker.addTo(map)
      }
      draw()
    },
    chosenAt: () => chosen && latLng(chosen),
    points: (): Point[] => pins,
  }
}
