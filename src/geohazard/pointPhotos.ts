// What the text in a photo says: which point it shows, and when it was taken.

export interface PhotoNote {
  /** Name of the point, as it stands there. */
  name: string
  /** "2024-03-05 08:30:15"; missing where the photo doesn't tell. */
  time?: string
}

const pointLine = /^\s*灾害点\s*[:：]?\s*(.+)/
const timeLine = /^\s*上传时间\s*[:：]?\s*(\d{4})\D(\d\d)\D(\d\d)\D*(\d\d:\d\d(?::\d\d)?)/

/** The points that the lines name; the time of each stands on the line below it. */
export const notesIn = (lines: string[]): PhotoNote[] =>
  lines.flatMap((line, place) => {
    const name = pointLine.exec(line)?.[1]?.trim()
    if (!name) return []
    const [, year, month, day, hour] = timeLine.exec(lines[place + 1] ?? '') ?? []
    return [year ? { name, time: `${year}-${month}-${day} ${hour}` } : { name }]
  })
