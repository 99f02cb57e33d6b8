// What a test does with the phone, in the words of the person who holds it.
import { expect, type Locator, type Page, type Request } from '@playwright/test'
import gcoord from 'gcoord'
import { setTimeout as sleep } from 'node:timers/promises'
import type { District } from '../district/server'
import { dateFormat } from '../src/common/words/dates'

type Text = string | RegExp
type Entries = Record<string, unknown>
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
    void page.addInitScript(() =>
      addEventListener(
        'click',
        ({ x, y, timeStamp }) => (window.tapped = { x, y, timeStamp }),
        true,
      ),
    )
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
    await this.write({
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
    await this.start('/')
    await this.settles()
  }

  /** Opens a screen on top of the current one, with what an earlier screen leaves in the stores. */
  async open(route: string, stores: { launch?: Entries; saved?: Entries } = {}) {
    await this.write(stores)
    await this.start(`/#${route}`)
  }

  /** Taps the button, link or field that has this name or shows this text. */
  async tap(name: Text) {
    await this.tapOn(this.control(name), name)
  }

  /** Types into the field with this label or placeholder, in place of what it holds. */
  async type(name: Text, text: string) {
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
    const layer = this.page.locator('[role$=dialog]').filter({ visible: true }).last()
    const button = layer.getByRole('button', { name, exact: true })
    const shown = layer
      .getByRole('button')
      .filter({ has: this.page.getByText(name, { exact: true }) })
    await this.tapOn(button.or(shown).first(), name)
  }

  private control(name: Text) {
    const { page } = this
    const text = page.getByText(name, { exact: true })
    return controls
      .flatMap((role) => [
        page.getByRole(role, { name, exact: true }),
        page.getByRole(role).filter({ has: text }),
      ])
      .reduce((all, one) => all.or(one), this.field(name))
  }

  private field(name: Text) {
    const { page } = this
    return page
      .getByLabel(name, { exact: true })
      .or(page.getByPlaceholder(name, { exact: true }))
      .and(page.locator('input, textarea, select'))
  }

  private async tapOn(control: Locator, name: Text) {
    await this.arrives()
    try {
      // A sheet that still slides in has it elsewhere.
      await control.tap({ trial: true })
      const { x, y, width, height } = (await control.boundingBox())!
      await sleep(await this.page.evaluate(restFor, { x: x + width / 2, y: y + height / 2 }))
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
  async speak() {
    await this.page.getByRole('button', { name: '按住说话' }).first().hover()
    await this.page.mouse.down()
    await this.page.getByText('正在录音').waitFor()
    await sleep(1200)
    await this.page.mouse.up()
    await this.page.getByRole('button', { name: /^播放录音/ }).waitFor()
  }

  /** Draws on the signature pad. A stroke is a text of points, in percent of the pad: "10,30 40,30". */
  async draw(...strokes: string[]) {
    const { mouse } = this.page
    const { x, y, width, height } = (await this.page.locator('canvas').boundingBox())!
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

  /** Writes into the stores as the client does: texts as they are, anything else as JSON. */
  private async write({ launch = {}, saved = {} }: { launch?: Entries; saved?: Entries }) {
    // The stores belong to the district's address, and the client must not be running yet.
    if (this.page.url() === 'about:blank') await this.page.goto('/settings.json')
    await this.page.evaluate(
      (stores) => {
        for (const [store, entries] of stores)
          for (const [key, value] of Object.entries(entries))
            window[store].setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
      },
      [
        ['sessionStorage', launch],
        ['localStorage', saved],
      ] as const,
    )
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
  async settles(counts: (request: Request) => boolean = () => true) {
    const waits = () => [...this.running].some(counts)
    do {
      while (waits()) await new Promise<void>((resolve) => (this.answered = resolve))
      await this.rests()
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
    const twice = () =>
      new Promise((resolve) => requestIdleCallback(() => requestIdleCallback(resolve)))
    // A page that is left, or whose clock a test has stopped, is never idle.
    await Promise.race([this.page.evaluate(twice).catch(() => {}), sleep(200)])
  }

  private async start(address: string) {
    await this.page.goto(address)
    await this.page.locator('#app > *').filter({ visible: true }).first().waitFor()
    await this.arrives()
  }
}

declare global {
  interface Window {
    /** The last tap, whoever made it. */
    tapped?: { x: number; y: number; timeStamp: number }
  }
}

/** People look at what is new first: at once, a tap on the same spot would be the half of a double one. */
function restFor({ x, y }: Place) {
  const { tapped } = window
  if (!tapped || Math.hypot(tapped.x - x, tapped.y - y) > 40) return 0
  return Math.max(0, tapped.timeStamp + 320 - performance.now())
}

const often = { intervals: [20, 40, 60, 80, 100] }

const pattern = (text: Text) =>
  typeof text === 'string' ? new RegExp(text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')) : text

/** What the phone's satellites report at a place on the map. */
export function fix(lng: number, lat: number) {
  const [longitude, latitude] = gcoord.transform([lng, lat], gcoord.GCJ02, gcoord.WGS84)
  return { longitude, latitude }
}
