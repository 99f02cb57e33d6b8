// What a table of figures is made of: columns, their heads, and sums.

export interface FigureColumn<Row> {
  /** A backend that names its own columns may leave one without. */
  head?: string | null
  /** Heads above it that neighbours share, the outermost first. */
  under?: string[]
  value: (row: Row) => string | number | null | undefined
  /** It holds texts, which take the room that is left, and several lines if need be. */
  words?: boolean
  /** Opens what is behind a figure. */
  open?: (row: Row) => unknown
  /** Whether there is something behind it; always, unless given. */
  opens?: (row: Row) => boolean
  /** Opens what is behind its sum. */
  openSum?: () => unknown
  /** A tap on the head, to sort by it. */
  sort?: () => unknown
}

interface HeadCell<Row> {
  text: string
  columns: number
  rows: number
  /** The column that it heads alone. */
  column?: FigureColumn<Row>
}

/** The rows of the head: neighbours below the same heads share them. */
export function headRows<Row>(columns: FigureColumn<Row>[]): HeadCell<Row>[][] {
  const depth = Math.max(0, ...columns.map(({ under = [] }) => under.length)) + 1
  const rows = Array.from({ length: depth }, (): HeadCell<Row>[] => [])
  let before: string[] = []
  for (const column of columns) {
    const { under = [], head } = column
    const shared = under.findIndex((text, level) => text !== before[level])
    under.forEach((text, level) => {
      if (shared >= 0 && level >= shared) rows[level]!.push({ text, columns: 1, rows: 1 })
      else rows[level]!.at(-1)!.columns++
    })
    rows[under.length]!.push({ text: head ?? '', columns: 1, rows: depth - under.length, column })
    before = under
  }
  return rows
}

/** A row with the sums of some fields; what is no number counts as 0. */
export const sumsOf = <Row extends object>(rows: Row[], fields: (keyof Row)[]) =>
  Object.fromEntries(
    fields.map((field) => [field, rows.reduce((sum, row) => sum + (Number(row[field]) || 0), 0)]),
  ) as Partial<Row>
