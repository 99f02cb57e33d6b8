// What the home screen learns of its user: the rights that decide on the tiles, the unit and its rank.
import { computed, ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '@/common/asking/ask'
import { inTime } from '@/common/asking/inTime'
import { askSpecialStreet } from '@/common/asking/specialStreet'
import { useNeeded } from '@/common/asking/useNeeded'
import { does } from '@/common/customs'
import { notice } from '@/common/showing/notices'
import { drop, saved } from '@/common/store'
import { rankOf, rights, user, type UserUnit } from '@/common/user'
import type { Failure } from '@/platform/transfer'
import { ofStreet } from './keys'

/** What the tiles depend on, as far as it has been told. */
export interface TileRights {
  /** Keeps a gas station, whose tiles are its own. */
  gasStation?: boolean
  supervisesStations?: boolean
  appType?: string
  assessment?: boolean
  restricted?: boolean
  waterLevel?: boolean
  specialStreet?: boolean
  /** Role code 0 to 6; null where nobody could tell it. */
  role?: number | null
  /** 0: the user has no part in it. */
  positionedPatrol?: number | null
  threeYears?: number | null
  /** The user's unit, if it is a department. */
  department?: number
  planUnit?: number
  rank?: number
  /** All that was told, for the tiles that come behind the others. */
  told?: Permission
}

/** What was told, for the next start, which shows the tiles at once. */
const lastKnown = saved.json<TileRights & { user: string }>('index_rights')

/** What the user may do. */
export interface Permission {
  userInfo?: UserUnit | null
  appType?: string
  street?: number | string
  /** Keeps a gas station, or supervises them. */
  isJyz?: boolean
  jyz?: boolean
  /** Has a part in the hundred-day campaign, in the owners' votes, in the registration of households. */
  brxd?: boolean
  wytp?: boolean
  xxrz?: boolean
  construction?: boolean
  isCamera?: boolean
  isHighDenger?: boolean
  archivesPermission?: Record<string, unknown>
  assessment?: boolean
  swyj?: boolean
  swyjsz?: boolean
  swrl?: boolean
  patrolCategory?: { id: number; broadHeadingName: string }[]
  /** The user's estate. */
  residential?: { id: number; name: string } | null
  /** The unit whose leaders the user answers for; 0: none. */
  performanceReportDwId?: number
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

/** The name that heads the unit's figures: sections work under that of their parent. */
export function titleOf({ dwlev, dwlxid, fid, fjc, mc }: PlanUnit): string {
  const ofStreetOrDistrict = dwlxid === 100 && (dwlev === 0 || dwlev === 2) && fid !== 1
  return ofStreetOrDistrict || (dwlxid === 1 && dwlev === 2) ? fjc : mc
}

/** Tells of a broken connection, except where working without one is the rule. */
export function tellBroken({ kind, message }: Failure) {
  if (!navigator.onLine && does('inspectsEquipment')) return
  void notice(kind === 'timeout' ? '网络超时，请重试！' : message)
}

/** What every other screen reads from the per-launch store. */
function setForLaunch({ planUnit, rank, role, specialStreet }: TileRights) {
  if (planUnit !== undefined) rights.planUnit.set(String(planUnit))
  if (rank !== undefined) rights.rank.set(rank)
  if (typeof role === 'number') rights.role.set(role)
  if (specialStreet !== undefined) rights.specialStreet.set(String(Number(specialStreet)))
}

/**
 * Asks in the background: the screen stays usable, and the answer counts wherever the user is by then.
 * Answers the payload, null for a reply without one, and nothing when somebody else is signed in by then.
 */
export async function askOwn<Rows>(
  path: string,
  options: AskOptions,
): Promise<Rows | null | undefined> {
  const whose = user.id
  const reply = await ask<Rows>(path, {
    wait: false,
    always: true,
    empty: 'silent',
    other: 'silent',
    ...options,
  })
  return user.id === whose ? reply && (reply.rows ?? null) : undefined
}

export async function askPermission(): Promise<TileRights | undefined> {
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
    supervisesStations: told.jyz === true,
    appType,
    assessment: Boolean(told.assessment),
    restricted: Boolean(told.construction),
    waterLevel: Boolean(told.swyj),
    told,
  }
}

async function askUnit(): Promise<TileRights | undefined> {
  const unit = await askOwn<PlanUnit>('/monitoringPlan/isRight', {
    query: { userId: user.id },
    broken: tellBroken,
  })
  if (!unit) return
  const { id: planUnit, dwlev, dwlxid, lxmc } = unit
  const rank = rankOf(dwlev, dwlxid)
  rights.unitTitle.set(titleOf(unit))
  ofStreet.set(dwlev === 1 ? '1' : '')
  setForLaunch({ planUnit, rank })
  return { planUnit, rank, department: lxmc === '部门' && dwlev !== 0 ? planUnit : undefined }
}

async function askRole(): Promise<TileRights | undefined> {
  const role = await askOwn<number | null>('/taskAssign/isPostOrGet', {
    query: { userId: user.id },
    ok: 'any',
    broken: tellBroken,
  })
  if (typeof role !== 'number') return
  setForLaunch({ role })
  return { role }
}

/** What other screens read, for whoever begins at one of them. */
export const askRights = () => Promise.all([askPermission(), askUnit(), askRole()])

/** 0 where the user has no part in a feature. */
async function askPart(
  feature: 'positionedPatrol' | 'threeYears',
  path: string,
  other: 'notice' | 'silent',
): Promise<TileRights | undefined> {
  const options = { query: { userid: user.id }, other, broken: tellBroken }
  const part = await askOwn<number>(path, options)
  return part === undefined ? undefined : { [feature]: part }
}

export type HomeRights = ReturnType<typeof useHomeRights>

export function useHomeRights() {
  /** Every answer adds its own part as it comes. */
  const known = shallowRef<TileRights>({})
  const asking = ref(true)
  const menu = computed(() => {
    const { gasStation, positionedPatrol } = known.value
    if (gasStation) return 'told'
    if (asking.value) return 'asking'
    // Without the permission record there are the tiles that everybody has.
    return positionedPatrol === undefined ? 'failed' : 'told'
  })

  async function take(answer: Promise<TileRights | undefined>, unless: TileRights = {}) {
    const whose = user.id
    const told = await answer
    if (user.id !== whose) return
    known.value = { ...unless, ...known.value, ...told }
    lastKnown.set({ ...known.value, user: whose })
    return told
  }

  /** Where many tiles lead depends on these: a tap may come before their first answer, or after a refusal. */
  const needed = {
    gasStation: useNeeded(() => take(askPermission())),
    rank: useNeeded(() => take(askUnit())),
    specialStreet: useNeeded(() => take(askSpecialStreet())),
  }

  /** Shows what was known last, and asks again. */
  async function refresh() {
    const whose = user.id
    const last = lastKnown.get()
    if (last?.user === whose) {
      known.value = { ...last, ...known.value }
      setForLaunch(last)
    } else if (last) {
      // Another identity of the same person: nothing of the one before may decide.
      known.value = {}
      drop(lastKnown, ...Object.values(rights))
    }
    const { gasStation, positionedPatrol } = known.value
    if (menu.value !== 'told')
      asking.value = gasStation === undefined || positionedPatrol === undefined

    const first = [
      needed.gasStation.load(),
      take(askPart('positionedPatrol', '/fModule/showpcqx', 'notice')),
    ]
    const others = [
      needed.rank.load(),
      take(askPart('threeYears', '/fModule/showSNXDqx', 'silent'), { threeYears: null }),
      take(askRole(), { role: null }),
      needed.specialStreet.load(),
    ]
    await inTime(Promise.all(first), 15_000)
    // Tiles that come together don't push each other around; a slow answer adds its own later.
    if (asking.value) await inTime(Promise.all(others), 1000)
    asking.value = false
  }

  return { known, menu, refresh, needed }
}
