// The archive record of an enterprise.
import type { EnterpriseRecord } from '../records'
import { categories } from './choices'
import type { FormDefinition } from './definition'
import { asQuery } from './requests'

/**
 * Strictly the number 1: null, undefined or the text '1' make it a street's enterprise.
 */
const inDepartment = ({ isbumen }: EnterpriseRecord) => isbumen === 1
/**
 * The exact opposite of `inDepartment`, so one of the two fields on `streetName` is shown and
 * never both.
 */
const inStreet = (enterprise: EnterpriseRecord) => !inDepartment(enterprise)
/**
 * Zero counts as present, so a coordinate of 0 isn't mistaken for a missing one.
 */
const isThere = (value: unknown) => value !== null && value !== undefined && value !== ''

export const zdqy: FormDefinition<EnterpriseRecord> = {
  kind: 'zdqy',
  fields: [
    { label: '部门', field: 'streetName', when: inDepartment },
    { label: '街道', field: 'streetName', id: 'streetId', is: 'street', when: inStreet },
    {
      label: '社区',
      field: 'communityName',
      id: 'communityId',
      is: 'community',
      when: inStreet,
      must: true,
    },
    { label: '名称', field: 'enterpriseName', is: 'name', input: 'text', must: true },
    {
      label: '类别',
      field: 'enterpriseCategoryName',
      id: 'enterpriseCategory',
      is: 'category',
      from: categories,
      must: true,
    },
    { label: '定位', field: 'jwd', is: 'position' },
    {
      label: '具体地址',
      field: 'enterpriseAddress',
      is: 'address',
      input: 'text',
      limit: 30,
      must: true,
    },
    { label: '负责人', field: 'enterprisePerson', input: 'text' },
    { label: '电话', field: 'personPhone', is: 'phone', input: 'phone' },
    { label: '经营范围', field: 'businessScope', input: 'text' },
    { label: '巡查记录', field: 'count', text: ({ count }) => count ?? 0, is: 'patrols' },
  ],
  photos: 'fileInfos',
  videos: 'videos',
  // Longitude 106.5 and latitude 29.5 give '106.5,29.5'; if either is missing the position is
  // empty. A department's record without a community gets 0, while a street's keeps its null or
  // undefined. The `xcNum` added here is taken out again by `request`.
  complete: ({ longitude, latitude, count, isbumen, communityId }) => ({
    jwd: isThere(longitude) && isThere(latitude) ? `${longitude},${latitude}` : '',
    communityId: communityId ?? (isbumen === 1 ? 0 : communityId),
    // The name by which lists know the number of patrols.
    xcNum: count,
  }),
  // Answers the reason itself, or false where deleting is allowed.
  undeletable: ({ isdel }) =>
    isdel === 1 &&
    '该档案是通过监督检查计划导入系统，不能删除，删除后该被检查对象的计划无法落实，如需删除请联系软件公司',
  request: asQuery(
    '/enterprise/insertEnterprise',
    '/enterprise/updateEnterprise',
    // The backend counts the patrols, and knows its departments.
    (_, isNew) => ({ xcNum: undefined, ...(isNew && { isbumen: undefined }) }),
  ),
  fromMap: ({ mc }) => ({ enterpriseName: mc }),
  // Positions come as text but the record keeps numbers, in two columns; `jwd` is only put
  // together from them in `complete`.
  placedAt: (lng, lat) => ({ longitude: Number(lng), latitude: Number(lat) }),
  // `isbumen` switches the form to the department field and hides the community, whose 0 matches
  // what `complete` gives a stored one. It serves the form alone: `request` leaves it out of a new
  // record.
  ofDepartment: ({ id, name }) => ({
    isbumen: 1,
    streetId: id,
    streetName: name,
    communityId: 0,
    communityName: '',
  }),
  communityFirst: true,
  mayRepeat: true,
  patrolsAtOnce: true,
}
