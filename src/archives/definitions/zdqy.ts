// The archive record of an enterprise.
import type { EnterpriseRecord } from '../records'
import type { ArchiveDefinition } from './definition'

const ofDepartment = ({ isbumen }: EnterpriseRecord) => isbumen === 1
const isThere = (value: unknown) => value !== null && value !== undefined && value !== ''

export const zdqy: ArchiveDefinition<EnterpriseRecord> = {
  kind: 'zdqy',
  fields: [
    { label: '部门', field: 'streetName', when: ofDepartment },
    { label: '街道', field: 'streetName', when: (enterprise) => !ofDepartment(enterprise) },
    { label: '社区', field: 'communityName', when: (enterprise) => !ofDepartment(enterprise) },
    { label: '名称', field: 'enterpriseName', is: 'name' },
    { label: '类别', field: 'enterpriseCategoryName', is: 'category' },
    { label: '定位', field: 'jwd', is: 'position' },
    { label: '具体地址', field: 'enterpriseAddress', is: 'address' },
    { label: '负责人', field: 'enterprisePerson' },
    { label: '电话', field: 'personPhone', is: 'phone' },
    { label: '经营范围', field: 'businessScope' },
    { label: '巡查记录', field: 'count', is: 'patrols' },
  ],
  photos: 'fileInfos',
  videos: 'videos',
  complete: ({ longitude, latitude, count }) => ({
    jwd: isThere(longitude) && isThere(latitude) ? `${longitude},${latitude}` : '',
    // The name by which lists know the number of patrols.
    xcNum: count,
  }),
  undeletable: ({ isdel }) =>
    isdel === 1 &&
    '该档案是通过监督检查计划导入系统，不能删除，删除后该被检查对象的计划无法落实，如需删除请联系软件公司',
}
