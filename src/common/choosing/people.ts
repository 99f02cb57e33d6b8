// Who takes part in an inspection: the list that the user chooses from, and how each form goes about it.
import type { ShallowRef } from 'vue'
import { ask, tellNoData, type AskOptions, type Fields } from '../asking/ask'
import { listIn } from '../asking/listIn'
import { notice } from '../showing/notices'
import { readId } from '../store'
import { user } from '../user'
import {
  isTyped,
  newNames,
  readPerson,
  type AttachedPerson,
  type Participant,
} from '../words/tokens'
import { openSheet } from './sheets'

/** The people whom the user can take along, and where the user's own unit stands. */
export interface Offer {
  diStriCtLevel?: Participant[]
  dePartMent?: Participant[]
  street?: Participant[]
  community?: Participant[]
  residential?: Participant[]
  /** Level of the unit, its kind (100 a street, 1 a department) and the unit above it. */
  lev: number
  levs: number
  fid: number
  /** 1: the unit is an estate. */
  isxiaoqu: number
  /** Who belongs to the inspection already. */
  two?: AttachedPerson[]
}

export interface Team {
  people: Participant[]
  /** Counted anew when the people change; the user can write another number. */
  headCount?: number
}

/** What differs from form to form. */
export interface PeopleForm {
  /** By level: whether the user can choose from it, and whether names can be typed there. */
  shows(offer: Offer): boolean[]
  types(offer: Offer): boolean[]
  /** What the second level is called, where that is not 街道/部门. */
  second?: string
  /** Each tap counts at once, and closing confirms. Else only 确定 does, in the order of the lists. */
  live?: boolean
  /** Typed names stand before the others. */
  typedFirst?: boolean
  /** Names that are typed count at once, not only from the next tap on. */
  countsTyped?: boolean
  /** People without a patrol team are named like the others. */
  namesAll?: boolean
  /** What lies between two "，" in a row is nobody. */
  dropsNameless?: boolean
  /** Parameters under which typed names are registered. */
  registers(): Fields
}

/** Those who are offered, by level; each keeps the group, whatever the level of their unit. */
export const offeredPeople = (offer: Offer): Participant[][] =>
  [
    [offer.diStriCtLevel],
    [offer.dePartMent, offer.street],
    [offer.community],
    [offer.residential],
  ].map((lists, group) => lists.flatMap(listIn).map((one) => ({ ...one, group })))

/** Asks whom the user can take along. */
export async function askOffer(
  inspection?: number | string,
  options: AskOptions = {},
): Promise<Offer | undefined> {
  const reply = await ask<Offer | null>('/partroInspection/deploymentChoosePeople', {
    query: { userId: user.id, patrolTroubleshootId: inspection },
    other: tellNoData,
    ...options,
  })
  if (reply && !reply.rows && options.other !== 'silent') void notice('查询失败')
  return reply?.rows ?? undefined
}

/** Lets the user change the team; names that were typed get their numbers afterwards. */
export async function choosePeople(team: Team, offer: ShallowRef<Offer>, form: PeopleForm) {
  const before = new Set(team.people)
  const onChange = (changed: Team) => Object.assign(team, changed)
  const props = { team, offer, form, onChange }
  const chosen = await openSheet<Team>(() => import('./PeoplePicker.vue'), props)
  if (!chosen) return
  Object.assign(team, chosen)
  const added = team.people.filter((one) => isTyped(one) && !before.has(one))
  const reply = await ask<(number | string)[]>('/Xx/insertPersonnelLevel', {
    query: { ...form.registers(), newUserInfoVos: newNames(added), userId: user.id },
    ok: 'saved',
    wait: false,
    broken: 'silent',
  })
  const ids = Array.isArray(reply?.rows) ? reply.rows : []
  // As the list of people has them, which may hold them from now on.
  added.forEach((one, place) => (one.created = readId(String(ids[place] ?? '')) || undefined))
}

/**
 * People from their tokens; `ids` also holds the numbers that typed names were given, and `names` those of
 * each group.
 */
export function readPeople(
  tokens: string[],
  ids: (number | string)[],
  names: (string[] | undefined)[],
): Participant[] {
  const people = tokens.map(readPerson).map((one): Participant => {
    const holds = (list?: string[]) => !!list?.includes(one.username)
    return holds(names[one.lev]) || !names.some(holds)
      ? one
      : { ...one, group: names.findIndex(holds) }
  })
  const chosen = people.map(({ id }) => id)
  const created = ids.filter((id) => !chosen.includes(id))
  people.filter(isTyped).forEach((one, place) => (one.created = created[place]))
  return people
}
