// The row of a page that tells whether somebody has measured where the record lies, and shows it on a map.
import { IconMapPin } from '@tabler/icons-vue'
import type { FieldRow } from '@/common/showing/FieldRows.vue'

/** `way` leads to the map; there is none where nothing was measured. */
export const measuredRow = (way: (() => unknown) | undefined): Partial<FieldRow> => ({
  value: way ? '已定位' : '未定位',
  tap: way,
  icon: IconMapPin,
  action: '查看地图',
})
