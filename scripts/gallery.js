// `npm run gallery` photographs every screen into gallery/index.html; `-- login jzw_see` only these,
// `-- --text=2 --width=320` as somebody sees them who needs large letters on a small phone; `--height=560`
// shows what a cheap one leaves of them.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { openDistrict } from './phones.js'

/**
 * Comes before the imports below, which need the tsx that openDistrict registers.
 */
const { newPhone, close } = await openDistrict()
const { pictures } = await import('../tests/gallery.ts')
const { screenFiles } = await import('./screens.ts')
const { cutTexts } = await import('../tests/cutTexts.ts')

// A screen without an entry of its own is shown as its address alone opens it.
const all = screenFiles().flatMap(([path]) => {
  const own = pictures.filter((picture) => picture.path === path)
  // The bare screen is put before its titled pictures, unless an entry without a title already
  // stands for it. With no entries at all, only the bare path remains.
  return own.some((picture) => !picture.title) ? own : [{ path }, ...own]
})
/**
 * A run of characters other than letters, digits and underscores becomes one hyphen: path /a/b
 * with title "x, y" gives a-b-x-y.png. Titles of one path must still differ after that, or one
 * picture overwrites another.
 */
const fileOf = ({ path, title = '' }) =>
  `${`${path.slice(1)} ${title}`.trim().replace(/\W+/g, '-')}.png`

const { values, positionals: names } = parseArgs({
  allowPositionals: true,
  options: {
    text: { type: 'string', default: '1' },
    width: { type: 'string', default: '375' },
    height: { type: 'string', default: '812' },
  },
})
const viewport = { width: Number(values.width), height: Number(values.height) }
const waiting = all.filter(({ path }) => !names.length || names.includes(path.slice(1)))

mkdirSync('gallery', { recursive: true })
/**
 * Six loops share one queue. No await stands between the length check and shift, so no picture is
 * taken twice.
 */
const sideBySide = Array.from({ length: 6 }, async () => {
  while (waiting.length) await photograph(waiting.shift())
})
await Promise.all(sideBySide)
await close()

async function photograph(picture) {
  const { path, query = '', as = 'grid worker', after, ...stores } = picture
  const phone = await newPhone({ deviceScaleFactor: 2, viewport })
  const { page } = phone
  await phone.setTextSize(Number(values.text))
  page.on('pageerror', (error) => console.log(`${path}: ${error.message}`))
  try {
    if (path !== '/login') await phone.signIn(as)
    await phone.open(path + query, stores)
    await after?.(phone)
    await phone.settles()
    // The address alone had nothing to show, and has said so.
    if (after) await page.locator('.notices').waitFor({ state: 'hidden' })
    const cut = await page.evaluate(cutTexts)
    if (cut.length) console.log(`${path} ${picture.title ?? ''} cuts ${cut.join(' | ')}`)
    await page.screenshot({ path: `gallery/${fileOf(picture)}`, animations: 'disabled' })
  } catch (error) {
    // A failure is only logged: the context is still closed below, and the loop goes on with the
    // next picture. An older file of the same name stays in place.
    console.log(`${path} could not be photographed: ${error.message}`)
  }
  await page.context().close()
}

const table = readFileSync('src/frame/routes.ts', 'utf8')
/**
 * Pairs a comment with the quoted path that starts the very next line, so "// Sign in" above
 * '/login' becomes the caption of /login.
 */
const comments = new Map(
  [...table.matchAll(/\/\/ (.+)\n *'(.+?)'/g)].map(([, comment, path]) => [path, comment]),
)
/**
 * Goes through all screens, not just the chosen names, so a run for one screen keeps earlier
 * pictures of the others in the index.
 */
const figures = all
  .filter((picture) => existsSync(`gallery/${fileOf(picture)}`))
  .map((picture) => {
    const { path, title = '' } = picture
    return `
<figure>
  <a href="${fileOf(picture)}"><img src="${fileOf(picture)}" loading="lazy"></a>
  <figcaption><b>${path}</b> ${title}<br>${comments.get(path)}</figcaption>
</figure>`
  })
writeFileSync(
  'gallery/index.html',
  `<!doctype html>
<meta charset="utf-8">
<title>Every screen</title>
<style>
  body { display: flex; flex-wrap: wrap; gap: 24px; margin: 24px; background: #d8dde5; font: 14px/1.4 sans-serif }
  figure { width: 300px; margin: 0 }
  img { width: 100%; aspect-ratio: 375 / 812; border-radius: 12px; box-shadow: 0 2px 12px #0003 }
</style>${figures.join('')}
`,
)
console.log(`${figures.length} pictures in gallery/index.html`)
