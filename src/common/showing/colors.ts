// Colours that tell the parts of a whole, and the categories on a map, from each other.

const colors =
  '#228bff #1dc8ff #ffd648 #5eff97 #007022 #fb06f3 #ff8303 #df9243 #6655be #964383 #ffbab7 #c7edf3 #b6c10c #17d800'.split(
    ' ',
  )

export const shareColor = (index: number) => colors[index % colors.length]!
