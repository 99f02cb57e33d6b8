import { describe, expect, test } from 'vitest'
import { beginStay, moveOn, thisStay } from '../moving/stay'
import { usePagedList, type Page } from './usePagedList'

interface Row {
  id: number
  name?: string
}
const rows = (...ids: number[]): Row[] => ids.map((id) => ({ id }))
const wrong = (value: unknown) => value as Row[]

/** Loads to the end of a list whose pages these are; the last one answers every further request. */
async function readToEnd(pages: Page<Row>[], options: { repeats?: boolean } = {}) {
  let asked = 0
  const load = async (page: number) => {
    if (++asked > 20) throw new Error('asked without end')
    return pages[page - 1] ?? pages.at(-1)
  }
  const list = usePagedList<Row>({ load, size: 2, ...options })
  await list.reload()
  while (list.state.value === 'ready') await list.more()
  return { ids: list.rows.value.map(({ id }) => id), asked, state: list.state.value }
}

describe('a list in pages', () => {
  test.each<[string, Page<Row>[], number[], number]>([
    [
      'ends with the last row',
      [
        { rows: rows(1, 2), total: 3 },
        { rows: rows(3), total: 3 },
      ],
      [1, 2, 3],
      2,
    ],
    ['without a total it is whole', [{ rows: rows(1, 2) }], [1, 2], 1],
    [
      'an empty page ends it',
      [
        { rows: rows(1, 2), total: 9 },
        { rows: [], total: 9 },
      ],
      [1, 2],
      2,
    ],
    ['a source that repeats its last page ends too', [{ rows: rows(1, 2), total: 9 }], [1, 2], 2],
    ['equal rows of one page all show', [{ rows: rows(1, 1, 2), total: 3 }], [1, 1, 2], 1],
    [
      'its source may know better that it goes on, or that it ends',
      [
        { rows: [], total: 3, more: true },
        { rows: rows(1), total: 3, more: false },
      ],
      [1],
      2,
    ],
    ['null is an empty list', [{ rows: null, total: 3 }], [], 1],
    ['a text is an empty list', [{ rows: wrong(''), total: 3 }], [], 1],
    ['a record is an empty list', [{ rows: wrong({}), total: null }], [], 1],
    ['rows that are none are left out', [{ rows: wrong([null, { id: 1 }, '', null]) }], [1], 1],
  ])('%s', async (_, pages, ids, asked) => {
    expect(await readToEnd(pages)).toEqual({ ids, asked, state: 'ended' })
  })

  test('keeps equal rows of a source that really has them', async () => {
    const pages = [
      { rows: rows(1, 1), total: 3 },
      { rows: rows(2), total: 3 },
    ]
    expect((await readToEnd(pages, { repeats: true })).ids).toEqual([1, 1, 2])
  })

  test('loaded again, it is as long as before', async () => {
    let name = '旧'
    const asked: number[] = []
    const load = async (page: number) => {
      asked.push(page)
      return { rows: rows(page * 2 - 1, page * 2).map((row) => ({ ...row, name })), total: 8 }
    }
    const list = usePagedList<Row>({ load, size: 2, id: ({ id }) => id })
    await list.reload()
    await list.more()
    await list.more()
    name = '新'
    const done = list.refresh()
    expect(list.rows.value).toHaveLength(6)
    await done
    expect(list.rows.value.map((row) => row.name)).toEqual(Array(6).fill('新'))
    await list.more()
    expect(list.rows.value.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5, 6, 7, 8])
    expect(asked).toEqual([1, 2, 3, 1, 2, 3, 4])
  })

  test('after a row was dropped no other is skipped, and none comes twice', async () => {
    let all = rows(1, 2, 3, 4, 5, 6, 7)
    const load = async (page: number) => ({
      rows: all.slice(page * 2 - 2, page * 2),
      total: all.length,
    })
    const list = usePagedList<Row>({ load, size: 2, id: ({ id }) => id })
    await list.reload()
    await list.more()
    list.patch(({ id }) => id === 1, { name: '新' })
    all = all.filter(({ id }) => id !== 2)
    list.drop(({ id }) => id === 2)
    while (list.state.value === 'ready') await list.more()
    expect(list.rows.value).toEqual([{ id: 1, name: '新' }, ...rows(3, 4, 5, 6, 7)])
  })

  test('after a deletion a source that repeats its rows is read to its end, and none comes twice', async () => {
    let all = rows(1, 1, 2, 3, 4, 5, 5)
    const load = async (page: number) => ({
      rows: all.slice(page * 2 - 2, page * 2),
      total: all.length,
    })
    const list = usePagedList<Row>({ load, size: 2, repeats: true })
    await list.reload()
    await list.more()
    all = all.filter(({ id }) => id !== 2)
    list.drop(({ id }) => id === 2)
    while (list.state.value === 'ready') await list.more()
    expect(list.rows.value).toEqual(rows(1, 1, 3, 4, 5, 5))
  })

  test('renewed again before it has come, or after a refusal, it is as long as before', async () => {
    let answer: Page<Row> | undefined | Promise<never>
    const load = async (page: number) => answer ?? { rows: rows(page * 2 - 1, page * 2), total: 8 }
    const list = usePagedList<Row>({ load, size: 2 })
    await list.reload()
    await list.more()
    await list.more()

    answer = new Promise<never>(() => {})
    void list.refresh()
    expect(list.renewing.value).toBe(true)
    answer = undefined
    await list.refresh()
    expect(list.rows.value).toHaveLength(6)

    answer = Promise.reject(new Error('refused'))
    await expect(list.refresh()).rejects.toThrow('refused')
    answer = undefined
    await list.more()
    expect(list.rows.value).toHaveLength(6)
  })

  describe('a page whose answer came when the user had left', () => {
    const atScreen = (visit: number) => {
      beginStay(visit, () => true)
      return new Promise((resolve) => setTimeout(resolve))
    }
    /** A list that is asked for at its screen; `answer` ends the first request. */
    async function waiting() {
      let asked = 0
      let answer = () => {}
      const first = new Promise<void>((resolve) => (answer = resolve))
      await atScreen(1)
      const list = usePagedList<Row>({
        async load() {
          const stillHere = thisStay()
          if (!asked++) await first
          stillHere()
          return { rows: rows(1) }
        },
      })
      const done = list.reload()
      return { list, done, answer, asked: () => asked }
    }

    test.each([
      ['is asked for again on the return', false],
      ['also where the user was back before', true],
    ])('%s', async (_, quick) => {
      const { list, done, answer, asked } = await waiting()
      await atScreen(2)
      if (quick) await atScreen(1)
      else expect(asked()).toBe(1)
      answer()
      await atScreen(1)
      await done
      expect([list.state.value, asked()]).toEqual(['ended', 2])
    })

    test('but not where the screen has loaded by itself, or the user has given up waiting', async () => {
      const { list, done, answer, asked } = await waiting()
      await atScreen(2)
      answer()
      beginStay(1, () => true)
      await list.reload()
      await done
      expect(asked()).toBe(2)

      const other = await waiting()
      moveOn()
      other.answer()
      await expect(other.done).rejects.toThrow()
      expect(other.list.state.value).toBe('failed')
    })
  })
})
