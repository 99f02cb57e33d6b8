// The archive record of a converted residence: a home in business use.
import { ask } from '@/common/ask'
import type { ConvertedResidenceRecord } from '../records'
import type { ArchiveDefinition } from './definition'

export const zgf: ArchiveDefinition<ConvertedResidenceRecord> = {
  kind: 'zgf',
  fields: [
    { label: '街道', field: 'jd' },
    { label: '社区', field: 'sq' },
    { label: '建筑物', field: 'cname' },
    { label: '小区名称', field: 'xq', is: 'name' },
    { label: '物管名称', field: 'wy' },
    { label: '定位', field: 'jwd', is: 'position' },
    { label: '具体地址', field: 'dizhi', is: 'address' },
    { label: '建筑面积', field: 'jzmj', unit: 'm²' },
    { label: '用途', field: 'yt', is: 'category' },
    { label: '产权人', field: 'fd' },
    { label: '承租人', field: 'czr' },
    { label: '承租人联系电话', field: 'lxdh', is: 'phone' },
    { label: '对应门市', field: 'correspondingmenshi' },
    { label: '巡查记录', field: 'xxNum', is: 'patrols' },
  ],
  photos: 'imgs',
  videos: 'zgfVideos',
  load: (id, toShow) =>
    ask('/queryFile/findZgfinfoById', { query: { id, type: toShow ? 0 : undefined }, ok: 0 }),
}
