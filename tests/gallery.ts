// The pictures of `npm run gallery` that need more than a signed-in grid worker and the address.
// Those of a subsystem stand in a file of its name in tests/gallery.
import { existsSync } from 'node:fs'
import { routes } from '../src/frame/routes'
import type { Phone } from './phone'

export interface Picture {
  path: string
  /** Tells a second picture of a screen from the first. */
  title?: string
  /** What follows the path in the address. */
  query?: string
  /** Who is signed in, by the label in district/world/people.ts. */
  as?: string
  launch?: Record<string, unknown>
  saved?: Record<string, unknown>
  /** What the user does before the picture is taken. */
  after?: (phone: Phone) => Promise<unknown>
}

const files = Object.keys(routes).filter((name) => existsSync(`tests/gallery/${name}.ts`))

export const pictures: Picture[] = (
  await Promise.all(files.map(async (name) => (await import(`./gallery/${name}.ts`)).default))
).flat()
