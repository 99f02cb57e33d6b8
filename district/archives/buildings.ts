// Archives of buildings, and the right to change archives of any kind.
import type { BuildingArchive } from '../../src/archives/records'
import type { ChoiceByName } from '../../src/archives/replies'
import { answer, ok0, type Operations } from '../http/operations'
import { objectsNearby } from '../patrol/nearby'
import { insertArchive, updateArchive } from '../world/archiveForms'
import { readArchive } from '../world/archiveRecords'
import { archivesIn } from '../world/archives'
import { mayEdit, workArea } from '../world/rights'

export default {
  /** The code is the answer: 200 may add, change and delete. */
  'construction/isCanBj': ({ user }) => answer(mayEdit(user) ? 200 : 500)(),

  'construction/selectConstructionById': ({ world, number }) =>
    ok0<BuildingArchive>(readArchive(world, 'jzw', number('id'))),

  /** The buildings that the user can choose for what lies inside. */
  'construction/selectConstructionName'({ world, user }) {
    const buildings = archivesIn(world.archives, 'jzw', world.within(workArea(world, user).id))
    return ok0<ChoiceByName[]>(buildings.map(({ record: { id, name } }) => ({ id, name })))
  },

  'construction/insertConstruction': insertArchive('jzw'),
  'construction/updateConstruction': updateArchive('jzw'),

  'construction/selectConstructionByMap': objectsNearby('jzw'),
} satisfies Operations
