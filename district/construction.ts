// Archives of buildings, and the right to change archives of any kind.
import { answer, ok0, type Controller } from './http/controller'
import { selectNoweInfo } from './patrol/objectRecords'
import { readArchive } from './world/archiveRecords'
import { mayEdit } from './world/rights'

export default {
  /** The code is the answer: 200 may add, change and delete. */
  isCanBj: ({ user }) => answer(mayEdit(user) ? 200 : 500),

  selectConstructionById: ({ world, number }) => ok0(readArchive(world, 'jzw', number('id'))),

  selectNoweInfo,
} satisfies Controller
