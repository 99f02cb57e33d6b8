// Figures and lists of buildings, small shops, converted residences and enterprises.
import type { ArchivePage, ArchiveRows, ArchiveStatistics } from '../../src/archive_stats/replies'
import { ok0, paged, type Operation, type Operations } from '../http/operations'
import { categoryOf, type Archive } from '../world/archives'
import { unitsNamed, workArea } from '../world/rights'
import { archivesIn, figures, type Grouping } from './figures'
import { archiveRows } from './rows'

const isHighRise = ({ kind, record }: Archive) => kind === 'jzw' && record.floornum >= 10

const months = (counts: number[]) =>
  counts.map((num, at) => ({ month: at + 1, num })).filter(({ num }) => num)

/** Of the unit that `dwId` names, or of the user's own. */
const statistics =
  (kind: keyof ArchiveRows, list: 'jzwList' | 'jxmdList' | 'zgfList' | 'qyList'): Operation =>
  ({ world, user, number }) => {
    const unit = world.unit(number('dwId')) ?? workArea(world, user)
    const grouping = kind === 'zdqy' ? (number('dwType') as Grouping) : undefined
    const counted = figures(world, kind, unit, grouping)
    const { objects, below, own, categories, patrols, found, rectified } = counted
    const places = [...below.map((one) => one.unit), ...(own.length ? [unit] : [])]
    const highRise = objects.filter(isHighRise).length
    return ok0<ArchiveStatistics>({
      total: objects.length,
      dwId: unit.id,
      dwStatistics: below.map(({ unit: { id, jc }, objects }) => ({
        dwId: id,
        dwName: jc,
        num: objects.length,
        toArchivesList: !world.units.some(({ parent }) => parent === id),
      })),
      categoryStatistics: categories.map(({ id, name, num, percentage }) => ({
        typeId: id,
        typeName: name,
        percentage,
        num,
        cxbh: id,
      })),
      patrolStatistics: months(patrols),
      dangerStatistics: months(found),
      rectificationStatistics: months(rectified),
      [list]: archiveRows(world, own),
      ...(kind === 'jzw' && {
        lowRiseBuilding: objects.length - highRise,
        highRiseBuilding: highRise,
      }),
      Data: places.map(({ id, lxMc }) => ({ dwid: id, lxmc: lxMc })),
    })
  }

/** `type` is a category, by code or name; `gd` 1 means ordinary buildings, 2 high ones. */
const list =
  (kind: keyof ArchiveRows): Operation =>
  (call) => {
    const { world, number, text } = call
    const [type, height] = [text('type'), number('gd')]
    const found = archivesIn(world, kind, unitsNamed(call, 'dwId')).filter((archive) => {
      const { id, name } = categoryOf(archive)
      return (
        (!type || type === String(id) || type === name) &&
        (!height || isHighRise(archive) === (height === 2))
      )
    })
    const [rows, total] = paged(found, number('pageNum'), number('pageSize') ?? number('pageRows'))
    return ok0<ArchivePage<ArchiveRows[typeof kind]>>({ list: archiveRows(world, rows), total })
  }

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
