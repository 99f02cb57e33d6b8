// Lets the user choose the value of one field of an archive form, or add one that the list lacks.
import { ref } from 'vue'
import { askText, choose, type Choice } from '@/common/choosing/sheets'
import type { ChoiceSource } from './definitions/choices'

/** An entry that the user types; the text stays until it is saved or given up. */
async function addEntry<Archive>(
  { add, hint }: ChoiceSource<Archive>,
  archive: Archive,
  searched: string,
): Promise<Choice | undefined> {
  const name = ref(searched)
  while (await askText(name, { title: '请输入', placeholder: hint, limit: 20, yes: '保存' })) {
    const entry = name.value && (await add!(name.value, archive))
    if (entry) return entry
  }
}

/** `present` is the id of the value, or its name where the record keeps no id. */
export async function chooseValue<Archive>(
  source: ChoiceSource<Archive>,
  archive: Archive,
  { present, areaOpen }: { present: unknown; areaOpen: boolean },
): Promise<Choice | undefined> {
  const choices = await source.list(archive, areaOpen)
  if (!choices) return
  let added: Promise<Choice | undefined> | undefined
  const choice = await choose({
    title: '请选择',
    choices,
    chosen: choices.find(({ id, name }) => id === present || name === present)?.id,
    more: source.add && {
      name: '新增',
      tap: (searched) => (added = addEntry(source, archive, searched)),
    },
  })
  return choice ?? added
}
