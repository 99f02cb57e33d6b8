// A hazard as whoever has to see to it finds it: what was found, what followed, what can still be done.
import type { Fields } from '@/common/asking/ask'
import { recordMark } from '@/common/showing/marks'
import { dateFormat } from '@/common/words/dates'
import type { PlanUnit } from '@/home/rights'
import { lines, periods, type Evidence, type InspectionRecord } from '@/patrol/records/inspection'

type Code = number | string | null

/** What somebody reported who came back to it. */
interface FollowUp extends Evidence {
  /** Code of its kind. */
  yhlb?: Code
  rectificationTime?: number | string | null
  dwname?: string | null
  username?: string | null
  addtime?: number | string | null
}

export interface HazardPoint {
  dangerCategoryName?: string | null
  /** What was decided about it, in words. */
  yhlb?: string | null
  /** The check item. */
  name?: string | null
  /** The deadline as a district leader gave it. */
  time?: string | null
  /** 1: it is under control, and can be closed. */
  lsgkIsShow?: Code
  noweInfo?:
    | (Evidence & {
        id?: number
        patrolTroubleshoot?: number
        status?: Code
        isRectifica?: Code
        yhlb?: Code
        rectificationTime?: number | string | null
        /** The period that a district leader gave in place of a day: 1 week, 2 month, 3 year. */
        istime?: Code
        /** The unit that the leader charged with it. */
        mc?: string | null
      })
    | null
  /** What was done about it on the spot. */
  rectificaContent?: (Evidence & { id?: Code }) | null
  remediaHiddenDangers?: FollowUp[] | null
}

export interface HazardDetail {
  xcdx?: string | null
  dizhi?: string | null
  people?: InspectionRecord['person']
  patrolSpecialTasks?: InspectionRecord['taskName']
  /** It was handed over, and is not the user's any more. */
  haveCirculationRecord?: boolean
  community?: string | null
  person?: string | null
  peopleNum?: Code
  addTime?: number | string | null
  dangerPointVos?: HazardPoint[] | null
}

/** Where the user works; nothing where the backend did not tell. */
export type Unit = Pick<PlanUnit, 'dwlev' | 'dwlxid'>

/** What the user can do about a point. */
export interface Steps {
  /** Report what was seen or done. */
  follows: boolean
  /** Close what is under control. */
  closes: boolean
}

/** What sets the hazards of units and those of a district leader apart. */
export interface HazardSort {
  /** Named beside the hazard itself. */
  query: Fields
  /** The list of follow-ups that is offered. */
  list: 1 | 2
  /** The hazard can be handed over, sent down and closed, not only followed. */
  handsOver: boolean
  /** Holding a photo offers to save it. */
  savesPhotos: boolean
  mark: 'hazardDetail' | 'leaderHazard'
  above(point: HazardPoint): string[]
  below(point: HazardPoint): string[]
  /** Whether a point is still open for this user. */
  isOpen(point: HazardPoint, hazard: HazardDetail, unit: Unit | null): boolean
  steps(point: HazardPoint, isOpen: boolean): Steps
}

const among = (code: Code | undefined, ...codes: Code[]) => codes.includes(code ?? null)

const isSettled = ({ noweInfo }: HazardPoint) => among(noweInfo?.status, 1, 2, 6)

/** A day, or nothing where none was set: some backends send 0. */
export const dayOf = (time: number | string | null | undefined, pattern = 'yyyy-MM-dd') =>
  dateFormat(time, pattern)

/** Hazards that units find, follow, and hand to each other. */
export const ofUnits = (
  given: Pick<HazardSort, 'query' | 'list'>,
  ofEquipment: boolean,
): HazardSort => ({
  ...given,
  handsOver: true,
  savesPhotos: true,
  mark: 'hazardDetail',
  above: ({ dangerCategoryName, yhlb, name }) => [
    ...lines(['隐患类型-', dangerCategoryName], ['隐患类型-', ofEquipment ? '' : yhlb]),
    `隐患点-${name ?? ''}`,
  ],
  below: ({ yhlb, noweInfo }) =>
    yhlb === '限期整改' || yhlb === '流转'
      ? [`截止日期-${dayOf(noweInfo?.rectificationTime)}`]
      : [],
  isOpen: (point, { haveCirculationRecord }, unit) =>
    haveCirculationRecord === false &&
    !isSettled(point) &&
    // A community has handed it on.
    !(among(point.noweInfo?.status, 3) && unit?.dwlev === 2 && unit.dwlxid === 2),
  steps: ({ noweInfo, lsgkIsShow }, isOpen) => ({
    follows: isOpen && !among(noweInfo?.isRectifica, 7),
    closes: among(lsgkIsShow, 1),
  }),
})

/** Hazards that a district leader found: whoever is charged with them reports until they are gone. */
export const ofLeader = (query: Fields): HazardSort => ({
  query,
  list: 1,
  handsOver: false,
  savesPhotos: false,
  mark: 'leaderHazard',
  above: () => ['检查情况'],
  below({ yhlb, time, noweInfo }) {
    const { istime, mc, yhlb: code } = noweInfo ?? {}
    const deadline = istime ? periods[Number(istime)] : time
    return [
      ...(code ? lines(['', yhlb]) : []),
      ...lines(['单位-', mc]),
      ...(yhlb === '限期整改' ? [`截止日期-${deadline ?? ''}`] : []),
    ]
  },
  isOpen: (point) => !isSettled(point),
  steps: (_, isOpen) => ({ follows: isOpen, closes: false }),
})

export const markOf = ({ mark }: HazardSort, first: HazardPoint | undefined, open: boolean) =>
  first && recordMark({ ...first.noweInfo, open }, mark)
