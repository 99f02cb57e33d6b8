// `npm run bench` measures the speed that we promise, with the processor slowed four times.
import { openDistrict } from './phones.js'

/**
 * openDistrict also registers tsx, which the imports of .ts files below rely on, so it has to come
 * first.
 */
const whole = await openDistrict()
const { rows, median } = await import('../tests/bench.ts')
const { buildFields, fields } = await import('../tests/fields/build.ts')
await buildFields()
const blocks = await openDistrict(fields)

/**
 * Each run gets a phone with a browser context of its own, so nothing cached by an earlier run
 * makes it faster. The slowdown is set before row.measure starts.
 */
async function measure(row) {
  const { district, newPhone } = row.block ? blocks : whole
  const phone = await newPhone()
  const context = phone.page.context()
  const session = await context.newCDPSession(phone.page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const value = await row.measure(phone, district)
  await context.close()
  return value
}

const print = (...cells) => {
  const widths = [70, 12, 14, 0]
  console.log(cells.map((cell, column) => cell.padEnd(widths[column])).join(''))
}
print('', 'at most', 'measured', '')
const missed = []
for (const row of rows) {
  const limit = `${row.atMost} ${row.unit}`
  const values = []
  // Sizes don't depend on how busy the machine is.
  for (let run = 0; run < (row.unit === 'KB' ? 1 : 5); run++) values.push(await measure(row))
  const value = median(values)
  // The unrounded median counts, and a value equal to the limit still passes. In a unit other than
  // KB, 200.4 against 200 prints as 200 and yet is TOO MUCH.
  const kept = value <= row.atMost
  print(
    row.what,
    limit,
    `${value.toFixed(row.unit === 'KB' ? 1 : 0)} ${row.unit}`,
    kept ? 'ok' : 'TOO MUCH',
  )
  if (!kept) missed.push(row.what)
}
await Promise.all([whole.close(), blocks.close()])
if (missed.length) {
  console.error(`\nPast the limit: ${missed.join('; ')}`)
  process.exitCode = 1
}
