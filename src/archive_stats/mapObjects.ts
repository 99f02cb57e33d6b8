// The objects of one kind on the map: who has them, and what each kind calls what the map shows.
import type { ArchiveParams } from '@/archives/keys'
import { archiveAs, type ArchiveIn } from '@/archives/kinds'
import type { ChoiceByMc } from '@/archives/replies'
import { ask, type AskOptions, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { pinColor } from '@/common/showing/colors'
import { choicesOf, label } from '@/common/words/codes'
import type { CardFields } from './ArchiveCard.vue'
import type { ArchiveRows } from './replies'
import type { ObjectType } from './TypeFilter.vue'

type MapKind = ArchiveIn<'list'>

/** A building behind a figure. A search answers rows as lists do, as do all requests of the other kinds. */
export interface FigureBuilding {
  id: number
  name: string
  /** Longitude and latitude joined by a comma, or empty. */
  map: string
  address: string
  property_nature: number
  floorNum: number
}

/** A small shop behind a figure. */
export interface FigureShop {
  id: number
  dw_mc: string
  map: string
  address: string
  type: number
}

interface Rows extends ArchiveRows {
  jzw: FigureBuilding & ArchiveRows['jzw']
  jxmd: FigureShop & ArchiveRows['jxmd']
}

export interface MapObject {
  id: number | string
  name: string
  /** Longitude and latitude joined by a comma. */
  jwd?: string | null
  /** Code of its type within the kind. */
  type?: number | string | null
  /** What its card says. */
  card: CardFields
}

/** How each kind names what the map shows, in the rows of its requests and in the record behind them. */
const readers: { [K in MapKind]: (row: Rows[K]) => Omit<MapObject, 'id'> } = {
  jzw({ name, address: dz, map: jwd, property_nature, propertyNature, floorNum, floornum }) {
    const type = property_nature ?? propertyNature
    const card = { jzmc: name, dz, cqxz: label('cqxz', type), cs: floorNum ?? floornum }
    return { name, jwd, type, card }
  },
  jxmd({ dw_mc, dwMc, address: dz, map: jwd, type }) {
    const name = dw_mc ?? dwMc
    return { name, jwd, type, card: { dw: name, dz, lb: label('lb', type) } }
  },
  // Their estate alone would be the name of hundreds.
  zgf: ({ xq, dizhi: dz, yt, ytid: type, jwd }) => ({ name: dz, jwd, type, card: { xq, dz, yt } }),
  zdqy({ enterpriseName: name, enterpriseAddress: dz, longitude, latitude }) {
    return { name, jwd: [longitude, latitude].join(), card: { qymc: name, dz } }
  },
  nzf: ({ architectureName: name, address: dz, map: jwd }) => ({
    name,
    jwd,
    card: { jzmc: name, dz },
  }),
  wf: ({ houseAddress: dz, typeName: lb, map: jwd }) => ({ name: dz, jwd, card: { dz, lb } }),
}

export function mapObject(kind: MapKind, row: { id?: number | string }): MapObject {
  const { name, ...object } = readers[kind](row as never)
  return { id: row.id!, name: name ?? '', ...object }
}

/** The objects behind a figure. */
const behindFigure = {
  jzw: '/total/selectConstructionsMoreAndMore',
  jxmd: '/total/selectLongitudeAndLatitudeByDwId',
  zgf: '/QueryStatisticalRatio/selectLongitudeAndLatitudeByDwId',
  zdqy: '/enterprise/selectEnterpriseMoreAndMore',
}

function requestOf(kind: MapKind, { path, cs_cx }: ArchiveParams): [string, AskOptions] {
  const query = cs_cx as Fields | undefined
  const { dwId, userId, lev = 2 } = query ?? {}
  // These two come in pages, of which the map wants all.
  if (kind === 'nzf') {
    // Whoever ranks below a community has that one's buildings.
    const unit = ['', 'streetId'][Number(lev)] ?? 'communityId'
    const whole = { ...(unit && { [unit]: dwId }), userId, page: 1, rows: 5000 }
    return ['/farmingTurnNot/selectFarmingTurnNotList', { query: whole }]
  }
  if (kind === 'wf') {
    const whole = { dwId, userId, pageNum: 1, pageRows: 5000 }
    return ['/dilapidatedHouse/list', { query: whole, ok: 0 }]
  }
  const ofFigure = path === archiveAs(kind, 'statsTag')
  return [ofFigure ? behindFigure[kind] : archiveAs(kind, 'search'), { query, ok: 0 }]
}

/** Answers nothing when the user has been told why. */
export async function loadObjects(kind: MapKind, query: ArchiveParams, options?: AskOptions) {
  const [path, request] = requestOf(kind, query)
  const reply = await ask<object[]>(path, {
    ...request,
    ...options,
    asSent: 'type',
    latest: 'objects',
  })
  return reply && listIn(reply.rows).map((row) => mapObject(kind, row))
}

/** The types within a kind; those of the residences are kept by the district. */
const types: Partial<Record<MapKind, { id: number; name: string }[]>> = {
  jzw: choicesOf('cqxz'),
  jxmd: choicesOf('lb'),
  zdqy: [{ id: 1, name: '企业' }],
  nzf: [],
  wf: [],
}

async function loadUsages() {
  const reply = await ask<ChoiceByMc[]>('/queryFile/selectYt', { ok: 0 })
  return reply && listIn(reply.rows).map(({ id, mc: name }) => ({ id, name }))
}

/** The first ten types with a name, by their codes; the place in the list numbers their markers. */
export async function loadTypes(kind: MapKind): Promise<Record<string, ObjectType> | undefined> {
  const list = types[kind] ?? (await loadUsages())
  const named = list
    ?.map(({ id, name: mc }, place) => {
      const color = pinColor(kind, { id, place })
      return { id, mc, type_img_id: place + 1, color }
    })
    .filter(({ mc }) => mc)
  return named && Object.fromEntries(named.slice(0, 10).map((type) => [type.id, type]))
}
