// Phones for the gallery and the bench: the built client in Chromium, with the whole sample town.
import { installChromium } from './chromium.js'
import { build, install } from './prepare.js'

/**
 * Answers the district, a function that hands out new phones, and one that ends it all.
 * `client` is the folder of another client than the built one.
 */
export async function openDistrict(client = 'dist') {
  install()
  installChromium()
  build()

  const { register } = await import('tsx/esm/api')
  register()
  const { chromium } = await import('@playwright/test')
  const { ahead, setClock } = await import('./daytime.js')
  const { use: settings } = (await import('../playwright.config.ts')).default
  const { startDistrict } = await import('../district/server.ts')
  const { Phone } = await import('../tests/phone.ts')

  const district = await startDistrict({ client, town: 'full' })
  const browser = await chromium.launch(settings.launchOptions)
  return {
    district,
    async newPhone(options = {}) {
      const context = await browser.newContext({ ...settings, baseURL: district.url, ...options })
      // tsx marks named functions with a helper, also those that run in the page.
      await context.addInitScript('globalThis.__name = (marked) => marked')
      await context.addInitScript(setClock, ahead)
      return new Phone(await context.newPage(), district)
    },
    async close() {
      await browser.close()
      await district.close()
    },
  }
}
