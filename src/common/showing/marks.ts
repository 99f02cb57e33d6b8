// Whether a record is settled, as the codes of its row tell it. The lists and details read them differently.
import { isId } from '../store'

/** `moved`: nothing more to do here, since it was handed over; but nobody has rectified it yet. */
export type Mark = 'done' | 'moved' | 'open'

type Code = number | string | null | undefined

/** What a row or record says about its state; which of these it has differs. */
export interface Codes {
  /** Disposition of the hazard. On an ordinary patrol 1 is a hazard, 99 none. */
  yhlb?: Code
  /** What became of it: 1, 3 and 6 are rectified. That the field is there says something too. */
  isRectifica?: Code
  /** The same for records without an inspection; 0 is open. */
  status?: Code
  /** Answer of the check item. */
  isok?: Code
  /** The plan was carried out by other means than an inspection. */
  commitId?: Code
  /** The inspection, under the name that each list has for it. */
  patrolTroubleshootId?: Code
  patrol_troubleshoot?: Code
  ptId?: Code
  /** The check item. */
  infoId?: Code
  /** The user can still do something about it. */
  open?: boolean
}

type Rule = (row: Codes) => Mark | undefined

const number = (code: Code) =>
  code === null || code === undefined || code === '' ? NaN : Number(code)
const among = (code: Code, ...codes: number[]) => codes.includes(number(code))

const isRectified = ({ isRectifica }: Codes) => among(isRectifica, 1, 3, 6)
const awaitsRectification = ({ yhlb }: Codes) => among(yhlb, 100, 102)
const isUnderControl = ({ yhlb, isRectifica }: Codes) => among(yhlb, 102) && among(isRectifica, 2)
const hasInspection = (row: Codes) =>
  isId(row.patrolTroubleshootId ?? row.patrol_troubleshoot ?? row.ptId)
const isMoved = (row: Codes) =>
  among(row.yhlb, 105, 106) && !isRectified(row) && !among(row.status, 1, 6)
const foundNothing = (row: Codes) => among(row.yhlb, 99) && !row.isRectifica && !hasInspection(row)

const whether = (done: boolean): Mark => (done ? 'done' : 'open')

/** `unmarked` are states, `kinds` the codes of ordinary patrols that have a mark. */
const byDisposition =
  (unmarked: number[], kinds: number[]): Rule =>
  (row) => {
    if (awaitsRectification(row)) return whether(isRectified(row))
    if (row.isRectifica !== undefined)
      return among(row.isRectifica, ...unmarked) ? undefined : 'done'
    if (among(row.yhlb, ...kinds)) return whether(!among(row.status, 0))
  }

/** Records that need no mark: a hazard under control, and a patrol that found nothing. */
const exceptQuiet =
  (rule: Rule): Rule =>
  (row) =>
    isUnderControl(row) || foundNothing(row) ? undefined : rule(row)

const rules = {
  // --- Rows of lists ---

  /** The user's own records, and those behind a score. */
  own: byDisposition([-1], [1, 2, 99]),
  /** What was searched for, and what stands behind a figure. */
  found: exceptQuiet(byDisposition([-1], [1, 2, 99])),
  /** The work of the special street, where control settles a hazard. An empty code is none there. */
  work: exceptQuiet((row) => {
    if (awaitsRectification(row)) return whether(among(row.isRectifica, 1, 2, 3, 6))
    const code = number(row.isRectifica)
    if (!Number.isNaN(code)) return code === -1 ? undefined : 'done'
    return among(row.yhlb, 1, 2, 99) ? whether(!among(row.status, 0)) : undefined
  }),
  /** The records of an object, a point or a task. */
  ofObject: exceptQuiet(byDisposition([-1, 0], [1, 2])),
  ofObjectBrief: (row) =>
    isRectified(row) ? 'done' : among(row.isRectifica, 2, 4) ? 'open' : undefined,
  /** Hazards, of a district and of a station's own checks. */
  hazard: exceptQuiet((row) => {
    const [code, done, open] = hasInspection(row)
      ? [row.isRectifica, [1, 2, 3, 6], 4]
      : [row.status, [1, 2, 3, 99], 0]
    return among(code, ...done) ? 'done' : among(code, open) ? 'open' : undefined
  }),
  /** Inspection plans of one unit, and of a kind. */
  planOfUnit: (row) => {
    const code = number(row.isRectifica)
    return isId(row.commitId) || Number.isNaN(code) || code === -1
      ? undefined
      : whether(isRectified(row))
  },
  plan: exceptQuiet((row) => {
    if (isRectified(row)) return isId(row.commitId) ? undefined : 'done'
    return number(row.isRectifica) >= 0 ? 'open' : undefined
  }),
  /** What a unit did in the campaign; a record without a check item has a state of its own. */
  campaign: exceptQuiet((row) => {
    if (!(number(row.yhlb) > 0 || among(row.isok, 1))) return undefined
    return whether(isId(row.infoId) ? among(row.isRectifica, 1, 2, 3, 6) : number(row.status) > 0)
  }),
  /**
   * What was done for a task of the three-year action. Without a check item `isok` is -1. That a hazard was
   * rectified doesn't count here.
   */
  threeYearTask: exceptQuiet((row) => {
    if (among(row.isok, 1))
      return awaitsRectification(row) ? 'open' : among(row.yhlb, 101) ? 'done' : undefined
    if (!among(row.isok, -1)) return undefined
    return among(row.yhlb, 1)
      ? 'open'
      : among(row.yhlb, 99)
        ? whether(number(row.status) > 0)
        : undefined
  }),
  /** Inspections that carried out a plan. */
  linked: exceptQuiet((row) =>
    among(row.isok, 1) ? whether(among(row.isRectifica, 1, 6)) : undefined,
  ),

  // --- Heads of details. `yhlb` is that of the first finding. ---

  inspection: (row) => {
    if (!awaitsRectification(row)) return among(row.isRectifica, -1) ? undefined : 'done'
    return isUnderControl(row) ? undefined : whether(among(row.isRectifica, 1, 3))
  },
  planInspection: (row) => {
    if (among(row.isRectifica, -1)) return undefined
    return whether(!awaitsRectification(row) || among(row.isRectifica, 1, 3))
  },
  /** A record in free form, whose `yhlb` is a word, and an alert of a camera. */
  free: ({ yhlb, status }) =>
    !yhlb || among(yhlb, 0) || yhlb === '落实管控' ? undefined : whether(!among(status, 0)),
  /** A record of the older backend. */
  older: ({ yhlb, status }) => (among(yhlb, 1, 2, 99) ? whether(!among(status, 0)) : undefined),
  hazardDetail: (row) => {
    if (isUnderControl(row)) return undefined
    if (row.open) return 'open'
    return among(row.status, 2) ? undefined : among(row.status, 1, 6) ? 'done' : 'moved'
  },
  /** The same for a hazard that a district leader found. */
  leaderHazard: (row) => (isUnderControl(row) ? undefined : whether(!row.open)),
} satisfies Record<string, Rule>

/** The mark of a row or a record; nothing where it needs none. */
export function recordMark(row: Codes, rule: keyof typeof rules): Mark | undefined {
  const mark = rules[rule](row)
  return mark === 'done' && isMoved(row) ? 'moved' : mark
}
