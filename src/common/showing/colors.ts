// Colours that tell the parts of a whole, and the categories of archived objects, from each other.

const colors =
  '#228bff #1dc8ff #ffd648 #5eff97 #007022 #fb06f3 #ff8303 #df9243 #6655be #964383 #ffbab7 #c7edf3 #b6c10c #17d800 #fb06f3 #ff8303'.split(
    ' ',
  )

export const shareColor = (index: number) => colors[index % colors.length]!

/** By codes from 1 on. */
const categories: Record<string, string | undefined> = {
  jzw: '#6000ff #ffa800 #08d86a #238bff',
  jxmd: '#6000ff #ffa800 #08d86a #238bff #8402b4 #ee48d9 #007022 #303030 #48c5ee #9d9802',
  wf: '#ffa800 #08d86a #6000ff #238bff',
  // Each district has uses of its own, so these go by their places.
  zgf: '#6000ff #8402b4 #08d86a #ee48d9 #ffa800 #238bff #007022 #303030 #48c5ee #9d9802',
}

/**
 * The colour of a category of a kind, in figures as on maps; nothing where it has none of its own. `place`
 * counts the categories from 0, in the order in which they came.
 */
export const categoryColor = (
  kind: string | undefined,
  { id: code, place = -1 }: { id?: number | string; place?: number },
) => categories[kind ?? '']?.split(' ')[kind === 'zgf' ? place : Number(code) - 1]

/** The colour of a category for its pins and what explains them. Red is left to hazards. */
export const pinColor = (...category: Parameters<typeof categoryColor>) =>
  categoryColor(...category) ?? '#0966e3'
