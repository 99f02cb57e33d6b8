// Archives of small shops, and the area that somebody works in.
import type { SmallShopArchive } from '../../src/archives/records'
import type { AreaScope } from '../../src/common/choosing/useAreaScope'
import { ok0, type Operations } from '../http/operations'
import { objectsNearby, searchNearby } from '../patrol/nearby'
import { insertArchive, updateArchive } from '../world/archiveForms'
import { readArchive } from '../world/archiveRecords'
import { mayEdit, workArea } from '../world/rights'
import { areaChoices, choice } from '../world/units'

/**
 * Answers requests about the archives keyed `jxmd` and tells the client which street, community or
 * department a user may pick. Reading, saving and map searches are delegated to shared handlers,
 * so only the area choice has logic of its own.
 */
export default {
  /** The user's street and community; for somebody above them, those to choose from. */
  'nineStore/selectStreetAndCommunity'({ world, user }) {
    // The checks below depend on their order. A department has `lev` 1 like a street, so `dwlxid`
    // is tested first; otherwise its user would be offered communities to choose from.
    const unit = workArea(world, user)
    const { id, lev, parent, dwlxid } = unit
    const own = { ...choice(unit), isedit: Number(mayEdit(user)) }
    const area = { lev: String(lev) }
    if (dwlxid === 1) return ok0<AreaScope>({ ...area, bumenid: id, bumen: unit.jc })
    if (lev === 0) return ok0<AreaScope>({ ...area, jd: areaChoices(world.units, id) })
    if (lev === 1) return ok0<AreaScope>({ ...area, jd: own, sq: areaChoices(world.units, id) })
    // What is left sits below a street, so its parent must exist: the parent fills `jd` and the
    // unit itself `sq`.
    return ok0<AreaScope>({ ...area, jd: choice(world.unit(parent)!), sq: own })
  },

  'nineStore/selectNineStoreById': ({ world, number }) =>
    ok0<SmallShopArchive>(readArchive(world, 'jxmd', number('id'))),

  'nineStore/insertNineStore': insertArchive('jxmd'),
  'nineStore/updateNineStore': updateArchive('jxmd'),

  'nineStore/selectNineStroeByMap': objectsNearby('jxmd'),
  'nineStore/selectKeyFile': objectsNearby('zdqy'),
  /** Objects of all kinds. */
  'nineStore/selectDataBySearch': searchNearby,
} satisfies Operations
