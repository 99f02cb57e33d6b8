// Publicity records: written, shown, changed, deleted.
import type {
  ActivityType,
  CreatedActivity,
  PublicityRecord,
  PublicityRights,
  PublicityRows,
} from '../../src/publicity/replies'
import { ok, paged, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { activities, activityTypes, newActivity, savedActivities } from '../world/activities'
import type { Activity } from '../world/activities'
import { daysAgo, stamp } from '../world/clock'
import { evidenceFields, readEvidence } from '../world/evidence'
import { drop } from '../world/lists'
import type { Person } from '../world/people'
import { taskNames } from '../world/records'
import { mayChange, workArea } from '../world/rights'
import { readPeople, readTasks } from '../world/tokens'

/**
 * Handlers call this first and go on without a check, since an unknown id throws a refusal that
 * the server sends as the reply.
 */
function activityIn({ world, number }: Call): Activity {
  const found = activities(world).find(({ id }) => id === number('patrolTroubleshootId'))
  if (!found) throw refuse('宣传记录不存在或已删除')
  return found
}

/**
 * A record stores only its writer, so its unit is wherever that person belongs now. The writer
 * must still be among the people, or this throws.
 */
const unitOf = ({ people }: World, { user }: Activity) => people.find(({ id }) => id === user)!.unit
const mayWrite = (world: World, person: Person, activity: Activity) =>
  mayChange(world, person, { user: activity.user, unit: unitOf(world, activity) })

/**
 * Fills a record from the form, for the first save and for later changes alike. Callers must have
 * checked the right to write, because nothing here does.
 */
function write(call: Call, activity: Activity) {
  const { number, numbers, text } = call
  // A recording that was taken out leaves this length behind.
  const before = text('contractime') === '0"' ? undefined : activity
  // The values are all read before any is assigned, so a reader that throws leaves the record as
  // it was. The time is set only if there is none yet: the first save dates the record, and later
  // changes keep that date. A missing number of participants counts as 1.
  Object.assign(activity, readEvidence(call, before), {
    types: numbers('deployId'),
    theme: text('theme'),
    audience: text('audience'),
    people: readPeople(text('userInfoVos')),
    headCount: number('number') ?? 1,
    tasks: readTasks(text('task')),
    flood: number('isFx') === 1,
    experts: number('expertServices') ?? 0,
    time: activity.time ?? stamp(),
  })
}

/**
 * Only the first type is shown, even if a record has several. The title skips an empty half
 * together with the colon: theme 防火 with text 演练 gives 防火：演练, and without a text just 防火. A record
 * without a time has no TIME either.
 */
export const activityRow = (world: World, { id, types, theme, text, user, time }: Activity) => ({
  id,
  type: activityTypes.find((type) => type.id === types[0])?.mc ?? '',
  cid: types[0],
  title: [theme, text].filter(Boolean).join('：'),
  name: world.nameOf(user),
  TIME: time?.slice(0, 10),
})

/** The backend before this one still keeps the oldest: these have no number here. */
export const listedActivity = (world: World, activity: Activity) => ({
  ...activityRow(world, activity),
  ...(activity.time! < daysAgo(600) && { id: null, noweId: activity.id }),
})

export default {
  'partroInspection/deploymentType': () => ok<ActivityType[]>(activityTypes),

  /** Makes an empty record, which a form then fills. */
  'POST partroInspection/deloymentSave'({ world, editor }) {
    const activity = newActivity(world.newId(), editor.id)
    activities(world).push(activity)
    // The client needs this id for the form that follows, which sends it back as
    // patrolTroubleshootId.
    return ok<CreatedActivity>({ patrolTroubleshootId: activity.id })
  },
  'POST form partroInspection/deloymentSave'(call) {
    const { world, editor } = call
    const activity = activityIn(call)
    // The right is checked before the title, so someone without it learns nothing about the input
    // and changes nothing.
    if (!mayWrite(world, editor, activity)) return refuse('没有编辑权限')
    if (!call.text('title')) return refuse('请输入内容')
    write(call, activity)
    return ok()
  },

  'POST form partroInspection/deloymentupdate'(call) {
    const activity = activityIn(call)
    if (!mayWrite(call.world, call.editor, activity)) return refuse('没有编辑权限')
    write(call, activity)
    return ok()
  },

  'partroInspection/deploymentDec'(call) {
    const { world } = call
    const activity = activityIn(call)
    const unit = world.unit(unitOf(world, activity))!
    // Several names differ between the stored record and the reply: a person's unit goes out as
    // levelId and team as lev. Types [3, 5] become the text 3,5, and flood becomes 1 or 0, the
    // form in which write reads it back as isFx.
    return ok<PublicityRecord>({
      mc: unit.jc,
      unitsId: unit.id,
      username: world.nameOf(activity.user),
      time: activity.time,
      theme: activity.theme,
      audience: activity.audience,
      participantNumber: activity.headCount,
      person: activity.people.map(({ unit: levelId, level, name, team: lev, user: userId }) => ({
        levelId,
        level,
        name,
        lev,
        userId,
      })),
      taskName: taskNames(world, activity),
      isFx: Number(activity.flood),
      expertServices: activity.experts,
      jgconfigId: activity.types.join(),
      NoweInfo: [{ ...evidenceFields(activity), id: activity.id, ptInfoId: activity.id }],
    })
  },

  'partroInspection/selectpower'(call) {
    const { world, user } = call
    // Changing and deleting hang on one rule, the same mayWrite that the handlers apply, so both
    // powers are 1 or both are 0.
    const right = Number(mayWrite(world, user, activityIn(call)))
    return ok<PublicityRights>({ powerDelete: right, powerUpdate: right })
  },

  'POST partroInspection/deleteXcbsById'(call) {
    const { world, editor } = call
    const activity = activityIn(call)
    if (!mayWrite(world, editor, activity)) return refuse('没有删除权限')
    // Compares the object itself, which activityIn has just found in this same list.
    drop(activities(world), (one) => one === activity)
    return ok()
  },

  /** Those of the user's area. */
  'partroInspection/deploymentList'({ world, user, number }) {
    const near = world.within(workArea(world, user).id)
    // A record belongs to the area through its writer's present unit. Only the rows of the
    // requested page pass through listedActivity, where those older than 600 days get a null id
    // and carry their own as noweId.
    const found = savedActivities(world).filter((one) => near.has(unitOf(world, one)))
    const [rows, total] = paged(found, number('page'), number('num'))
    return ok<PublicityRows>({ list: rows.map((one) => listedActivity(world, one)), total })
  },
} satisfies Operations
