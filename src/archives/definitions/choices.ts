// The lists that the forms of archives choose from.
import { ask, askBare, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { ChoiceSource } from '@/common/choosing/fields'
import type { Choice } from '@/common/choosing/sheets'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { choicesOf, type CodeList } from '@/common/words/codes'

type Row = Record<string, string | number>

/** Some lists know their entries by name alone. */
const choices = (rows: Row[] | null, name: string, id = 'id') =>
  listIn(rows).map((row): Choice => ({ id: row[id] ?? row[name]!, name: String(row[name]) }))

/** The entries that a request answers; `name` is the column of their names. */
async function entries(path: string, query: Fields = {}, name = 'mc', id = 'id') {
  const reply = await ask<Row[] | null>(path, { query, ok: 0 })
  return reply && choices(reply.rows, name, id)
}

/** Saves an entry and answers it as it was stored. */
async function added(path: string, query: Fields): Promise<Choice | undefined> {
  const reply = await ask<Record<'id' | 'name' | 'mc', string>>(path, { query, ok: 0 })
  return reply && { id: reply.rows.id, name: reply.rows.name ?? reply.rows.mc }
}

export const buildings: ChoiceSource<object> = {
  list: () => entries('/construction/selectConstructionName', { userid: user.id }, 'name'),
}

export const usages: ChoiceSource<object> = { list: () => entries('/queryFile/selectYt') }

/** Natures of dangerous houses. */
export const houseTypes: ChoiceSource<object> = {
  list: () => entries('/dilapidatedHouse/typeList', {}, 'value', 'code'),
}

export const categories: ChoiceSource<object> = {
  async list() {
    const rows = await askBare<Row[]>('/enterprise/selectLb')
    if (Array.isArray(rows)) return choices(rows, 'mc', 'cxbh')
    if (rows !== undefined) void notice('查询失败')
  },
}

/** Property companies. */
export const managements = (hint: string): ChoiceSource<object> => ({
  list: () => entries('/queryFile/selectWy', {}, 'Name'),
  add: (name) => added('/queryFile/insertWy', { name }),
  hint,
})

/** Residential areas of the community. */
export const estates: ChoiceSource<{ sid: number }> = {
  list: ({ sid }) => entries('/queryFile/selectXqBySqId', { sid }),
  add: (mc, { sid }) => added('/queryFile/insertXqByJd', { mc, fid: sid }),
  hint: '请输入小区名称',
}

/** The words of a list of codes. */
export const words = (list: CodeList): ChoiceSource<object> => ({ list: choicesOf(list) })
