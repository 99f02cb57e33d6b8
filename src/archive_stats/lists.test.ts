/*
 * Checks which of a residence's names a patrol carries, depending on the list it starts from.
 */
import { expect, test } from 'vitest'
import { rowsOf } from './lists'
import type { ArchiveRows } from './replies'

const residence = {
  id: 7,
  map: '',
  dizhi: '滨河路8号3-2',
  xq: '云栖苑',
  yt: '经营',
  dwMc: '云上私房菜',
  correspondingmenshi: '滨河路8号附3号',
} as ArchiveRows['zgf']
const plain = { ...residence, correspondingmenshi: '' }

// The unit list changes only mc, so s_type_mc stays 经营; an empty correspondingmenshi falls through
// to the next name.
test.each([
  ['figures', residence, '滨河路8号附3号', '云上私房菜'],
  ['figures', plain, '经营', '云上私房菜'],
  ['unit', residence, '经营', '滨河路8号附3号'],
  ['unit', plain, '经营', '云上私房菜'],
  [undefined, residence, '经营', '云栖苑'],
] as const)('a residence is patrolled from %s under its name', (from, row, s_type_mc, mc) => {
  expect(rowsOf('zgf', from).patrol!(row)).toMatchObject({ id: 7, b_type: 'zgf', s_type_mc, mc })
})
