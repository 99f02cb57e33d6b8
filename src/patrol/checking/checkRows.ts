// Finds the rows of a check list.
import * as common from '@/common/showing/pointTo'
import type { CheckItem } from '../keys'

/** The id of the element that shows an item. */
export const rowOf = ({ id }: Pick<CheckItem, 'id'>) => `check-${id}`

export const pointTo = (item: Pick<CheckItem, 'id'>) => common.pointTo(rowOf(item))

/** The next item without an answer. */
export const pointToOpen = (items: CheckItem[]) =>
  common.pointToNext(items.filter(({ isok }) => isok === '').map(rowOf))
