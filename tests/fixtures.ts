// What a test starts with: a district of its own, and a phone that shows the client.
import { test as base, expect } from '@playwright/test'
import { readFileSync } from 'node:fs'
import { type District, startDistrict } from '../district/server'
import { ahead, setClock } from '../scripts/daytime.js'
import type { Settings } from '../src/platform/settings'
import { Phone } from './phone'

/** What fails on this phone is told at the line of the test, and each act is a step of its report. */
const reported = (phone: Phone) =>
  new Proxy(phone, {
    get(phone, name) {
      const act = Reflect.get(phone, name)
      if (act?.constructor.name !== 'AsyncFunction') return act
      // Only an async function has a place between the step and the line that called it.
      return async (...given: unknown[]) => {
        const words = given.map((one) => (typeof one === 'object' ? '…' : one))
        return await base.step([name, ...words].join(' '), () => act.apply(phone, given), {
          box: true,
        })
      }
    },
  })

interface Fixtures {
  /** The backend of this test alone: see what arrived, bend replies, change records. */
  district: District
  phone: Phone
}

export const test = base.extend<Fixtures>({
  district: async ({}, use) => {
    const district = await startDistrict({ client: 'dist', town: 'small' })
    await use(district)
    await district.close()
  },

  baseURL: ({ district }, use) => use(district.url),

  context: async ({ context }, use) => {
    await context.addInitScript(setClock, ahead)
    await use(context)
  },

  phone: async ({ page, district }, use, test) => {
    const errors: string[] = []
    const note = (error: string) => errors.push(`${new URL(page.url()).hash} ${error}`)
    page.on('pageerror', (error) => note(error.stack ?? error.message))
    page.on('console', (message) => {
      // What a failed request or socket does is the client's affair, and the paths it lacks the district's.
      const ofRequest = /^(Failed to load resource|WebSocket connection to)/.test(message.text())
      if (message.type() === 'error' && !ofRequest) note(message.text())
    })

    const phone = new Phone(page, district)
    await use(reported(phone))
    // Playwright's own setting photographs every test, and drops the pictures of those that passed.
    const [seen] = page.context().pages()
    if (test.errors.length) await seen?.screenshot({ path: test.outputPath('screen.png') })

    errors.push(...district.unanswered.map((path) => `The district has no answer for ${path}`))
    const expected = (error: string) => phone.expectedErrors.some((one) => one.test(error))
    const found = errors.filter((error) => !expected(error))
    if (found.length) throw new Error(`The client made errors meanwhile:\n\n${found.join('\n\n')}`)
  },
})

/** What settings.json says otherwise, from the next start of the client on. */
export function changeSettings(district: District, changes: Partial<Settings>) {
  const settings = JSON.parse(readFileSync('dist/settings.json', 'utf8'))
  district.reply('/settings.json', { ...settings, ...changes })
}

export { expect }
