// The work list of an inspection: what of it still needs its photos, and its end. The inspections of a unit.
import type { InspectionOfUnit, WorkRow } from '../../src/patrol/records/replies'
import type { ColleaguesByLevel } from '../../src/patrol/starting/replies'
import { ok, ok0, refuse, type Operations } from '../http/operations'
import { endInspection, settleAll } from '../world/ending'
import { hazardCategories, hazardsOf } from '../world/hazards'
import { inspectionIn, openItems } from '../world/patrol'
import { objectRow, patrolRecords } from '../world/records'
import { colleagues } from './start'

export default {
  /** Whom the user can take along, in three lists. */
  'Xx/selectPersonnelLevel'(call) {
    const { diStriCtLevel, dePartMent = [], street = [], community } = colleagues(call, call.user)
    return ok0<ColleaguesByLevel>({
      quji: diStriCtLevel,
      jiedao: [...dePartMent, ...street],
      shequ: community,
    })
  },

  /** The patrol as a whole, and each hazard found on it: `isNo` 1 is still without its photos. */
  'partroInspection/selectDangerIsNo'(call) {
    const { world } = call
    const inspection = inspectionIn(call, 'patrolId')
    const items = openItems(world, inspection)
    const whole = '巡查'
    if (!items.some(({ name }) => name === whole))
      items.unshift({ id: world.newId(), standard: 0, name: whole, answer: 0 })
    const recorded = hazardsOf(world, inspection).map(({ item }) => item)
    return ok<WorkRow[]>(
      items
        .filter(({ name, answer }) => name === whole || answer === 1)
        .map(({ id, name }) => ({ id, name, isNo: Number(!recorded.includes(id)) })),
    )
  },

  /** Ends it from there, and answers the unit in which it lies. */
  'partroInspection/finish'(call) {
    const inspection = inspectionIn(call, 'patrolTroubleshoot')
    const open = inspection.items.find(({ answer }) => answer === undefined)
    if (open) return refuse(`请填写检查项：${open.name}`)
    settleAll(call.world, inspection)
    endInspection(call.world, inspection)
    return ok<number>(inspection.unit)
  },

  /** Newest last. */
  'POST SearchScreen/selectSearchScreenByUnitsId'(call) {
    const { world, number } = call
    const inUnit = patrolRecords(world, ({ unit, free }) => unit === number('unitsId') && !free)
    return ok0<InspectionOfUnit[]>(
      inUnit
        .map((record) => {
          const category = record.hazard?.category
          const { patrolTroubleshootId, broadHeadingName, unitsName, ptPerson, niAddtime } =
            objectRow(world, record)
          const phcName = hazardCategories.find(({ code }) => code === category)?.value ?? ''
          return {
            patrolTroubleshootId,
            broadHeadingName,
            unitsName,
            phcName,
            ptPerson,
            niAddtime,
          }
        })
        .reverse(),
    )
  },
} satisfies Operations
