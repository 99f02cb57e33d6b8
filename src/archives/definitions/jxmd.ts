// The archive record of a small shop.
import type { SmallShopArchive } from '../records'
import { buildings, words } from './choices'
import type { FormDefinition } from './definition'
import { asQuery } from './requests'

/**
 * Where a field has both `field` and `id`, the first is what the screen shows and the second what
 * `written` compares: for the category that is `type`, not `lb`. `asQuery` still sends both, as it
 * takes every column that isn't an object.
 */
export const jxmd: FormDefinition<SmallShopArchive> = {
  kind: 'jxmd',
  fields: [
    { label: '街道', field: 'streetName', id: 'streetId', is: 'street' },
    { label: '社区', field: 'communityName', id: 'communityId', is: 'community', must: true },
    { label: '建筑物', field: 'constructionName', id: 'constructionId', from: buildings },
    { label: '单位名称', field: 'dwMc', is: 'name', input: 'text', limit: 20, must: true },
    { label: '类别', field: 'lb', id: 'type', from: words('lb'), is: 'category', must: true },
    { label: '定位', field: 'map', is: 'position' },
    { label: '具体地址', field: 'address', is: 'address', input: 'text', limit: 30, must: true },
    { label: '负责人', field: 'person', input: 'text', must: true },
    { label: '联系电话', field: 'phone', is: 'phone', input: 'phone', must: true },
    {
      label: '巡查记录',
      field: 'patrolCount',
      // Only null and undefined fall through: a `patrolCount` of 0 stays 0 even when `xxNum` is 3.
      text: ({ patrolCount, xxNum }) => patrolCount ?? xxNum ?? 0,
      is: 'patrols',
    },
  ],
  photos: 'fileInfos',
  videos: 'videos',
  request: asQuery('/nineStore/insertNineStore', '/nineStore/updateNineStore'),
  // Id and name of the category are set together, or the form would show one and send another.
  fromMap: ({ s_type, s_type_mc, mc }) => ({ type: s_type as number, lb: s_type_mc, dwMc: mc }),
}
