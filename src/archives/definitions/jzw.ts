// The archive record of a building.
import type { BuildingArchive } from '../records'
import { managements, words } from './choices'
import type { FormDefinition } from './definition'
import { asQuery } from './requests'

/**
 * `managementName` has no `id` beside it, so the chosen name itself is what gets compared and
 * sent. With `titledByName` the screens are headed by the building's name, cut by `titleOf` at 15,
 * and by the kind while the name is blank.
 */
export const jzw: FormDefinition<BuildingArchive> = {
  kind: 'jzw',
  fields: [
    { label: '街道', field: 'streetName', id: 'dwStreetId', is: 'street' },
    { label: '社区', field: 'communityName', id: 'dwCommunityId', is: 'community', must: true },
    { label: '建筑名称', field: 'name', is: 'name', input: 'text', limit: 20, must: true },
    { label: '定位', field: 'map', is: 'position' },
    { label: '具体地址', field: 'address', is: 'address', input: 'text', limit: 30, must: true },
    { label: '层数', field: 'floornum', input: 'digits', must: true },
    { label: '每层户数', field: 'floorhouse', input: 'digits' },
    { label: '住户数', field: 'housenum', input: 'digits' },
    { label: '负楼层数', field: 'negativeFloornum', input: 'digits' },
    { label: '物管名称', field: 'managementName', from: managements('物管名称新增'), must: true },
    { label: '大修基金', field: 'repairMoney', unit: '元', input: 'decimal', must: true },
    {
      label: '产权性质',
      field: 'cqxz',
      id: 'propertyNature',
      from: words('cqxz'),
      is: 'category',
      must: true,
    },
    { label: '消防情况', field: 'xfqk', id: 'fireControlInfo', from: words('xfqk'), must: true },
    {
      label: '巡查记录',
      field: 'patrolCount',
      // With neither `input` nor `from`, this field is left out of `written` and so plays no part
      // in finding a record alike.
      text: ({ patrolCount, xxNum }) => patrolCount ?? xxNum ?? 0,
      is: 'patrols',
    },
  ],
  photos: 'fileInfos',
  videos: 'zgfVideos',
  // Null becomes an empty text, which matters on saving: `asQuery` drops null, since its type is
  // 'object', but sends ''.
  complete: ({ name, managementName, address }) => ({
    name: name?.trim() ?? '',
    managementName: managementName?.trim() ?? '',
    address: address?.trim() ?? '',
  }),
  titledByName: true,
  request: asQuery('/construction/insertConstruction', '/construction/updateConstruction'),
  // The casts convert nothing: `propertyNature` keeps whatever type the map object has.
  fromMap: ({ s_type, s_type_mc, mc }) => ({
    propertyNature: s_type as number,
    cqxz: s_type_mc,
    name: mc,
  }),
}
