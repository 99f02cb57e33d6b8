// The checks of a district leader: one in every community.
import { summary } from '../archives'
import { noEvidence } from '../evidence'
import type { CheckItem } from '../inspections'
import type { Past } from '../past'
import { district } from '../units'

export default function leaders({ units, people, archives, newId, hand }: Past) {
  // The district must have somebody who leads, or the first check fails.
  const leader = people.find(({ unit, leads }) => unit === district && leads)!
  for (const { id, dwlxid } of units) {
    const archive = archives.find((one) => summary(one).unit === id)
    if (dwlxid !== 2 || !archive) continue
    const { inspect, find } = hand(`leader ${id}`)
    // One general item instead of the check list. Standard 0 and answer 0 make it the one that
    // `find` picks and turns to 1.
    const items: CheckItem[] = [{ id: newId(), standard: 0, name: '检查情况', answer: 0 }]
    const requirement = { ...noEvidence(), text: '请社区举一反三，一周内完成同类场所排查。' }
    const { id: object, kind } = archive
    const check = { sort: 'leader', object, kind, items, requirement } as const
    // Made 3 days ago, the hazard is due in 4. `inspect` is called directly, so nobody signs.
    find(inspect(summary(archive), leader.id, 3, check), 100, 3)
  }
}
