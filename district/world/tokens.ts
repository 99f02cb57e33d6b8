// The texts in which people, tasks and answers of an inspection travel.
import type { Answer, Participant } from './inspections'

const numberOrNull = (text = '') => (text === '' || text === 'null' ? null : Number(text))

/**
 * "111,,,2,,,李明,,,3,,,501:null,,,1,,,王工,,,null,,,null"; somebody without a name is nobody.
 * Whoever made an inspection stands in it already.
 */
export const readPeople = (text: string, maker?: number): Participant[] =>
  text
    .split(':')
    .map((token) => token.split(',,,'))
    .filter(([, , name]) => name?.trim())
    .map(([unit, level, name, team, user]) => ({
      unit: numberOrNull(unit),
      level: Number(level) || 0,
      name: name!,
      team: numberOrNull(team),
      user: numberOrNull(user),
    }))
    .filter(({ user }) => user !== maker)

/** The tasks in "7,,21,22a9,,30": of group 7 the tasks 21 and 22, of group 9 the task 30. */
export const readTasks = (text: string): number[] =>
  text
    .split('a')
    .flatMap((group) => (group.split(',,')[1] ?? '').split(','))
    .filter(Boolean)
    .map(Number)

const answers: Record<string, Answer> = { 是: 0, 否: 1, 不涉及: 4 }

/** Item ids with what was answered: "21,,,是;22,,,不涉及". */
export const readAnswers = (text: string): { id: number; answer: Answer | undefined }[] =>
  text
    .split(';')
    .filter(Boolean)
    .map((token) => token.split(',,,'))
    .map(([id, word]) => ({ id: Number(id), answer: answers[word ?? ''] }))
