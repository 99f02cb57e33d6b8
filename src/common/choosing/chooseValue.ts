// Lets the user choose the value of one field of a form, or add one that the list lacks.
import { ref } from 'vue'
import { inDoubt } from '../asking/ask'
import { newSince } from '../asking/newSince'
import { sendOnce, type Sending } from '../asking/sendOnce'
import type { ChoiceSource, Field } from './fields'
import { askText, choose, type Choice } from './sheets'

/** An entry that the user types; the text stays until it is saved or given up. */
async function addEntry<R>(
  { add, list, hint }: ChoiceSource<R>,
  record: R,
  searched: string,
  before: Choice[],
) {
  const name = ref(searched)
  const sending: Sending = {}
  const known = before.map(({ id }) => id)
  /** One of that name which has come since the list was offered. */
  async function arrived(sent: string) {
    const now = Array.isArray(list) ? list : await list(record, inDoubt)
    return now && (newSince(known, now, ({ id }) => id).find((one) => one.name === sent) ?? false)
  }
  while (await askText(name, { title: '请输入', placeholder: hint, limit: 20, yes: '保存' })) {
    const send = () => add!(name.value, record)
    const entry = name.value && (await sendOnce(sending, name.value, send, { arrived }))
    if (entry) return entry
  }
}

export async function chooseValue<R>(
  { from, field, id }: Field<R>,
  record: R,
): Promise<Choice | undefined> {
  const source = from!
  const choices = Array.isArray(source.list) ? source.list : await source.list(record)
  if (!choices) return
  let added: Promise<Choice | undefined> | undefined
  const choice = await choose({
    title: '请选择',
    choices,
    // Some records keep a name alone.
    chosen: choices.find((one) => (id ? one.id === record[id] : one.name === record[field]))?.id,
    more: source.add && {
      name: '新增',
      tap: (searched) => (added = addEntry(source, record, searched, choices)),
    },
  })
  return choice ?? added
}
