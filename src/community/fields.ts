// What is said of a residential community and of everything in it: one list for each sort of record, for its
// card on a map, its page and its form.
import type { Fields } from '@/common/asking/ask'
import { fieldRows, isEmpty, type Field } from '@/common/choosing/fields'
import type { FieldRow } from '@/common/showing/FieldRows.vue'
import { choicesOf, codeOf } from '@/common/words/codes'
import { kindAs } from '@/common/words/kinds'
import { checkSfz, maskNumber } from '@/common/words/texts'
import { estateWord } from './keys'
import type { Estate, Facility, Owner, PublicArea, Scope, Spot } from './records'
import { pointOf, shapeOf } from './shapes'

type Place = 'card' | 'page' | 'form'

type PartField<R> = Field<R> & {
  /** Where it stands: everywhere unless given. */
  on?: Place[]
  /** Stands in no draft. */
  secret?: boolean
}

/** A sort of records: how one is loaded and saved, and what is said of it. */
export interface EstatePart<R> {
  /** The request for one record, by its id. */
  path: string
  /** What a record gets on top of what the backend sent. */
  complete?: (record: R) => Partial<R>
  fields: PartField<R>[]
  /** The request that saves what a form holds, and what it carries beside the id. */
  save: { path: string; query: (record: R) => Fields }
}

/** The fields that tell whether it is known where a record lies; they lead to a map. */
export const measured = ['map', 'longitude'] as const

export const fieldsOn = <R>(place: Place, { fields }: EstatePart<R>) =>
  fields.filter(({ on }) => on?.includes(place) ?? true)

/** What a card above a map says: units stand beside the labels, and nothing to remark is said so. */
export const cardRows = <R>(part: EstatePart<R>, record: R): FieldRow[] =>
  fieldRows(
    fieldsOn('card', part).map((field) => ({
      ...field,
      label: field.formLabel ?? field.label,
      unit: field.formLabel ? undefined : field.unit,
    })),
    record,
  ).map((row) => (row.label === '备注' && isEmpty(row.value) ? { ...row, value: '无' } : row))

// --- Where they lie, as far as somebody has measured it ---

const scopeField: PartField<Scope> = {
  label: '范围定位',
  field: 'map',
  text: (scope) => (shapeOf(scope) ? '已定位' : '未定位'),
  on: ['page', 'form'],
}

const spotField: PartField<Spot> = {
  label: '点位定位',
  field: 'longitude',
  text: (spot) => (pointOf(spot) ? '已定位' : '未定位'),
  on: ['page', 'form'],
}

// --- Communities and single buildings ---

/** With the company that manages it, as the form changes it. */
interface ManagedEstate extends Estate {
  wymc: string
  wyid: number | ''
  wydz?: string
}

export const estatePart = (kind: 'xq' | 'dtl'): EstatePart<ManagedEstate> => ({
  path: '/archives/ResidentialDec',
  complete({ wy }) {
    const { id = '', name = '', paddress } = wy?.[0] ?? {}
    return { wyid: id, wymc: name, wydz: paddress }
  },
  fields: [
    { label: `${kindAs(kind, 'label')}名称`, field: 'name' },
    { label: `${kindAs(kind, 'label')}地址`, field: 'address', input: 'text' },
    scopeField,
    { label: '物业公司名称', field: 'wymc', input: 'text', must: true },
    { label: '物业公司地址', field: 'wydz', input: 'text', must: true, on: ['form'] },
    { label: '业委会', field: 'ywh', input: 'text' },
  ],
  save: {
    path: '/archives/UpdateResidential',
    query: (estate) => ({
      name: estate.name,
      address: estate.address,
      pid: estate.wyid,
      pname: estate.wymc,
      paddress: estate.wydz,
      ywh: estate.ywh,
    }),
  },
})

// --- What is in them ---

const phone = {
  input: 'phone',
  limit: 11,
  dialsAtOnce: true,
  check: (number: string) => number.length !== 11 && '请输入正确的电话号码',
} as const

/** Heads the screens of owners. */
export const ownersTitle = () => `${estateWord.get() ?? ''}业主信息`

export const ownerPart: EstatePart<Owner> = {
  path: '/archives/ownerDec',
  complete: ({ type, phone }) => ({ type: type || '居民身份证', phone: `${phone ?? ''}`.trim() }),
  fields: [
    { label: '产权人', field: 'name', input: 'text' },
    { label: '证件类型', field: 'type' },
    {
      label: '证件号',
      field: 'number',
      input: 'text',
      limit: 18,
      secret: true,
      text: ({ number }) => maskNumber(number),
      check: (number) => !checkSfz(number) && '请输入正确的证件号',
    },
    { label: '建筑面积(㎡)', field: 'area', input: 'decimal' },
    { label: '联系电话', field: 'phone', ...phone },
    { label: '备注', field: 'remark', input: 'text' },
  ],
  save: {
    path: '/archives/UpdatePeopertyOwner',
    query: (owner) => ({
      name: owner.name,
      certificatesType: owner.type,
      certificatesNumber: owner.number,
      phone: owner.phone,
      remark: owner.remark,
      oid: owner.oid,
      area: owner.area,
    }),
  },
}

export const publicAreaPart: EstatePart<PublicArea> = {
  path: '/archives/areaDec',
  fields: [
    { label: '公区名称', field: 'name', input: 'text' },
    { label: '公区位置', field: 'address', input: 'text' },
    scopeField,
    { label: '占地面积', formLabel: '占地面积(㎡)', field: 'area', unit: '㎡', input: 'decimal' },
    { label: '用途', field: 'yt', input: 'text' },
    { label: '备注', field: 'remark', input: 'text' },
  ],
  save: {
    path: '/archives/UpdatePublicArea',
    query: ({ name, address, area, yt, yid, remark }) => ({ name, address, area, yt, yid, remark }),
  },
}

export const isLift = ({ type }: Facility) => type === '电梯'

export const facilityPart: EstatePart<Facility> = {
  path: '/archives/facilitiesDec',
  complete: ({ Elevator_type: kind }) => ({
    Elevator_typemc: kind as string,
    Elevator_type: codeOf('lift', kind) ?? kind,
  }),
  fields: [
    { label: '类别', field: 'type' },
    {
      label: '物业公司名称',
      field: 'pname',
      input: 'text',
      text: ({ pname, wygsmc }) => pname ?? wygsmc,
    },
    { label: '所在位置', field: 'address', input: 'text' },
    spotField,
    {
      label: '电梯类别',
      field: 'Elevator_typemc',
      id: 'Elevator_type',
      from: { list: choicesOf('lift') },
      when: isLift,
      on: ['page', 'form'],
    },
    { label: '电梯名称', field: 'name', input: 'text', when: isLift, on: ['page', 'form'] },
    { label: '联系人', field: 'facilities_persion', input: 'text' },
    { label: '联系电话', field: 'facilities_phone', ...phone },
    { label: '备注', field: 'remark', input: 'text' },
  ],
  save: {
    path: '/archives/UpdatePublicFacilities',
    query: (facility) => ({
      address: facility.address,
      remark: facility.remark,
      facilitiesPersion: facility.facilities_persion,
      facilitiesPhone: facility.facilities_phone,
      pname: facility.pname,
      pid: facility.pid,
      elevatorType: facility.Elevator_type,
      name: facility.name,
    }),
  },
}
