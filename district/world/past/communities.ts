// An open hazard in every community, which it has handed on to the next one.
import { summary } from '../archives'
import { day, daysAgo } from '../clock'
import type { Past } from '../past'

export default function communities({ units, people, archives, transfers, newId, hand }: Past) {
  const handedOn = units
    .filter(({ dwlxid }) => dwlxid === 2)
    .flatMap(({ id }) => {
      const staff = people.find(({ unit, canEdit }) => unit === id && canEdit)
      const archive = archives.find((one) => summary(one).unit === id)
      if (!staff || !archive) return []
      const { inspectArchive, find } = hand(`community ${id}`)
      return { hazard: find(inspectArchive(archive, staff.id, 4), 100, 4), user: staff.id }
    })
  for (const [place, { hazard, user }] of handedOn.entries())
    transfers.push({
      id: newId(),
      hazard: hazard.id,
      from: { unit: hazard.unit, user },
      to: { unit: handedOn[(place + 1) % handedOn.length]!.hazard.unit },
      sent: daysAgo(1),
      deadline: day(6),
      state: 'waiting',
    })
}
