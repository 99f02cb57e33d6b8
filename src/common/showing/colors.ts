// Colours that tell the parts of a whole, and the categories of archived objects, from each other.

const colors =
  '#228bff #1dc8ff #ffd648 #5eff97 #007022 #fb06f3 #ff8303 #df9243 #6655be #964383 #ffbab7 #c7edf3 #b6c10c #17d800 #fb06f3 #ff8303'.split(
    ' ',
  )

export const shareColor = (index: number) => colors[index % colors.length]!

type Palette = Record<number | string, string | undefined>

/** By codes from 1 on. */
const coded = (list: string): Palette =>
  Object.fromEntries(list.split(' ').map((color, place) => [place + 1, color]))

const categories: Record<string, Palette | undefined> = {
  jzw: coded('#6000ff #ffa800 #08d86a #238bff'),
  jxmd: coded('#6000ff #ffa800 #08d86a #238bff #8402b4 #ee48d9 #007022 #303030 #48c5ee #9d9802'),
  wf: coded('#ffa800 #08d86a #6000ff #238bff'),
  // Each district has codes of its own for these.
  zgf: {
    三合一场所: '#6000ff',
    住改仓: '#8402b4',
    经营: '#08d86a',
    群租: '#ee48d9',
    网约房: '#ffa800',
    办公: '#238bff',
    其他: '#007022',
  },
}

/** The colour of a category of a kind, in figures as on maps; nothing where it has none of its own. */
export const categoryColor = (
  kind: string | undefined,
  { id = '', name = '' }: { id?: number | string; name?: string },
) => categories[kind ?? '']?.[kind === 'zgf' ? name : id]

/** The colour of a category for its pins and what explains them. Red is left to hazards. */
export const pinColor = (...category: Parameters<typeof categoryColor>) =>
  categoryColor(...category) ?? '#0966e3'
