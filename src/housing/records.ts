// The records of dangerous houses and of the buildings of converted rural housing, as they travel.
import type { StoredPhoto, StoredVideo } from '@/archives/records'
import type { Id } from '@/common/store'

export interface DangerousHouse {
  id: number
  streetId: number
  streetName: string
  communityId: number
  communityName: string
  /** It is known by its address alone. */
  houseAddress: string
  /** Number in the register of dangerous houses. */
  houseNumber: string
  grade: 'C' | 'D'
  area: number
  householdNumber: number
  residentNumber: number
  /** Nature of the house, by code and by name. */
  type: number
  typeName: string
  /** Longitude and latitude joined by a comma, or empty. */
  map: string
  remark: string
  /** Number of its patrol records. */
  patrolNum: number
  fileList: StoredPhoto[]
  /** Without their numbers. */
  videos: Pick<StoredVideo, 'path'>[]
}

/** An entry of the list that `type` and `typeName` are chosen from. */
export interface HouseType {
  id: number
  code: number
  value: string
}

/** Its numbers are texts that somebody typed. */
export interface HousingBuilding {
  id: number
  streetId: number
  streetName: string
  communityId: number
  communityName: string
  architectureName: string
  address: string
  tierNumber: string
  /** Of one floor, and of the whole building. */
  households: string
  householdsNumber: string
  propertyName: string
  propertyRight: string
  gridMemberName: string
  tel: string
  map: string
  /** Number of its patrol records. */
  xcNum: number
  /** What a patrol calls its sort. */
  yt?: string
  type?: string
  fileCategory?: '农转非'
  /** The same files under the names that older programs read. */
  fileInfos: StoredPhoto[]
  imgList?: StoredPhoto[]
  videos: StoredVideo[]
  videoList?: StoredVideo[]
}

/** What is sent of the files of a dangerous house. */
export interface HouseFiles {
  /** Paths of those that were added. */
  fileList: string[]
  videoList?: string[]
  /** Ids of those that were taken out. */
  deleteFileIdList?: Id[]
  deleteVideoIdList?: Id[]
  /** What is written below photos: stored ones go by their id, added ones by their path. */
  remarkList?: { id?: Id; path?: string; remark: string }[]
}
