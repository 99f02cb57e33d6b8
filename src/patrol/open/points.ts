// Points of geological hazards and floods, which have a form of their own.
import { open } from '@/common/moving/navigation'
import { kindAs, type KindIn } from '@/common/words/kinds'
import { pointPick } from '@/geohazard/keys'
import { openPointForm, openPointSignatures } from '@/geohazard/open'
import * as keys from '../keys'
import type { PatrolObject } from '../keys'
import { createInspection } from '../starting/createInspection'
import { forgetPatrol } from '../starting/forgetPatrol'
import { inspectionFor } from '../starting/unfinished'
import { openLeaderForm } from './ending'

/** A point as the list of the user's points returns it. */
export interface PatrolPoint {
  id: number | string
  name: string
  address?: string
  /** Its position. */
  map?: string
  typeId?: number
  /** Its last patrol. */
  addtime?: string | null
}

/** Starts the patrol of a point that was chosen on the object map. */
export async function startPointPatrol(kind: KindIn<'point'>, point: PatrolPoint) {
  const s_type_mc = kindAs(kind, 'point')
  const headingId = kindAs(kind, 'heading')
  const { id, name: mc, typeId: s_type } = point
  const [address, jwd] = [point.address ?? '', point.map ?? '']
  const object: PatrolObject = { id, b_type: kind, s_type, s_type_mc, mc, address, jwd }

  forgetPatrol()
  pointPick.set({ ...point, headingId, s_type_mc })
  const create = () => createInspection(object, headingId, { point: true })
  if (keys.leaderInspects.get()) {
    keys.patrolObject.set(object)
    keys.archiveHandle.set({ id, type: kind, jwd, oldjwd: jwd })
    keys.entered.drop()
    const begun = await inspectionFor('leader', object, create)
    if (!begun) return
    keys.leaderInspects.drop()
    return openLeaderForm(begun.inspection)
  }
  const begun = await inspectionFor('form', object, create)
  if (!begun) return
  await openPointForm(begun.inspection)
  if (begun.ended === '/dzzh') await openPointSignatures()
}

/** Photos of point lists, from which patrols are made by text recognition. */
export function openPointPhotos(kind: KindIn<'point'>) {
  pointPick.set({ headingId: kindAs(kind, 'heading'), s_type_mc: kindAs(kind, 'point') })
  return open('/dzzhtpsb')
}
