// What the forms of archives save: new and changed records, with their photos and videos.
import type { SavedArchive } from '../../src/archives/replies'
import { label } from '../../src/common/words/codes'
import type { HouseFiles } from '../../src/housing/records'
import { type Call, ok0, type Operation, refuse } from '../http/operations'
import { buildTown, houseTypes } from '../town/index'
import { once } from '../town/plane'
import type { World } from '../world'
import { findArchive } from './archiveRecords'
import { type Archive, buildArchives, type Kind, kindNames, summary } from './archives'
import { workArea } from './rights'

type Row = Record<string, unknown>
interface File {
  id: number
  path: string
  remark?: string
}

/** What the record of a kind calls what every form writes. */
interface Form {
  /** Id and name of the units that the object lies in. */
  street: [id: string, name: string]
  community: [id: string, name: string]
  photos: string
  videos: string
  /** What is sent of its files, where it isn't joined to texts. */
  files?: (call: Call) => FileChanges
  /** What follows from the fields. */
  follows?: (row: Row, call: Call) => Row
}

interface FileChanges {
  /** Paths with what is written below them. */
  photos: [path: string, remark: string][]
  videos: string[]
  /** Ids of those that were taken out. */
  removed: { photos: number[]; videos: number[] }
  /** What is now written below stored photos. */
  remarks: [id: string, remark: string][]
}

const usual = {
  street: ['streetId', 'streetName'],
  community: ['communityId', 'communityName'],
  photos: 'fileInfos',
  videos: 'videos',
} satisfies Partial<Form>

const forms: Record<Kind, Form> = {
  jzw: {
    street: ['dwStreetId', 'streetName'],
    community: ['dwCommunityId', 'communityName'],
    photos: 'fileInfos',
    videos: 'zgfVideos',
    follows: ({ propertyNature }) => ({ type: label('cqxz', propertyNature) }),
  },
  jxmd: usual,
  zgf: {
    street: ['jdid', 'jd'],
    community: ['sid', 'sq'],
    photos: 'imgs',
    videos: 'zgfVideos',
    follows: ({ sid, yt, xq, dwMc }, { number }) => ({
      cid: number('constructionId') ?? null,
      dwid: sid,
      type: yt,
      dwMc: dwMc || xq,
    }),
  },
  zdqy: {
    ...usual,
    follows: ({ streetId, isdel }, { world }) => ({
      isbumen: Number(world.unit(Number(streetId))?.dwlxid === 1),
      isdel: isdel ?? 0,
    }),
  },
  nzf: {
    ...usual,
    follows: ({ propertyRight }) => ({ yt: propertyRight, type: propertyRight }),
  },
  wf: {
    ...usual,
    photos: 'fileList',
    files: listedFiles,
    follows: ({ type }) => ({ typeName: houseTypes[Number(type) - 1] ?? '' }),
  },
}

/**
 * An empty record: texts are '', lists [], numbers null. It has the fields of those in the town, so that a form
 * writes whatever district/town/records.ts names.
 */
function blank(kind: Kind): Row {
  const { record } = examples().find((one) => one.kind === kind)!
  const empty = (value: unknown) =>
    typeof value === 'string' ? '' : Array.isArray(value) ? [] : null
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, empty(value)]))
}
const examples = once(() => buildArchives(buildTown('small')))

/** Saves a new record and answers its id. `anyway`: also when there is one with this name or address. */
export function addArchive(call: Call, kind: Kind, anyway = false): number {
  const { world, editor, number } = call
  const id = world.newId()
  const fresh = { ...blank(kind), id, fileCategory: kindNames[kind], ...area(call, kind) }
  const record = write(call, kind, fresh)
  const building = world.archives.find((one) => one.id === number('constructionId'))
  const own = world.unitOf(editor)
  // What the staff of an estate add lies there, and counts there.
  const estate = number('xqid') ?? building?.estate ?? (own.lev === 3 ? own.id : undefined)
  const archive = { id, kind, record, estate } as unknown as Archive
  if (!anyway) refuseTwin(world, archive)
  world.archives.push(archive)
  return id
}

/** Changes a record, but not the units that the object lies in. */
export function changeArchive(call: Call, kind: Kind, anyway = false): number {
  const { world, number } = call
  const archive = findArchive(world, kind, number('id'))
  const record = write(call, kind, { ...archive.record })
  if (!anyway) refuseTwin(world, { ...archive, record } as unknown as Archive, archive)
  Object.assign(archive.record, record)
  return archive.id
}

export const insertArchive =
  (kind: Kind, anyway = false): Operation =>
  (call) =>
    ok0<SavedArchive>({ id: addArchive(call, kind, anyway) })

export const updateArchive =
  (kind: Kind, anyway = false): Operation =>
  (call) =>
    ok0<SavedArchive>({ id: changeArchive(call, kind, anyway) })

/** A record with what was sent for it. */
function write(call: Call, kind: Kind, before: Row): Row {
  const { editor, fields, text, number } = call
  const { street, community, photos, videos, files = joinedFiles, follows } = forms[kind]
  const kept = ['id', 'fileCategory', ...street, ...community]
  const written = Object.entries(blank(kind))
    .filter(([name]) => name in fields && !kept.includes(name))
    .map(([name, empty]) => [name, empty === '' ? text(name).trim() : (number(name) ?? null)])
  const changes = files(call)
  const left = (list: string, removed: number[]) =>
    (before[list] as File[]).filter(({ id }) => !removed.includes(id))
  const remarks = new Map(changes.remarks)
  const row = {
    ...before,
    userid: editor.id,
    ...Object.fromEntries(written),
    [photos]: [
      ...left(photos, changes.removed.photos).map((photo) => ({
        ...photo,
        remark: remarks.get(`${photo.id}`) ?? photo.remark,
      })),
      ...changes.photos.map(([path, remark]) => ({ ...file(call, path), remark })),
    ],
    [videos]: [
      ...left(videos, changes.removed.videos),
      ...changes.videos.map((path) => file(call, path)),
    ],
  }
  return { ...row, ...follows?.(row, call) }
}

const joinedFiles = ({ text, numbers }: Call): FileChanges => ({
  photos: pairs(text('imgStr')),
  videos: pairs(text('mvStr')).map(([path]) => path),
  removed: { photos: numbers('delImgStr'), videos: numbers('delMvStr') },
  remarks: pairs(text('oldImgStr')),
})

/** Reads "path^remark|path^remark". */
const pairs = (list: string) =>
  list
    .split('|')
    .filter(Boolean)
    .map((entry): [string, string] => {
      const [key = '', ...remark] = entry.split('^')
      return [key, remark.join('^')]
    })

function listedFiles(call: Call): FileChanges {
  const sent = call.json<HouseFiles>()
  const [fileList, videoList] = [sent.fileList ?? [], sent.videoList ?? []]
  const remarkList = sent.remarkList ?? []
  const remarkOf = (path: string) => remarkList.find((one) => one.path === path)?.remark ?? ''
  return {
    photos: fileList.map((path) => [path, remarkOf(path)]),
    videos: videoList,
    removed: {
      photos: (sent.deleteFileIdList ?? []).map(Number),
      videos: (sent.deleteVideoIdList ?? []).map(Number),
    },
    remarks: remarkList.flatMap(({ id, remark }) =>
      id === undefined || id === null ? [] : [[`${id}`, remark]],
    ),
  }
}

function file({ world }: Call, path: string): File {
  if (!world.files.has(path)) throw refuse('附件不存在，请重新上传')
  return { id: world.newId(), path }
}

/** The street and community of a new record, which belong to whoever makes it. */
function area({ world, editor, number }: Call, kind: Kind): Row {
  const { street, community } = forms[kind]
  const own = workArea(world, editor)
  const unit = world.unit(number(community[0]) || number(street[0])) ?? own
  if (!world.within(own.id).has(unit.id)) throw refuse('只能新增本单位辖区内的档案')
  const above = world.unit(unit.parent)!
  const line = [unit, above, world.unit(above.parent)!]
  const inCommunity = line.find(({ dwlxid }) => dwlxid === 2)
  const inStreet = line.find(({ lev }) => lev === 1)
  return {
    // What the district itself adds lies in no street.
    [street[0]]: inStreet?.id ?? unit.id,
    [street[1]]: inStreet?.jc ?? '',
    [community[0]]: inCommunity?.id ?? 0,
    [community[1]]: inCommunity?.jc ?? '',
  }
}

/** Refuses what is there already. What the record was called before may stay as it is. */
function refuseTwin(world: World, archive: Archive, before?: Archive) {
  const { name, address } = summary(archive)
  if (!name || !address) throw refuse('名称和地址不能为空')
  const old = before && summary(before)
  // Residences go by their estate, which has many of them.
  const newName = archive.kind !== 'zgf' && name !== old?.name
  const twin = world.archives.find((one) => {
    if (one.kind !== archive.kind || one.id === archive.id) return false
    const other = summary(one)
    return (
      (newName && other.name === name) || (address !== old?.address && other.address === address)
    )
  })
  if (twin) throw refuse(`档案已存在：${summary(twin).name}，${summary(twin).address}`)
}
