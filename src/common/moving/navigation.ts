// Moving between screens, and what a screen does when the user arrives at it or leaves it.
import {
  computed,
  inject,
  onActivated,
  onMounted,
  onScopeDispose,
  provide,
  shallowRef,
  watch,
  type InjectionKey,
} from 'vue'
import {
  matchedRouteKey,
  type LocationQueryRaw,
  type RouteLocationNormalized,
  type Router,
} from 'vue-router'
import type { ScreenPath } from '@/frame/routes'
import { launch } from '../store'
import { beginStay } from './stay'
import { move, stepsTo, type Visit } from './trail'

/** The entry below the first screen: who steps down to it would leave the app. */
export const floor = '/-'

const visited = launch.list<Visit>('visited', true)

interface Arrival {
  visit: Visit
  /** Route path of the screen before; "/" at the start of the app. */
  from: ScreenPath | '/'
  stepBack: boolean
}

let router: Router
let isKept: (path: string) => boolean
let trail: Visit[] = []
let position: number | undefined
let departures: ((to: ScreenPath) => void)[] = []
const arrival = shallowRef<Arrival>()
/** The visit that a kept screen holds, by route path: it has one instance, however often it is opened. */
const holds = new Map<string, number>()

/** Puts the floor under the first screen. Before the router reads the browser's history. */
export function layFloor() {
  // The address was opened anew: what this tab has shown before has ended, whatever stands there.
  if (!history.state) visited.drop()
  const address = location.hash.slice(1) || '/'
  // Whoever comes back to the client from the page after it arrives on the floor.
  const here = address === floor ? '/' : address
  if (history.state && here === address) return
  const state = { forward: null, replaced: true, scroll: null }
  history.replaceState({ ...state, back: null, current: floor, position: 0 }, '', `#${floor}`)
  history.pushState({ ...state, back: floor, current: here, position: 1 }, '', `#${here}`)
}

export function followRouter(target: Router, keeps: (path: string) => boolean) {
  router = target
  isKept = keeps
  trail = visited.get() ?? []
  router.afterEach((to, from, failure) => {
    stepping = undefined
    if (failure) return
    const now = (history.state as { position: number }).position
    const next = move(trail, position, now, to.fullPath)
    trail = next.trail
    position = now
    // The screen that is left is still on the page here, with its scroll offset.
    const leaving = departures
    departures = []
    leaving.forEach((leave) => leave(to.path as ScreenPath))
    visited.set(trail)
    const visit = trail[now]!
    arrival.value = {
      visit,
      from: from.matched.length ? (from.path as ScreenPath) : '/',
      stepBack: next.stepBack,
    }
    holds.set(to.path, visit.id)
    beginStay(visit.id, isHeld)
  })
  // The code of the earlier screen did not come.
  router.onError(() => (stepping = undefined))
}

/** Opens a screen on top of the current one. */
export async function open(path: ScreenPath, query?: LocationQueryRaw) {
  await router.push({ path, query })
}

/** On its way to a screen that belongs to the one on display. */
let opensBelow = false

/** Opens a screen that belongs to the current one, which stays as it is, though its path doesn't say so. */
export async function openBelow(path: ScreenPath, query?: LocationQueryRaw) {
  opensBelow = true
  try {
    await open(path, query)
  } finally {
    opensBelow = false
  }
}

/** Opens a screen in place of the current one. */
export async function openInstead(path: ScreenPath, query?: LocationQueryRaw) {
  await router.replace({ path, query })
}

/** The program's own step back while it is on its way, with the questions that let it pass. */
let stepping: Layer[] | undefined

/** A second tap while a step is on its way means the same step. */
function stepBack(steps: number) {
  if (stepping) return
  stepping = layers.filter(({ leaving }) => leaving?.())
  router.go(-steps)
}

/** Steps back, as far as there are screens, and not past one of `upTo`; never out of the app. */
export function back(steps = 1, upTo: ScreenPath[] = []) {
  const limits = upTo.map((path) => stepsTo(trail, path)).filter(Boolean)
  const possible = Math.min(steps, (position ?? 1) - 1, ...limits)
  if (possible > 0) stepBack(possible)
  else void openInstead('/index')
}

/** Steps back to the nearest earlier visit of a screen; opens it in place of this one if there is none. */
export function backTo(path: ScreenPath) {
  const steps = stepsTo(trail, path)
  if (steps) stepBack(steps)
  else void openInstead(path)
}

/** Opens a screen as the first one: no step back leads to anything that was visited before it. */
export async function startOver(path: ScreenPath) {
  const steps = (position ?? 1) - 1
  if (steps > 0) {
    layers.length = 0
    const arrived = new Promise<void>((resolve) => {
      const stop = router.afterEach(() => {
        stop()
        resolve()
      })
    })
    router.go(-steps)
    // Of very many entries a browser forgets the first ones.
    await Promise.race([arrived, new Promise((resolve) => setTimeout(resolve, 1000))])
  }
  await router.replace(path)
}

/** Whether a screen that was left is kept for a return, with what it showed during that visit. */
function isHeld(id: number) {
  const path = trail.find((one) => one?.id === id)?.path.split('?')[0]
  return path !== undefined && isKept(path) && holds.get(path) === id
}
export const currentVisit = () => arrival.value?.visit.id
/** The visit to which a step back leads. */
export const visitBelow = () => trail[(position ?? 0) - 1]?.id

/** The visit on display, to note on it what a return needs. */
export const shownVisit = () => arrival.value?.visit

/**
 * What the visit on display was opened for. Deeper screens write the same keys, so they are read only when
 * it begins; the answer is still there on the way back, also when the screen is built anew.
 */
export function subjectOfVisit<Subject>(read: () => Subject): Subject {
  const visit = shownVisit()!
  if (visit.subject == null) changeSubject(read())
  return visit.subject as Subject
}

/** The visit on display shows something else from now on, also after a reload. */
export function changeSubject(subject: unknown) {
  shownVisit()!.subject = subject
  visited.set(trail)
}

/** Whether a visit goes on: the user is there, or can step back to it. */
export const visitGoesOn = (id: number | undefined) => trail.some((visit) => visit?.id === id)

/** Runs once, when the user leaves the screen on display. */
export const onDeparture = (act: (to: ScreenPath) => void) => void departures.push(act)

export interface Entry {
  /** Route path of the screen the user comes from; "/" at the start of the app. */
  from: ScreenPath | '/'
  /** The user stepped back, and the screen still holds what it showed then. */
  returning: boolean
  /** The user stepped back; a screen that is not kept was built anew all the same. */
  stepBack: boolean
}

const screenKey: InjectionKey<{ view: unknown; path?: string }> = Symbol()

/**
 * Route path of the screen that a component belongs to. The router only tells what shows at this
 * moment, which is another one when a part comes late to a screen that is kept.
 */
function ownPath() {
  const view = inject(matchedRouteKey, undefined)
  const known = inject(screenKey, undefined)
  const screen = known && known.view === view ? known : { view, path: view?.value?.path }
  provide(screenKey, screen)
  return screen.path
}
const isShown = (path?: string) => router.currentRoute.value.matched.at(-1)?.path === path

/** Whether the screen of a component shows; one that is kept lives on behind the others. */
export function useHere() {
  const mine = ownPath()
  return computed(() => !mine || isShown(mine))
}

/** Runs `enter` at every arrival at the screen and `leave` at every departure, kept alive or not. */
export function useEntry(hooks: {
  enter?: (entry: Entry) => unknown
  /** `below`: the screen that opens belongs to this one, which stays as it is. */
  leave?: (departure: { to: ScreenPath; below: boolean }) => unknown
}) {
  const mine = ownPath()
  let handled: Arrival | undefined
  let holds: number | undefined

  const depart = (to: ScreenPath) =>
    void hooks.leave!({ to, below: opensBelow || to.startsWith(`${mine}/`) })
  // A part of the screen that went before the user did.
  onScopeDispose(() => (departures = departures.filter((one) => one !== depart)))

  function arrive() {
    const now = arrival.value
    if (!now || now === handled || !isShown(mine)) return
    handled = now
    const returning = now.stepBack && holds === now.visit.id
    holds = now.visit.id
    if (hooks.leave) onDeparture(depart)
    hooks.enter?.({ from: now.from, returning, stepBack: now.stepBack })
  }

  onMounted(arrive)
  onActivated(arrive)
  // The same screen opened again with another query, or its nested screen closed.
  watch(arrival, arrive, { flush: 'post' })
}

// --- The phone's back key ---

interface Layer {
  close: () => unknown
  leaving?: () => boolean
}
const layers: Layer[] = []
/** The one that lies over the screen, where any does. */
export const topLayer = (): unknown => layers.filter(({ leaving }) => !leaving).at(-1)
let leaveApp: ((from: string) => void) | undefined

/**
 * Lets a component take the phone's back steps, while `isOpen` and while its screen shows; the layer that
 * opened last comes first. `leaving` is for the question of a whole screen: it comes after the layers, and
 * the program's own step passes while the question is being dealt with.
 */
export function onBack(close: Layer['close'], isOpen = () => true, leaving?: () => boolean) {
  const here = useHere()
  const layer = { close, leaving }
  const end = () => {
    const index = layers.indexOf(layer)
    if (index >= 0) layers.splice(index, 1)
  }
  const follow = (open: boolean) => {
    end()
    if (open) layers[leaving ? 'unshift' : 'push'](layer)
  }
  watch(() => here.value && isOpen(), follow, { immediate: true })
  onScopeDispose(end)
}

/** What a step below the first screen does. */
export const onFloor = (act: (from: string) => void) => (leaveApp = act)

/** Refuses a step back that belongs to an open layer, or that would leave the app. */
export function guardBackStep(to: RouteLocationNormalized, from: RouteLocationNormalized): boolean {
  const target = (history.state as { position?: number } | null)?.position ?? Infinity
  const steppedBack = position !== undefined && target < position
  // The program's own step means the screen, whatever opened above it meanwhile.
  const takes = (one: Layer) => !stepping || (!!one.leaving && !stepping.includes(one))
  const layer = steppedBack ? layers.filter(takes).at(-1) : undefined
  if (!layer && to.path !== floor) return true
  // The browser returns to the screen on display first: that would stop a call which ends the client.
  addEventListener('popstate', () => (layer ? layer.close() : leaveApp?.(from.path)), {
    once: true,
  })
  return false
}
