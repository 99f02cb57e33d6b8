// Ways to publicity records.
import { period } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { withinPatrols } from '@/data_map/keys'

/** The types of activity, to choose one for a new record. */
export function openPublicity() {
  period.drop()
  withinPatrols.set(2)
  return open('/xcbs_index')
}
