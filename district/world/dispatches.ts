// Inspections that the district sends to a unit: who chooses the unit, and what that said.
import { refuse } from '../http/operations'
import type { World } from '../world'
import type { Dispatch } from './messages'
import type { Person } from './people'
import { recordDetail } from './records'
import { district } from './units'

export const dispatches = (person: Person) => person.unit === district

export function dispatchIn({ dispatches }: World, id: number | undefined) {
  const found = dispatches.find((one) => one.id === id)
  if (!found) throw refuse('该工作已不存在')
  return found
}

export function inspectionOf({ inspections }: World, { inspection }: Dispatch) {
  const found = inspections.find(({ id }) => id === inspection)
  if (!found) throw refuse('巡查记录不存在或已删除')
  return found
}

/** 0 open, 1 settled, 2 refused: the district settles it by choosing, the unit by its answer. */
export function stateFor(world: World, person: Person, { assigned, answer }: Dispatch) {
  if (answer === 'refused') return 2
  return Number(dispatches(person) ? !!assigned : !!answer)
}

export function dispatchDetail(world: World, person: Person, dispatch: Dispatch) {
  const [xfdw, jsdw, fpdw] = [...dispatch.offered, dispatch.assigned].map((id) => {
    const unit = world.unit(id)
    return unit && { id: unit.id, jc: unit.jc }
  })
  return {
    ...recordDetail(world, person, inspectionOf(world, dispatch)),
    status: stateFor(world, person, dispatch),
    sfjs: dispatch.answer === 'refused' ? 2 : 0,
    xfdw,
    jsdw,
    fpdw,
  }
}
