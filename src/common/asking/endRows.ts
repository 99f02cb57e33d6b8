// Looks for a record in a long list, in whatever order the backend has it.
import { listIn } from './listIn'

type Load<Row> = (page: number) => Promise<{ rows?: Row[] | null; total?: number } | undefined>

/** Nothing where a page did not come. */
async function rowsOn<Row>(size: number, load: Load<Row>, others: (last: number) => number[]) {
  const first = await load(1)
  const last = Math.ceil((first?.total ?? 0) / size)
  const rest = others(last).filter((page) => page > 1)
  const pages = [first, ...(await Promise.all(rest.map(load)))]
  return pages.every((page) => page) ? pages.flatMap((page) => listIn(page!.rows)) : undefined
}

/** For one that was stored last: it is among those at either end, though not always on the very last page. */
export const endRows = <Row>(size: number, load: Load<Row>) =>
  rowsOn(size, load, (last) => [last - 1, last])

export const allRows = <Row>(size: number, load: Load<Row>) =>
  rowsOn(size, load, (last) => Array.from({ length: last }, (_, place) => place + 1))
