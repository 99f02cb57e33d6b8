// Builds the router from the route table: each screen's file is loaded at its first visit.
import { reactive } from 'vue'
import {
  createRouter,
  createWebHashHistory,
  isNavigationFailure,
  NavigationFailureType,
  START_LOCATION,
  type RouteRecordRaw,
} from 'vue-router'
import { fresh, kept } from 'virtual:paths'
import { cover } from '@/common/asking/waitFor'
import { edition } from '@/common/edition'
import { floor, followRouter, guardBackStep, layFloor } from '@/common/moving/navigation'
import { session, user } from '@/common/user'
import { isForgotten } from '@/home/isForgotten'

const marked = (paths: string, keeps: boolean) =>
  paths.split(' ').map((path): [string, boolean] => [path, keeps])

/** Which screens are kept alive. A screen may change its own mark before it is left. */
export const keepAlive = reactive(new Map([...marked(kept, true), ...marked(fresh, false)]))

const missing = () => import('./Missing.vue')

/** A start needs one of these; the long list of the others comes later. */
const first: Record<string, () => Promise<unknown>> = {
  '/login': () => import('@/account/screens/login.vue'),
  '/index': () => import('@/home/screens/index.vue'),
}

async function load(path: string) {
  const { default: screens } = await import('virtual:screens')
  // The client that tries blocks has only those.
  return (screens[path] ?? missing)()
}

/** A path that continues another one is shown inside its screen. */
function screenRoutes() {
  const made = new Map(
    [...keepAlive.keys()].map((path) => [
      path,
      { path, component: first[path] ?? (() => load(path)), children: [] as RouteRecordRaw[] },
    ]),
  )
  const top: RouteRecordRaw[] = []
  for (const [path, route] of made) {
    const around = made.get(path.slice(0, path.lastIndexOf('/')))
    const beside = around?.children ?? top
    beside.push(route)
  }
  return top
}

const open = ['/login', '/terms', '/welcome', '/yhxy']

export function createAppRouter() {
  layFloor()
  const router = createRouter({
    history: createWebHashHistory(),
    routes: [
      { path: '/', redirect: '/index' },
      ...screenRoutes(),
      { path: floor, component: missing },
      { path: '/:unknown(.*)', component: missing },
    ],
  })
  const isOpenBelow = (path: string) => router.currentRoute.value.path.startsWith(`${path}/`)
  followRouter(router, (path) => keepAlive.get(path) || isOpenBelow(path))
  router.beforeEach((to, from) => {
    if (!guardBackStep(to, from)) return false
    if (!open.includes(to.path) && !user.signedIn) return { path: '/login', replace: true }
    // The home screen ends a sign-in that is too old, also where an old tab is opened again.
    const starts = from === START_LOCATION && to.path !== '/index'
    if (starts && user.signedIn && isForgotten(session.lastVisit.get()))
      return { path: '/index', replace: true }
    // An old bookmark of the sign-in must not sign anybody out halfway.
    if (to.path === '/login' && user.signedIn && edition.number)
      return { path: '/index', replace: true }
  })

  // The code of a screen may take its time, or not come at all.
  const page = document.querySelector('#app')!
  let done = () => {}
  router.beforeEach(() => {
    done()
    done = cover()
    page.setAttribute('aria-busy', 'true')
  })
  const { go } = router
  // A step back is on its way before the browser tells.
  router.go = (steps) => {
    page.setAttribute('aria-busy', 'true')
    go(steps)
  }
  function arrived() {
    done()
    page.removeAttribute('aria-busy')
  }
  router.afterEach((to, from, failure) => {
    // Another screen was opened meanwhile, and may still be on its way.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) arrived()
  })
  router.onError(arrived)
  return router
}
