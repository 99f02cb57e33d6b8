// The archive record of a dangerous house.
import { houseTypes } from '@/archives/definitions/choices'
import type { FormDefinition } from '@/archives/definitions/definition'
import { filledIn, written } from '@/archives/definitions/requests'
import { ask, at } from '@/common/asking/ask'
import { backTo } from '@/common/moving/navigation'
import { arrived, isAdded, type Finding, type StoredFile } from '@/common/recording/finding'
import { user } from '@/common/user'
import type { DangerousHouse, HouseFiles } from './records'

/**
 * Describes how a dangerous house is loaded, edited, saved and deleted. One definition holds the
 * fields together with the requests; the form for new houses spreads it and replaces only what is
 * shown and where leaving leads. On saving, `request` merges the written fields, the position and
 * the file changes sorted by `writeFiles` into one JSON body, and `isNew` steers both of them.
 */
const grades = ['C', 'D'].map((id) => ({ id, name: id }))

export const wf: FormDefinition<DangerousHouse> = {
  kind: 'wf',
  fields: [
    { label: '街道', field: 'streetName', id: 'streetId', is: 'street' },
    { label: '社区', field: 'communityName', id: 'communityId', is: 'community', must: true },
    { label: '房屋地址', field: 'houseAddress', is: 'address', input: 'text', must: true },
    { label: '危房编号', field: 'houseNumber', input: 'text' },
    {
      label: '危房等级',
      formLabel: '危房等級',
      field: 'grade',
      from: { list: grades },
      must: true,
    },
    {
      label: '建筑面积',
      formLabel: '建筑面积(㎡)',
      field: 'area',
      unit: '㎡',
      input: 'decimal',
    },
    { label: '居住户数', field: 'householdNumber', input: 'digits' },
    { label: '住用人数', field: 'residentNumber', input: 'digits' },
    {
      label: '房屋性质',
      field: 'typeName',
      id: 'type',
      is: 'category',
      from: houseTypes,
      must: true,
    },
    { label: '备注', field: 'remark', input: 'text', formOnly: true },
    { label: '定位', field: 'map', is: 'position' },
    {
      label: '巡查记录',
      field: 'patrolNum',
      text: ({ patrolNum }) => patrolNum ?? 0,
      is: 'patrols',
    },
  ],
  photos: 'fileList',
  videos: 'videos',
  // An absent id leaves the last part of the path empty. The caller's options come last, so they
  // can override `ok: 0`.
  load: (id, options) =>
    ask<DangerousHouse>(at`/dilapidatedHouse/detail/${id ?? ''}`, { ok: 0, ...options }),

  async remove(id, deleteReason, options) {
    const query = { userId: user.id, id, deleteReason }
    return !!(await ask('/dilapidatedHouse/delete', { method: 'DELETE', query, ...options }))
  },

  // Street and community are added here only for a new record, the id only for a stored one. Later
  // spreads win, so `map` and the file lists would replace entries of the same name from
  // `written`.
  request({ record, files, isNew }) {
    const { id, streetId, communityId, map } = record
    return {
      path: isNew ? '/dilapidatedHouse/add' : '/dilapidatedHouse/update',
      method: isNew ? 'POST' : 'PUT',
      json: filledIn({
        ...(isNew ? { streetId, communityId } : { id }),
        ...written(wf.fields, record),
        map,
        ...writeFiles(files, isNew),
        userId: user.id,
      }),
    }
  },
  // The cast converts nothing: `s_type` goes on just as it came.
  fromMap: ({ s_type }) => ({ type: s_type as number }),
  communityFirst: true,
  patrolsAnyway: true,
  changed: '修改成功',
}

/** The form for a new one, and for one that the object map knows. */
export const newWf: FormDefinition<DangerousHouse> = {
  ...wf,
  shown: () => undefined,
  leave: () => backTo('/xqda'),
}

/**
 * For a stored record with one added photo at path `p` and video 7 taken out, this gives
 * `fileList: ['p']`, `deleteFileIdList: []` and `deleteVideoIdList: [7]`, captions aside.
 */
function writeFiles({ photos, videos, removed }: Finding, isNew: boolean): HouseFiles {
  const added = (files: StoredFile[]) => files.filter(isAdded).map(({ path }) => path)
  // Filters and maps in one pass, since an empty array adds nothing to the result.
  const gone = (ofVideos: boolean) =>
    removed.flatMap(({ id, video }) => (video === ofVideos ? id : []))
  const further = {
    videoList: added(videos),
    deleteVideoIdList: gone(true),
    remarkList: arrived(photos).flatMap(({ id, path, caption: remark }) => {
      // What was written below a stored photo may have been taken out.
      if (id !== undefined) return { id, remark }
      return remark ? { path, remark } : []
    }),
  }
  // `fileList` stays even when empty, and so does `deleteFileIdList` for a stored record.
  return {
    fileList: added(photos),
    ...(!isNew && { deleteFileIdList: gone(false) }),
    // These go only where there is something in them.
    ...Object.fromEntries(Object.entries(further).filter(([, list]) => list.length)),
  }
}
