// Ways to the equipment to inspect: the board of the day, the lists, and the card and check of one entry.
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import type { ScreenPath } from '@/frame/routes'
import { recordsClimate } from '@/patrol/keys'
import { startPatrol } from '@/patrol/open/checkList'
import { openRecord } from '@/patrol/open/records'
import { equipmentInspection } from '@/patrol/records/keys'
import * as keys from './keys'
import type { EquipmentEntry, EquipmentRecord } from './replies'

/** The equipment of the day; it works without a network. */
export function openEquipmentBoard() {
  keys.appTypeOfLaunch.set(user.appType)
  keys.boardOpenedFrom.set('/index')
  drop(keys.searchedEstate, keys.searchedType)
  return open('/sbss')
}

/** The equipment of the day of one residential community: 1 its lifts, 2 the others. */
export function openEstateEquipment(estate: number | string, type: 1 | 2) {
  keys.appTypeOfLaunch.set(user.appType)
  keys.boardOpenedFrom.drop()
  keys.searchedEstate.set(estate)
  keys.searchedType.set(type)
  // The first of the others is on display then.
  keys.shownType.set(type)
  return open('/sbss')
}

/** The board with one type of equipment, some of which was planned for today. */
export function openPlannedDay(type: number) {
  keys.recordsOffset.drop()
  keys.shownType.set(type)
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

/** The search by type, area and building, which plans the day. */
export function openEquipmentSearch() {
  keys.search.drop()
  return open('/sbss_search')
}

/** The search by name in one unit. */
export function openNameSearch(unit: number | string) {
  keys.searchedEstate.set(unit)
  return open('/sbsscx')
}

// --- One entry ---

function choose(entry: EquipmentEntry) {
  recordsClimate.set(Number([3, 5].includes(entry.typeId)))
  keys.openEntry.set(keys.entryId(entry))
}

/** Its archive card. */
export function openEquipmentCard(entry: EquipmentEntry) {
  choose(entry)
  return open('/sbss_see')
}

/** At these the devices are read; everything else is patrolled by a check list. */
const forms: Record<number, ScreenPath> = { 2: '/sbss_zysb', 4: '/sbss_fdj' }

/** Its inspection. */
export function inspectEquipment(entry: EquipmentEntry) {
  choose(entry)
  const { typeId: s_type, typeName: s_type_mc, serialNumber: mc, address } = entry
  const form = forms[s_type]
  if (!form) {
    const object = {
      id: keys.entryId(entry),
      b_type: 'sssb',
      s_type,
      s_type_mc,
      mc,
      address,
    } as const
    return startPatrol(object, { road: 'archive', row: entry })
  }
  keys.readingMode.set(1)
  return open(form)
}

/** One of its patrol records. */
export function openEquipmentRecord(record: EquipmentRecord) {
  const { patrolTroubleshootId: inspection, patrolTroubleshootInfoId: item, types } = record
  keys.recordItem.set(item)
  keys.recordHeading.set(record.broadHeadingName)
  const view = ({ 2: '/sbss_zysbckxq', 4: '/sbss_fdjckxq' } as const)[types]
  if (!view) return openRecord({ inspection, item }, { equipment: true })
  equipmentInspection.set(inspection)
  keys.readingMode.set(2)
  return open(view)
}
