// The texts in which people, tasks, answers and receivers travel to the backend.
import { readId, type Id } from '../store'
import { user } from '../user'

// --- People ---

/** Somebody who takes part in an inspection, under the names that the list of people uses. */
export interface Participant {
  /** The unit. */
  dwid?: Id | null
  /** 0 district, 1 street or department, 2 community, 3 estate. */
  lev: number
  /** The group in which somebody was ticked: sections stand among the departments. */
  group?: number
  username: string
  /** The patrol team; people without one aren't named among those of level 0 and 1. */
  teamUser?: Id | null
  /** Nothing for a name that was typed. */
  id?: Id | null
  /** The number that the backend gave to a typed name. */
  created?: Id
}

export const isTyped = ({ id }: Participant) => (id ?? null) === null

const part = (value: Id | null | undefined) => String(value ?? 'null')

/** "111,,,2,,,李明,,,3,,,501". */
export const personToken = ({ dwid, lev, username, teamUser, id }: Participant) =>
  [dwid, lev, username, teamUser, id].map(part).join(',,,')

/** What requests carry as `userInfoVos`. */
export const peopleText = (people: Participant[]) => people.map(personToken).join(':')

export function readPerson(token: string): Participant {
  const [dwid, lev, username = '', teamUser, id] = token.split(',,,')
  const read = (text = 'null') => (text === 'null' ? null : readId(text))
  return {
    dwid: read(dwid),
    lev: Number(lev) || 0,
    username,
    teamUser: read(teamUser),
    id: read(id),
  }
}

/** Somebody as the backend lists those who already belong to an inspection. */
export interface AttachedPerson {
  levelid: Id | null
  level: number
  name: string
  lev: Id | null
  userId: Id | null
}

export const attached = ({ levelid, level, name, lev, userId }: AttachedPerson): Participant => ({
  dwid: levelid,
  lev: level,
  username: name,
  teamUser: lev,
  id: userId,
})

/** Who took part beside the author of a record. Where it doesn't name one, nobody is left out. */
export function besides<One extends { name: string; userId: Id | null }>(
  author: string | null | undefined,
  people: One[],
) {
  // Namesakes go along with each other. Of authors only the name is told, but the user's own id is known.
  const isAuthor = ({ name, userId }: One) =>
    author === user.name ? String(userId) === user.id : name === author
  const own = author ? people.findIndex(isAuthor) : -1
  return people.filter((_, place) => place !== own)
}

/** What stands in a field for names: the signs that separate people can't be part of one. */
export const separated = (text: string) => text.replace(/[,|、]/g, '，').replaceAll(':', '：')

/** The people whose names stand in such a field. Two "，" in a row hold somebody without a name. */
export const typedPeople = (lev: number, text: string): Participant[] =>
  text
    ? text
        .split('，')
        .map((name) => ({ dwid: null, lev, username: name.trim(), teamUser: null, id: null }))
    : []

/** What `newUserInfoVos` carries: "2,,,王工:2,,,张三". */
export const newNames = (people: Participant[]) =>
  people.map(({ lev, username }) => `${lev},,,${username}`).join(':')

/** The names of one level, as they are shown; `all` also names people without a patrol team. */
export const namesOf = (people: Participant[], level: number, all = false) =>
  people
    .filter(({ lev, group = lev }) => group === level)
    .filter((one) => all || level > 1 || isTyped(one) || (one.teamUser ?? null) !== null)
    .map(({ username }) => username)

// --- Special tasks ---

/** A special task with the parts that inspections can serve. */
export interface TaskGroup {
  id: Id
  name: string
  list: { id: Id; name: string }[]
}

/** What requests carry as `task`: "7,,21,22a9,,30" are the parts 21 and 22 of 7, and 30 of 9. */
export const taskText = (chosen: TaskGroup[]) =>
  chosen.map(({ id, list }) => `${id},,${list.map((task) => task.id).join()}`).join('a')

/** The groups with the parts that such a text names. */
export function readTasks(text: string, groups: TaskGroup[]): TaskGroup[] {
  const chosen = new Map(
    text.split('a').map((group) => {
      const [id, tasks = ''] = group.split(',,')
      return [id, tasks.split(',')]
    }),
  )
  return onlyTasks(groups, ({ id }, group) => !!chosen.get(String(group.id))?.includes(String(id)))
}

/** The groups with the parts that pass a test; those without any are left out. */
export const onlyTasks = (
  groups: TaskGroup[],
  test: (task: TaskGroup['list'][number], group: TaskGroup) => boolean,
) =>
  groups
    .map((group) => ({ ...group, list: group.list.filter((task) => test(task, group)) }))
    .filter(({ list }) => list.length)

// --- Answers of a check list ---

/** 0 no hazard, 1 a hazard, 4 not applicable; the words don't depend on how the questions are put. */
const answers = { 0: '是', 1: '否', 4: '不涉及' }

/** "21,,,是;22,,,不涉及". */
export const answerText = (given: { item: Id; answer: keyof typeof answers }[]) =>
  given.map(({ item, answer }) => `${item},,,${answers[answer]}`).join(';')

/** Items to delete: "21,,,删除:22,,,删除". */
export const deletionText = (items: Id[]) => items.map((item) => `${item},,,删除`).join(':')

// --- Receivers of a hazard ---

/** A unit that takes a hazard over, and perhaps the person there. */
export interface Receiver {
  dwId: Id
  dwName: string
  userId?: Id | null
  userName?: string
}

/** What requests carry as `yhPeople`: "12,34;56," is a person of unit 12, and unit 56. */
export const receiverText = (receivers: Pick<Receiver, 'dwId' | 'userId'>[]) =>
  receivers.map(({ dwId, userId }) => `${dwId || ''},${userId || ''}`).join(';')

/** Receivers as `receiveList` of a transfer. */
export const receiveList = (receivers: Receiver[]) =>
  receivers.map(({ dwId, userId }) => ({ receiveDwId: dwId, receiveUserId: userId || '' }))
