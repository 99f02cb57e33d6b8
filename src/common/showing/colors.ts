// Colours that tell the parts of a whole, and the categories on a map, from each other.

const colors =
  '#228bff #1dc8ff #ffd648 #5eff97 #007022 #fb06f3 #ff8303 #df9243 #6655be #964383 #ffbab7 #c7edf3 #b6c10c #17d800 #fb06f3 #ff8303'.split(
    ' ',
  )

export const shareColor = (index: number) => colors[index % colors.length]!

/** The categories of archived objects, in the order of their codes from 1 on. */
const categories = {
  jzw: '#6000ff #ffa800 #08d86a #238bff'.split(' '),
  jxmd: '#6000ff #ffa800 #08d86a #238bff #8402b4 #ee48d9 #007022 #303030 #48c5ee #9d9802'.split(
    ' ',
  ),
  zgf: '#6000ff #8402b4 #08d86a #ee48d9 #ffa800 #238bff #007022'.split(' '),
  wf: '#ffa800 #08d86a #6000ff #238bff'.split(' '),
}

/** The colour of a category wherever it is shown; nothing for a code that its kind doesn't have. */
export const categoryColor = (kind: string, code: number): string | undefined =>
  categories[kind as keyof typeof categories]?.[code - 1]

const darker =
  '#0966e3 #b45309 #0b7f8c #6a4ce0 #c02674 #3f7d20 #a3341f #4b5568 #8a5a00 #00695c'.split(' ')

/** On these a white icon can be read. */
export const pinColor = (index: number) => darker[index % darker.length]!
