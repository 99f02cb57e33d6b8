// A backend leaves out what it doesn't know. No screen breaks on that, stays blank, or shows the word for it.
import { startDistrict } from '../../district/server'
import { screenFiles } from '../../scripts/screens'
import { test as base, expect } from '../fixtures'
import { pictures, type Picture } from '../gallery'
import type { Phone } from '../phone'

const test = base.extend({
  // The gallery shows objects of the whole town.
  district: async ({}, use) => {
    const district = await startDistrict({ client: 'dist', town: 'full' })
    await use(district)
    await district.close()
  },
})

/** Replies with null in place of everything of one sort. */
const without = (isGone: (value: unknown) => boolean) => (content: unknown) => {
  const left = (value: unknown): unknown => {
    if (isGone(value)) return null
    if (Array.isArray(value)) return value.map(left)
    if (!value || typeof value !== 'object') return value
    return Object.fromEntries(
      // Without its code nobody knows whether a reply is a refusal.
      Object.entries(value).map(([name, one]) => [name, name === 'code' ? one : left(one)]),
    )
  }
  // A bare word is the whole answer.
  return typeof content === 'object' ? left(content) : content
}
const gaps = {
  texts: without((value) => typeof value === 'string'),
  numbers: without((value) => typeof value === 'number'),
  lists: without(Array.isArray),
}

/** What nobody should see on the screen on display. */
function faultsInSight() {
  const content = document.querySelector<HTMLElement>('.screens main, #app')!
  const texts = [
    ...document.body.innerText.split('\n'),
    ...[...document.querySelectorAll('input, textarea')].map(
      (field) => (field as HTMLInputElement).value,
    ),
    ...[...document.querySelectorAll('[aria-label]')].map((one) => one.getAttribute('aria-label')!),
  ]
  const words = texts.filter((text) => /null|undefined|NaN/.test(text))
  const something = content.innerText.trim() || content.querySelector('img, svg, canvas, button')
  return [...new Set(words), ...(something ? [] : ['nothing at all'])]
}

/** Each screen as the gallery shows it first. */
const screens = screenFiles()
  .map(([path]): Picture => pictures.find((one) => one.path === path) ?? { path })
  .filter(({ path }) => path !== '/login')
/** The address and the stores alone open them. */
const plain = screens.filter(({ after, as }) => !after && !as)
/** The others, each person's together: signing in takes its time. */
const others = [...new Set(screens.map(({ as }) => as))].flatMap((who) =>
  screens.filter((one) => one.as === who && !plain.includes(one)),
)

/** Tests of so many screens, side by side. */
const shares = (all: Picture[], size: number) =>
  Array.from({ length: Math.ceil(all.length / size) }, (_, share) =>
    all.slice(share * size, (share + 1) * size),
  )

async function look(phone: Phone, { path }: Picture, gap: string, faults: string[]) {
  await phone.settles()
  const found = await phone.page.evaluate(faultsInSight)
  faults.push(...found.map((fault) => `${path} without ${gap} shows ${fault}`))
}

for (const some of shares(plain, 30))
  test(`${some[0]!.path} and what follows, by its address`, async ({ phone, district }) => {
    const faults: string[] = []
    await phone.signIn('grid worker')
    for (const [gap, leave] of Object.entries(gaps)) {
      district.distort(leave)
      for (const screen of some) {
        const { path, query = '', ...stores } = screen
        await phone.open(path + query, stores)
        await look(phone, screen, gap, faults)
      }
    }
    expect(faults).toEqual([])
  })

for (const some of shares(others, 12))
  test(`${some[0]!.path} and what follows, with all that led there`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const faults: string[] = []
    /** What the stores held when somebody had signed in. */
    let begun: { as?: string; stores?: Record<string, string>[] } = {}
    for (const screen of some) {
      const { path, query = '', as = 'grid worker', after, ...stores } = screen
      await page.evaluate(renew, begun.as === as ? begun.stores : [])
      if (begun.as !== as) {
        await phone.signIn(as)
        begun = {
          as,
          stores: await page.evaluate(() => [{ ...localStorage }, { ...sessionStorage }]),
        }
      }
      await phone.open(path + query, stores)
      await after?.(phone)
      for (const [gap, leave] of Object.entries(gaps)) {
        const whole = district.distort(leave)
        await phone.reload()
        await look(phone, screen, gap, faults)
        whole()
      }
    }
    expect(faults).toEqual([])
  })

/** Puts back what the stores held. */
function renew(stores: Record<string, string>[] = []) {
  if (location.protocol === 'about:') return
  for (const [place, store] of [localStorage, sessionStorage].entries()) {
    store.clear()
    for (const [key, text] of Object.entries(stores[place] ?? {})) store.setItem(key, text)
  }
}
