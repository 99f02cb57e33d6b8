// Whatever the day, everybody has hazards to see to, and figures of each month back to the beginning of
// last year. Streets, departments and their sections inspect too, and follow what they find themselves.
import { archivesNear } from '../archives'
import { day, daysAgo } from '../clock'
import type { Disposition, Past } from '../past'

export default function staff({ units, people, archives, hand }: Past) {
  const visits: [days: number, disposition: Disposition, rectified?: string][] = [
    [0, 100],
    [0, 101],
    [6, 102],
    [40, 100, daysAgo(33, 15)],
  ]
  const lastYear = `${new Date().getFullYear() - 1}`
  for (let days = 67; day(-days) >= lastYear; days += 27)
    visits.push([days, 100, daysAgo(days - 7, 15)])

  for (const place of units) {
    const { id: unit, lev } = place
    const staff = people.filter((person) => person.unit === unit && person.canEdit).reverse()
    if (![1, 2].includes(lev) || !staff.length) continue
    const { roll, inspectArchive, find } = hand(`staff ${unit}`)
    const near = archivesNear(place, units, archives)
    for (const [turn, [days, disposition, rectified]] of visits.entries()) {
      // Only one of them has been out today: the others have it still to do.
      const inspector = staff[days ? turn % staff.length : 0]!
      const inspection = inspectArchive(roll.one(near), inspector.id, days)
      Object.assign(inspection, { people: [], headCount: 1 })
      find(inspection, disposition, days, rectified).unit = unit
    }
  }
}
