// Builds the frame of the client with the screens of this folder in place of its own.
import { existsSync, readdirSync, renameSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'
import { changed, sources } from '../../scripts/prepare.js'

const folder = '.cache/fields'
const version = String(Math.max(...[...sources, 'tests/fields'].map(changed)))

/** Where it lies, named by its newest source: it is built once, whoever needs it. */
export const fields = join(folder, version)

/** The client's own screens are only places to go to. */
const emptyScreens = `import { h } from 'vue'
export default new Proxy({}, { get: () => async () => ({ render: () => h('p', 'empty') }) })`

export async function buildFields() {
  if (existsSync(fields)) return
  const draft = `${fields}-${process.pid}`
  await build({
    // These screens load at once what the client loads later, and the bundler would say so.
    logLevel: 'error',
    build: { outDir: draft, emptyOutDir: true },
    plugins: [
      {
        name: 'fields',
        enforce: 'pre',
        load: (id) => (id === '\0virtual:screens' ? emptyScreens : undefined),
        transformIndexHtml: {
          order: 'pre',
          handler: (page) => page.replace('/src/main.ts', '/tests/fields/main.ts'),
        },
      },
    ],
  })
  try {
    renameSync(draft, fields)
  } catch {
    // Another worker was quicker.
    rmSync(draft, { recursive: true })
  }
  for (const name of readdirSync(folder))
    if (!name.startsWith(version)) rmSync(join(folder, name), { recursive: true, force: true })
}
