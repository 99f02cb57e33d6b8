// The campaign of a hundred days: what streets and departments did, counted from their records.
import { daysOf, periodAt } from '../../src/common/words/period'
import type { CampaignObject, CampaignRecords, CampaignUnit } from '../../src/data_map/replies'
import { ok0, type Call, type Operations } from '../http/operations'
import { expertServices } from '../patrol/experts'
import { countedActivity, countedPatrol } from '../publicity/counted'
import { dice } from '../town/dice'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { activityTypes } from '../world/activities'
import { archivesIn, summary } from '../world/archives'
import { oversees } from '../world/rights'
import type { Unit } from '../world/units'
import { isWithin, workIn, type Days } from './staff'

/**
 * The `!` relies on the name being among the activity types; if one is renamed there, reading `id`
 * throws as soon as this module loads.
 */
const typeNamed = (name: string) => activityTypes.find(({ mc }) => mc === name)!.id
const [atDoors, byMedia] = [typeNamed('入户安全宣传'), typeNamed('网络安全宣传')]

/** How far the enterprises are, and which slogans and boards hang there. */
function objects(world: World, unit: Unit) {
  return archivesIn(world.archives, 'zdqy', world.within(unit.id)).map((one) => {
    // `row` and `objectsOf` each build these anew, so a count agrees with the list behind it only
    // as long as the key and the order of the rolls are the same for both.
    const roll = dice(`campaign ${one.id}`)
    const scheme = roll.chance(0.8)
    // Each step needs the one before it, so the number of enterprises can only shrink from scheme
    // to approval to deployment.
    const approved = scheme && roll.chance(0.8)
    return {
      name: summary(one).name,
      unit,
      scheme,
      approved,
      deployed: approved && roll.chance(0.8),
      slogans: roll.whole(0, 3),
      /** For responsibility, control and rectification. */
      boards: [roll.chance(0.6), roll.chance(0.5), roll.chance(0.3)],
    }
  })
}

/**
 * Only the communities directly below the unit. The slogans are rolled by community, for the total
 * in `row` and for the list of type 7 alike.
 */
const communities = ({ units }: World, unit: Unit) =>
  units
    .filter(({ parent, dwlxid }) => parent === unit.id && dwlxid === 2)
    .map((one) => ({ one, slogans: dice(`slogans ${one.id}`).whole(1, 6) }))

/** What the people of a unit did in some days. */
function work(world: World, unit: Unit, days: Days) {
  // Covers the people of the unit and of all units within it. Expert services are credited by who
  // entered them, not by where the enterprises are.
  const near = world.within(unit.id)
  const staff = world.people.filter((one) => near.has(one.unit))
  return {
    ...workIn(world, staff, days),
    services: expertServices(world).filter(
      ({ user, time }) => staff.some(({ id }) => id === user) && isWithin(days, time),
    ),
  }
}

const sum = (counts: number[]) => counts.reduce((all, one) => all + one, 0)

function row({ world, user }: Call, unit: Unit, days: Days): CampaignUnit {
  const there = objects(world, unit)
  const { inspections, hazards, activities, services } = work(world, unit, days)
  // `notRectified` is the remainder of this count, so the two always add up to `hiddenDangers`.
  const rectified = hazards.filter(({ hazard }) => hazard!.rectified).length
  // `place` follows the order of `boards` in `objects`: 0 responsibility, 1 control, 2
  // rectification.
  const boards = (place: number) => there.filter((one) => one.boards[place]).length
  // `mobilizationAndDeployment` is 1 for units with an odd id. `recordsOf` uses the same test for
  // type 3, and the two have to change together, or a count would have no record behind it.
  return {
    unitId: unit.id,
    unitName: unit.jc,
    // Everybody sees the figures of all units, and the records of their own.
    hasAuthority: Number(oversees(world, user, unit.id) || world.within(unit.id).has(user.unit)),
    formulateScheme: 1,
    meetingApproval: 1,
    mobilizationAndDeployment: Number(unit.id % 2),
    enterpriseQuantity: there.length,
    formulateSchemeByEnterprise: there.filter(({ scheme }) => scheme).length,
    meetingApprovalByEnterprise: there.filter(({ approved }) => approved).length,
    mobilizationAndDeploymentByEnterprise: there.filter(({ deployed }) => deployed).length,
    doorPropaganda: activities.filter(({ types }) => types.includes(atDoors)).length,
    propagandaSloganByEnterprise: sum(there.map(({ slogans }) => slogans)),
    propagandaSloganByCommunity: sum(communities(world, unit).map(({ slogans }) => slogans)),
    mediaPropaganda: activities.filter(({ types }) => types.includes(byMedia)).length,
    regulatoryResponsibilityBoard: boards(0),
    riskControlBoard: boards(1),
    hiddenDangerRectificationBoard: boards(2),
    dispatchedPeople: sum(inspections.map(({ inspection }) => inspection.headCount)),
    checkPoint: inspections.length,
    hiddenDangers: hazards.length,
    rectified,
    notRectified: hazards.length - rectified,
    expertsDispatched: sum(services.map(({ experts }) => experts)),
    serviceEnterprises: sum(services.map(({ enterprises }) => enterprises)),
  }
}

const unitsOf = ({ world, number }: Call) => {
  // `unitType` matters only without a known `unitId`; a unit that is found is returned alone,
  // whatever its type.
  const kind = number('unitType') === 2 ? 1 : 100
  const one = world.unit(number('unitId'))
  return one ? [one] : world.units.filter(({ lev, dwlxid }) => lev === 1 && dwlxid === kind)
}

/** The scheme of a unit, its approval and the mobilisation, as the unit filed them. */
const steps = ['已制定百日行动工作方案。', '工作方案经会议审定通过。', '已召开动员部署会。']

function recordsOf(call: Call, type: number, days: Days): CampaignRecords {
  const { world } = call
  const units = unitsOf(call)
  const done = units.map((unit) => work(world, unit, days))
  // Types 1 to 3 are the steps, one record for each unit, with the text at `type - 1`. They do not
  // depend on the period.
  if (type <= 3)
    return {
      luoshi: units
        .filter((unit) => type < 3 || unit.id % 2)
        .map((unit) => ({
          addTime: '2021-04-28 10:00',
          userName: world.people.find((one) => one.unit === unit.id)?.name,
          content: steps[type - 1],
          imageList: [{ path: photoPath('shop', unit.id) }],
        })),
    }
  if (type === 17)
    return {
      luoshi: done
        .flatMap(({ services }) => services)
        .map(({ user, time, experts, enterprises }) => ({
          addTime: time,
          userName: world.nameOf(user),
          content: `出动专家${experts}人次，服务企业${enterprises}家。`,
        })),
    }
  // Type 5 lists the activities behind `doorPropaganda`, type 8 those behind `mediaPropaganda`.
  if (type === 5 || type === 8) {
    const wanted = type === 5 ? atDoors : byMedia
    return {
      guanlian: done
        .flatMap(({ activities }) => activities)
        .filter(({ types }) => types.includes(wanted))
        .map((one) => countedActivity(world, one)),
    }
  }
  // Up to 13 the records are inspections, above that hazards.
  const records = done.flatMap(({ inspections, hazards }) => (type <= 13 ? inspections : hazards))
  // 15 wants the rectified hazards and 16 the others; 14 skips this test and takes both.
  const isWanted = ({ rectified }: { rectified?: string }) => (type === 15) === !!rectified
  return {
    guanlian: records
      .filter(({ hazard }) => type < 15 || isWanted(hazard!))
      .map((record) => countedPatrol(world, record)),
  }
}

function objectsOf(call: Call, type: number): CampaignObject[] {
  const units = unitsOf(call)
  // The slogans of communities are the one list here that is not made of enterprises.
  if (type === 7)
    return units.flatMap((unit) =>
      communities(call.world, unit).map(({ one, slogans }) => ({
        communityName: one.jc,
        streetName: unit.jc,
        sloganQuantity: slogans,
      })),
    )
  // Type 4 keeps all enterprises, 6 those with at least one slogan, and 9 to 11 those with the
  // board at `type - 9`: 10 looks at `boards[1]`, the one for control.
  return units
    .flatMap((unit) => objects(call.world, unit))
    .filter(({ slogans, boards }) => (type === 6 ? slogans : type < 9 || boards[type - 9]))
    .map(({ name, unit, scheme, approved, deployed, slogans }) => ({
      enterpriseName: name,
      streetName: unit.jc,
      unitName: unit.jc,
      formulateScheme: Number(scheme),
      meetingApproval: Number(approved),
      mobilizationAndDeployment: Number(deployed),
      sloganQuantity: slogans,
    }))
}

const kinds = ['month', 'week', 'day'] as const

export default {
  'hundredDayAction/statistics'(call) {
    const { text } = call
    // The table is given its first and last day directly, whereas the list below works them out
    // from a kind of period and a time.
    const days = [text('startDate'), text('endDate')] as const
    return ok0<CampaignUnit[]>(unitsOf(call).map((unit) => row(call, unit, days)))
  },

  /** Behind a count: records, or for some counts enterprises and communities. */
  'hundredDayAction/list'(call) {
    const { number, text } = call
    const type = number('type') ?? 0
    // These counts describe a state and not work done, so `objectsOf` gets no days.
    if ([4, 6, 7, 9, 10, 11].includes(type))
      return ok0<{ list: CampaignObject[] }>({ list: objectsOf(call, type) })
    // `timeType` counts from 1; a missing or unknown one falls back to the month.
    const kind = kinds[(number('timeType') ?? 1) - 1] ?? 'month'
    // Completes a shortened time to a full date: "2021-05" becomes "2021-05-01" and "2021" becomes
    // "2021-01-01", while a full date stays as it is.
    const days = daysOf(periodAt(kind, text('time').padEnd(10, '-01')))
    return ok0<CampaignRecords>(recordsOf(call, type, days))
  },
} satisfies Operations
