// Ways to the self-checks of gas stations.
import { open } from '@/common/moving/navigation'

/** One self-check, by the record and its inspection; the news only show it. */
export const openSelfCheck = (record: number | string, inspection: number | string) =>
  open('/jyz_ryz_listdetail', { id: record, ids: inspection, canEdit: 'false' })
