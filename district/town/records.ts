// The archive records as they travel to the phone, made from the town's objects.
import type {
  BuildingArchive,
  ConvertedResidenceRecord,
  EnterpriseRecord,
  SmallShopArchive,
  StoredPhoto,
} from '@/archives/records'
import type { DangerousHouse, HousingBuilding } from '@/housing/records'
import { houseTypes, type TownDangerousHouse, type TownHousing } from './housing'
import type { Archived, TownBuilding, TownEnterprise, TownResidence, TownShop } from './objects'
import { unitNames } from './plan'

export type * from '@/archives/records'
export type * from '@/housing/records'

/** The stored path of a drawn photo; whoever serves it draws it again from kind and seed. */
export const photoPath = (kind: string, seed: number) => `/photos/${kind}-${seed}.svg`

const photosOf = ({ id, photos }: Archived): StoredPhoto[] =>
  photos.map(({ kind, seed, remark }, i) => ({
    id: id * 10 + i,
    path: photoPath(kind, seed),
    remark,
  }))

/** The street and community of an object, as most kinds call them. */
const areaOf = ({ street, community }: Archived) => ({
  streetId: street,
  streetName: unitNames[street]!,
  communityId: community,
  communityName: unitNames[community]!,
})

const positionOf = ({ located, lng, lat }: Archived) => (located ? `${lng},${lat}` : '')

export function buildingRecord(building: TownBuilding): BuildingArchive {
  return {
    id: building.id,
    dwStreetId: building.street,
    streetName: unitNames[building.street]!,
    dwCommunityId: building.community,
    communityName: unitNames[building.community]!,
    name: building.name,
    map: positionOf(building),
    address: building.address,
    // Of a few nobody has counted them.
    floornum: building.id % 50 === 3 ? 0 : building.floors,
    floorhouse: building.flatsPerFloor,
    housenum: building.households,
    negativeFloornum: building.basements,
    managementName: building.management.name,
    repairMoney: building.repairFund,
    propertyNature: building.nature,
    fireControlInfo: building.fireControl,
    type: building.use,
    fileCategory: '建筑物',
    xxNum: 0,
    fileInfos: photosOf(building),
    zgfVideos: [],
  }
}

export function shopRecord(shop: TownShop): SmallShopArchive {
  return {
    id: shop.id,
    ...areaOf(shop),
    constructionId: shop.building?.id ?? null,
    constructionName: shop.building?.name ?? '',
    dwMc: shop.name,
    type: shop.kind,
    map: positionOf(shop),
    address: shop.address,
    person: shop.keeper,
    phone: shop.phone,
    fileCategory: '九小门店',
    xxNum: 0,
    fileInfos: photosOf(shop),
    videos: [],
  }
}

export function residenceRecord(residence: TownResidence): ConvertedResidenceRecord {
  return {
    id: residence.id,
    dwid: residence.community,
    jdid: residence.street,
    jd: unitNames[residence.street]!,
    sid: residence.community,
    sq: unitNames[residence.community]!,
    cid: residence.building?.id ?? null,
    cname: residence.building?.name ?? '',
    xqid: residence.estate.id,
    xq: residence.estate.name,
    wyid: residence.management.id,
    wy: residence.management.name,
    jwd: positionOf(residence),
    dizhi: residence.address,
    jzmj: residence.area,
    ytid: residence.useId,
    yt: residence.use,
    fd: residence.owner,
    czr: residence.tenant,
    lxdh: residence.phone,
    correspondingmenshi: residence.shopfront,
    dwMc: residence.name,
    type: residence.use,
    fileCategory: '住改非',
    xxNum: 0,
    imgs: photosOf(residence),
    zgfVideos: [],
  }
}

export function enterpriseRecord(enterprise: TownEnterprise): EnterpriseRecord {
  const { department, located } = enterprise
  return {
    id: enterprise.id,
    isbumen: department ? 1 : 0,
    streetId: department?.id ?? enterprise.street,
    streetName: department?.name ?? unitNames[enterprise.street]!,
    communityId: department ? 0 : enterprise.community,
    communityName: department ? '' : unitNames[enterprise.community]!,
    enterpriseName: enterprise.name,
    enterpriseCategory: enterprise.category.code,
    enterpriseCategoryName: enterprise.category.name,
    longitude: located ? enterprise.lng : null,
    latitude: located ? enterprise.lat : null,
    enterpriseAddress: enterprise.address,
    enterprisePerson: enterprise.keeper,
    personPhone: enterprise.id % 9 === 4 ? '' : enterprise.phone,
    businessScope: enterprise.scope,
    fileCategory: '企业',
    count: 0,
    isdel: 0,
    fileInfos: photosOf(enterprise),
    videos: [],
  }
}

export function dangerousHouseRecord(house: TownDangerousHouse): DangerousHouse {
  return {
    id: house.id,
    ...areaOf(house),
    houseAddress: house.address,
    houseNumber: house.number,
    grade: house.grade,
    area: house.area,
    householdNumber: house.households,
    residentNumber: house.residents,
    type: house.type,
    typeName: houseTypes[house.type - 1]!,
    map: positionOf(house),
    remark: house.remark,
    patrolNum: 0,
    fileList: photosOf(house),
    videos: [],
  }
}

export function housingRecord(building: TownHousing): HousingBuilding {
  return {
    id: building.id,
    ...areaOf(building),
    architectureName: building.name,
    address: building.address,
    tierNumber: String(building.floors),
    households: String(building.flatsPerFloor),
    householdsNumber: String(building.households),
    propertyName: building.management,
    propertyRight: building.right,
    gridMemberName: building.keeper,
    tel: building.phone,
    map: positionOf(building),
    xcNum: 0,
    yt: building.right,
    type: building.right,
    fileCategory: '农转非',
    fileInfos: photosOf(building),
    videos: [],
  }
}
