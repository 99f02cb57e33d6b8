// The lists that the forms of archives choose from.
import { ask, askBare, refusalOf, type AskOptions, type Fields } from '@/common/asking/ask'
import { isTaken, Lost, submit } from '@/common/asking/submit'
import { listIn } from '@/common/asking/listIn'
import type { ChoiceSource } from '@/common/choosing/fields'
import type { Choice } from '@/common/choosing/sheets'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { choicesOf, type CodeList } from '@/common/words/codes'
import type { HouseType } from '@/housing/records'
import type { ChoiceByMc, ChoiceByName, EnterpriseCategory, Management } from '../replies'

/** The entries that a request answers. */
async function entries<Row>(path: string, choice: (row: Row) => Choice, options?: AskOptions) {
  // Options are spread last, so a caller can replace `ok: 0` as well as add to the request.
  const reply = await ask<Row[] | null>(path, { ok: 0, ...options })
  // A request without a reply passes its empty result on instead of an empty list, so a caller can
  // tell failure from a list without entries.
  return reply && listIn(reply.rows).map(choice)
}
const byName = ({ id, name }: ChoiceByName): Choice => ({ id, name })
const byMc = ({ id, mc: name }: ChoiceByMc): Choice => ({ id, name })

/** Saves an entry and answers it as it was stored; where the backend doesn't tell, the list does. */
async function added<Row>(path: string, choice: (row: Row) => Choice, query: Fields) {
  const fate = await submit<Row | null>(path, { query, ok: 0 })
  // Any other fate goes back untouched; `rows` is read only once the entry is known to be taken.
  if (!isTaken(fate)) return fate
  const entry = fate.rows && choice(fate.rows)
  // A stored row without a name counts like no row at all: both end as `Lost`, whose callback
  // shows the refusal.
  return entry?.name ? entry : new Lost(() => notice(refusalOf(fate)))
}

export const buildings: ChoiceSource<object> = {
  list: () =>
    entries('/construction/selectConstructionName', byName, { query: { userid: user.id } }),
}

export const usages: ChoiceSource<object> = { list: () => entries('/queryFile/selectYt', byMc) }

/** Natures of dangerous houses. */
export const houseTypes: ChoiceSource<object> = {
  list: () =>
    entries('/dilapidatedHouse/typeList', ({ code: id, value: name }: HouseType) => ({ id, name })),
}

export async function loadCategories(options?: AskOptions) {
  const rows = await askBare<EnterpriseCategory[]>('/enterprise/selectLb', options)
  if (Array.isArray(rows)) return listIn(rows).map(({ cxbh: id, mc: name }) => ({ id, name }))
  // Whoever passes options gets no notice and has to deal with undefined alone. An undefined
  // answer stays quiet in either case.
  if (rows !== undefined && !options) void notice('查询失败')
}
/**
 * Wrapped because `list` gets the record as its first argument: `loadCategories` itself would take
 * that for options and keep the notice back.
 */
export const categories: ChoiceSource<object> = { list: () => loadCategories() }

/** Property companies. */
export const managements = (hint: string): ChoiceSource<object> => ({
  // An entry without an id goes by its name: `{ Name: 'A' }` becomes id 'A' and name 'A'.
  list: (_, options) =>
    entries(
      '/queryFile/selectWy',
      ({ id, Name }: Management) => ({ id: id ?? Name, name: Name }),
      options,
    ),
  add: (name) => added('/queryFile/insertWy', byName, { name }),
  hint,
})

/** Residential areas of the community. */
export const estates: ChoiceSource<{ sid: number }> = {
  // Options that bring a `query` of their own would replace this one, and `sid` with it.
  list: ({ sid }, options) =>
    entries('/queryFile/selectXqBySqId', byMc, { query: { sid }, ...options }),
  add: (mc, { sid }) => added('/queryFile/insertXqByJd', byMc, { mc, fid: sid }),
  hint: '请输入小区名称',
}

/** The words of a list of codes. */
export const words = (list: CodeList): ChoiceSource<object> => ({ list: choicesOf(list) })
