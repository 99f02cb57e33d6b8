// The checks that gas stations make of themselves.
import { landmarks } from '../../town/index'
import type { Past } from '../past'

export default function stations({ units, people, hand }: Past) {
  for (const { id: unit, jc } of units) {
    const keeper = people.find((person) => person.unit === unit && person.canEdit)
    const station = landmarks().find(({ name }) => name === jc)
    if (!keeper || !station) continue
    const { inspect, find } = hand(`station ${unit}`)
    const { name, address, lng, lat } = station
    const place = { name, address, position: `${lng},${lat}`, unit }
    const check = { sort: 'station', kind: 'zdqy', category: 2 } as const
    find(inspect(place, keeper.id, 1, check), 100, 1)
    find(inspect(place, keeper.id, 0, check), 101, 0)
  }
}
