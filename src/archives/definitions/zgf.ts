// The archive record of a converted residence: a home in business use.
import { ask } from '@/common/asking/ask'
import { user } from '@/common/user'
import type { ConvertedResidenceRecord } from '../records'
import { buildings, estates, managements, usages } from './choices'
import type { FormDefinition } from './definition'
import { asQuery } from './requests'

/**
 * The community field has no source of its own: `formFields` supplies one when the area is open,
 * and wraps `estates` so that 小区名称 lists nothing until `sid` is set. Since `communityFirst` is not
 * set, `formFaults` names a missing community last.
 */
export const zgf: FormDefinition<ConvertedResidenceRecord> = {
  kind: 'zgf',
  fields: [
    { label: '街道', field: 'jd', id: 'jdid', is: 'street' },
    { label: '社区', field: 'sq', id: 'sid', is: 'community', must: true },
    { label: '建筑物', field: 'cname', id: 'constructionId', from: buildings },
    {
      label: '小区名称',
      field: 'xq',
      id: 'xqid',
      is: 'name',
      from: estates,
      inCommunity: true,
      must: true,
    },
    { label: '物管名称', field: 'wy', id: 'wyid', from: managements('请输入物业名称') },
    { label: '定位', field: 'jwd', is: 'position' },
    { label: '具体地址', field: 'dizhi', is: 'address', input: 'text', limit: 30, must: true },
    { label: '建筑面积', field: 'jzmj', unit: 'm²', input: 'decimal', must: true },
    { label: '用途', field: 'yt', id: 'ytid', is: 'category', from: usages, must: true },
    { label: '产权人', field: 'fd', input: 'text' },
    { label: '承租人', field: 'czr', input: 'text', must: true },
    { label: '承租人联系电话', field: 'lxdh', is: 'phone', input: 'phone', must: true },
    { label: '对应门市', field: 'correspondingmenshi', input: 'text', limit: 30 },
    { label: '巡查记录', field: 'xxNum', text: ({ xxNum }) => xxNum ?? 0, is: 'patrols' },
  ],
  photos: 'imgs',
  videos: 'zgfVideos',
  namedBySearch: true,
  // `type: 0` goes out only when the record is to be shown; for the form it is undefined.
  // `options` comes last, so a caller's settings override `ok`.
  load: (id, options, toShow) =>
    ask<ConvertedResidenceRecord>('/queryFile/findZgfinfoById', {
      query: { id, type: toShow ? 0 : undefined },
      ok: 0,
      ...options,
    }),
  // The record has the building's number as `cid`, the form as `constructionId`; `readArchive`
  // lays this result over the loaded record.
  complete: ({ cid }) => ({ constructionId: cid }),
  request: asQuery('/queryFile/insertZgf', '/queryFile/updateZgf', ({ sid }, isNew) => ({
    uid: user.id,
    ...(isNew && { dwid: sid }),
  })),
  // The reverse of what `factsOf` reads for this kind: `s_type` comes from `ytid` and `s_type_mc`
  // from `yt`.
  fromMap: ({ s_type, s_type_mc }) => ({ ytid: s_type as number, yt: s_type_mc }),
}
