// The archive records of buildings, small shops, converted residences and enterprises, as they travel.
//
// A form sends back every field that it was given, also those that no screen shows.

export interface StoredPhoto {
  id: number
  path: string
  remark: string
}

export interface StoredVideo {
  id: number
  path: string
}

export interface BuildingArchive {
  id: number
  dwStreetId: number
  streetName: string
  dwCommunityId: number
  communityName: string
  name: string
  /** Longitude and latitude joined by a comma, or empty. */
  map: string
  address: string
  floornum: number
  floorhouse: number
  housenum: number
  negativeFloornum: number
  managementName: string
  repairMoney: number
  propertyNature: number
  fireControlInfo: number
  /** Names of these two codes; made when the record is loaded. */
  cqxz?: string
  xfqk?: string
  type: string
  fileCategory: '建筑物'
  /** Number of patrol records, as the form reads it; the viewer reads `patrolCount`. */
  xxNum: number
  patrolCount?: number
  fileInfos: StoredPhoto[]
  zgfVideos: StoredVideo[]
}

export interface SmallShopArchive {
  id: number
  streetId: number | string
  streetName: string
  communityId: number | string
  communityName: string
  constructionId: number | null
  constructionName: string
  dwMc: string
  type: number
  /** Name of this code; made when the record is loaded. */
  lb?: string
  map: string
  address: string
  person: string
  phone: string
  fileCategory: '九小门店'
  xxNum: number
  patrolCount?: number
  fileInfos: StoredPhoto[]
  videos: StoredVideo[]
}

export interface ConvertedResidenceRecord {
  id: number
  dwid: number
  jdid: number
  jd: string
  sid: number
  sq: string
  cid: number | null
  /** The same as the form sends it. */
  constructionId?: number | null
  cname: string
  xqid: number
  xq: string
  wyid: number
  wy: string
  jwd: string
  dizhi: string
  jzmj: number
  ytid: number
  yt: string
  fd: string
  czr: string
  lxdh: string
  correspondingmenshi: string
  dwMc: string
  type: string
  fileCategory: '住改非'
  xxNum: number
  imgs: StoredPhoto[]
  zgfVideos: StoredVideo[]
}

export interface EnterpriseRecord {
  id: number
  /** 1: it belongs to a department, whose id and name stand in place of the street's. */
  isbumen: 0 | 1
  streetId: number | string
  streetName: string
  communityId: number | string
  communityName: string
  enterpriseName: string
  enterpriseCategory: number
  enterpriseCategoryName: string
  longitude: number | null
  latitude: number | null
  /** Both joined by a comma, or empty; made when the record is loaded. */
  jwd?: string
  enterpriseAddress: string
  enterprisePerson: string
  personPhone: string
  businessScope: string
  fileCategory: '企业'
  /** Number of patrol records; lists know it as `xcNum`. */
  count: number
  xcNum?: number
  /** 1: imported from a plan, can't be deleted. */
  isdel: 0 | 1
  fileInfos: StoredPhoto[]
  videos: StoredVideo[]
}
