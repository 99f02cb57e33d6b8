// Patrols that were begun and are not signed yet: whoever starts their object again on the same day, or in
// the night after it, can go on, also after the phone was switched off.
import { isOffline } from '@/common/asking/sendOnce'
import { isTaken, type Fate } from '@/common/asking/submit'
import { sharedDraft } from '@/common/asking/useDraft'
import type { Party } from '@/common/choosing/party'
import { choose } from '@/common/choosing/sheets'
import type { Id } from '@/common/store'
import { dateFormat } from '@/common/words/dates'
import { completes } from '@/three_years/keys'
import * as keys from '../keys'
import type { PatrolObject } from '../keys'

/** What belongs to a patrol beside its inspection, its people and its tasks. */
const parts = {
  unsent: keys.unsent,
  temperature: keys.temperature,
  humidity: keys.humidity,
  ...keys.expertService,
  expertCount: keys.expertCount,
  completes,
}
type Part = keyof typeof parts

/**
 * How far the end of a patrol is: it went out, and perhaps it has arrived; or it has, and the signatures
 * follow this screen.
 */
export type Ended = 'perhaps' | '/trouble_list' | '/yinhuanhard_over' | '/dzzh'

export interface Unfinished {
  /** 0: equipment, begun without a network. */
  inspection: Id
  answered: number
  party?: Party
  object: string
  /** It may have been corrected above the check list. */
  address?: string
  day: string
  /** The last change, in milliseconds. */
  changed?: number
  ended?: Ended
  /** How often the backend has refused its form. */
  refusals?: number
  parts: Partial<Record<Part, unknown>>
}
const all = sharedDraft<Unfinished[]>('patrols')

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')
/** Midnight ends no patrol that is under way. */
const night = 12 * 3_600_000
const kept = () =>
  (all.get() ?? []).filter(
    ({ day, changed = 0 }) => day === today() || Date.now() - changed < night,
  )
const keep = (patrols: Unfinished[]) => all.set(patrols.length ? patrols : undefined)
const change = (inspection: Id, now: (patrol: Unfinished) => Unfinished) =>
  keep(kept().map((one) => (one.inspection === inspection ? now(one) : one)))

/** What is described on the spot has no id. */
const nameOf = ({ b_type, id, s_type, mc, address }: PatrolObject) =>
  [b_type, ...(id ? [id] : [s_type, mc, address])].join(' ')

/** Inspections that have ended: a check list that their user has gone back to keeps them no more. */
const over = new Set<Id>()

/** Keeps a patrol as it is now. How much was answered is not known before its items have come. */
export function keepPatrol(
  object: PatrolObject,
  { inspection, answered, party }: { inspection: Id; answered?: number; party?: Party },
) {
  if (over.has(inspection)) return
  const known = kept().find((one) => inspection && one.inspection === inspection)
  // Its address may have been corrected since.
  const name = known?.object ?? nameOf(object)
  const held = Object.entries(parts).map(([part, key]) => [part, key.get()])
  keep([
    ...kept().filter((one) => one.object !== name),
    {
      inspection,
      answered: answered ?? known?.answered ?? 0,
      party,
      object: name,
      address: keys.patrolObject.get()?.address,
      day: today(),
      changed: Date.now(),
      parts: Object.fromEntries(held),
    },
  ])
}

/** Its end went out, or has arrived: nobody takes it up again unasked, and it can still be signed. */
export function noteEnd(inspection: Id, ended: Ended) {
  // Until it has ended for sure, it may be gone on with.
  const over = ended !== 'perhaps'
  const now = { ended, changed: Date.now(), ...(over && { parts: {}, refusals: 0 }) }
  change(inspection, (one) => ({ ...one, ...now }))
  // An edit that has ended is no more to be given up.
  if (over && keys.inspection.get() === inspection) keys.storedAnswers.drop()
}

/** The backend knows it by now: whoever goes on with the patrol doesn't report it again. */
export const noteReported = (inspection: Id, part: 'due' | 'completes') =>
  change(inspection, (one) => ({ ...one, parts: { ...one.parts, [part]: undefined } }))

/** The backend refuses a form. That may pass, but from the second time on it may have lost the inspection. */
export const noteRefusal = (inspection: Id) =>
  change(inspection, (one) => ({ ...one, refusals: (one.refusals ?? 0) + 1 }))
const isLost = ({ refusals = 0 }: Unfinished) => refusals > 1

/**
 * Sends the end of a patrol. Until there is an answer it may have arrived; `next` is the screen that the signatures
 * follow, if there are any. Nothing answered means that the user has been told why not.
 */
export async function sendEnd<Taken extends object>(
  inspection: Id,
  send: () => Promise<Fate<Taken>>,
  next?: Ended,
): Promise<Taken | undefined> {
  const before = kept().find((one) => one.inspection === inspection)
  noteEnd(inspection, 'perhaps')
  const offline = isOffline()
  const fate = await send()
  if (isTaken(fate)) {
    if (next) noteEnd(inspection, next)
    else endPatrol(inspection)
    return fate
  }
  if (fate !== 'refused') fate.tell()
  // It goes on as it was.
  if (before && (fate === 'refused' || offline())) change(inspection, () => before)
  if (fate === 'refused') noteRefusal(inspection)
}

/** Nothing is left to do for it: the next patrol of its object begins anew. */
export function endPatrol(inspection: Id) {
  if (inspection) over.add(inspection)
  forget(inspection)
}

function forget(inspection: Id) {
  const name = nameOf(keys.patrolObject.get() ?? {})
  keep(
    kept().filter((one) =>
      inspection ? one.inspection !== inspection : one.inspection || one.object !== name,
    ),
  )
}

/** The backend refuses it, and may have lost it. What was answered is given up only by the user. */
export function refusePatrol(inspection: Id) {
  if (!kept().find((one) => one.inspection === inspection)?.answered) forget(inspection)
}

/**
 * Asks whether to go on with a patrol of this object. Nothing when there is none, or when the user wants
 * to begin anew; 'neither' when they want nothing of both. `written`: a new one takes over what was written.
 */
export async function askToGoOn(
  object: PatrolObject,
  { written = false } = {},
): Promise<Unfinished | undefined | 'neither'> {
  const open = kept().find((one) => one.object === nameOf(object))
  if (!open) return
  const { inspection, answered, ended, day } = open
  const ofToday = day === today()
  const refused = written && isLost(open)
  // Where nothing was answered there is nothing to decide.
  if (ofToday && !answered && !ended && !refused) return inspection ? open : undefined
  const [again, anew] = ['继续巡查', '重新开始']
  const state = ended === 'perhaps' ? '可能已经提交' : ended && '还没有签名'
  const note = state || (answered ? `已检查${answered}条` : refused ? '提交没有被接受' : undefined)
  const choice = await choose({
    title: `${ofToday ? '今天' : '昨天'}已开始巡查该对象`,
    choices: [
      { id: again, name: again, note },
      { id: anew, name: anew, note: refused ? '已填写的内容会保留' : undefined },
    ],
  })
  if (!choice) return 'neither'
  return choice.id === again ? open : undefined
}

type Form = 'form' | 'leader'

/** Names what is written in a form: it waits under its inspection. */
export const formRecord = (form: Form, inspection: Id) =>
  `${form === 'leader' ? 'leader' : 'point patrol'} ${inspection}`

/**
 * The inspection of an object that gets a form in place of a check list: the one under which something may be
 * written; otherwise `create` makes a new one.
 */
export async function inspectionFor(
  form: Form,
  object: PatrolObject,
  create: () => Promise<number | undefined>,
): Promise<Pick<Unfinished, 'inspection' | 'ended'> | undefined> {
  // The check list of the object is another patrol.
  const patrol = { ...object, id: `${form} ${object.id || nameOf(object)}` }
  const before = kept().find((one) => one.object === nameOf(patrol))
  const begun = await askToGoOn(patrol, { written: true })
  if (begun) return begun === 'neither' ? undefined : begun
  const inspection = await create()
  if (!inspection) return
  if (before && isLost(before)) {
    const written = sharedDraft(formRecord(form, before.inspection))
    sharedDraft(formRecord(form, inspection)).set(written.get())
    written.set()
  }
  keepPatrol(patrol, { inspection, answered: 0 })
  return { inspection }
}

/** Puts back into the stores what belongs to it, after what another patrol left there is gone. */
export function takeUp({ parts: held, address }: Unfinished) {
  for (const [part, key] of Object.entries(parts)) {
    const value = held[part as Part]
    if (value !== undefined) key.set(value as never)
  }
  if (address) keys.patrolObject.set({ ...keys.patrolObject.get(), address })
}
