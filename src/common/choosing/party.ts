// Who takes part in an inspection and which special tasks it serves: what a form holds of it, how
// requests carry it, and what differs from form to form.
import type { StoreKey } from '../store'
import { peopleText, type TaskGroup } from '../words/tokens'
import type { Offer, PeopleForm, Team } from './people'
import { namedTasks, type TaskForm } from './specialTasks'

export interface Party extends Team {
  /** Names of the special tasks and of their parts, and their text for requests. */
  tasks: ReturnType<typeof namedTasks>
}

export const newParty = (): Party => ({ people: [], tasks: namedTasks([]) })

/** The fields of a request; `number` counts the inspector too. */
export const writeParty = ({ people, headCount = 0, tasks }: Party) => ({
  userInfoVos: peopleText(people),
  task: tasks.renwuchuan,
  number: headCount + 1,
})

type Levels = [district: boolean, street: boolean, community: boolean, estate: boolean]

/** The levels of which most forms offer people. */
export const usualLevels = ({ lev, levs, fid, isxiaoqu }: Offer): Levels => [
  isxiaoqu === 0,
  lev === 1 || lev === 2 || (fid === 1 && levs === 100),
  lev === 2,
  isxiaoqu === 1,
]

export interface PartyForm extends PeopleForm, TaskForm {
  /** The inspection that the requests for people and for tasks name, where they name one. */
  peopleOf?: () => number | string | undefined
  tasksOf?: () => number | string | undefined
  /** Waits until that one is there; answers whether it is. */
  begun?: () => Promise<boolean>
  /** It was refused, and its tasks with it: a tap tries again. */
  refused?: () => boolean
  /** Who made it, by name: nobody goes along with themselves. */
  author?: string
  /** How many took part in it, the inspector included, where somebody has counted them. */
  headCount?: number
  /** The tasks can't be changed; 'stored': those that belong to the inspection of `tasksOf` already. */
  fixedTasks?: boolean | 'stored'
  /** Stands behind the name of each level and of the tasks. */
  numbers?: '一'
  /** Where the lists are kept for the next time, when there may be no network. */
  kept?: { people: StoreKey<Offer>; tasks: StoreKey<TaskGroup[]> }
}
