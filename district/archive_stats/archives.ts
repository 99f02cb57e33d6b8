// Figures and lists of buildings, small shops, converted residences and enterprises.
import type { ArchivePage, ArchiveRows, ArchiveStatistics } from '../../src/archive_stats/replies'
import { ok0, paged, type Operation, type Operations } from '../http/operations'
import type { World } from '../world'
import { archiveRows } from '../world/archiveRows'
import { archivesIn, categoryOf, type Kind } from '../world/archives'
import { unitsNamed } from '../world/rights'
import type { Unit } from '../world/units'
import { figures, isHighRise, unitMeant, type Figures } from './figures'

/**
 * Turns the counted figures of archives into the replies for four kinds, one route for statistics
 * and one for the list behind them. Two factories, statistics and list, each fix a kind and return
 * the handler for it. The figures come from the counting module, and statisticsOf gives them the
 * field names of the reply; other statistics can use it too, since it asks nothing of the counted
 * objects but their number.
 */
type Counted = Omit<Figures, 'objects' | 'own'> & { objects: unknown[] }

/** What the statistics of every kind have. */
export const statisticsOf = ({ units }: World, { id: dwId }: Unit, counted: Counted) => ({
  dwId,
  total: counted.objects.length,
  dwStatistics: counted.below.map(({ id, jc, count }) => ({
    dwId: id,
    dwName: jc,
    num: count,
    toArchivesList: !units.some(({ parent }) => parent === id),
  })),
  categoryStatistics: counted.categories.map(({ id, name, num, percentage }) => ({
    typeId: id,
    typeName: name,
    percentage,
    num,
    cxbh: id,
  })),
  patrolStatistics: counted.patrols,
  dangerStatistics: counted.found,
  rectificationStatistics: counted.rectified,
})

const statistics =
  (kind: Kind, list: 'jzwList' | 'jxmdList' | 'zgfList' | 'qyList'): Operation =>
  (call) => {
    const { world, number } = call
    const unit = unitMeant(call)
    // `dwType` narrows the units listed below, not the objects, so the total stays that of the
    // whole unit.
    const counted = figures(world, kind, unit, number('dwType'))
    const highRise = counted.objects.filter(isHighRise).length
    // The key `list` holds just the archives that lie in none of the units below, while `Data`
    // carries them as one more place.
    return ok0<ArchiveStatistics>({
      ...statisticsOf(world, unit, counted),
      [list]: archiveRows(world, counted.own),
      ...(kind === 'jzw' && {
        lowRiseBuilding: counted.objects.length - highRise,
        highRiseBuilding: highRise,
      }),
      Data: counted.places.map(({ id, lxMc }) => ({ dwid: id, lxmc: lxMc })),
    })
  }

/** `type` is a category, by code or name; `gd` 1 means ordinary buildings, 2 high ones. */
const list =
  (kind: Kind): Operation =>
  (call) => {
    const { world, number, text } = call
    const [type, height] = [text('type'), number('gd')]
    // An absent filter lets everything through. With `gd` 2 a building of 12 floors stays and one
    // of 5 goes; with 1 it is the reverse.
    const found = archivesIn(world.archives, kind, unitsNamed(call, 'dwId')).filter((archive) => {
      const { id, name } = categoryOf(archive)
      return (
        (!type || type === String(id) || type === name) &&
        (!height || isHighRise(archive) === (height === 2))
      )
    })
    // Paging comes after the filters, so that pages are cut from matching archives only.
    const [rows, total] = paged(found, number('pageNum'), number('pageSize'))
    return ok0<ArchivePage<ArchiveRows[Kind]>>({ list: archiveRows(world, rows), total })
  }

/**
 * The path says `qy` where the records say `zdqy`; the other three kinds use the same word in
 * both.
 */
export default {
  'archives/jzw/statistics': statistics('jzw', 'jzwList'),
  'archives/jxmd/statistics': statistics('jxmd', 'jxmdList'),
  'archives/zgf/statistics': statistics('zgf', 'zgfList'),
  'archives/qy/statistics': statistics('zdqy', 'qyList'),

  'archives/jzw/list': list('jzw'),
  'archives/jxmd/list': list('jxmd'),
  'archives/zgf/list': list('zgf'),
  'archives/qy/list': list('zdqy'),
} satisfies Operations
