// What every command here needs first: a fitting Node.js, the dependencies and the built client.
import { spawnSync } from 'node:child_process'
import { existsSync, lstatSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19))
  stop(`This project needs Node.js 20.19 or newer, and this is ${process.versions.node}.`)

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

export function stop(message) {
  console.error(message)
  process.exit(1)
}

/** When the newest file or folder in `path` was changed; 0 for a path that doesn't exist. */
export function changed(path) {
  if (!existsSync(path)) return 0
  const found = statSync(path)
  const inside = found.isDirectory()
    ? readdirSync(path).map((name) => changed(join(path, name)))
    : []
  return Math.max(found.mtimeMs, ...inside)
}

/** Installs the dependencies when there are none, or older ones than package-lock.json names. */
export function install() {
  const installed = changed('node_modules/.package-lock.json')
  if (installed && installed >= changed('package-lock.json')) return
  // A linked folder belongs to another checkout, which looks after it.
  if (installed && lstatSync('node_modules').isSymbolicLink()) return
  console.log('Installing the dependencies ...')
  const { status } = spawnSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', {
    shell: true,
    stdio: 'inherit',
  })
  if (status !== 0) stop('The dependencies could not be installed; the reason stands above.')
}

/** What the built client depends on. */
export const sources = [
  'src',
  'webview',
  'public',
  'scripts/chunks.ts',
  'scripts/screens.ts',
  'index.html',
  'vite.config.ts',
  'package.json',
  'package-lock.json',
]

/** Whether dist/ holds the whole client, whose last file is the service worker, as its sources are now. */
export const isBuilt = () =>
  existsSync('dist/sw.js') && changed('dist/index.html') > Math.max(...sources.map(changed))

export function build() {
  if (isBuilt()) return
  console.log('Building the client ...')
  const vite = ['node_modules/vite/bin/vite.js', 'build', '--logLevel=warn']
  const { status } = spawnSync(process.execPath, vite, { stdio: 'inherit' })
  if (status !== 0) stop('The client could not be built; the reason stands above.')
}
