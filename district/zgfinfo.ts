// Archives of converted residences.
import type { Controller } from './http/controller'
import { objectsNearby } from './patrol/nearby'
import { selectNoweInfo } from './patrol/objectRecords'

/**
 * `objectsNearby` runs once, on import; what it returns for 'zgf' answers the requests.
 */
export default {
  selectZgfByMap: objectsNearby('zgf'),

  selectNoweInfo,
} satisfies Controller
