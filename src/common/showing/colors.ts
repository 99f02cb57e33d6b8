// Colours that tell the parts of a whole, and the categories on a map, from each other.

const colors =
  '#228bff #1dc8ff #ffd648 #5eff97 #007022 #fb06f3 #ff8303 #df9243 #6655be #964383 #ffbab7 #c7edf3 #b6c10c #17d800'.split(
    ' ',
  )

export const shareColor = (index: number) => colors[index % colors.length]!

const darker =
  '#0966e3 #b45309 #0b7f8c #6a4ce0 #c02674 #3f7d20 #a3341f #4b5568 #8a5a00 #00695c'.split(' ')

/** On these a white icon can be read. */
export const pinColor = (index: number) => darker[index % darker.length]!
