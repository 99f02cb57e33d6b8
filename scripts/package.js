// `npm run package` makes what running clients install as an update: the built client as a zip archive, with
// the publisher's signature behind it.
import { createPrivateKey, createPublicKey, generateKeyPairSync, sign } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { crc32, deflateRawSync } from 'node:zlib'

/** @param {[value: number, bytes: number][]} parts */
const numbers = (...parts) =>
  Buffer.concat(
    parts.map(([value, bytes]) => {
      const part = Buffer.alloc(bytes)
      part.writeUIntLE(value, 0, bytes)
      return part
    }),
  )

/**
 * A zip archive of files by name.
 * @param {Record<string, Buffer>} files
 */
function zip(files) {
  const entries = []
  const directory = []
  let at = 0
  for (const [name, plain] of Object.entries(files)) {
    const title = Buffer.from(name)
    const content = deflateRawSync(plain)
    // Version, flags, method, time, date, checksum, sizes, and the length of the name.
    const facts = numbers(
      [20, 2],
      [0, 2],
      [8, 2],
      [0, 4],
      [crc32(plain), 4],
      [content.length, 4],
      [plain.length, 4],
      [title.length, 2],
      [0, 2],
    )
    const entry = Buffer.concat([numbers([0x04034b50, 4]), facts, title, content])
    const place = numbers([0, 4], [0, 4], [0, 2], [at, 4])
    directory.push(numbers([0x02014b50, 4], [20, 2]), facts, place, title)
    entries.push(entry)
    at += entry.length
  }
  const [body, list] = [Buffer.concat(entries), Buffer.concat(directory)]
  const count = Object.keys(files).length
  const end = [[0x06054b50, 4], [0, 4], [count, 2], [count, 2], [list.length, 4], [body.length, 4]] // prettier-ignore
  return Buffer.concat([body, list, numbers(...end, [0, 2])])
}

/**
 * @param {Record<string, Buffer>} files
 * @param {import('node:crypto').KeyObject} privateKey
 */
export function signedPackage(files, privateKey) {
  const archive = zip(files)
  const signature = sign('sha256', archive, { key: privateKey, dsaEncoding: 'ieee-p1363' })
  return Buffer.concat([archive, signature])
}

export const newKey = () => generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey
/**
 * What `packageKey` of the settings holds.
 * @param {import('node:crypto').KeyObject} key
 */
export const publicPart = (key) => createPublicKey(key).export({ format: 'jwk' })

async function main([keyFile = 'package-key.pem']) {
  const { build, install } = await import('./prepare.js')
  install()
  build()
  if (!existsSync(keyFile)) {
    const pem = newKey().export({ type: 'pkcs8', format: 'pem' })
    writeFileSync(keyFile, pem, { mode: 0o600 })
    console.log(`${keyFile} is your new private key. Keep it secret, and keep it.`)
  }
  const key = createPrivateKey(readFileSync(keyFile))

  // Settings and service worker come from the server at every start.
  const isClient = (name) => /^(assets\/.+|(?!sw|worker)[\w-]+\.(html|png|svg))$/.test(name)
  const names = readdirSync('dist', { recursive: true }).map((name) => name.replaceAll('\\', '/'))
  const files = Object.fromEntries(
    names.filter(isClient).map((name) => [name, readFileSync(`dist/${name}`)]),
  )
  const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
  const file = `orvanta-${version}.zip`
  writeFileSync(file, signedPackage(files, key))
  console.log(`${file} holds ${names.filter(isClient).length} files, signed.`)
  console.log(`"packageKey" in settings.json: ${JSON.stringify(publicPart(key))}`)
}

if (process.argv[1] === import.meta.filename) await main(process.argv.slice(2))
