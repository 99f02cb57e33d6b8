// The district's own pictures: map tiles of its streets, drawn photos of its objects, signatures.
import type { Operations } from '../http/operations'
import { memo } from '../http/memo'
import { Content, notFound } from '../http/send'
import { photo, photoKinds, signature, tile } from '../town/index'

// The town is the same at every start, so browsers may keep its pictures for a day.
const drawn = memo<string>(4000)
const picture = (name: string, draw: () => string) =>
  new Content({
    type: 'image/svg+xml',
    body: drawn(name, draw),
    cache: 'public, max-age=86400',
    tag: name,
  })
const plain =
  '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600"><path fill="#8aa4c2" d="M0 0h800v600H0"/></svg>'

export default {
  'tiles/{z}/{x}/{file}'({ number, text }) {
    const [z, x, y] = [number('z'), number('x'), Number(text('file').replace(/\.svg$/, ''))]
    const exists = [z, x, y].every((value) => Number.isInteger(value) && value! >= 0)
    if (!exists || z! > 22 || Math.max(x!, y) >= 2 ** z!) return notFound
    return picture(`tile-${z}-${x}-${y}`, () => tile(z!, x!, y))
  },

  /** What is shown, and the number that makes it one of a kind: "shop-20001.svg". */
  'photos/{file}'({ text, world }) {
    const [, kind = '', seed] = /^(\w+)-(\d+)\.svg$/.exec(text('file')) ?? []
    if (!photoKinds.includes(kind)) return notFound
    if (world.size === 'small') return picture('photo', () => plain)
    return picture(`photo-${kind}-${seed}`, () => photo(kind, Number(seed)))
  },

  /** The signature of somebody, by name: "李明.svg". */
  'signatures/{file}'({ text }) {
    const [, name] = /^(\p{Script=Han}{2,4})\.svg$/u.exec(text('file')) ?? []
    return name ? picture(`signature-${encodeURI(name)}`, () => signature(name)) : notFound
  },
} satisfies Operations
