// Whether something was recorded behind a list: its rows may tell another state now, or none belong there.
let recorded = false

export const noteRecorded = () => void (recorded = true)

/** Whether that has happened since it was asked last. */
export function takeRecorded() {
  const was = recorded
  recorded = false
  return was
}
