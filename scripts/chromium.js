// Finds or installs the Chromium that tests, gallery and bench use.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { stop } from './prepare.js'

// The headless shell starts a page in half the time.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'Google Chrome',
  'chrome.exe',
]
const folders = [
  ...(process.env.PATH ?? '').split(delimiter),
  '/snap/bin',
  '/Applications/Chromium.app/Contents/MacOS',
  '/Applications/Google Chrome.app/Contents/MacOS',
  'C:/Program Files/Google/Chrome/Application',
]

/** Its full path: the setting CHROMIUM or a usual place. Nothing means Playwright's own. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const places = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return places.find((place) => existsSync(place))
}

export function installChromium() {
  if (findChromium()) return
  const debian =
    existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'))
  const get = (name) => `apt-get install -y --no-install-recommends ${name} fonts-noto-cjk`
  const command =
    debian && process.getuid() === 0
      ? `apt-get update && (${get('chromium-headless-shell')} || ${get('chromium')})`
      : // Does nothing when it is there already.
        'npx playwright install chromium'
  console.log('Installing Chromium ...')
  const { status } = spawnSync(command, {
    shell: true,
    stdio: 'inherit',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
  if (status !== 0)
    stop('Chromium could not be installed. If you have one, name its full path in CHROMIUM.')
}
