// The hazards of an inspection as they wait to be settled, and what each of them still needs.
import type { Fields } from '@/common/asking/ask'
import { receiverText, type Receiver } from '@/common/words/tokens'
import type { Evidence } from '../records/inspection'

/** The ways that ask for more. */
export const ways = { byDeadline: 100, onTheSpot: 101, handedOn: 105 }

export interface Hazard {
  /** Its check item. */
  id: number
  name: string
  dangerCategoryName: string | null
  /** Code and name of the way that was chosen. */
  yhlbId: number | null
  yhlb: string
  /** The deadline, as yyyy-MM-dd. */
  time: string
  yhPeopleList: Receiver[]
  /** The hazard as it was recorded. */
  noweInfo: (Evidence & { patrolTroubleshootInfoId?: number }) | null
  /** What was done on the spot. */
  rectificaContent: Evidence | null
}

/** What was chosen for a hazard; each choice is stored by a request of its own. */
export interface Choice {
  field: 'yhlbId' | 'yhPeopleList' | 'time'
  /** What the hazard holds then. The way is always named: the stored one may be another. */
  now: Pick<Hazard, 'yhlbId' | 'yhlb'> & Partial<Hazard>
}

export function choiceFields(hazard: Hazard, field: Choice['field']): Fields {
  const { id, noweInfo, yhlbId: type, yhlb, yhPeopleList, time } = hazard
  if (field === 'yhlbId')
    return { patrolTroubleshootInfoId: noweInfo?.patrolTroubleshootInfoId ?? id, type }
  const yhPeople = receiverText(yhPeopleList)
  if (field === 'yhPeopleList') return { patrolTroubleshootInfoId: id, type, yhPeople }
  // Handing on has several codes, and one word.
  const goesAlong = yhlb === '流转' && yhPeople
  return { patrolTroubleshootInfoId: id, type, time, yhPeople: goesAlong || undefined }
}

/** What may still be missing, in words for the inspector. */
export const needs = {
  way: '请选择类别',
  deadline: '请选择截止日期',
  content: '请填写整改内容',
  receivers: '请选择接收单位',
}

/** What the inspector still has to do about a hazard. */
export function missing({ yhlbId, time, rectificaContent, yhPeopleList }: Hazard) {
  if (!yhlbId) return needs.way
  if (yhlbId === ways.byDeadline && !time) return needs.deadline
  if (yhlbId === ways.onTheSpot && !rectificaContent) return needs.content
  if (yhlbId === ways.handedOn && !yhPeopleList.some(({ dwId }) => dwId)) return needs.receivers
}
