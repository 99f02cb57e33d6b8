// The checks that gas stations make of themselves. On some days nobody had the time.
import { landmarks } from '../../town/index'
import { selfCheckItems } from '../checkLists'
import { daysAgo } from '../clock'
import { noEvidence } from '../evidence'
import type { Inspection } from '../inspections'
import type { Past } from '../past'
import { stationType } from '../selfChecks'

export default function stations({ units, people, newId, hand }: Past) {
  for (const unit of units) {
    const keeper = people.find((person) => person.unit === unit.id && person.canEdit)
    // A unit counts as a gas station if its `jc` is exactly the name of a landmark; the others are
    // passed over.
    const station = landmarks().find(({ name }) => name === unit.jc)
    if (!keeper || !station) continue
    const { roll, photo, inspect, find } = hand(`station ${unit.id}`)
    const { name, address, lng, lat } = station
    const place = { name, address, position: `${lng},${lat}`, unit: unit.id }

    // No kind is given, so `inspect` leaves the items empty, and the sort keeps companions out.
    const check = (days: number, selfCheck: Inspection['selfCheck']) =>
      inspect(place, keeper.id, days, { sort: 'station', tasks: [], shared: false, selfCheck })

    function allWell(days: number, selfCheck: Inspection['selfCheck']) {
      const picture = roll.one(['pumps', 'pumps', 'extinguisher'])
      check(days, selfCheck).summary = { ...noEvidence(), id: newId(), photos: [photo(picture)] }
    }

    /** Whoever reports hazards says something about every item. */
    function hazards(days: number, selfCheck: 1 | 2 | 3, rectified?: string) {
      // The items are put in after the inspection was listed, but before `find` looks for them.
      const inspection = check(days, selfCheck)
      inspection.items = selfCheckItems(stationType(unit), selfCheck).map((question) => ({
        id: newId(),
        question: question.id,
        standard: question.standard,
        name: question.text,
        answer: 0,
      }))
      // One call for each item. `find` turns the item that it takes to 1, so the next call moves
      // on to another.
      inspection.items.forEach(() => {
        const hazard = find(inspection, 100, days, rectified)
        // Keeps the finding and rewords the rest: "灭火器压力不足，已要求负责人限期整改。" becomes "灭火器压力不足，已安排处理。"
        hazard.text = hazard.text.replace(/，.*/, '，已安排处理。')
      })
    }

    // Runs from the oldest day to today, so numbers rise with time. Day 16 brings hazards settled
    // a day later. Today has no check of sort 1 yet, only hazards of sort 2 that are still open.
    for (let days = 40; days >= 0; days--) {
      if (days === 16) hazards(days, 1, daysAgo(15, 15, 20))
      else if (days && !roll.chance(0.15)) allWell(days, 1)
      if (days === 30) allWell(days, 3)
      // Today has to be asked for first, since 0 is a multiple of 7 as well. The other multiples,
      // 35 down to 7, pass without hazards.
      if (days === 0) hazards(days, 2)
      else if (days % 7 === 0) allWell(days, 2)
    }
    // Of these only the list is left: more of them than fit on a page.
    for (let days = 41; days <= 160; days++) if (!roll.chance(0.15)) allWell(days, 1)
  }
}
