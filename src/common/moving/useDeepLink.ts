// A link that leads through several screens: each opens the next one, and the way back passes them all.
import { ref } from 'vue'
import { useRoute } from 'vue-router'
import type { ScreenPath } from '@/frame/routes'
import { stopWaiting } from '../asking/waitFor'
import { saved } from '../store'
import { currentVisit, onBack, open, useEntry } from './navigation'

/** What a link leads to. */
type Link =
  /** The check list of a patrol */
  | 'fgddxcpc'
  /** The patrol statistics */
  | 'xcpctj'
  /** The assigned tasks, one of them to read, one of them to approve */
  | 'rwjb_list'
  | 'rwjb_detail'
  | 'rwjb_sh'
  /** A task of the three-year action */
  | 'snxdxq'
  /** The hazard figures */
  | 'yhzzxq'

/** The link that is being followed; "jdjcwd" only keeps an older one from going on. */
export const link = saved.text<Link | 'jdjcwd'>('workListGo')

/** "Y": the link to a check list passes the object map. */
export const linkPassesMap = saved.text<'Y' | 'N'>('fgddxcpc_isZhzf')

/** A route, or a function that opens one. */
type Step = ScreenPath | (() => unknown)

// What each screen on the road opens next. Steps that need more than a route stand with the screen.
const roads: Record<Link, Record<string, Step>> = {
  fgddxcpc: {
    '/index': '/statistical_patrol',
    '/statistical_patrol': () => open(linkPassesMap.get() === 'Y' ? '/xcdx_map' : '/feiguding'),
    '/xcdx_map': '/feiguding',
  },
  xcpctj: { '/index': '/statistical_patrol' },
  rwjb_list: { '/index': '/rwjb_list' },
  rwjb_detail: { '/index': '/rwjb_list' },
  rwjb_sh: { '/index': '/rwjb_list' },
  snxdxq: {
    '/snxd_tongji': '/snxd_list',
    '/jdjc_xgjh': '/snxd_list',
    '/yhzz_lzjl': '/snxd_list',
    '/snxd_list': '/snxd_detail',
  },
  yhzzxq: {},
}

/** Goes on from the screen on display, if that lies on the road of the current link. */
let goOn: (() => boolean) | undefined

/**
 * Forwards links that pass this screen. While the answer is true, the screen hides its content and
 * loads it all the same, so that it is ready on the way back.
 */
export function useDeepLink(steps: Partial<Record<Link, Step>> = {}) {
  const { path } = useRoute()
  const next = () => {
    const followed = link.get()
    if (followed && followed !== 'jdjcwd') return steps[followed] ?? roads[followed]?.[path]
  }
  const passing = ref(Boolean(next()))

  function endHere() {
    link.drop()
    passing.value = false
  }

  /** The step that is being taken; an earlier one may still wait for its reply. */
  let taken: symbol | undefined
  async function pass(step: Step) {
    passing.value = true
    const mine = (taken = Symbol())
    const visit = currentVisit()
    try {
      await (typeof step === 'string' ? open(step) : step())
    } finally {
      // The road ended here, with a notice or without.
      if (mine === taken && visit === currentVisit()) endHere()
    }
  }

  // Whoever doesn't want to wait for the next screen stays on this one.
  onBack(
    () => {
      stopWaiting()
      endHere()
    },
    () => passing.value,
  )

  function forward() {
    const step = next()
    passing.value = false
    if (step) void pass(step)
    return Boolean(step)
  }

  useEntry({
    enter({ stepBack }) {
      // Who turns back before the end of the road doesn't want to be sent there again.
      if (stepBack && next()) link.drop()
      goOn = forward
      forward()
    },
    leave: () => (goOn = undefined),
  })
  return passing
}

/** Starts a link: from the screen on display if that lies on its road, else from the home screen. */
export function followLink(target: Link) {
  link.set(target)
  if (!goOn?.()) return open('/index')
}

/** Ends the link at its last screen; answers whether that was reached by one of these. */
export function endLink(...targets: Link[]): boolean {
  const found = targets.includes(link.get() as Link)
  if (found) link.drop()
  return found
}
