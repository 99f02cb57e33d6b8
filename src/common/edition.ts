// The district editions, which of them is in use, and with it the addresses that requests go to.
import type { Point } from '@/platform/map'
import { ownRoots, rootOf, settings, type Settings } from '@/platform/settings'
import { saved } from './store'

interface Edition {
  /** What the sign-in calls it. */
  name: string
  /** Base of its requests. */
  path: string
  /** The name of its servers in the settings. */
  account: keyof Settings['accounts']
  /** Its application there. */
  app: string
  news: keyof Settings['news']
}

/** A further one begins here; the type check and the settings tell what else it needs. */
export const editions = {
  1: { name: 'Kelmor区', path: '/SecurityKelmor', account: 'kelmor', app: '/kmsf-app', news: 'a' },
  2: { name: 'Dravik区', path: '/PellorApp', account: 'dravik', app: '/vessa-app', news: 'b' },
  3: {
    name: 'Sunmere新区',
    path: '/SecuritySunmere',
    account: 'sunmere',
    app: '/smsf-app',
    news: 'a',
  },
  4: { name: 'Tollan区', path: '/SecurityTollan', account: 'tollan', app: '/tlsf-app', news: 'a' },
} satisfies Record<number, Edition>

export type EditionNumber = keyof typeof editions
export const editionNumbers = Object.keys(editions).map(Number) as EditionNumber[]

/** The edition chosen at sign-in. */
export const chosenEdition = saved.number('zhdlb')

/** Address of the application that knows whether a phone number has an account in the edition. */
export const accountServer = (edition: EditionNumber) =>
  rootOf(settings.accounts[editions[edition].account]) + editions[edition].app

/** Centre of a map that has no position of its own. */
export const centre: Point = { lng: 106.63, lat: 29.72 }

const socketForm = (address: string) => address.replace(/^http/, 'ws')

/** Base of every request to an edition, and of every stored file path. */
export const hostOf = (number: EditionNumber) => rootOf(settings.server) + editions[number].path

/** The addresses of the chosen edition; nothing while none is chosen. */
export const edition = {
  get number(): EditionNumber | undefined {
    const stored = chosenEdition.get()
    return editionNumbers.find((number) => number === stored)
  },
  get host(): string | undefined {
    return edition.number && hostOf(edition.number)
  },
  /** The base at the start of the client: until its next start, updates come from there. */
  startHost: undefined as string | undefined,
  get newsRoot(): string | undefined {
    const { number } = edition
    return number && rootOf(settings.news[editions[number].news])
  },
  /** Base of the user-status socket. */
  get statusSocket(): string | undefined {
    return edition.host && socketForm(edition.host)
  },
  /** Base of the home screen's socket, for the editions that the settings name one for. */
  get homeSocket(): string | undefined {
    const { number } = edition
    if (!number) return undefined
    const { account, app } = editions[number]
    const root = (settings.homeSocket as Partial<Settings['accounts']>)[account]
    return root === undefined ? undefined : socketForm(rootOf(root)) + app
  },
}

/** By its name alone: a browser may change the rest of an address before it asks. */
function serverOf(address: string) {
  try {
    return new URL(address, location.href).hostname
  } catch {
    return ''
  }
}

/**
 * The address of a picture or video that somebody else has written. It could be a request that cancels an account,
 * and would count as one of the client: on our own servers a file has no query.
 */
export function asFile(address: string): string {
  const [file, query] = address.split('?', 2) as [string, string?]
  if (query === undefined) return address
  return [location.origin, ...ownRoots()].map(serverOf).includes(serverOf(address)) ? file : address
}

/** Address of a file that the backend answered with a path of its own. */
export function fileUrl(path: string | undefined | null): string {
  if (!path) return ''
  return asFile(/^(https?:|data:|blob:)/.test(path) ? path : `${edition.host ?? ''}${path}`)
}
