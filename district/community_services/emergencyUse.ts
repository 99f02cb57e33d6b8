// Requests to use the maintenance fund in an emergency: raised by a community, then led through their steps.
import type {
  EmergencySubmission,
  StepSubmission,
} from '../../src/community_services/emergencyForm'
import type {
  EmergencyFile,
  EmergencyRequest,
  EmergencyRows,
  EmergencyStep,
  StepRecord,
} from '../../src/community_services/emergencyUse'
import { ok0, refuse, type Call, type Operations } from '../http/operations'
import type { Person, World } from '../world'
import { stamp } from '../world/clock'
import {
  decision,
  emergenciesOf,
  newEmergency,
  type Emergency,
  type EmergencyRecord,
} from '../world/emergencies'
import { family } from '../world/family'
import { mayEdit } from '../world/rights'
import { keepFile } from '../world/uploads'

/** Files that were uploaded and that no record names yet. */
const uploads = family(() => new Map<string, EmergencyFile>())

/**
 * Steps are taken in their order, so the open one is the first without a record. An ended request
 * has none, even if later steps are still empty.
 */
const openStep = ({ steps, ended }: Emergency) =>
  ended ? undefined : steps.find(({ record }) => !record)

/**
 * `ended` must be asked first: an ended request has no open step either and would otherwise be
 * shown as completed.
 */
const statusOf = (emergency: Emergency) =>
  emergency.ended ? '已终止' : openStep(emergency) ? '处理中' : '已完结'

/** The estate that asks; a community may do so itself. */
const estateOf = (world: World, { unit }: Emergency) => world.estates.find(({ id }) => id === unit)

function concerns(world: World, { unit }: Person, emergency: Emergency) {
  const near = world.within(unit)
  // A request belongs to a person if the unit that raised it lies in their area, or if that unit
  // is an estate whose community does. The 0 stands in when there is no such estate.
  return near.has(emergency.unit) || near.has(estateOf(world, emergency)?.community ?? 0)
}

const signature = (world: World, { user, time }: EmergencyRecord) => {
  const person = world.people.find(({ id }) => id === user)
  // An author who is no longer among the people leaves the name of the unit empty.
  const createUnitName = (person && world.unitOf(person).mc) ?? ''
  return { createUnitName, createUserName: world.nameOf(user), createTime: time }
}

/**
 * `createUnitName` comes after the spread on purpose: it replaces the author's unit with the
 * estate that asks, or with the raising unit if that is no estate.
 */
const rowOf = (world: World, emergency: Emergency) => ({
  id: emergency.id,
  content: emergency.content,
  ...signature(world, emergency),
  createUnitName: estateOf(world, emergency)?.name ?? world.unit(emergency.unit)?.mc ?? '',
  statusName: statusOf(emergency),
})

function stepsFor(person: Person, emergency: Emergency): EmergencyStep[] {
  // For an editor, three steps of which only the first has a record give `status` 1, 0, 0, with
  // `canEdit` true for the first and `canInsert` 1 for the second. The third has to wait.
  const open = openStep(emergency)
  return emergency.steps.map((step) => ({
    id: step.id,
    processName: step.name,
    status: step.record ? 1 : 0,
    createTime: step.record?.time,
    canEdit: !!step.record && mayEdit(person),
    canInsert: Number(step === open && mayEdit(person)),
  }))
}

function stepNumbered(world: World, id: number | undefined) {
  // Only the id of the step is sent, so all requests are searched and the first match wins; step
  // ids must not repeat between requests.
  for (const emergency of emergenciesOf(world)) {
    const step = emergency.steps.find((one) => one.id === id)
    if (step) return { emergency, step }
  }
  throw refuse('环节不存在')
}

/** Files go by their numbers, those of the record and those that were uploaded for it. */
function filesNamed(
  world: World,
  named: EmergencySubmission['fileList'] | undefined,
  before: EmergencyFile[] = [],
): EmergencyFile[] {
  // The record's earlier files come along because an edit names them again by number. Those that
  // are not named are dropped, and without a list all of them are.
  const known = [...before, ...uploads(world).values()]
  return (named ?? []).map(({ id, remark }) => {
    // Compared as text, since an id may arrive as a number or a string.
    const file = known.find((one) => String(one.id) === String(id))
    if (!file) throw refuse('附件不存在，请重新上传')
    // A copy, so a new remark does not alter the stored file. An empty remark replaces the old
    // one; only a missing one keeps it.
    return { ...file, remark: remark ?? file.remark }
  })
}

/** What a step's form has sent. */
function readStep(call: Call) {
  const { world, text, files } = call
  const sent = JSON.parse(text('params') || '{}') as Partial<StepSubmission>
  // Without `params` the id becomes NaN, which matches no step and is refused.
  const { emergency, step } = stepNumbered(world, Number(sent.id))
  const user = world.people.find(({ id }) => id === Number(sent.createUserId))
  // This comes before `keepFile` below, so a recording from somebody without the right is not
  // kept.
  if (!user || !mayEdit(user) || !concerns(world, user, emergency)) throw refuse('没有操作权限')
  const earlier = step.record
  const remark = sent.voiceDuration === undefined ? undefined : `${sent.voiceDuration}`
  // A new recording replaces the old one. A duration without a file means that the earlier
  // recording stays, and with neither the record has no voice.
  const spoken = files.length
    ? { id: world.newId(), path: keepFile(call, 'audio', 'file'), remark }
    : remark && earlier?.voice
  // Whoever wrote the first record stays its author, with its time, however often it is written
  // again.
  const record: EmergencyRecord = {
    user: earlier?.user ?? user.id,
    time: earlier?.time ?? stamp(),
    content: sent.content ?? '',
    files: filesNamed(world, sent.fileList, earlier?.files),
    voice: spoken || undefined,
  }
  return { emergency, step, user, record, type: sent.type }
}

export default {
  /** Each of its three parameters may be empty, but none may be missing. */
  'emergencyUse/list/{userId}'({ world, user, text, fields }) {
    // Looks for the name rather than the value, so an empty parameter passes.
    const missing = ['keyword', 'startDate', 'endDate'].find((name) => !(name in fields))
    if (missing) return refuse(`缺少参数：${missing}`)
    // Dates are compared as text: an empty start comes before every date, and '9999' after those
    // of our time, so either end may stay open.
    const [first, last] = [text('startDate'), text('endDate') || '9999']
    const found = emergenciesOf(world)
      .filter((one) => concerns(world, user, one) && one.content.includes(text('keyword')))
      .filter(({ time }) => time.slice(0, 10) >= first && time.slice(0, 10) <= last)
      .sort((one, other) => other.time.localeCompare(one.time))
    return ok0<EmergencyRows>({ list: found.map((one) => rowOf(world, one)) })
  },

  'emergencyUse/get/{id}/{userId}'({ world, user, number }) {
    const found = emergenciesOf(world).find(({ id }) => id === number('id'))
    // A request outside the person's area gets the same answer as one that does not exist.
    if (!found || !concerns(world, user, found)) return refuse('申请不存在')
    return ok0<EmergencyRequest>({
      ...rowOf(world, found),
      createUserName: world.nameOf(found.user),
      address: found.address,
      fileList: found.files,
      emergencyUseRecordList: stepsFor(user, found),
    })
  },

  'emergencyUse/getRecord/{id}'({ world, number }) {
    const { record } = stepNumbered(world, number('id')).step
    // A step that nobody has dealt with is no error; its record is simply empty.
    if (!record) return ok0<StepRecord>({})
    const { content, files: fileList, voice } = record
    return ok0<StepRecord>({ ...signature(world, record), content, fileList, voice })
  },

  'POST form emergencyUse/uploadFile/{userId}'(call) {
    const { world, files } = call
    const sort = files[0]?.type.startsWith('video/') ? 'video' : 'image'
    const file = { id: world.newId(), path: keepFile(call, sort) }
    // Kept until a form names it: `filesNamed` goes through the values and looks for the id, not
    // for this key.
    uploads(world).set(file.path, file)
    return ok0<EmergencyFile[]>([file])
  },

  /** A step has one record: a second one takes its place, and decides anew whether the request goes on. */
  'POST form emergencyUse/addEmergencyUseRecord'(call) {
    const { emergency, step, record, type } = readStep(call)
    // A first record is accepted only for the open step, which keeps the steps in order. A step
    // that has one may be written again at any time.
    if (!step.record && step !== openStep(emergency)) return refuse('该环节还没有开始')
    step.record = record
    // Only the deciding step can end a request, with type 2. Writing it again with another type
    // reopens the request at its first step without a record.
    if (step.name === decision) emergency.ended = type === 2
    return ok0()
  },

  /** Changes a record, never the course of its request. */
  'POST form emergencyUse/editEmergencyUseRecord'(call) {
    // The type that `readStep` returns is left aside, so editing the deciding step neither ends
    // nor reopens the request.
    const { step, record } = readStep(call)
    if (!step.record) return refuse('该环节还没有处理')
    step.record = { ...record, user: step.record.user }
    return ok0()
  },

  'POST json emergencyUse/addEmergencyUse'(call) {
    const { world } = call
    const sent = call.json<EmergencySubmission>()
    const user = world.people.find(({ id }) => id === Number(sent.createUserId))
    if (!user || !mayEdit(user)) return refuse('没有操作权限')
    // The unit is taken from the person's own entry, not from what was sent.
    const about = { unit: user.unit, user: user.id, time: stamp() }
    const { content = '', address = '' } = sent
    if (!content) return refuse('情况说明未填写')
    // An unknown file number throws here, before the request is added to the list.
    const files = filesNamed(world, sent.fileList)
    emergenciesOf(world).push(newEmergency(world, { ...about, content, address, files }))
    return ok0()
  },
} satisfies Operations
