/*
 * Runs `recordMark` over a table in which each entry pairs the codes of one row with the marks
 * that some rules must give it. The same codes can be settled under one rule and open or unmarked
 * under another, so an entry names several rules side by side. Codes come as numbers, strings or
 * null, because the rules compare them as numbers but also ask whether a field is there at all.
 */
import { expect, test } from 'vitest'
import { recordMark, type Codes, type Mark } from './marks'

/**
 * Taken from the signature of `recordMark`, so the type checker rejects an entry in `rows` that
 * names a rule which no longer exists.
 */
type Rule = Parameters<typeof recordMark>[1]
/**
 * Spread into a row to give it an inspection. That changes the result: `hazard` then reads
 * `isRectifica` instead of `status`, and a `yhlb` of 99 no longer counts as a patrol that found
 * nothing. The latter is why 99 with `ptId` 7 is open under `found`, while 99 with a
 * `patrol_troubleshoot` of 0 has no mark there.
 */
const inspection = { patrolTroubleshootId: 7 }

/** Each row with its marks; where a rule is missing, the row doesn't occur. */
const rows: [Codes, Partial<Record<Rule, Mark | undefined>>][] = [
  [
    { yhlb: 100, isRectifica: 1, ...inspection },
    { own: 'done', found: 'done', ofObject: 'done', ofObjectBrief: 'done', hazard: 'done' },
  ],
  [
    { yhlb: 100, isRectifica: 4, ...inspection },
    { own: 'open', found: 'open', ofObject: 'open', ofObjectBrief: 'open', hazard: 'open' },
  ],
  [
    { yhlb: '100', isRectifica: '2', ...inspection },
    {
      work: 'done',
      own: 'open',
      found: 'open',
      ofObject: 'open',
      ofObjectBrief: 'open',
      hazard: 'done',
    },
  ],
  [
    { yhlb: 102, isRectifica: 2, ...inspection },
    {
      work: undefined,
      own: 'open',
      found: undefined,
      ofObject: undefined,
      hazard: undefined,
      plan: undefined,
    },
  ],
  [
    { yhlb: 101, isRectifica: 0, patrol_troubleshoot: 7 },
    { own: 'done', found: 'done', ofObject: undefined, ofObjectBrief: undefined, plan: 'open' },
  ],
  [
    { yhlb: 105, isRectifica: 4, ...inspection },
    { own: 'moved', found: 'moved', ofObject: 'moved', hazard: 'open', inspection: 'moved' },
  ],
  [
    { yhlb: 105, isRectifica: 1, ...inspection },
    { own: 'done', found: 'done', ofObject: 'done', hazard: 'done', inspection: 'done' },
  ],
  [
    { yhlb: 101, isRectifica: -1 },
    { own: undefined, found: undefined, ofObject: undefined },
  ],
  [
    { yhlb: 101, isRectifica: null },
    { own: 'done', ofObject: 'done', plan: undefined },
  ],
  [
    { yhlb: 1, status: 0 },
    { own: 'open', found: 'open', ofObject: 'open', hazard: 'open' },
  ],
  [
    { yhlb: 2, status: 1 },
    { own: 'done', found: 'done', ofObject: 'done', hazard: 'done' },
  ],
  [
    { yhlb: 99, status: 0, patrol_troubleshoot: 0 },
    { own: 'open', found: undefined, ofObject: undefined, hazard: undefined },
  ],
  [
    { yhlb: 99, status: 0, ptId: 7 },
    { found: 'open', ofObject: undefined },
  ],
  [{ yhlb: 1, isRectifica: null, status: 0 }, { work: 'open' }],
  [
    { yhlb: 5, status: 0 },
    { own: undefined, ofObject: undefined },
  ],

  [{ isRectifica: 3 }, { planOfUnit: 'done', plan: 'done' }],
  [
    { isRectifica: 3, commitId: 8 },
    { planOfUnit: undefined, plan: undefined },
  ],
  [
    { isRectifica: 0, commitId: 8 },
    { planOfUnit: undefined, plan: 'open' },
  ],
  [{ isRectifica: 0 }, { planOfUnit: 'open', plan: 'open' }],
  [{ isRectifica: -1 }, { planOfUnit: undefined, plan: undefined }],
  [{ isok: 1, yhlb: 100 }, { threeYearTask: 'open' }],
  [{ isok: 1, yhlb: 102, isRectifica: 1 }, { threeYearTask: 'open' }],
  [{ isok: 1, yhlb: 102, isRectifica: 2 }, { threeYearTask: undefined }],
  [{ isok: 1, yhlb: 101 }, { threeYearTask: 'done' }],
  [{ isok: -1, yhlb: 1, status: 1 }, { threeYearTask: 'open' }],
  [{ isok: -1, yhlb: 99, status: 1, ptId: 7 }, { threeYearTask: 'done' }],
  [{ isok: -1, yhlb: 99, status: 0 }, { threeYearTask: undefined }],
  [{ isok: 0, yhlb: 100 }, { threeYearTask: undefined }],
  [{ isok: 1, isRectifica: 6 }, { linked: 'done' }],
  [{ isok: 1, isRectifica: 3 }, { linked: 'open' }],
  [{ isok: 0, isRectifica: 6 }, { linked: undefined }],

  [
    { yhlb: 100, isRectifica: 3 },
    { inspection: 'done', planInspection: 'done' },
  ],
  [
    { yhlb: 100, isRectifica: 6 },
    { inspection: 'open', planInspection: 'open' },
  ],
  [
    { yhlb: 102, isRectifica: 2 },
    { inspection: undefined, planInspection: 'open' },
  ],
  [
    { yhlb: 101, isRectifica: 0 },
    { inspection: 'done', planInspection: 'done' },
  ],
  [{ isRectifica: -1 }, { inspection: undefined, planInspection: undefined }],
  [{ yhlb: '隐患', status: 0 }, { free: 'open' }],
  [{ yhlb: '隐患', status: 1 }, { free: 'done' }],
  [{ yhlb: '落实管控', status: 0 }, { free: undefined }],
  [
    { yhlb: 0, status: 0 },
    { free: undefined, older: undefined },
  ],
  [{ yhlb: 99, status: 0 }, { older: 'open' }],
  [{ yhlb: 2, status: 1 }, { older: 'done' }],
  [
    { yhlb: 100, status: 2, open: true },
    { hazardDetail: 'open', leaderHazard: 'open' },
  ],
  [
    { yhlb: 100, status: 2, open: false },
    { hazardDetail: undefined, leaderHazard: 'done' },
  ],
  [{ yhlb: 106, status: 0, open: false }, { hazardDetail: 'moved' }],
  [{ yhlb: 106, status: 1, open: false }, { hazardDetail: 'done' }],
  [
    { yhlb: 102, isRectifica: 2, open: true },
    { hazardDetail: undefined, leaderHazard: undefined },
  ],
]

// The title prints the codes as JSON, which tells the entries apart when one fails. Take `yhlb`
// 105 with `isRectifica` 4: `own` first gives done, as 4 is not among its unmarked states, and
// `recordMark` turns that into moved because nobody has rectified it. `hazard` gives open for the
// same 4, and open is never turned into moved. With `isRectifica` 1 both stay done.
test.each(rows)('%j', (row, marks) => {
  // Goes by the keys of `marks`, so a rule listed with undefined is called as well. The cast is
  // needed because `Object.keys` returns plain strings.
  const found = Object.keys(marks).map((rule) => [rule, recordMark(row, rule as Rule)])
  // `toEqual` takes an undefined property and a missing one as equal, yet a rule that gives a mark
  // where undefined is listed still fails, since its mark stands in `found`.
  expect(Object.fromEntries(found)).toEqual(marks)
})
