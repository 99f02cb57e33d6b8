// When a sign-in ends by itself.
const day = 86_400_000

/** A sign-in ends seven whole days after the last visit to the home screen, or when nobody knows of one. */
export const isForgotten = (lastVisit = '', now = Date.now()) =>
  !(Math.trunc((now - Date.parse(lastVisit)) / day) < 7)
