// Archives: the objects that the district supervises, each record as it travels to the phone.
import {
  type BuildingArchive,
  buildingRecord,
  type ConvertedResidenceRecord,
  type DangerousHouse,
  dangerousHouseRecord,
  type EnterpriseRecord,
  enterpriseRecord,
  houseTypes,
  type HousingBuilding,
  housingRecord,
  natures,
  residenceRecord,
  shopKinds,
  shopRecord,
  type SmallShopArchive,
  type Town,
} from '../town/index'
import type { Unit } from './units'

export interface Records {
  jzw: BuildingArchive
  jxmd: SmallShopArchive
  zgf: ConvertedResidenceRecord
  zdqy: EnterpriseRecord
  nzf: HousingBuilding
  wf: DangerousHouse
}

export type Kind = keyof Records

/** An archive of any kind; a `kind` that has been tested tells which record it holds. */
export type Archive = {
  [K in Kind]: {
    id: number
    kind: K
    record: Records[K]
    /** The residential area that it stands in. */
    estate?: number
  }
}[Kind]
export type ArchiveOf<K extends Kind> = Extract<Archive, { kind: K }>

export const kindNames: Record<Kind, string> = {
  jzw: '建筑物',
  jxmd: '九小门店',
  zgf: '住改非',
  zdqy: '企业',
  nzf: '农转非',
  wf: '危房',
}

export function buildArchives(town: Town): Archive[] {
  const estates = new Map(town.buildings.map(({ id, estate }) => [id, estate?.id]))
  return [
    ...town.buildings.map((one) => archive('jzw', buildingRecord(one), one.estate?.id)),
    ...town.shops.map((one) =>
      archive('jxmd', shopRecord(one), estates.get(one.building?.id ?? 0)),
    ),
    ...town.residences.map((one) => archive('zgf', residenceRecord(one), one.estate.id)),
    ...town.enterprises.map((one) => archive('zdqy', enterpriseRecord(one))),
    ...town.housing.map((one) => archive('nzf', housingRecord(one))),
    ...town.dangerousHouses.map((one) => archive('wf', dangerousHouseRecord(one))),
  ]
}

const archive = <K extends Kind>(kind: K, record: Records[K], estate?: number) =>
  ({ id: record.id, kind, record, estate }) as Archive

export interface Summary {
  name: string
  address: string
  /** "longitude,latitude" in the map's system; empty while nobody has taken it. */
  position: string
  /** The community it lies in, or the department that supervises it; else the street or district. */
  unit: number
}

/** What every archive has, whatever its kind calls it. */
export function summary({ kind, record }: Archive): Summary {
  if (kind === 'jzw') {
    const { name, address, map: position, dwCommunityId, dwStreetId } = record
    return { name, address, position, unit: dwCommunityId || dwStreetId }
  }
  if (kind === 'zgf') {
    const { dwMc: name, dizhi: address, jwd: position, sid, jdid } = record
    return { name, address, position, unit: sid || jdid }
  }
  const unit = Number(record.communityId || record.streetId)
  if (kind === 'jxmd') {
    const { dwMc: name, address, map: position } = record
    return { name, address, position, unit }
  }
  if (kind === 'nzf') {
    const { architectureName: name, address, map: position } = record
    return { name, address, position, unit }
  }
  if (kind === 'wf') {
    const { houseAddress: address, map: position } = record
    return { name: address, address, position, unit }
  }
  const { enterpriseName: name, enterpriseAddress: address, longitude, latitude } = record
  const position = longitude && latitude ? `${longitude},${latitude}` : ''
  return { name, address, position, unit }
}

/** What the staff of a unit inspects: its community, its street, or as a department the enterprises. */
export function archivesNear(
  { id, parent, lev, dwlxid }: Unit,
  units: Unit[],
  archives: Archive[],
) {
  const street = dwlxid === 100 && (lev === 1 ? id : parent)
  const places = units.filter((unit) => (street ? unit.parent === street : unit.id === id))
  const near = new Set(places.map((unit) => unit.id))
  return archives.filter((one) =>
    dwlxid === 1 ? one.kind === 'zdqy' : near.has(summary(one).unit),
  )
}

/** Whether it lies in one of some units, or in a residential area among them. */
export const liesIn = (archive: Archive, units: Set<number>) =>
  units.has(summary(archive).unit) || units.has(archive.estate ?? 0)

export const archivesIn = <K extends Kind>(archives: Archive[], kind: K, units: Set<number>) =>
  archives.filter((one) => one.kind === kind && liesIn(one, units)) as ArchiveOf<K>[]

/** How many of each kind lie in some units. */
export function countArchives(archives: Archive[], units: Set<number>): Record<Kind, number> {
  const counts = { jzw: 0, jxmd: 0, zgf: 0, zdqy: 0, nzf: 0, wf: 0 }
  for (const archive of archives) if (liesIn(archive, units)) counts[archive.kind]++
  return counts
}

/** The category within its kind: what a building is, a shop sells, a flat is used for. */
export function categoryOf({ kind, record }: Archive): { id: number; name: string } {
  if (kind === 'jzw')
    return { id: record.propertyNature, name: natures[record.propertyNature - 1]! }
  if (kind === 'jxmd') return { id: record.type, name: shopKinds[record.type - 1]! }
  if (kind === 'zgf') return { id: record.ytid, name: record.yt }
  if (kind === 'nzf') return { id: 1, name: record.yt ?? '' }
  if (kind === 'wf') return { id: record.type, name: houseTypes[record.type - 1]! }
  return { id: record.enterpriseCategory, name: record.enterpriseCategoryName }
}

/** Who answers for the object, and signs for it. */
export function keeperOf({ kind, record }: Archive): string {
  if (kind === 'jxmd') return record.person
  if (kind === 'zgf') return record.czr
  if (kind === 'nzf') return record.gridMemberName
  return kind === 'zdqy' ? record.enterprisePerson : ''
}

/** Sets the position of an object that has none yet. */
export function locate(archive: Archive, position: string) {
  const { kind, record } = archive
  if (summary(archive).position || !/^[\d.]+,[\d.]+$/.test(position)) return
  if (kind === 'zgf') record.jwd = position
  else if (kind === 'zdqy')
    [record.longitude, record.latitude] = position.split(',').map(Number) as [number, number]
  else record.map = position
}

export function photosOf({ kind, record }: Archive) {
  if (kind === 'zgf') return record.imgs
  return kind === 'wf' ? record.fileList : record.fileInfos
}
