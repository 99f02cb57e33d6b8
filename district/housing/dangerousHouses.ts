// Archives of dangerous houses.
import type { HouseRow } from '../../src/archive_stats/replies'
import type { DangerousHouse, HouseType } from '../../src/housing/records'
import { ok, ok0, paged, refuse, type Operations } from '../http/operations'
import { objectsNearby } from '../patrol/nearby'
import { houseTypes } from '../town/index'
import { insertArchive, updateArchive } from '../world/archiveForms'
import { deleteArchive, findArchive, readArchive } from '../world/archiveRecords'
import { archiveRows } from '../world/archiveRows'
import { archivesIn } from '../world/archives'
import { unitsNamed } from '../world/rights'

/**
 * Lists, reads, saves and deletes the archives of kind `wf`, and names the types that a house can
 * have. The work is left to the archive helpers shared with other kinds; the list filters by unit
 * and type before it takes a page, so its total covers all matches.
 */
export default {
  /** Those of one unit, or of the user's. */
  'dilapidatedHouse/list'(call) {
    const { world, number, text } = call
    // `unitsNamed` would accept several units, so a list of them has to be refused before it is
    // asked.
    if (text('dwId').includes(',')) return refuse('参数类型错误：dwId')
    const type = number('typeId')
    const found = archivesIn(world.archives, 'wf', unitsNamed(call, 'dwId')).filter(
      ({ record }) => !type || record.type === type,
    )
    // Either name for the page size will do, `pageRows` first. With neither, `paged` takes 10:
    // page 2 then holds places 10 to 19.
    const size = number('pageRows') ?? number('pageSize')
    const [houses, total] = paged(found, number('pageNum'), size)
    return ok0<HouseRow[]>(archiveRows(world, houses), total)
  },

  'dilapidatedHouse/detail/{id}'({ world, number }) {
    const house = readArchive(world, 'wf', number('id'))
    // Of each video only the path is sent; this list replaces the fuller one in the record.
    const videos = house.videos.map(({ path }) => ({ path }))
    return ok0<DangerousHouse>({ ...house, videos })
  },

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
