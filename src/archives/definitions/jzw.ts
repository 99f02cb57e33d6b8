// The archive record of a building.
import type { BuildingArchive } from '../records'
import type { ArchiveDefinition } from './definition'

export const jzw: ArchiveDefinition<BuildingArchive> = {
  kind: 'jzw',
  fields: [
    { label: '街道', field: 'streetName' },
    { label: '社区', field: 'communityName' },
    { label: '建筑名称', field: 'name', is: 'name' },
    { label: '定位', field: 'map', is: 'position' },
    { label: '具体地址', field: 'address', is: 'address' },
    { label: '层数', field: 'floornum' },
    { label: '每层户数', field: 'floorhouse' },
    { label: '住户数', field: 'housenum' },
    { label: '负楼层数', field: 'negativeFloornum' },
    { label: '物管名称', field: 'managementName' },
    { label: '大修基金', field: 'repairMoney', unit: '元' },
    { label: '产权性质', field: 'propertyNature', codes: 'cqxz', is: 'category' },
    { label: '消防情况', field: 'fireControlInfo', codes: 'xfqk' },
    { label: '巡查记录', field: 'patrolCount', is: 'patrols' },
  ],
  photos: 'fileInfos',
  videos: 'zgfVideos',
  complete: ({ managementName, address }) => ({
    managementName: managementName?.trim() ?? '',
    address: address?.trim() ?? '',
  }),
  titledByName: true,
}
