// One inspection on its way: started, answered item by item, changed again later.
import { kindFrom, type Kind } from '../../src/common/words/kinds'
import { refuse, type Call } from '../http/operations'
import type { World } from '../world'
import { categoryOf, summary, type Archive } from './archives'
import { checkListOf } from './checkLists'
import { beginEdit } from './edits'
import { equipment } from './equipment'
import { newInspection, type CheckItem, type Inspection } from './inspections'
import type { Person } from './people'
import { dropHazards } from './transfers'

/** The inspection that a parameter names; an empty one names none. */
export function inspectionIn({ world, number }: Call, parameter = 'patrolTroubleshootId') {
  const id = number(parameter)
  const found = world.inspections.find((one) => one.id === id)
  if (!found) throw refuse('巡查记录不存在或已删除')
  return found
}

/** The archived object that `id` and `type` name; `type` counts in the numbering of the request. */
export function archiveIn(
  { world, number, text }: Call,
  numbering: 'plate' | 'commonPoint',
): Archive {
  const kind = kindFrom(numbering, text('type'))
  const archive = world.archives.find((one) => one.id === number('id') && one.kind === kind)
  if (!archive) throw refuse('巡查对象不存在或已删除')
  return archive
}

interface Start {
  kind: Kind
  /** The archived object; none for one that is described on the spot. */
  object?: number
  /** Used where no archive says it. */
  category?: number
  name: string
  address: string
}

export function startInspection(world: World, person: Person, start: Start): Inspection {
  const inspection = newInspection(world.newId, {
    position: '',
    unit: person.unit,
    ...start,
    ...archived(world, start),
    user: person.id,
  })
  // An inspector may have corrected the address.
  inspection.address = start.address || inspection.address
  world.inspections.push(inspection)
  return inspection
}

/** What the district knows of the object itself. */
function archived(world: World, { kind, object }: Start): Partial<Inspection> {
  if (!object) return {}
  if (kind === 'sssb') {
    const room = equipment(world).find(({ id }) => id === object)
    if (!room) throw refuse('设施设备不存在')
    const { unit, name, address, type: category } = room
    return { unit, name, address, category }
  }
  const archive = world.archives.find((one) => one.id === object && one.kind === kind)
  if (archive) return { ...summary(archive), category: categoryOf(archive).id }
  if (world.archives.some((one) => one.kind === kind)) throw refuse('巡查对象不存在或已删除')
  return {}
}

/**
 * The check items of an inspection. The list is drawn up when somebody first opens it: leaders and
 * the forms of points inspect without one. Opening it again later begins an edit.
 */
export function openItems(world: World, inspection: Inspection): CheckItem[] {
  const { kind, category, finished, items } = inspection
  if (finished) beginEdit(world, inspection)
  if (!items.length && kind)
    for (const { id: question, standard, text } of checkListOf(kind, category).questions)
      items.push({ id: world.newId(), question, standard, name: text })
  return items
}

export function findItem(world: World, id: number | undefined) {
  for (const inspection of world.inspections) {
    const item = inspection.items.find((one) => one.id === id)
    if (item) return { inspection, item }
  }
  throw refuse('检查项不存在或已删除')
}

/** Takes out the hazards of some items: no answer does that by itself. */
export const clearItems = (world: World, items: number[]) =>
  dropHazards(world, ({ item }) => item !== undefined && items.includes(item))

/** Only added items can be renamed and taken out; those of the district stay as they are. */
export const isOwn = ({ standard }: CheckItem) => standard === 2 || standard === 3
