// An inspection that was begun and never ended. The form of a new patrol works on it, by its number.
import { categoryOf, summary } from '../archives'
import { newInspection } from '../inspections'
import type { Past } from '../past'

export default function unfinished({ archives, people, inspections }: Past) {
  const archive = archives.find(({ kind }) => kind === 'jxmd')!
  const { id: object, kind } = archive
  const { id: category } = categoryOf(archive)
  const at = summary(archive)
  const user = people.find(({ unit }) => unit === at.unit)!.id
  inspections.push(newInspection(() => 24049, { ...at, object, kind, category, user }))
}
