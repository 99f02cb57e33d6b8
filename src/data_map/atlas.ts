// The objects that the data map finds: what a search asks for, and what map and card show of them.
import type { CardFields } from '@/archive_stats/ArchiveCard.vue'
import { factsOf, type ArchiveIn } from '@/archives/kinds'
import type { Fields } from '@/common/asking/ask'
import { everywhere } from '@/common/choosing/useAreaScope'
import { label } from '@/common/words/codes'
import { kindAs, kindFrom, type KindIn } from '@/common/words/kinds'
import { distance, parseJwd, type Point } from '@/platform/map'
import type { MapSearch } from './keys'
import type { AtlasObject } from './replies'

/** The nearest ones with a position: more than these would hide each other. */
export function nearest(objects: AtlasObject[], here: Point) {
  return objects
    .flatMap((object) => {
      const at = parseJwd(object.map)
      return at ? { object, ...at, far: distance(here, at) } : []
    })
    .sort((one, other) => one.far - other.far)
    .slice(0, 200)
}

export const kindOf = ({ fileCategory }: AtlasObject) =>
  kindFrom('label', fileCategory) as (KindIn<'query'> & ArchiveIn<'viewer'>) | undefined

/** What its card says; the type of a shop comes as its number. */
export function cardOf(object: AtlasObject): CardFields {
  const { mc, address, type, floorNum } = object
  const names = { xq: mc, jzmc: mc, dw: mc, qymc: mc }
  const lb = label('lb', Number(type))
  return {
    cx_type: kindAs(kindOf(object), 'query'),
    ...names,
    dz: address,
    yt: type,
    cqxz: type,
    lb,
    // Here 0 stands for none.
    cs: Number(floorNum) || undefined,
  }
}

/** An object of the map, as its record tells it by now. */
export function afterRecord(object: AtlasObject, record: object): AtlasObject {
  const kind = kindOf(object)!
  const { mc = '', address = '', s_type, s_type_mc, floorNum } = factsOf(kind, record)
  const type = { jxmd: s_type, jzw: label('cqxz', Number(s_type)), zgf: s_type_mc }[kind as string]
  return { ...object, mc, address, type: type ?? '', floorNum: Number(floorNum) || undefined }
}

/** The request of a search by conditions, and what it is called on the map. */
export function conditions(search: MapSearch): { query: Fields; name: string } {
  const { jdid, jdmc, sqid, sqmc, lbid_b, lbmc_b, lbid_s, lbmc_s, mc } = search
  const { yhid_b = 2, yhmc_b, yhid_s, yhmc_s } = search
  const area = (id: typeof jdid) => (id && id !== everywhere ? id : undefined)
  const [streetId, communityId] = [area(jdid), area(sqid)]
  const words = [
    streetId && jdmc,
    communityId && sqmc,
    lbmc_b,
    lbmc_s,
    mc,
    yhid_b !== 2 && `${yhmc_b}隐患`,
    yhmc_s,
  ]
  return {
    query: {
      streetId,
      communityId,
      type: lbid_b,
      typeId: lbid_s,
      content: mc || undefined,
      dangerType: yhid_b,
      dangerId: yhid_s,
    },
    name: words.filter(Boolean).join('-') || '不限',
  }
}
