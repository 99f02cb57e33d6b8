// The way to the patrol hub.
import { does } from '@/common/customs'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { dravikPatrols, patrolPeriod, withinPatrols } from '@/data_map/keys'
import { openEquipmentBoard } from '@/equipment/open'

/** The patrol hub; in the edition that inspects equipment, estates get the board of the day instead. */
export function openPatrols() {
  const inspectsEquipment = does('inspectsEquipment')
  if (inspectsEquipment && user.unit?.lev === 3) return openEquipmentBoard()
  dravikPatrols.set(inspectsEquipment ? 'Y' : undefined)
  patrolPeriod.drop()
  withinPatrols.set(2)
  return open('/xcpc_type_list')
}
