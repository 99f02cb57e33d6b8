// Makes a package of the client as its publisher would: a zip archive with a signature behind it.
import { generateKeyPairSync, sign } from 'node:crypto'
import { crc32, deflateRawSync } from 'node:zlib'

const numbers = (...parts: [value: number, bytes: 2 | 4][]) =>
  Buffer.concat(
    parts.map(([value, bytes]) => {
      const part = Buffer.alloc(bytes)
      part.writeUIntLE(value, 0, bytes)
      return part
    }),
  )

function zip(files: Record<string, string>): Buffer {
  const entries: Buffer[] = []
  const directory: Buffer[] = []
  for (const [name, text] of Object.entries(files)) {
    const [plain, title] = [Buffer.from(text), Buffer.from(name)]
    const content = deflateRawSync(plain)
    const at = Buffer.concat(entries).length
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
    entries.push(numbers([0x04034b50, 4]), facts, title, content)
    directory.push(
      numbers([0x02014b50, 4], [20, 2]),
      facts,
      numbers([0, 4], [0, 4], [0, 2], [at, 4]),
      title,
    )
  }
  const [body, list] = [Buffer.concat(entries), Buffer.concat(directory)]
  const count = Object.keys(files).length
  const end = numbers(
    [0x06054b50, 4],
    [0, 4],
    [count, 2],
    [count, 2],
    [list.length, 4],
    [body.length, 4],
    [0, 2],
  )
  return Buffer.concat([body, list, end])
}

/** Packages of one publisher, each with the public key that the settings name. */
export function signedPackages<All extends Record<string, string>[]>(...all: All) {
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
  const key = publicKey.export({ format: 'jwk' })
  return all.map((files) => {
    const archive = zip(files)
    const signature = sign('sha256', archive, { key: privateKey, dsaEncoding: 'ieee-p1363' })
    return { body: Buffer.concat([archive, signature]), key }
  }) as { [At in keyof All]: { body: Buffer<ArrayBuffer>; key: typeof key } }
}
