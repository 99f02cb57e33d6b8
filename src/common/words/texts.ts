// Small rules for texts: cutting, file names, identity numbers.

/** Cut to `length` characters; `suffix` is added when something was cut. */
export const substr = (text: string | null | undefined, length: number, suffix = '') =>
  text && text.length > length ? text.slice(0, length) + suffix : (text ?? '')

/** How far something is: 60米, 1.2公里. */
export const distanceText = (metres: number) =>
  metres < 1000 ? `${Math.round(metres)}米` : `${(metres / 1000).toFixed(1)}公里`

/** More than five characters become five and "...". */
export const qiegei_tongji = (text: string) => substr(text, 5, '...')

/** The parts of a file path; `type`, `fileExtension` and `name` are empty without an extension. */
export function getFileInfo(fullPath: string) {
  const slash = fullPath.lastIndexOf('/') + 1
  const fileName = fullPath.slice(slash)
  const dot = fileName.lastIndexOf('.')
  const has = !fileName.startsWith('.') && !fileName.endsWith('.') && dot > 0
  return {
    fileName,
    fullPath,
    path: fullPath.slice(0, slash),
    type: has ? fileName.slice(dot + 1) : '',
    fileExtension: has ? fileName.slice(dot) : '',
    name: has ? fileName.slice(0, dot) : '',
  }
}

/** Whether a resident identity number is plausible; its last digit is not computed. */
export function checkSfz(number: string): boolean {
  if (!/^[1-6].{5}\d{8}.{3}[\dX]$/.test(number)) return false
  const part = (from: number) => number.slice(from, from + 2)
  const between = (value: string, low: string, high: string) => value >= low && value <= high
  return (
    between(part(2), '01', '70') &&
    (between(part(4), '01', '18') || between(part(4), '21', '99')) &&
    part(10) <= '12' &&
    part(12) <= '31'
  )
}

/** The first four and the last four characters of a number; of one below four characters nothing. */
export function maskNumber(number: string | number | null | undefined): string {
  const text = String(number ?? '')
  const hide = (part: string) => part.replace(/./g, '*')
  if (text.length < 4) return hide(text)
  return text.slice(0, 4) + hide(text.slice(4, -4)) + text.slice(Math.max(4, text.length - 4))
}
