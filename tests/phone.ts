// What a test does with the phone, in the words of the person who holds it.
import { expect, type Locator, type Page, type Request, type Route } from '@playwright/test'
import gcoord from 'gcoord'
import { setTimeout as sleep } from 'node:timers/promises'
import type { District } from '../district/server'
import { dateFormat } from '../src/common/words/dates'

type Text = string | RegExp
/** Entries of the two stores: texts as they are, anything else is written as JSON. */
type Stores = { launch?: Record<string, unknown>; saved?: Record<string, unknown> }
/** Pixels from the upper left corner of the screen. */
type Place = { x: number; y: number }

/** What can be tapped, besides the fields. */
const controls = [
  'button',
  'link',
  'tab',
  'checkbox',
  'radio',
  'switch',
  'option',
  'menuitem',
] as const
const isControl = [
  ...['button', 'a', 'input', 'textarea', 'select'].map((tag) => `self::${tag}`),
  ...controls.map((role) => `@role="${role}"`),
].join(' or ')

export class Phone {
  /** Errors that the test brings about on purpose; any other one fails it. */
  readonly expectedErrors: RegExp[] = []
  private readonly running = new Set<Request>()
  private answered = () => {}

  constructor(
    /** For everything that has no word here. */
    readonly page: Page,
    private readonly district: District,
  ) {
    void page.addInitScript(() => {
      addEventListener('click', ({ timeStamp }) => (window.tapped = timeStamp), true)
      // A whole browser would ask which other app should take a call, and wait for the answer.
      navigation.addEventListener('navigate', (event) => {
        if (!/^(http|about|blob)/.test(event.destination.url)) event.preventDefault()
      })
    })
    page.on('request', (request) => this.running.add(request))
    const end = (request: Request) => {
      this.running.delete(request)
      this.answered()
    }
    page.on('requestfinished', end)
    page.on('requestfailed', end)
  }

  /** Signs somebody in, by the label in district/world/people.ts, and waits for the home screen. */
  async signIn(label: string, edition?: number) {
    const { world } = this.district
    const person = world.person(label)
    const now = String(new Date())
    await this.start('/', {
      saved: {
        zhdlb: edition ?? person.editions[0],
        tel: person.phone,
        phone: person.phone,
        userId: person.id,
        username: person.name,
        super: world.unitOf(person).jc,
        pddwsj: 2,
        newTime: now,
        newTime_1: now,
        // The work of the day was looked at already; it would open above the home screen.
        qdDateObj: { [person.id]: dateFormat(now, 'yyyy年MM月dd日') },
      },
    })
    await this.settles()
  }

  /** Opens a screen on top of the current one, with what an earlier screen leaves in the stores. */
  async open(route: string, stores?: Stores) {
    await this.start(`/#${route}`, stores)
  }

  /** Taps the button, link or field that has this name or shows this text. */
  async tap(name: Text) {
    await this.looks()
    await this.tapOn(await this.control(name), name)
  }

  /** Types into the field with this label or placeholder, in place of what it holds. */
  async type(name: Text, text: string) {
    await this.looks()
    const field = this.field(name)
    await this.tapOn(field, name)
    // The caret goes to the end of the text a moment later, and would end the selection that is deleted.
    await this.rests()
    await field.clear()
    await field.pressSequentially(text)
  }

  /**
   * Types Chinese where the caret stands, as an input method does it: the letters of each character
   * show in the field until they become the character.
   */
  async compose(characters: Record<string, string>) {
    const keyboard = await this.page.context().newCDPSession(this.page)
    for (const [letters, character] of Object.entries(characters)) {
      for (let end = 1; end <= letters.length; end++) {
        const [text, caret] = [letters.slice(0, end), { selectionStart: end, selectionEnd: end }]
        await keyboard.send('Input.imeSetComposition', { text, ...caret })
      }
      await keyboard.send('Input.insertText', { text: character })
    }
    await keyboard.detach()
  }

  /** Taps a button of the sheet or question on top. */
  async choose(name: Text) {
    await this.looks()
    const layer = this.page.locator('[role$=dialog]').filter({ visible: true }).last()
    const button = layer.getByRole('button', { name, exact: true })
    const shown = layer
      .getByRole('button')
      .filter({ has: this.page.getByText(name, { exact: true }) })
    await this.tapOn(button.or(shown).first(), name)
  }

  /**
   * Most controls are found by what stands on them. What has a name of several parts, or has yet to
   * come, is found by its role: that takes the browser ten times as long.
   */
  private async control(name: Text) {
    const { page } = this
    const text = page.getByText(name, { exact: true })
    // Below a sheet or a question there is often a button of the same name.
    const uncovered = page.locator(':not([inert] *)')
    const found = text
      .or(page.getByLabel(name, { exact: true }))
      .locator(`xpath=ancestor-or-self::*[${isControl}][1]`)
      .and(uncovered)
      .filter({ visible: true })
    if ((await found.count()) === 1) return found
    return controls
      .flatMap((role) => [
        page.getByRole(role, { name, exact: true }),
        page.getByRole(role).filter({ has: text }),
      ])
      .reduce((all, one) => all.or(one), this.field(name))
      .and(uncovered)
  }

  private field(name: Text) {
    const { page } = this
    return page
      .getByLabel(name, { exact: true })
      .or(page.getByPlaceholder(name, { exact: true }))
      .and(page.locator('input, textarea, select'))
  }

  /** People look at what is new first: at once, a tap would be the half of a double one. */
  private async looks() {
    await this.arrives()
    const rest = () => Math.max(0, (window.tapped ?? -Infinity) + 320 - performance.now())
    // A page that has just begun was never tapped.
    await sleep(await this.page.evaluate(rest).catch(() => 0))
  }

  private async tapOn(control: Locator, name: Text) {
    try {
      await control.tap()
    } catch (error) {
      if (await control.count()) throw error
      await this.fails(`Nothing to tap is called "${name}"`)
    }
  }

  /** The text stands on the screen, also as the content of a field. */
  async sees(text: Text) {
    await expect
      .poll(() => this.screen(), often)
      .toMatch(pattern(text))
      .catch(() => this.fails(`"${text}" does not stand on the screen`))
  }

  async doesNotSee(text: Text) {
    await expect
      .poll(() => this.screen(), often)
      .not.toMatch(pattern(text))
      .catch(() => this.fails(`"${text}" still stands on the screen`))
  }

  /** A short notice shows the text. */
  async notice(text: Text) {
    await expect(this.page.getByRole('alert'))
      .toContainText(text)
      .catch(() => this.fails(`No notice says "${text}"`))
  }

  /** The waiting dialog covers the screen. */
  async waits(text = '正在加载...') {
    await expect(this.page.getByRole('status', { name: text }))
      .toBeVisible()
      .catch(() => this.fails(`No waiting dialog says "${text}"`))
  }

  /** Draws a finger across the screen. */
  async swipe(from: Place, to: Place) {
    const session = await this.page.context().newCDPSession(this.page)
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Place[]) =>
      session.send('Input.dispatchTouchEvent', { type, touchPoints })
    await touch('touchStart', from)
    for (let step = 1; step <= 10; step++) {
      const at = (axis: 'x' | 'y') => from[axis] + ((to[axis] - from[axis]) * step) / 10
      await touch('touchMove', { x: at('x'), y: at('y') })
    }
    // The finger comes to rest; else the page goes on by itself, as far as the machine is quick.
    await sleep(150)
    await touch('touchEnd')
  }

  /** Presses the phone's back key. */
  async back() {
    await this.arrives()
    await this.page.goBack()
  }

  async reload() {
    await this.page.reload()
    await this.settles()
  }

  /** Reads the work of the day, which opens by itself and takes no tap while it has only just come. */
  async readsWork() {
    await this.sees('工作清单')
    await sleep(600)
  }

  async offline() {
    await this.page.context().setOffline(true)
  }

  async online() {
    await this.page.context().setOffline(false)
  }

  /** The next request of a path arrives, and nobody hears what became of it; `offline`: nor of any later one. */
  async losesAnswer(path: string, { offline = false } = {}) {
    const lose = async (route: Route) => {
      await route.fetch()
      if (offline) await this.offline()
      await route.abort()
    }
    await this.page.route(({ pathname }) => pathname.endsWith(path), lose, { times: 1 })
  }

  /** The browser is killed; answers the phone as it is afterwards. */
  async restart() {
    const later = new Phone(await this.page.context().newPage(), this.district)
    await this.page.close()
    return later
  }

  /** The phone is busy, and answers nobody who asks for what it keeps; until the function is called. */
  async isBusy() {
    const other = await this.page.context().newPage()
    await other.goto('/closed.html')
    await other.evaluate(async () => {
      for (const name of ['files', 'texts']) {
        const request = indexedDB.open(name, 1)
        request.onupgradeneeded = () => request.result.createObjectStore(name)
        await new Promise((resolve) => (request.onsuccess = resolve))
        const box = request.result.transaction(name, 'readwrite').objectStore(name)
        // It ends only when nobody wants anything any more.
        const goOn = () => void (box.count().onsuccess = goOn)
        goOn()
      }
    })
    return () => other.close()
  }

  /** Sets the text size of the phone; 2 is double the usual one. */
  async setTextSize(scale: number) {
    const session = await this.page.context().newCDPSession(this.page)
    await session.send('Emulation.setEmulatedOSTextScale', { scale })
  }

  /** Walks to a place on the map. */
  async walkTo(lng: number, lat: number) {
    await this.page.context().setGeolocation(fix(lng, lat))
  }

  /** Speaks while holding the button that records, until the recording can be played. */
  async speak(place = 0) {
    await this.looks()
    await this.page.getByRole('button', { name: '按住说话' }).nth(place).hover()
    await this.page.mouse.down()
    await this.page.getByText('正在录音').waitFor()
    await sleep(1200)
    await this.page.mouse.up()
    await this.page.getByRole('button', { name: /^播放录音/ }).waitFor()
  }

  /** Draws on the signature pad. A stroke is a text of points, in percent of the pad: "10,30 40,30". */
  async draw(...strokes: string[]) {
    const { mouse } = this.page
    const pad = this.page.locator('canvas')
    await this.looks()
    // Until it has come to rest, it would be somewhere else when the pen arrives.
    await pad.hover()
    const { x, y, width, height } = (await pad.boundingBox())!
    for (const stroke of strokes) {
      for (const [index, point] of stroke.split(' ').entries()) {
        const [right = 0, down = 0] = point.split(',').map(Number)
        await mouse.move(x + (right * width) / 100, y + (down * height) / 100, { steps: 5 })
        if (!index) await mouse.down()
      }
      await mouse.up()
    }
  }

  /** Taps what opens the camera or the gallery, which answers with files from tests/files. */
  async pick(way: Text, files: string | string[]) {
    const opened = this.page.waitForEvent('filechooser')
    const [chooser] = await Promise.all([opened, this.tap(way)])
    await chooser.setFiles([files].flat().map((file) => `tests/files/${file}`))
  }

  /** The text that the per-launch store holds under a key; null when there is none. */
  async launch(key: string) {
    await this.arrives()
    return this.page.evaluate((key) => sessionStorage.getItem(key), key)
  }

  /** The same of the persistent store. */
  async saved(key: string) {
    await this.arrives()
    return this.page.evaluate((key) => localStorage.getItem(key), key)
  }

  /** Ends the test with what is wrong, and what the phone shows instead. */
  private async fails(what: string): Promise<never> {
    const { pathname, hash } = new URL(this.page.url())
    const lines = ((await this.screen()) ?? '').split('\n').filter((line) => line.trim())
    const more = lines.splice(30).length
    if (more) lines.push(`… and ${more} more lines`)
    throw new Error(`${what}. ${hash || pathname} shows:\n\n${lines.join('\n') || 'nothing'}\n`)
  }

  /** Everything that can be read on the page; nothing while another one takes its place. */
  private async screen() {
    const read = () => {
      const fields = [...document.querySelectorAll<HTMLInputElement>('input, textarea')]
      const filled = fields.filter((field) => field.checkVisibility()).map((field) => field.value)
      return [document.body.innerText, ...filled].join('\n')
    }
    return this.page.evaluate(read).catch(() => undefined)
  }

  /** Waits until every request is answered and the client has nothing left to do. */
  async settles(counts = (request: Request) => !request.url().endsWith(track)) {
    const waits = () => [...this.running].some(counts)
    do {
      while (waits()) await new Promise<void>((resolve) => (this.answered = resolve))
      await this.arrives()
    } while (waits())
  }

  /** Waits for the screen that was opened last, though not for what it asks the district. */
  private async arrives() {
    const stands = () =>
      new Promise<boolean>((resolve) => {
        const app = document.querySelector('#app')
        const look = () => {
          if (app?.hasAttribute('aria-busy')) return
          changes.disconnect()
          resolve(true)
        }
        const changes = new MutationObserver(look)
        if (app) changes.observe(app, { attributes: true })
        look()
      })
    // Another page has taken the place of the one that was asked.
    while (!(await this.page.evaluate(stands).catch(() => false))) await sleep(20)
    await this.rests()
  }

  /** Waits until the client has nothing left to do but wait. */
  private async rests() {
    const last = () => scheduler.postTask(() => {}, { priority: 'background' })
    // A page that is left says no more.
    await this.page.evaluate(last).catch(() => {})
  }

  /** Goes to an address, after the stores have got what the client is to find there. */
  private async start(address: string, { launch = {}, saved = {} }: Stores = {}) {
    const { page } = this
    const stores = { sessionStorage: launch, localStorage: saved }
    // A new page has no stores before it goes there.
    const first = page.url() === 'about:blank' && (await page.addInitScript(write, stores))
    if (!first) await page.evaluate(write, stores)
    await page.goto(address)
    if (first) await first.dispose()
    await page.locator('#app > *').filter({ visible: true }).first().waitFor()
    await this.arrives()
  }
}

declare global {
  interface Window {
    /** When the last tap was, whoever made it. */
    tapped?: number
  }
}

function write(stores: Record<'sessionStorage' | 'localStorage', Record<string, unknown>>) {
  for (const store of ['sessionStorage', 'localStorage'] as const)
    for (const [key, value] of Object.entries(stores[store]))
      window[store].setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
}

/** Where the positions of a walk go, one after the other as long as it lasts: nobody can wait for their end. */
const track = '/DotPlacePatrol/addSpotInspectionRecordAddress'

const often = { intervals: [20, 40, 60, 80, 100] }

const pattern = (text: Text) =>
  typeof text === 'string' ? new RegExp(text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')) : text

/** What the phone's satellites report at a place on the map. */
export function fix(lng: number, lat: number) {
  const [longitude, latitude] = gcoord.transform([lng, lat], gcoord.GCJ02, gcoord.WGS84)
  return { longitude, latitude }
}
