// The objects of one kind, whole: those behind a figure, which a map shows, and those that a search finds.
import type { FigureBuilding, FigureShop } from '../../src/archive_stats/mapObjects'
import type { ArchiveRows } from '../../src/archive_stats/replies'
import { type Call, ok0, type Operation, type Operations, paged } from '../http/operations'
import { archiveRows } from '../world/archiveRows'
import { archivesIn, photosOf, summary, type ArchiveOf, type Kind } from '../world/archives'
import { unitsNamed } from '../world/rights'

/** The fields of a search that name the community and the street, and what else it asks for. */
function search<K extends Kind>(
  kind: K,
  area: [community: string, street: string],
  finds: (record: ArchiveOf<K>['record'], call: Call) => boolean,
): Operation {
  // The kind, the names of the area fields and `finds` are bound once, when the table below is
  // built; the returned operation runs for each request. It narrows by unit first, then by
  // position and photos, and asks `finds` last.
  return (call) => {
    const { world, number } = call
    // Position and photos are read from the archive, the other fields from its record. With
    // `haveMap` 1 and `haveFj` 0 there remain the archives that have a position but no photos.
    const found = archivesIn(world.archives, kind, unitsNamed(call, ...area)).filter((archive) => {
      const [placed, photos] = [!!summary(archive).position, photosOf(archive).length > 0]
      const marked = fits(number('haveMap'), placed) && fits(number('haveFj'), photos)
      return marked && finds(archive.record as ArchiveOf<K>['record'], call)
    })
    // Without a page, or with page 0, the whole find is returned and its length is the total. A
    // map or a count can therefore ask for everything by leaving the page out.
    const [rows, total] = number('page')
      ? paged(found, number('page'), number('pageSize'))
      : [found, found.length]
    // Rows are built after the page is cut, so archives outside it are not converted.
    return ok0<ArchiveRows[K][]>(archiveRows(world, rows), total)
  }
}

/** 1 those that have it, 0 those without; -1 and nothing mean any. */
const fits = (choice: number | undefined, has: boolean) =>
  choice === undefined || choice < 0 || has === (choice === 1)
/**
 * Here 0 means any, as do nothing and -1, whereas in `fits` 0 picks those without. A choice of 2
 * accepts code 2 and rejects code 3.
 */
const isOf = (choice: number | undefined, code: number) => !choice || choice < 0 || choice === code
/**
 * One value that contains the text is enough, and upper and lower case differ. An empty text is
 * part of any string, so a field left blank does not narrow the search.
 */
const holds = (text: string, ...values: string[]) => values.some((value) => value.includes(text))

/** What lies behind a figure of some units. */
const behindFigure = <K extends Kind>(call: Call, kind: K) =>
  archivesIn(call.world.archives, kind, unitsNamed(call, 'dwId'))

/**
 * The first four paths return what lies behind a figure, unpaged; the other four are searches
 * built by `search`. Within one search all conditions must hold, while the values given to a
 * single `holds` are alternatives. For buildings `gd` 1 keeps those below ten floors and 0 the
 * rest: 9 floors pass with 1, 10 floors with 0.
 */
export default {
  'total/selectConstructionsMoreAndMore': (call) =>
    ok0<FigureBuilding[]>(
      behindFigure(call, 'jzw').map(({ record }) => {
        // The reply spells two keys differently from the record, `property_nature` and `floorNum`;
        // the map reads these.
        const { id, name, map, address, propertyNature, floornum } = record
        return { id, name, map, address, property_nature: propertyNature, floorNum: floornum }
      }),
    ),
  'total/selectLongitudeAndLatitudeByDwId': (call) =>
    ok0<FigureShop[]>(
      behindFigure(call, 'jxmd').map(({ record }) => {
        const { id, dwMc, map, address, type } = record
        return { id, dw_mc: dwMc, map, address, type }
      }),
    ),
  'QueryStatisticalRatio/selectLongitudeAndLatitudeByDwId': (call) =>
    ok0<ArchiveRows['zgf'][]>(archiveRows(call.world, behindFigure(call, 'zgf'))),
  'enterprise/selectEnterpriseMoreAndMore': (call) =>
    ok0<ArchiveRows['zdqy'][]>(archiveRows(call.world, behindFigure(call, 'zdqy'))),

  'construction/selectConstructionByExample': search(
    'jzw',
    ['dwCommunityId', 'dwStreetId'],
    (building, { text, number }) =>
      holds(text('name'), building.name) &&
      holds(text('address'), building.address, building.name) &&
      holds(text('managementName'), building.managementName) &&
      isOf(number('propertyNature'), building.propertyNature) &&
      isOf(number('fireControlInfo'), building.fireControlInfo) &&
      fits(number('gd'), building.floornum < 10),
  ),
  'nineStore/selectNineStroeByExample': search(
    'jxmd',
    ['communityId', 'streetId'],
    (shop, { text, number }) =>
      holds(text('dwMc'), shop.dwMc) &&
      holds(text('addrOrname'), shop.address, shop.person, shop.dwMc) &&
      holds(text('constructName'), shop.constructionName) &&
      holds(text('phone'), shop.phone) &&
      isOf(number('type'), shop.type),
  ),
  'zgfinfo/findZgfinfoListByMultiConditions': search(
    'zgf',
    ['sqid', 'dwid'],
    (residence, { text }) =>
      holds(text('addrOrName'), residence.dizhi, residence.czr, residence.dwMc) &&
      holds(text('constructName'), residence.cname) &&
      holds(text('wyName'), residence.wy) &&
      holds(text('xqName'), residence.xq, residence.cname),
  ),
  'enterprise/selectEnterpriseByVague': search(
    'zdqy',
    ['communityId', 'streetId'],
    (firm, { text, number }) =>
      holds(
        text('parameter'),
        firm.enterpriseName,
        firm.enterpriseAddress,
        firm.enterprisePerson,
      ) &&
      holds(text('personPhone'), firm.personPhone) &&
      holds(text('businessScope'), firm.businessScope) &&
      isOf(number('enterpriseCategory'), firm.enterpriseCategory),
  ),
} satisfies Operations
