// `npm test` runs every check; `npm test -- patrol` only the browser tests of that subsystem, and
// `npm test -- login` those in files of that name.
import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { installChromium } from './chromium.js'
import { build, install, isBuilt } from './prepare.js'

install()
installChromium()

const reports = mkdtempSync(join(tmpdir(), 'reports-'))
const chosen = process.argv.slice(2)
const summary = []
/** What failed tools have printed; it comes last, where it is found. */
const complaints = []
let passed = 0
let failed = 0

if (chosen.length) {
  build()
  await browserTests(['--reporter=list,json', ...chosen.map(place)])
} else {
  await Promise.all([
    check('ESLint', 'eslint/bin/eslint.js', ['.', '--max-warnings=0']),
    check('Prettier', 'prettier/bin/prettier.cjs', ['.', '--check', '--log-level=warn']),
    check('Types', 'vue-tsc/bin/vue-tsc.js', ['--build']),
    functionTests(),
    buildAndBrowse(),
  ])
}

rmSync(reports, { recursive: true })
for (const text of complaints) console.log(`\n${text.trim()}`)
console.log(`\n${summary.join('\n')}\n\n${passed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0

/** What Playwright looks for in the whole path of a file: it would also find the checkout's own folder. */
function place(word, at) {
  const isValue = /^-[^=]*$/.test(chosen[at - 1] ?? '')
  if (isValue || /^-|\//.test(word)) return word
  return existsSync(`tests/${word}`) ? `tests/${word}/.` : `tests/.*${word}`
}

async function buildAndBrowse() {
  const [built] = await Promise.all([
    isBuilt() || check('Build', 'vite/bin/vite.js', ['build', '--logLevel=warn']),
    buildBlocks(),
  ])
  // Only a failed test leaves a trace, when it runs again.
  if (built) await browserTests(['--reporter=dot,json', '--retries=1', '--trace=on-first-retry'])
}

/** The client whose screens try one block each; otherwise several tests would begin with it at once. */
async function buildBlocks() {
  const { register } = await import('tsx/esm/api')
  register()
  const { buildFields } = await import('../tests/fields/build.ts')
  // Its tests tell what is wrong.
  await buildFields().catch(() => {})
}

/** A check without tests of its own: it counts only when it fails. Answers whether it succeeded. */
async function check(name, tool, options) {
  const { succeeded, output } = await run(tool, options)
  if (!succeeded) {
    failed++
    complaints.push(`${name}:\n${output}`)
  }
  summary.push(`${name}: ${succeeded ? 'ok' : 'failed'}`)
  return succeeded
}

async function functionTests() {
  const report = join(reports, 'functions.json')
  const reporters = ['--reporter=dot', '--reporter=json', `--outputFile.json=${report}`]
  const { succeeded, output } = await run('vitest/vitest.mjs', ['run', '--no-color', ...reporters])
  if (!succeeded) complaints.push(output)
  count('Functions', succeeded, report, (all) => [all.numPassedTests, all.numFailedTests])
}

async function browserTests(options) {
  const report = join(reports, 'browser.json')
  const { succeeded } = await run('playwright/cli.js', ['test', ...options], {
    stdio: 'inherit',
    env: { ...process.env, PLAYWRIGHT_JSON_OUTPUT_FILE: report },
  })
  count('Browser', succeeded, report, ({ stats, suites }) => {
    const named = (status) => browserTestsThat(status, suites).map((test) => `  ${test}`)
    if (stats.flaky)
      complaints.push(
        ['Passed only at the second try; find out why:', ...named('flaky')].join('\n'),
      )
    if (stats.unexpected)
      complaints.push(['Failed in the browser:', ...named('unexpected')].join('\n'))
    return [stats.expected + stats.flaky, stats.unexpected]
  })
}

/** Place and title of the tests that ended in one way. */
function browserTestsThat(status, suites = []) {
  return suites.flatMap(({ specs, suites }) => [
    ...specs
      .filter(({ tests }) => tests.some((test) => test.status === status))
      .map(({ file, line, title }) => `tests/${file}:${line} ${title}`),
    ...browserTestsThat(status, suites),
  ])
}

/** Adds what a runner reports; one that fails without a failed test counts as one itself. */
function count(name, succeeded, report, read) {
  const [good, bad] = existsSync(report) ? read(JSON.parse(readFileSync(report, 'utf8'))) : [0, 0]
  passed += good
  failed += succeeded ? bad : Math.max(bad, 1)
  summary.push(
    `${name}: ${good} passed, ${bad} failed${succeeded || bad ? '' : '; it did not run to its end'}`,
  )
}

/** Runs a tool of node_modules to its end; keeps what it prints unless that is shown at once. */
function run(tool, options, how = {}) {
  return new Promise((resolve) => {
    const running = spawn(process.execPath, [join('node_modules', tool), ...options], how)
    let output = ''
    running.stdout?.on('data', (text) => (output += text))
    running.stderr?.on('data', (text) => (output += text))
    running.on('close', (code) => resolve({ succeeded: code === 0, output }))
  })
}
