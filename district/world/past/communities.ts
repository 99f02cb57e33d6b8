// Hazards that every community has handed over: one that it had followed itself went on to the next
// community, and of those that its leader sent to a department at once one is rectified by now.
import { summary } from '../archives'
import { day, daysAgo } from '../clock'
import type { Hazard, Transfer } from '../inspections'
import type { Past } from '../past'

export default function communities({ units, people, archives, transfers, newId, hand }: Past) {
  const staffOf = (wanted: number) =>
    people.filter(({ unit, canEdit }) => unit === wanted && canEdit)
  // Communities without editors or archives are left out, so the places below can rely on both.
  // Where no second editor leads, the first one also acts as leader.
  const places = units.flatMap(({ id: unit, dwlxid }) => {
    const [first, ...others] = staffOf(unit)
    const near = archives.filter((one) => summary(one).unit === unit)
    if (dwlxid !== 2 || !first || !near.length) return []
    return { unit, near, first: first.id, leader: (others.find(({ leads }) => leads) ?? first).id }
  })
  const department = units.find(({ jc }) => jc === '住建局')!.id

  // The sender's unit is read from the hazard at this moment, so a hazard may change units only
  // after it was sent. `more` overrides the usual date, deadline and state.
  function send(hazard: Hazard, user: number, unit: number, more: Partial<Transfer> = {}) {
    const from = { unit: hazard.unit, user }
    const sent = { from, to: { unit }, sent: daysAgo(1), deadline: day(6) }
    transfers.push({ id: newId(), hazard: hazard.id, ...sent, state: 'waiting', ...more })
  }

  for (const [place, { unit, near, first, leader }] of places.entries()) {
    const { roll, inspectArchive, find } = hand(`community ${unit}`)
    // The places form a ring: of three, the first sends to the second, the second to the third and
    // the third to the first. A single one would send to itself.
    const next = places[(place + 1) % places.length]!
    send(find(inspectArchive(near[0]!, first, 4), 100, 4), first, next.unit)

    const toDepartment = (days: number, rectified?: string) => {
      const inspection = inspectArchive(roll.one(near), leader, days)
      const hazard = find(inspection, 105, days, rectified)
      const deadline = day(7 - days)
      // `find` sets a deadline only for disposition 100, so 105 gets it here, and the transfer
      // shares it: `day(6)` for yesterday's hazard, `day(-2)` for the one of 9 days ago.
      Object.assign(hazard, { deadline, receivers: [{ unit: department }] })
      send(hazard, leader, department, { sent: inspection.finished!, deadline })
      return hazard
    }
    toDepartment(1)
    const settled = toDepartment(9, daysAgo(5, 15))
    // The department takes over only now, after `send` has noted the community as sender.
    settled.unit = department
    // The last transfer is the one that `toDepartment` has just pushed; nothing may be sent in
    // between.
    transfers.at(-1)!.state = 'received'
    // `find` signed the follow-up with the leader's number, but the check after the handover
    // belongs to the department.
    for (const one of settled.followUps) one.user = staffOf(department)[0]!.id
  }
}
