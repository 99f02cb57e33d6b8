// What opens the figures of residential communities and single buildings.
import { launch } from '@/common/store'

/** "Y": only the single building that the user belongs to. */
export const ownBuilding = launch.text<'Y'>('xq_or_dtl')
