// The objects of one kind, whole: those behind a figure, which a map shows, and those that a search finds.
import type { FigureBuilding, FigureShop } from '../../src/archive_stats/mapObjects'
import type { ConvertedResidenceRecord, EnterpriseRecord } from '../../src/archives/records'
import { type Call, ok0, type Operation, type Operations, paged } from '../http/operations'
import { type Archive, type Kind, photosOf, summary } from '../world/archives'
import { patrolCounts } from '../world/records'
import { unitsNamed } from '../world/rights'
import { district } from '../world/units'
import { type ArchiveOf, archivesIn } from './figures'

/** The fields of a search that name the street and the community, and what else it asks for. */
function search<K extends Kind>(
  kind: K,
  [street, community]: [string, string],
  finds: (record: ArchiveOf<K>['record'], call: Call) => boolean,
): Operation {
  return (call) => {
    const { world, number } = call
    const area = [number(community), number(street)].find((id) => id && id > 0) ?? district
    const units = world.within(area)
    const counts = patrolCounts(world)
    const found = archivesIn(world, kind, units).filter((archive) => {
      const [placed, photos] = [!!summary(archive).position, photosOf(archive).length > 0]
      const marked = fits(number('haveMap'), placed) && fits(number('haveFj'), photos)
      return marked && finds(archive.record as ArchiveOf<K>['record'], call)
    })
    const [rows, total] = number('page')
      ? paged(found, number('page'), number('pageSize'))
      : [found, found.length]
    const row = ({ id, record }: Archive) => ({ ...record, xcNum: counts.get(id) ?? 0 })
    return ok0<ReturnType<typeof row>[]>(rows.map(row), total)
  }
}

/** 1 those that have it, 0 those without; -1 and nothing mean any. */
const fits = (choice: number | undefined, has: boolean) =>
  choice === undefined || choice < 0 || has === (choice === 1)
const isOf = (choice: number | undefined, code: number) => !choice || choice < 0 || choice === code
const holds = (text: string, ...values: string[]) => values.some((value) => value.includes(text))

/** What lies behind a figure of some units. */
const recordsBehind = <K extends Kind>(call: Call, kind: K) =>
  archivesIn(call.world, kind, unitsNamed(call, 'dwId')).map(
    ({ record }) => record as ArchiveOf<K>['record'],
  )

export default {
  'total/selectConstructionsMoreAndMore': (call) =>
    ok0<FigureBuilding[]>(
      recordsBehind(call, 'jzw').map(
        ({ id, name, map, address, propertyNature: property_nature, floornum: floorNum }) => ({
          id,
          name,
          map,
          address,
          property_nature,
          floorNum,
        }),
      ),
    ),
  'total/selectLongitudeAndLatitudeByDwId': (call) =>
    ok0<FigureShop[]>(
      recordsBehind(call, 'jxmd').map(({ id, dwMc: dw_mc, map, address, type }) => ({
        id,
        dw_mc,
        map,
        address,
        type,
      })),
    ),
  'QueryStatisticalRatio/selectLongitudeAndLatitudeByDwId': (call) =>
    ok0<ConvertedResidenceRecord[]>(recordsBehind(call, 'zgf')),
  'enterprise/selectEnterpriseMoreAndMore': (call) =>
    ok0<EnterpriseRecord[]>(recordsBehind(call, 'zdqy')),

  'construction/selectConstructionByExample': search(
    'jzw',
    ['dwStreetId', 'dwCommunityId'],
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
    ['streetId', 'communityId'],
    (shop, { text, number }) =>
      holds(text('dwMc'), shop.dwMc) &&
      holds(text('addrOrname'), shop.address, shop.person, shop.dwMc) &&
      holds(text('constructName'), shop.constructionName) &&
      holds(text('phone'), shop.phone) &&
      isOf(number('type'), shop.type),
  ),
  'zgfinfo/findZgfinfoListByMultiConditions': search(
    'zgf',
    ['dwid', 'sqid'],
    (residence, { text }) =>
      holds(text('addrOrName'), residence.dizhi, residence.czr, residence.dwMc) &&
      holds(text('constructName'), residence.cname) &&
      holds(text('wyName'), residence.wy) &&
      holds(text('xqName'), residence.xq, residence.cname),
  ),
  'enterprise/selectEnterpriseByVague': search(
    'zdqy',
    ['streetId', 'communityId'],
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
