// The objects that a user keeps at hand, in every list of them, and their patrol.
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { notice } from '@/common/showing/notices'
import { usePagedList } from '@/common/showing/usePagedList'
import { user } from '@/common/user'
import { kindAs, kindFrom, type Kind } from '@/common/words/kinds'
import { startPatrol } from '../open/checkList'
import { idOf } from './mapObjects'

export interface CommonPoint {
  id: number | string
  mc: string
  address?: string
  /** Its position. */
  map?: string
  fileCategory: string
  /** The number under which its mark is changed. */
  fileCategoryId?: number
  typeId?: number | string
  typeName?: string
  /** When it was patrolled last. */
  addtime?: string
  /** 1: the user keeps it at hand. Only in the list of all that could be. */
  isEnable?: 0 | 1
}
export type KnownPoint = CommonPoint & { b_type?: Kind }

export async function loadPoints(
  path: '/partroInspection/commonPointList' | '/partroInspection/defaultList',
  query: { page: number; pageSize: number; content?: string },
) {
  const reply = await ask<CommonPoint[]>(path, {
    query: { userId: user.id, ...query },
    wait: false,
  })
  if (!reply) return
  const { rows, total } = reply
  return {
    rows: listIn(rows).map((row): KnownPoint => {
      const b_type = kindFrom('label', row.fileCategory)
      return { ...row, b_type, typeName: kindAs(b_type, 'noSubkind') ?? row.typeName }
    }),
    total,
  }
}

export const useCommonPoints = (pageSize: number) =>
  usePagedList({
    size: pageSize,
    id: idOf,
    load: (page) => loadPoints('/partroInspection/commonPointList', { page, pageSize }),
  })

/** Keeps an object at hand, or no longer; answers whether it did. `type` numbers its kind. */
export async function keepAtHand(
  { id, type }: { id: KnownPoint['id'] | null | undefined; type?: number | string },
  keeps: boolean,
) {
  const reply = await ask<number>('/partroInspection/setCommonPoint', {
    query: { id, type, userId: user.id, isfix: Number(!keeps) },
    ok: 0,
    empty: '修改失败',
  })
  if (reply && reply.rows !== 200) void notice('修改失败')
  return reply?.rows === 200
}

/** Starts the patrol of such an object; it stands where its record says. */
export function startPoint(point: KnownPoint, road: 'mapPoint' | 'pointList') {
  const { id, b_type, typeId: s_type, typeName: s_type_mc, mc, address, map: jwd } = point
  return startPatrol({ id, b_type, s_type, s_type_mc, mc, address, jwd }, { road })
}
