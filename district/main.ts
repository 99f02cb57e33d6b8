// Run by `npm start`: serves the built client together with the sample district.
import { readFileSync } from 'node:fs'
import { networkInterfaces } from 'node:os'
import { fileURLToPath } from 'node:url'
import { editions } from '../src/common/edition'
import { startDistrict } from './server'

const port = Number(process.env.PORT || 8080)
/** Where the client is opened: another port while a development server stands before the district. */
const openPort = process.env.OPEN_PORT ?? port
const client = fileURLToPath(new URL('../dist', import.meta.url))

const district = await startDistrict({ port, client, log: console.log }).catch((error) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Stop what uses it, or choose another: PORT=8090 npm start`)
  process.exit(1)
})

// Whoever tries the client at a desk, where nothing tells where it stands, stands in the sample town.
const settings = new URL('../public/settings.json', import.meta.url)
district.reply('/settings.json', () => ({
  ...JSON.parse(readFileSync(settings, 'utf8')),
  standInPosition: '106.63,29.72',
}))

const { world } = district
const people = world.people
  .filter((person) => person.label)
  .map((person) => {
    const own = person.editions.map((edition) => editions[edition].name).join(', ')
    return [person.phone, person.label!, `${person.name}, ${world.unitOf(person).jc}: ${own}`]
  })
const widths = [0, 1].map((column) => Math.max(...people.map((row) => row[column]!.length)))

// A phone in the same network opens the client under one of these.
const addresses = Object.values(networkInterfaces())
  .flatMap((found) => found ?? [])
  .filter(({ family, internal }) => family === 'IPv4' && !internal)
  .map(({ address }) => `http://${address}:${openPort}`)

console.log(`
Open http://localhost:${openPort}${addresses.map((address) => `\n  or ${address} on a phone in this network`).join('')}

Sign in with one of these numbers; the SMS code appears here.

${people.map((row) => `  ${row.map((text, column) => text.padEnd(widths[column] ?? 0)).join('  ')}`).join('\n')}
`)
