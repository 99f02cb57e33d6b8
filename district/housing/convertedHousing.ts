// Archives of the buildings of converted rural housing.
import type { SavedArchive } from '../../src/archives/replies'
import type { HousingBuilding } from '../../src/housing/records'
import { ok, ok0, paged, refuse, type Operations } from '../http/operations'
import { addArchive, changeArchive } from '../world/archiveForms'
import { deleteArchive, findArchive, readArchive } from '../world/archiveRecords'
import { archiveRows } from '../world/archiveRows'
import { archivesIn } from '../world/archives'
import { unitsNamed } from '../world/rights'

/**
 * Lists, reads, saves and deletes the archives of kind `nzf`. The operations share the archive
 * helpers of the world and add only what is particular to these buildings: their search fields,
 * their names for files, and the check before saving. The list is narrowed by unit, then by text,
 * and cut into a page last, so the total counts all matches.
 */
export default {
  'farmingTurnNot/selectFarmingTurnNotList'(call) {
    const { world, number, text } = call
    const named = [
      'architectureName',
      'address',
      'propertyRight',
      'gridMemberName',
      'tel',
      'propertyName',
    ] as const
    const area = unitsNamed(call, 'communityId', 'streetId')
    // A field that wasn't sent is an empty text, which every value includes, so it filters
    // nothing.
    const found = archivesIn(world.archives, 'nzf', area).filter(({ record }) =>
      named.every((name) => String(record[name] ?? '').includes(text(name))),
    )
    const [buildings, total] = paged(found, number('page'), number('rows'))
    return ok<HousingBuilding[]>(archiveRows(world, buildings), total)
  },

  'farmingTurnNot/getById'({ world, number }) {
    const building = readArchive(world, 'nzf', number('id'))
    const { fileInfos: imgList, videos: videoList } = building
    return ok<HousingBuilding>({ ...building, imgList, videoList })
  },

  'POST json farmingTurnNot/save'(call) {
    // What a building doesn't have is left out.
    if (Object.values(call.json()).includes(null)) return refuse('参数不能为null')
    // A missing id and 0 both add a new archive; any other number changes that one.
    const save = call.number('id') ? changeArchive : addArchive
    return ok<SavedArchive>({ id: save(call, 'nzf') })
  },

  'POST farmingTurnNot/deleted'({ world, editor, number, text }) {
    // Taking `editor` from the call has already refused anybody without the right to edit, before
    // the archive is looked up.
    deleteArchive(world, findArchive(world, 'nzf', number('id')), editor.id, text('reason'))
    return ok0<number>(1)
  },
} satisfies Operations
