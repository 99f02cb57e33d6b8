// What the home screen learns of its user: the rights that decide on the tiles, the unit and its rank.
import { ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'
import { drop, saved } from '@/common/store'
import { rights, user, type UserUnit } from '@/common/user'
import type { Failure } from '@/platform/transfer'
import { ofStreet } from '@/positioned_patrol/keys'
import { askSpecialStreet } from './specialStreet'

/** What the tiles depend on. */
export interface TileRights {
  /** Gas stations have no tiles at all. */
  gasStation: boolean
  appType: string
  assessment: boolean
  restricted: boolean
  waterLevel: boolean
  specialStreet: boolean
  /** Role code 0 to 6. */
  role?: number
  /** 0: the user has no part in it. */
  positionedPatrol?: number
  threeYears?: number
  /** The user's unit, if it is a department. */
  department?: number
  planUnit?: number
  rank?: number
}

/** The same as the last answers told it, so that the next start shows the tiles at once. */
const lastKnown = saved.json<TileRights & { user: string }>('index_rights')

interface Permission {
  userInfo?: UserUnit | null
  appType?: string
  street?: number | string
  isJyz?: boolean
  construction?: boolean
  isCamera?: boolean
  isHighDenger?: boolean
  archivesPermission?: Record<string, unknown>
  assessment?: boolean
  swyj?: boolean
  swyjsz?: boolean
  swrl?: boolean
  patrolCategory?: { id: number; broadHeadingName: string }[]
}

/** The user's unit as the plan module has it. */
export interface PlanUnit {
  id: number
  dwlev: number
  dwlxid: number
  fid: number
  /** Name of the parent unit, of the unit itself, and of its type. */
  fjc: string
  mc: string
  lxmc: string
}

/** Place of a unit in the district; nothing for the few that have none. */
export function classOf({ fid, lev, dwlxid }: UserUnit): number | undefined {
  if (lev === 3) return 7
  if (lev === 2 && (dwlxid === 2 || dwlxid === 98)) return 6
  if (lev === 2 && dwlxid === 1) return 5
  if (fid === 1 && dwlxid === 1) return 4
  if (lev === 2 && dwlxid === 100) return 3
  if (fid === 1 && dwlxid === 100) return 2
}

/** 1 district, 2 street or department, 3 community, 4 below. Sections rank with what they belong to. */
export function rankOf({ dwlev, dwlxid }: PlanUnit): number | undefined {
  const section = dwlxid === 1 || dwlxid === 100
  return [1, 2, section ? 2 : 3, 4][dwlev]
}

/** The name that heads the unit's figures: sections work under that of their parent. */
export function titleOf({ dwlev, dwlxid, fid, fjc, mc }: PlanUnit): string {
  const ofStreetOrDistrict = dwlxid === 100 && (dwlev === 0 || dwlev === 2) && fid !== 1
  return ofStreetOrDistrict || (dwlxid === 1 && dwlev === 2) ? fjc : mc
}

/** Tells of a broken connection, except where working without one is the rule. */
export function tellBroken({ kind, message }: Failure) {
  if (!navigator.onLine && user.appType === 'SECURITY_DRAVIK') return
  void notice(kind === 'timeout' ? '网络超时，请重试！' : message)
}

/** What every other screen reads from the per-launch store. */
function setForLaunch({ planUnit, rank, role }: Partial<TileRights>) {
  if (planUnit !== undefined) rights.planUnit.set(String(planUnit))
  if (rank !== undefined) rights.rank.set(rank)
  if (role !== undefined) rights.role.set(role)
}

/**
 * Asks in the background: the screen stays usable, and the answer counts wherever the user is by then.
 * Answers the payload, unless somebody else is signed in by then.
 */
export async function askOwn<Rows>(path: string, options: AskOptions): Promise<Rows | undefined> {
  const whose = user.id
  const reply = await ask<Rows>(path, {
    wait: false,
    always: true,
    empty: 'silent',
    other: 'silent',
    ...options,
  })
  return user.id === whose ? reply?.rows : undefined
}

async function askPermission(): Promise<Partial<TileRights> | undefined> {
  const query = { userId: user.id }
  const told = await askOwn<Permission>('/user/permission', {
    query,
    ok: 0,
    other: 'notice',
    broken: 'silent',
  })
  if (!told) return
  const { userInfo: unit, appType = '' } = told
  rights.appType.set(appType)
  rights.ownRanking.set(String(told.street ?? ''))
  rights.highDanger.set(told.isHighDenger)
  rights.archives.set(told.archivesPermission)
  rights.waterLevel.set({ swyjsz: told.swyjsz, swrl: told.swrl })
  rights.patrolCategories.set(told.patrolCategory ?? [])
  rights.restricted.set(told.construction)
  rights.cameras.set(told.isCamera)
  if (unit) {
    rights.unit.set(unit)
    rights.unitId.set(unit.dwid)
    rights.unitLevel.set(unit.lev)
    rights.unitKind.set(unit.dwlxid)
    const place = classOf(unit)
    if (place) rights.unitClass.set(place)
  }
  return {
    gasStation: told.isJyz === true,
    appType,
    assessment: Boolean(told.assessment),
    restricted: Boolean(told.construction),
    waterLevel: Boolean(told.swyj),
  }
}

async function askUnit(): Promise<Partial<TileRights> | undefined> {
  const unit = await askOwn<PlanUnit>('/monitoringPlan/isRight', {
    query: { userId: user.id },
    broken: tellBroken,
  })
  if (!unit) return
  const { id: planUnit, dwlev, lxmc } = unit
  const rank = rankOf(unit)
  rights.unitTitle.set(titleOf(unit))
  ofStreet.set(dwlev === 1 ? '1' : '')
  setForLaunch({ planUnit, rank })
  return { planUnit, rank, department: lxmc === '部门' && dwlev !== 0 ? planUnit : undefined }
}

async function askRole(): Promise<Partial<TileRights> | undefined> {
  const role = await askOwn<number | null>('/taskAssign/isPostOrGet', {
    query: { userId: user.id },
    ok: 'any',
    broken: tellBroken,
  })
  if (typeof role !== 'number') return
  setForLaunch({ role })
  return { role }
}

/** 0 where the user has no part in a feature. */
async function askPart(
  feature: 'positionedPatrol' | 'threeYears',
  path: string,
  other: 'notice' | 'silent',
): Promise<Partial<TileRights> | undefined> {
  const options = { query: { userid: user.id }, other, broken: tellBroken }
  const part = await askOwn<number>(path, options)
  return part === undefined ? undefined : { [feature]: part }
}

export function useHomeRights() {
  const known = shallowRef<TileRights>()
  /** Nothing tells which tiles to show. */
  const failed = ref(false)

  /** Shows what was known last, and asks again. */
  async function refresh() {
    const whose = user.id
    const last = lastKnown.get()
    if (last?.user === whose) {
      known.value ??= last
      setForLaunch(last)
    } else if (last) {
      // Another identity of the same person: nothing of the one before may decide.
      known.value = undefined
      drop(lastKnown, ...Object.values(rights))
    }

    const answers = await Promise.all([
      askPermission(),
      askPart('positionedPatrol', '/fModule/showpcqx', 'notice'),
      askPart('threeYears', '/fModule/showSNXDqx', 'silent'),
      askRole(),
      askUnit(),
      askSpecialStreet(),
    ])
    if (user.id !== whose) return
    const now: Partial<TileRights> = Object.assign({}, known.value, ...answers)
    failed.value = now.gasStation === undefined || now.positionedPatrol === undefined
    if (now.gasStation === undefined) return
    known.value = { ...(now as TileRights), specialStreet: user.inSpecialStreet }
    if (!failed.value) lastKnown.set({ ...known.value, user: whose })
  }

  return { known, failed, refresh }
}
