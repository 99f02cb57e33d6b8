// Ways to the equipment to inspect.
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import * as keys from './keys'

/** The equipment of the day; it works without a network. */
export function openEquipmentBoard() {
  keys.appTypeOfLaunch.set(user.appType)
  keys.boardOpenedFrom.set('/index')
  drop(keys.searchedEstate, keys.searchedType)
  return open('/sbss')
}

/** The same from a residential community, whose equipment a search there finds: 1 lifts, 2 the others. */
export function openEstateEquipment(estate: number | string, type: 1 | 2) {
  keys.appTypeOfLaunch.set(user.appType)
  keys.boardOpenedFrom.drop()
  keys.searchedEstate.set(estate)
  keys.searchedType.set(type)
  return open('/sbss')
}

/** The equipment of one kind in one residential community. */
export function openEquipmentKind(kind: {
  id: number | string
  dwid: number | string
  name: string
}) {
  drop(keys.boardOpenedFrom, keys.searchedEstate, keys.searchedType)
  return open('/sbsslist', kind)
}
