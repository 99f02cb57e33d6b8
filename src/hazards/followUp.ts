// What somebody writes who comes back to a hazard, and what it still lacks.
import type { Fault } from '@/common/choosing/useCheck'
import { missingMedia, missingText, newFinding, type Finding } from '@/common/recording/finding'
import type { Receiver } from '@/common/words/tokens'
import type { Way } from '@/patrol/records/replies'

/** Kinds that do more than to report: close the hazard, hand it over. */
export const closing = 103
export const handingOver = 106

/** To whom a hazard goes, and by when it is to be settled there. */
export interface Handover {
  receivers: Receiver[]
  deadline: string
}

export interface FollowUpForm extends Finding {
  /** Code of its kind; nothing while none is chosen. */
  kind: number | null
  deadline: string
  /** The unit that it is sent down to. */
  below: Receiver[]
  handover: Handover
}

export const newHandover = (): Handover => ({ receivers: [], deadline: '' })

export const newFollowUp = (): FollowUpForm => ({
  ...newFinding(),
  kind: null,
  deadline: '',
  below: [],
  handover: newHandover(),
})

export const needsDeadline = (kind?: Way) => !!kind?.name.includes('限期')
export const sendsDown = (kind?: Way) => kind?.name === '下发'

export const missingReceivers = ({ receivers }: Handover): Fault[] =>
  receivers.length ? [] : [{ field: 'receivers', text: '请选择接收单位' }]
export const missingDeadline = ({ deadline }: Pick<Handover, 'deadline'>): Fault[] =>
  deadline ? [] : [{ field: 'deadline', text: '请选择截止日期' }]

/** In the order in which they are told. */
export function checkFollowUp(
  form: FollowUpForm,
  kind: Way | undefined,
  { closes, handsOver }: { closes: boolean; handsOver: boolean },
): Fault[] {
  if (handsOver && form.kind === handingOver)
    return [...missingReceivers(form.handover), ...missingDeadline(form.handover)]
  return [
    ...(kind || closes ? [] : [{ field: 'kind', text: '请选择跟踪巡查类别' }]),
    ...missingText(form),
    ...missingMedia(form),
    ...(needsDeadline(kind) ? missingDeadline(form) : []),
    ...(handsOver && sendsDown(kind) && !form.below.length
      ? [{ field: 'below', text: '请选择下发单位' }]
      : []),
  ]
}
