// What the text in a photo says: which point it shows, and when it was taken.

export interface PhotoNote {
  /** Name of the point, as it stands there. */
  name: string
  /** "2024-03-05 08:30:15"; missing where the photo doesn't tell. */
  time?: string
}

const pointLine = /^\s*灾害点\s*[:：]?\s*(.+)/
/** Between day and hour there may be nothing, and each may have one digit. */
const timeLine = /^\s*上传时间\s*:?\s*(\d{4})\D(\d\d?)\D([0-2]?\d|3[01])\D*(\d\d?)(:\d\d(?::\d\d)?)/
const two = (digits = '') => digits.padStart(2, '0')

/** The points that the lines name; the time of each stands on the line below it. */
export const notesIn = (lines: string[]): PhotoNote[] =>
  lines.flatMap((line, place) => {
    const name = pointLine.exec(line)?.[1]?.trim()
    if (!name) return []
    // The service reads some colons as Chinese ones.
    const below = lines[place + 1]?.replaceAll('：', ':') ?? ''
    const [, year, month, day, hour, rest] = timeLine.exec(below) ?? []
    if (!year) return [{ name }]
    return [{ name, time: `${year}-${two(month)}-${two(day)} ${two(hour)}${rest}` }]
  })
