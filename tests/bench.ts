// What `npm run bench` measures: one entry a row of its table.
import type { Locator } from '@playwright/test'
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { District } from '../district/server'
import { screenFiles } from '../scripts/screens'
import type { Phone } from './phone'
import { answer } from './street'

export interface Row {
  what: string
  atMost: number
  unit: 'KB' | 'ms' | 'MB'
  /** Runs on the client of tests/fields, whose screens try one block each. */
  block?: true
  /** Measures once, on a new phone with a slow processor; the bench takes the median of several. */
  measure(phone: Phone, district: District): Promise<number>
}

export const median = (values: number[]) =>
  values.sort((one, other) => one - other)[values.length >> 1]!

/** Files of the built client that come with its start page, and with each part that is loaded later. */
const loads = JSON.parse(readFileSync('dist/.vite/loads.json', 'utf8')) as Record<string, string[]>

/** Kilobytes that the scripts of some parts are on their way, without those that others brought. */
function sizeOf(parts: string[], others: string[] = []) {
  const known = new Set(others.flatMap((part) => loads[part]!))
  const files = new Set(parts.flatMap((part) => loads[part]!).filter((file) => !known.has(file)))
  return [...files].reduce((sum, file) => sum + gzipSync(readFileSync(`dist/${file}`)).length / 1024, 0) // prettier-ignore
}

const home = 'src/home/screens/index.vue'
const largest = largestScreen()

export const rows: Row[] = [
  {
    what: 'JavaScript that the sign-in needs, gzip',
    atMost: 61,
    unit: 'KB',
    measure: async () => sizeOf(['index.html', 'src/account/screens/login.vue']),
  },
  {
    what: 'JavaScript that the home screen needs, gzip',
    atMost: 61,
    unit: 'KB',
    measure: async () => sizeOf(['index.html', home]),
  },
  {
    what: 'Start to a usable home screen',
    atMost: 1000,
    unit: 'ms',
    measure: startHome,
  },
  {
    what: "From a tap to the next screen's first content, code loaded",
    atMost: 100,
    unit: 'ms',
    async measure(phone) {
      await phone.signIn('grid worker')
      await phone.open('/yhxy')
      await phone.open('/yszcgl')
      await phone.settles()
      return fromTap(phone, phone.page.getByRole('button', { name: '用户协议' }), 'main article')
    },
  },
  {
    what: 'A check list of 200 items: from the reply to usable',
    atMost: 300,
    unit: 'ms',
    async measure(phone, district) {
      await phone.page.addInitScript(() => {
        const look = () => {
          const usable =
            document.querySelectorAll('main [role=group]').length === 200 &&
            !document.querySelector('[role=status]')
          if (!usable) return requestAnimationFrame(look)
          requestAnimationFrame((now) => {
            const [reply] = performance
              .getEntriesByType('resource')
              .filter(({ name }) => name.includes('selectCheckInFo'))
            const { responseEnd } = reply as PerformanceResourceTiming
            document.documentElement.dataset.usable = String(now - responseEnd)
          })
        }
        look()
      })
      await openCheckList(phone, district)
      return Number(await phone.page.locator('html[data-usable]').getAttribute('data-usable'))
    },
  },
  {
    what: 'An answer on it: from the tap to its mark',
    atMost: 50,
    unit: 'ms',
    async measure(phone, district) {
      await openCheckList(phone, district)
      await phone.settles()
      const release = district.hold('/Xx/updateSearchInformation')
      const times: number[] = []
      for (let place = 1; place <= 9; place++) {
        const row = `main li:nth-child(${place})`
        const yes = phone.page.locator(row).getByRole('button', { name: '是', exact: true })
        times.push(await fromTap(phone, yes, `${row} [aria-pressed=true]`))
      }
      release()
      return median(times)
    },
  },
  {
    what: '5,000 list rows: a frame while scrolling',
    atMost: 16,
    unit: 'ms',
    async measure(phone, district) {
      const text = { title: '巡查提醒', content: '请按时完成本月巡查', time: '2026-05-04 09:30:00' }
      const list = Array.from({ length: 5000 }, (_, id) => ({
        id,
        informationTypeId: 1,
        status: 1,
        ...text,
      }))
      const rows = { list, list1: list, total: list.length }
      district.reply('/Information/selectInformation', { code: 200, rows })
      await phone.signIn('grid worker')
      await phone.open('/message')
      await phone.settles()
      const frames = await phone.page.evaluate(async () => {
        const content = document.querySelector('main')!
        const frame = () => new Promise(requestAnimationFrame)
        const times: number[] = []
        for (let last = performance.now(); times.length < 200;) {
          content.scrollTop += 60
          await frame()
          const now = performance.now()
          times.push(now - last)
          last = now
        }
        return times
      })
      // A screen draws every 16.7 ms at best.
      return Math.floor(median(frames))
    },
  },
  {
    what: '5,000 objects on a map: to usable',
    atMost: 1000,
    unit: 'ms',
    block: true,
    async measure(phone) {
      await phone.signIn('grid worker')
      await phone.open('/map')
      await phone.settles()
      await phone.back()
      return phone.page.evaluate(async () => {
        const start = performance.now()
        location.hash = '/map'
        while (!document.querySelector('.leaflet-marker-icon'))
          await new Promise(requestAnimationFrame)
        await new Promise((idle) => requestIdleCallback(idle))
        return performance.now() - start
      })
    },
  },
  {
    what: 'Ten photos of 12 megapixels from pick to sent',
    atMost: 5000,
    unit: 'ms',
    async measure(phone, district) {
      await phone.signIn('grid worker')
      await phone.open('/yinhuanhard', {
        launch: { foulist: { id: 1, name: '疏散通道', btnType: '否' } },
        saved: { patrolTroubleshootId: 1 },
      })
      return sendPhotos(phone, district, 10)
    },
  },
  {
    what: "The page's memory for these photos on a form",
    atMost: 100,
    unit: 'MB',
    async measure(phone, district) {
      await openHazard(phone, district)
      const before = await memoryOf(phone)
      await sendPhotos(phone, district, 10)
      await phone.settles()
      return (await memoryOf(phone)) - before
    },
  },
  {
    what: 'What a patrol fetches of its ten photos',
    atMost: 0,
    unit: 'KB',
    async measure(phone, district) {
      let fetched = 0
      phone.page.on('requestfinished', async (request) => {
        if (request.method() === 'GET' && request.url().includes('/upload/'))
          fetched += (await request.sizes()).responseBodySize / 1024
      })
      await openHazard(phone, district)
      await sendPhotos(phone, district, 10)
      await phone.tap('疏散通道堆放杂物')
      await phone.tap('下一步')
      await phone.sees('已检查 1/')
      for (const route of ['/trouble_list', '/yinhuanhard']) {
        await phone.open(route)
        await phone.settles()
      }
      return fetched
    },
  },
  {
    what: `Own code of ${largest.path}, the largest other screen, gzip`,
    atMost: 15,
    unit: 'KB',
    measure: async () => largest.size,
  },
]

/** Taps; answers how long it takes until an element that was not there has been drawn. */
async function fromTap({ page }: Phone, control: Locator, shows: string) {
  const time = page.evaluate(
    (shows) =>
      new Promise<number>((resolve) => {
        const tapped = (tap: Event) => {
          const look = () => {
            if (!document.querySelector(shows)) return requestAnimationFrame(look)
            // A frame is drawn between its callbacks and the next task.
            setTimeout(() => resolve(performance.now() - tap.timeStamp))
          }
          requestAnimationFrame(look)
        }
        addEventListener('click', tapped, { capture: true, once: true })
      }),
    shows,
  )
  // Playwright's own work in the page would count: it is done before the finger comes down.
  await control.tap({ trial: true })
  const { x, y, width, height } = (await control.boundingBox())!
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  return time
}

/** The check list of a patrol, with 200 items. */
async function openCheckList(phone: Phone, district: District) {
  const CheckInFo = Array.from({ length: 200 }, (_, place) => ({
    id: place + 1,
    name: `第${place + 1}处消防设施是否完好有效、取用方便`,
    isok: '',
    standardId: 0,
    patrolConfigId: place + 1,
  }))
  // The other rows share this district.
  district.reply('/Xx/selectCheckInFo', { code: 0, rows: { CheckInFo } }, 1)
  await phone.signIn('grid worker')
  await phone.open('/feiguding', {
    saved: { xcdx_map_xcdxObj: { id: null, b_type: 'qt', mc: '临时巡查', address: '桥头路' } },
  })
}

/** The form of a hazard that was found on a patrol. */
async function openHazard(phone: Phone, district: District) {
  await phone.signIn('grid worker')
  const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open('/feiguding', {
    saved: { xcdx_map_xcdxObj: { id, b_type: 'jxmd', s_type: 3 } },
  })
  await answer(phone.page, 1, '否').tap()
  await phone.settles()
}

/** Megabytes that a page takes, and the pictures that it shows, which lie elsewhere. */
async function memoryOf({ page }: Phone) {
  const session = await page.context().browser()!.newBrowserCDPSession()
  const { processInfo } = await session.send('SystemInfo.getProcessInfo')
  // The browser keeps another one ready, which has done nothing yet.
  const pages = processInfo.filter(({ type }) => type === 'renderer')
  const { id } = pages.reduce((one, other) => (other.cpuTime > one.cpuTime ? other : one))

  const parts: MemoryDump[] = []
  session.on('Tracing.dataCollected', ({ value }) =>
    parts.push(...(value as object[] as MemoryDump[])),
  )
  const ended = new Promise((resolve) => session.once('Tracing.tracingComplete', resolve))
  const includedCategories = ['disabled-by-default-memory-infra']
  await session.send('Tracing.start', { traceConfig: { includedCategories } })
  // What nobody needs any more goes first.
  await session.send('Tracing.requestMemoryDump', { deterministic: true })
  await session.send('Tracing.end')
  await ended
  await session.detach()
  const sizes = parts
    .filter(({ pid }) => pid === id)
    .flatMap(({ args: { dumps } }) => [
      dumps?.process_totals?.private_footprint_bytes,
      dumps?.allocators?.['cc/image_memory']?.attrs.size?.value,
    ])
  return sizes.reduce((sum, size) => sum + parseInt(size ?? '0', 16), 0) / 1024 ** 2
}

/** What the browser tells of one process; sizes are hexadecimal. */
interface MemoryDump {
  pid: number
  args: {
    dumps?: {
      process_totals?: { private_footprint_bytes: string }
      allocators?: Record<string, { attrs: { size?: { value: string } } }>
    }
  }
}

/** From the moment the gallery closes until the last photo has arrived. */
async function sendPhotos(phone: Phone, district: District, number: number) {
  const { page } = phone
  const photo = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 4000, height: 3000 })
    const brush = canvas.getContext('2d')!
    for (let spot = 0; spot < 60_000; spot++) {
      brush.fillStyle = `hsl(${spot % 360} 40% ${spot % 97}%)`
      brush.fillRect(Math.random() * 4000, Math.random() * 3000, 60, 30)
    }
    const [, picture] = canvas.toDataURL('image/jpeg', 0.92).split(',')
    // Its 48 MB would count for the client's.
    canvas.width = canvas.height = 0
    return picture!
  })
  const folder = mkdtempSync(join(tmpdir(), 'photos-'))
  const files = Array.from({ length: number }, (_, index) => join(folder, `${index}.jpg`))
  files.forEach((file) => writeFileSync(file, photo, 'base64'))

  const route = '/partroInspection/uploadImg'
  const all = district.sent(route).length + number
  await phone.tap(/^添加图片/)
  const gallery = page.waitForEvent('filechooser')
  await phone.tap('从手机相册选择')
  const start = performance.now()
  await (await gallery).setFiles(files)
  while (district.sent(route).length < all) await page.waitForTimeout(10)
  const time = performance.now() - start
  rmSync(folder, { recursive: true })
  return time
}

/** Starts the client; answers when its tiles could be tapped. */
async function startHome(phone: Phone) {
  await phone.page.addInitScript(() => {
    const look = () => {
      // What covers the content has a name; a list that goes on loading leaves the rest free.
      const waits = document.querySelector('[role=status][aria-label]')
      const usable = document.querySelector('main button') && !waits
      if (usable) document.documentElement.dataset.usable = String(performance.now())
      else requestAnimationFrame(look)
    }
    look()
  })
  await phone.signIn('grid worker')
  return Number(await phone.page.locator('html[data-usable]').getAttribute('data-usable'))
}

/**
 * A screen's own code is what a phone must still load to open it from the home screen: with it every
 * block that only some screens share. Charts and map don't count: their blocks load them when one is
 * drawn.
 */
function largestScreen() {
  // What the phone has by the time somebody taps a tile.
  const start = ['index.html', home, 'src/common/showing/Overlays.vue', 'src/home/NewsFeed.vue', 'src/home/ways.ts', 'src/frame/soon.ts'] // prettier-ignore
  return screenFiles()
    .filter(([path]) => !['/login', '/index'].includes(path))
    .map(([path, file]) => ({ path, size: sizeOf([file.slice(1)], start) }))
    .reduce((one, other) => (other.size > one.size ? other : one))
}
