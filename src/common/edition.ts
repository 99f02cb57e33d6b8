// Which of the four district editions is in use, and with it the addresses that requests go to.
import type { Point } from '@/platform/map'
import { rootOf, settings } from '@/platform/settings'
import { saved } from './store'

export type EditionNumber = 1 | 2 | 3 | 4

/** The edition chosen at sign-in. */
export const chosenEdition = saved.number('zhdlb')

const editions = {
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
} as const

export const editionNumbers: readonly EditionNumber[] = [1, 2, 3, 4]
export const editionName = (edition: EditionNumber) => editions[edition].name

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
  /** Base of the home screen's socket, which two editions have. */
  get homeSocket(): string | undefined {
    const { number } = edition
    if (number !== 2 && number !== 3) return undefined
    const { account, app } = editions[number]
    return socketForm(rootOf(settings.homeSocket[account])) + app
  },
  /** Base of the sockets that guard live video, which one edition has. */
  get videoSocket(): string | undefined {
    return edition.number === 3 ? edition.statusSocket : undefined
  },
}

/** Address of a file that the backend answered with a path of its own. */
export function fileUrl(path: string | undefined | null): string {
  if (!path) return ''
  return /^(https?:|data:|blob:)/.test(path) ? path : `${edition.host ?? ''}${path}`
}
