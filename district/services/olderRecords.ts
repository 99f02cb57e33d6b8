// Stands in for the backend before this one, which still tells some records.
import type { OlderReply } from '../../src/patrol/records/olderRecords'
import { bare, type Operations } from '../http/operations'
import { findFree, olderDetail } from '../world/freeRecords'

const nothing = { Result: '', jgmxtext: '', Data: [], Nowe_info_chuzhi: null }

export default {
  'POST form View/HomeHandler.ashx'({ world, text, number }) {
    const record = text('Type') === 'GetNowe_infoItemByID' && findFree(world, number('id'))
    return bare<OlderReply>(record ? olderDetail(world, record) : nothing)
  },
} satisfies Operations
