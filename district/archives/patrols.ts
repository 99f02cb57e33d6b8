// The patrols of an archived object, which each kind asks for under a path of its own.
import type { Operations } from '../http/operations'
import { selectNoweInfo } from '../patrol/objectRecords'

export default {
  'construction/selectNoweInfo': selectNoweInfo,
  'dilapidatedHouse/selectNoweInfo': selectNoweInfo,
  'enterprise/selectNoweInfo': selectNoweInfo,
  'farmingTurnNot/selectNoweInfo': selectNoweInfo,
  'nineStore/selectNoweInfo': selectNoweInfo,
  'zgfinfo/selectNoweInfo': selectNoweInfo,
} satisfies Operations
