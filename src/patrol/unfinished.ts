// Patrols that were begun today and have not ended: whoever starts their object again can go on, also
// after the phone was switched off.
import { sharedDraft } from '@/common/asking/useDraft'
import { choose } from '@/common/choosing/sheets'
import { dateFormat } from '@/common/words/dates'
import { completes } from '@/tasks/keys'
import * as keys from './keys'
import type { PatrolObject } from './keys'

/** What belongs to a patrol beside its inspection. */
const parts = {
  team: keys.patrolTeam,
  unsent: keys.unsent,
  temperature: keys.temperature,
  humidity: keys.humidity,
  ...keys.expertService,
  completes,
}
type Part = keyof typeof parts

interface Unfinished {
  object: string
  /** 0: equipment, begun without a network. */
  inspection: number
  day: string
  answered: number
  /** It may have been corrected above the check list. */
  address?: string
  parts: Partial<Record<Part, unknown>>
}
const all = sharedDraft<Unfinished[]>('patrols')

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')
/** What is described on the spot has no id. */
const nameOf = ({ b_type, id, s_type, mc }: PatrolObject) =>
  [b_type, ...(id ? [id] : [s_type, mc])].join(' ')

function without(object: PatrolObject | undefined, inspection: number) {
  const isIt = (one: Unfinished) =>
    one.inspection === inspection && (inspection > 0 || one.object === nameOf(object ?? {}))
  return (all.get() ?? []).filter((one) => one.day === today() && !isIt(one))
}

/** Keeps a patrol as it is now. */
export function keepPatrol(object: PatrolObject, inspection: number, answered: number) {
  const name = nameOf(object)
  const others = without(object, inspection).filter((one) => one.object !== name)
  const left = Object.entries(parts).map(([part, key]) => [part, key.get()])
  all.set([
    ...others,
    {
      object: name,
      inspection,
      day: today(),
      answered,
      address: keys.patrolObject.get()?.address,
      parts: Object.fromEntries(left),
    },
  ])
}

/** It has ended: the next patrol of its object begins anew. */
export function endPatrol(inspection: number) {
  const others = without(keys.patrolObject.get(), inspection)
  all.set(others.length ? others : undefined)
}

/**
 * The inspection to go on with, after everything that belongs to it is back in the stores. Nothing
 * when there is none, or when the user wants to begin anew; 'left' when they want neither.
 */
export async function takeUpPatrol(object: PatrolObject): Promise<number | undefined | 'left'> {
  const open = all.get()?.find((one) => one.object === nameOf(object) && one.day === today())
  // Equipment that was begun without a network is begun again with one.
  if (!open || !(open.answered || open.inspection)) return
  const again = '继续巡查'
  // Where nothing was answered there is nothing to decide.
  if (open.answered) {
    const choice = await choose({
      title: '今天已开始巡查该对象',
      choices: [{ id: again, name: again, note: `已检查${open.answered}条` }, '重新开始'],
    })
    if (choice?.id !== again) return choice ? undefined : 'left'
  }
  keys.unsent.drop()
  for (const [part, key] of Object.entries(parts))
    // A starter may have brought a team or a task along.
    if (key.get() === undefined) key.set(open.parts[part as Part] as never)
  if (open.address) keys.patrolObject.set({ ...object, address: open.address })
  return open.inspection
}
