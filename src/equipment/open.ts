// Ways to the equipment to inspect.
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import * as keys from './keys'

/** The equipment of the day; it works without a network. */
export function openEquipmentBoard() {
  keys.appTypeOfLaunch.set(user.appType)
  keys.boardOpenedFrom.set('/index')
  return open('/sbss')
}

/** The equipment of one kind in one residential community. */
export function openEquipmentKind(kind: {
  id: number | string
  dwid: number | string
  name: string
}) {
  keys.boardOpenedFrom.drop()
  return open('/sbsslist', kind)
}
