// Ways to the dangerous houses and the converted rural housing, in figures.
import { areaWord } from '@/archives/keys'
import { open } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { heading } from '@/geohazard/keys'

/** Converted rural housing; a community sees its buildings at once. */
export function openHousingStats() {
  areaWord.set(kindAs('nzf', 'label'))
  heading.set(kindAs('nzf', 'archiveClass'))
  return open(user.rank === 3 ? '/nzf_2' : '/nzf')
}

/** Dangerous houses, by the level of the user's unit: 0 district, 1 street, 2 community. */
export function openDangerousHouses(level: number) {
  const route = (['/wf_info1', '/wf_info2', '/wf_info3'] as const)[level]
  if (!route) return notice('无查看权限')
  areaWord.set(kindAs('wf', 'label'))
  return open(route)
}
