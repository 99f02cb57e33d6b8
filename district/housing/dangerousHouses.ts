// Archives of dangerous houses.
import type { DangerousHouse, HouseType } from '../../src/housing/records'
import { ok, ok0, paged, type Operations } from '../http/operations'
import { objectsNearby } from '../patrol/nearby'
import { houseTypes } from '../town/index'
import { insertArchive, updateArchive } from '../world/archiveForms'
import { deleteArchive, findArchive, readArchive } from '../world/archiveRecords'
import { archiveRows } from '../world/archiveRows'
import { archivesIn } from '../world/archives'
import { unitsNamed } from '../world/rights'

export default {
  'dilapidatedHouse/list'(call) {
    const { world, number } = call
    const type = number('typeId')
    const found = archivesIn(world.archives, 'wf', unitsNamed(call, 'dwId')).filter(
      ({ record }) => !type || record.type === type,
    )
    const size = number('pageRows') ?? number('pageSize')
    const [houses, total] = paged(found, number('pageNum'), size)
    return ok0<DangerousHouse[]>(archiveRows(world, houses), total)
  },

  'dilapidatedHouse/detail/{id}': ({ world, number }) =>
    ok0<DangerousHouse>(readArchive(world, 'wf', number('id'))),

  'dilapidatedHouse/typeList': () =>
    ok0<HouseType[]>(houseTypes.map((value, place) => ({ id: place + 1, code: place + 1, value }))),

  'POST json dilapidatedHouse/add': insertArchive('wf'),
  'PUT json dilapidatedHouse/update': updateArchive('wf'),

  'DELETE dilapidatedHouse/delete'({ world, editor, number, text }) {
    deleteArchive(world, findArchive(world, 'wf', number('id')), editor.id, text('deleteReason'))
    return ok()
  },

  'dilapidatedHouse/queryByMap': objectsNearby('wf'),
} satisfies Operations
