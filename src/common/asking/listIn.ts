/**
 * The rows of a list in a reply. A backend without rows may send null, "" or {} in its place: whatever is
 * no list counts as an empty one, and what is no row is left out.
 */
export const listIn = <Row>(list: Row[] | null | undefined): Row[] =>
  Array.isArray(list) ? list.filter((row) => row && typeof row === 'object') : []
