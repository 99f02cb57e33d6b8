// The archive record of a small shop.
import type { SmallShopArchive } from '../records'
import type { ArchiveDefinition } from './definition'

export const jxmd: ArchiveDefinition<SmallShopArchive> = {
  kind: 'jxmd',
  fields: [
    { label: '街道', field: 'streetName' },
    { label: '社区', field: 'communityName' },
    { label: '建筑物', field: 'constructionName' },
    { label: '单位名称', field: 'dwMc', is: 'name' },
    { label: '类别', field: 'type', codes: 'lb', is: 'category' },
    { label: '定位', field: 'map', is: 'position' },
    { label: '具体地址', field: 'address', is: 'address' },
    { label: '负责人', field: 'person' },
    { label: '联系电话', field: 'phone', is: 'phone' },
    { label: '巡查记录', field: 'patrolCount', is: 'patrols' },
  ],
  photos: 'fileInfos',
  videos: 'videos',
}
