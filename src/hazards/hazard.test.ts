import { expect, test } from 'vitest'
import type { Way } from '@/patrol/records/replies'
import { checkFollowUp, newFollowUp, type FollowUpForm } from './followUp'
import { markOf, ofLeader, ofUnits, type HazardPoint, type HazardSort, type Unit } from './hazard'

const units = ofUnits({ query: {}, list: 1 }, false)
const leader = ofLeader({})
const section = { dwlev: 2, dwlxid: 1 }
const community = { dwlev: 2, dwlxid: 2 }

type Found = NonNullable<HazardPoint['noweInfo']>

// What can be done: report on it (f), close it (c); then the mark of the whole.
test.for<[string, HazardSort, Found & { lsgk?: number }, boolean | undefined, Unit | null, string]>(
  [
    ['open', units, { status: 0 }, false, null, 'f open'],
    ['handed over', units, { status: 0 }, true, null, ' moved'],
    ['nobody tells whether it was', units, { status: 0 }, undefined, null, ' moved'],
    ['rectified', units, { status: 1 }, false, null, ' done'],
    ['without a mark', units, { status: 2 }, false, null, ' undefined'],
    ['handed on by a community', units, { status: 3 }, false, community, ' moved'],
    ['the same for a section', units, { status: 3 }, false, section, 'f open'],
    ['nothing to choose', units, { status: 0, isRectifica: 7 }, false, null, ' open'],
    [
      'to be closed',
      units,
      { status: 2, yhlb: 102, isRectifica: 2, lsgk: 1 },
      true,
      null,
      'c undefined',
    ],
    ['of a leader, handed over', leader, { status: 0, isRectifica: 7 }, true, community, 'f open'],
    ['of a leader, settled', leader, { status: 2, lsgk: 1 }, false, null, ' done'],
  ],
)(
  'what can be done about a hazard: %s',
  ([, sort, { lsgk, ...found }, haveCirculationRecord, unit, seen]) => {
    const point = { noweInfo: found, lsgkIsShow: lsgk }
    const isOpen = sort.isOpen(point, { haveCirculationRecord }, unit)
    const { follows, closes } = sort.steps(point, isOpen)
    expect(`${follows ? 'f' : ''}${closes ? 'c' : ''} ${markOf(sort, point, isOpen)}`).toBe(seen)
  },
)

test('a leader may have named a period in place of a day', () => {
  const point = { yhlb: '限期整改', time: '2026-05-01' }
  const below = (noweInfo: Found) => leader.below({ ...point, noweInfo })
  expect(below({ istime: 2, mc: '桥头社区', yhlb: 100 })).toEqual([
    '限期整改',
    '单位-桥头社区',
    '截止日期-本月',
  ])
  expect(below({})).toEqual(['截止日期-2026-05-01'])
})

test('a follow-up is told what it lacks, one thing after the other', () => {
  const kinds: Record<string, Way> = {
    byDay: { cxbh: 100, name: '限期整改' },
    down: { cxbh: 104, name: '下发' },
    over: { cxbh: 106, name: '流转' },
  }
  const form: FollowUpForm = newFollowUp()
  const first = (kind?: Way, more = {}) => {
    form.kind = kind?.cxbh ?? null
    return checkFollowUp(form, kind, { closes: false, handsOver: true, ...more })[0]?.text
  }
  expect(first()).toBe('请选择跟踪巡查类别')
  expect(first(undefined, { closes: true })).toBe('请填写巡查内容或按住语音说话')
  expect(first(kinds.over)).toBe('请选择接收单位')
  expect(first(kinds.over, { handsOver: false })).toBe('请填写巡查内容或按住语音说话')
  form.handover.receivers = [{ dwId: 1, dwName: '河湾社区' }]
  expect(first(kinds.over)).toBe('请选择截止日期')
  form.voice = { url: '/said.wav', label: '2"' }
  expect(first(kinds.byDay)).toBe('请添加图片或上传视频')
  form.videos = [{ path: '/seen.mp4' }]
  expect(first(kinds.byDay)).toBe('请选择截止日期')
  expect(first(kinds.down)).toBe('请选择下发单位')
  expect(first(kinds.down, { handsOver: false })).toBeUndefined()
})
