// One unit of the management structure, as a screen shows it.
import { ref, shallowRef } from 'vue'
import { ask } from '@/common/asking/ask'
import { readId } from '@/common/store'
import type { Unit, UnitDetail, UnitRecord } from './structure'

export const askUnit = ({ id: dwId }: Unit) =>
  ask<UnitDetail | null>('/managementStructure/unitDetail', {
    query: { dwId },
    ok: 0,
    latest: 'unit',
  })

export function useUnit() {
  const unit = shallowRef<Unit>()
  const record = shallowRef<UnitRecord>()
  /** The units to go on to. */
  const others = shallowRef<UnitDetail['dwList']>()
  const failed = ref(false)

  async function show(next: Unit) {
    unit.value = next
    record.value = others.value = undefined
    failed.value = false
    const reply = await askUnit(next)
    if (unit.value !== next) return
    record.value = reply?.rows?.dw ?? undefined
    others.value = reply?.rows?.dwList
    failed.value = !record.value
  }
  return { unit, record, others, failed, show }
}

/** The unit in the address of a screen. */
export const unitIn = (query: { id?: unknown; name?: unknown }): Unit => ({
  id: readId(String(query.id ?? '')),
  mc: String(query.name ?? ''),
})
