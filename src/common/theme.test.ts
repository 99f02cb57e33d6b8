// Text in pixels would stay small on a phone that is set to large letters.
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

test('text follows the phone: its size is --size-s, --size-l, --size-xl or in rem, not in pixels', () => {
  const styles = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
    /\.(vue|css)$/.test(file),
  )
  const fixed = styles.flatMap((file) => {
    const rules = readFileSync(`src/${file}`, 'utf8').match(/font(-size)?: *[\d.]+px/g) ?? []
    return rules.map((rule) => `${file} ${rule}`)
  })
  expect(fixed).toEqual([])
})
