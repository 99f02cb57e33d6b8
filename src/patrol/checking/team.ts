// How the people and tasks of a patrol are chosen, and kept from screen to screen.
import { usualLevels, type Party, type PartyForm } from '@/common/choosing/party'
import { readPeople, type Offer } from '@/common/choosing/people'
import { saved, type Id } from '@/common/store'
import { isTyped, namesOf, personToken, type TaskGroup } from '@/common/words/tokens'
import {
  chosenPeople,
  chosenTasks,
  inspector,
  patrolObject,
  patrolTeam,
  storedHeadCount,
  type PatrolObject,
  type PatrolTeam,
} from '../keys'

/** Communities are offered to their own level; a new patrol leaves out the streets and departments there. */
const choice = (
  isCommunity: (offer: Offer) => boolean = () => true,
): Pick<PartyForm, 'shows' | 'types'> => ({
  // One flag for each level, in the order of `usualLevels`. An offer with `levs` 100 and `lev` 0
  // gets the second flag even where `usualLevels` withholds it. `isCommunity` can only take the
  // third one away, never grant it.
  shows: (offer) => {
    const [district, street, community, estate] = usualLevels(offer)
    const ofDistrict = offer.levs === 100 && offer.lev === 0
    return [district, street || ofDistrict, community && isCommunity(offer), estate]
  },
  types: () => [false, true, true, true],
})

/**
 * An entry with neither `id` nor `created` adds nothing, because `flatMap` drops the empty array.
 * The result can therefore be shorter than `people`, and positions in the two need not match.
 */
const idsOf = ({ people }: Party) => people.flatMap(({ id, created }) => id ?? created ?? [])

// --- A new patrol: its inspection may not exist yet ---

/** Equipment is patrolled without a network too. */
const kept = {
  people: saved.json<Offer>('_doc/sbss_listry.json'),
  tasks: saved.list<TaskGroup>('_doc/sbss_listzxrw.json'),
}

/**
 * `inspection` is a function because the id may come into being after the form is built; each
 * request asks for it anew. The filter passed to `choice` turns the community level off for `levs`
 * 1 and 100.
 */
export const ofPatrol = (
  object: PatrolObject | undefined,
  inspection: () => Id | undefined,
): PartyForm => ({
  ...choice(({ levs }) => levs !== 1 && levs !== 100),
  live: true,
  experts: ['出动专家(人次):'],
  peopleOf: inspection,
  registers: () => ({ patrolTroubleshootId: inspection(), type: object?.id ? 0 : 1 }),
  kept,
})

/**
 * Reverses `keepTeam`. Listed people come before typed ones, so a mixed order isn't kept. A
 * `personnum` of 0 comes back as undefined, since `keepTeam` writes 0 for a missing count.
 */
export function readTeam(): Party {
  const stored = patrolTeam.get() ?? {}
  const tokens = [...(stored.commonPersonnel ?? []), ...(stored.commonPersonnelText ?? [])]
  return {
    people: readPeople(tokens, stored.personnel ?? [], [
      stored.District,
      stored.Street,
      stored.community,
      stored.residential,
    ]),
    headCount: stored.personnum || undefined,
    tasks: {
      zhuanname: stored.zhuanname ?? '',
      juname: stored.juname ?? '',
      renwuchuan: stored.renwuchuan ?? '',
    },
  }
}

export function keepTeam(party: Party, inspection: Id = 0) {
  const { people, headCount = 0, tasks } = party
  // The position is the level, and `readTeam` hands the four lists back in this same order. The
  // cast is needed because `map` yields an array of unknown length, not a tuple.
  const [District, Street, community, residential] = [0, 1, 2, 3].map((level) =>
    namesOf(people, level),
  ) as [string[], string[], string[], string[]]
  const { dwMc, s_type_mc } = patrolObject.get() ?? {}
  // Names are stored twice: the joined strings are what `patrolHead` shows, the lists are what
  // `readTeam` reads. `queuePatrol` adds 1 to `personnum`, so a missing head count is stored as 0
  // and sent as 1.
  patrolTeam.set({
    patrolTroubleshootId: inspection,
    patrolData_dx: dwMc,
    patrolData_lb: s_type_mc,
    ...tasks,
    Districts: District.join(),
    Streets: Street.join(),
    communitys: community.join(),
    residentials: residential.join(),
    District,
    Street,
    community,
    residential,
    personnel: idsOf(party),
    commonPersonnel: people.filter((one) => !isTyped(one)).map(personToken),
    commonPersonnelText: people.filter(isTyped).map(personToken),
    personnum: headCount,
    router: '/community_list',
  })
}

// --- An inspection that exists already ---

/** `fixedTasks`: it is a record that is changed. */
export const ofStored = (inspection: Id | undefined, fixedTasks: boolean): PartyForm => ({
  ...choice(),
  typedFirst: true,
  countsTyped: true,
  namesAll: true,
  peopleOf: () => inspection,
  author: inspector.get(),
  headCount: storedHeadCount.get(),
  tasksOf: () => inspection,
  registers: () => ({ patrolTroubleshootId: inspection, type: 0 }),
  fixedTasks: fixedTasks && 'stored',
})

/** What was chosen before the screen of a hazard; nothing at the first arrival. */
export function readChosen(): Party | undefined {
  // Undefined, unlike a party without people, tells the caller that nothing was kept yet.
  const people = chosenPeople.get()
  if (!people) return
  return {
    people: readPeople(people.personchuan, people.allid, [
      people.qujiname,
      people.jiedaoname,
      people.shequname,
    ]),
    headCount: people.number,
    tasks: {
      zhuanname: chosenTasks.groups.get()?.join() ?? '',
      juname: chosenTasks.tasks.get()?.join() ?? '',
      renwuchuan: chosenTasks.token.get() ?? '',
    },
  }
}

const names = ({ people }: Party, level: number) => namesOf(people, level, true)

export function keepChosen(party: Party) {
  const { people, headCount, tasks } = party
  // Listed and typed people share `personchuan` in their given order, unlike in `keepTeam`. Only
  // levels 0 to 2 get name lists here.
  chosenPeople.set({
    qujiname: names(party, 0),
    jiedaoname: names(party, 1),
    shequname: names(party, 2),
    allid: idsOf(party),
    personchuan: people.map(personToken),
    number: headCount,
  })
  // Splitting "a,b" gives two entries and an empty text gives one empty entry; `join` in
  // `readChosen` restores both exactly.
  chosenTasks.groups.set(tasks.zhuanname.split(','))
  chosenTasks.tasks.set(tasks.juname.split(','))
  chosenTasks.token.set(tasks.renwuchuan)
}

/** What the screens after it show. */
export const named = (party: Party): PatrolTeam => ({
  zhuanname: party.tasks.zhuanname,
  juname: party.tasks.juname,
  Districts: names(party, 0).join(),
  Streets: names(party, 1).join(),
  communitys: names(party, 2).join(),
})
