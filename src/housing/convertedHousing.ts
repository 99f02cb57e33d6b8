// The archive record of a building of converted rural housing.
import type { FormDefinition } from '@/archives/definitions/definition'
import { filledIn, written } from '@/archives/definitions/requests'
import { positionIn } from '@/archives/load'
import { ask } from '@/common/asking/ask'
import { writeArchiveFiles } from '@/common/recording/findingFields'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { housingId } from './keys'
import type { HousingBuilding } from './records'

/**
 * The fields drive both display and saving: request passes this same list to written, so a change
 * to a field's name or id also reaches what is sent.
 */
export const nzf: FormDefinition<HousingBuilding> = {
  kind: 'nzf',
  fields: [
    { label: '街道', field: 'streetName', id: 'streetId', is: 'street' },
    {
      label: '社区',
      field: 'communityName',
      id: 'communityId',
      is: 'community',
      must: '社区名称必选',
    },
    {
      label: '建筑名称',
      field: 'architectureName',
      is: 'name',
      input: 'text',
      limit: 30,
      must: '建筑名称',
    },
    { label: '具体地址', field: 'address', is: 'address', input: 'text', limit: 30, must: true },
    { label: '层数', field: 'tierNumber', input: 'count', must: '层数必选' },
    { label: '每层户数', field: 'households', input: 'count' },
    { label: '住户数', field: 'householdsNumber', input: 'count' },
    { label: '物管名称', field: 'propertyName', input: 'text', must: true },
    { label: '产权性质', field: 'propertyRight', input: 'text' },
    { label: '网格员名称', field: 'gridMemberName', input: 'text', must: '网格员名字必填' },
    { label: '网格员联系方式', field: 'tel', is: 'phone', input: 'phone', must: true },
    {
      label: '巡查记录',
      field: 'xcNum',
      // A record without a count shows 0 instead of a blank.
      text: ({ xcNum }) => xcNum ?? 0,
      is: 'patrols',
      viewerOnly: true,
    },
  ],
  photos: 'fileInfos',
  videos: 'videos',
  shown: () => housingId.get(),
  load: (id, options) =>
    ask<HousingBuilding>('/farmingTurnNot/getById', { query: { id }, ...options }),
  // Photos and videos may come under either of two names. The fileInfos and videos lists win, even
  // when empty; imgList and videoList step in only where those are null or undefined, and are then
  // blanked so that one name remains.
  complete: ({ map, fileInfos, imgList, videos, videoList }) => ({
    // No field shows it, but a patrol takes it over.
    map: positionIn(map),
    fileInfos: fileInfos ?? imgList,
    videos: videos ?? videoList,
    imgList: undefined,
    videoList: undefined,
  }),

  // Answers true only when the reply carries a truthy rows value: rows 1 gives true, rows 0 gives
  // the notice and false. Without any reply the result is false too, but no notice is raised here.
  async remove(id, reason, options) {
    const query = { deleted: 1, id, reason, delUserid: user.id }
    const reply = await ask<number>('/farmingTurnNot/deleted', {
      method: 'POST',
      query,
      ok: 0,
      ...options,
    })
    if (reply && !reply.rows) void notice('删除失败，请重试')
    return !!reply?.rows
  },

  // Order matters in the body: values from written replace the street and community ids set before
  // it, and the record's own id comes last so that nothing spread earlier can replace it.
  request({ record, files }) {
    const { id, streetId, communityId } = record
    return {
      path: '/farmingTurnNot/save',
      method: 'POST',
      ok: 200,
      json: filledIn({
        ...writeArchiveFiles(files),
        addUserid: user.id,
        streetId,
        communityId,
        ...written(nzf.fields, record),
        id,
      }),
    }
  },
  fromMap: ({ mc }) => ({ architectureName: mc }),
  communityFirst: true,
}
