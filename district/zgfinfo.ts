// Archives of converted residences.
import type { Controller } from './http/controller'
import { selectNoweInfo } from './patrol/objectRecords'

export default {
  selectNoweInfo,
} satisfies Controller
