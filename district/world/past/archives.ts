// Patrols of archived objects, some of them with hazards.
import { summary } from '../archives'
import { daysAgo } from '../clock'
import type { Past } from '../past'

export default function archives({ archives, people, hand }: Past) {
  for (const archive of archives) {
    // Seeded by the archive, so its visits do not depend on how many others there are.
    const { roll, inspectArchive, close, find } = hand(archive.id)
    const { unit: place } = summary(archive)
    const inspectors = people.filter(({ unit, canEdit }) => unit === place && canEdit)
    // Repeated entries are weights: two in five get no visit, two get one, one gets two. Without
    // inspectors there is none.
    for (let visits = roll.one([0, 0, 1, 1, 2]); inspectors.length && visits > 0; visits--) {
      const days = roll.chance(0.5) ? roll.whole(1, 30) : roll.whole(31, 150)
      const inspection = inspectArchive(archive, roll.one(inspectors).id, days)
      const hazards = roll.one([0, 0, 0, 1, 1, 2])
      for (let number = 0; number < hazards; number++) {
        // Settled at 15:00 five days after the visit: one 20 days ago is settled 15 days ago.
        // Visits of the last week stay open, except where 101 is rolled.
        const settled = days > 7 && roll.chance(0.8) ? daysAgo(days - 5, 15) : undefined
        find(inspection, roll.one([100, 100, 101, 102]), days, settled)
      }
      if (!hazards) close(inspection, archive)
      else if (archive.kind === 'zgf') inspection.situation = roll.whole(1, 3)
    }
  }
}
