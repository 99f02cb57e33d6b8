/*
 * Checks the order that a route's four times must keep, and the list of what stops a route from
 * being saved. Texts are compared word for word, so a change to one in the rules has to be made
 * here too.
 */
import { expect, test } from 'vitest'
import { checkWindow, scheduleFaults, type TimeField, type Times } from './schedule'

/**
 * The entry of the field under test is never read: a rule looks only at the other times.
 */
const day: Times = {
  beginTime: '08:00',
  endTime: '09:00',
  beginTime1: '17:00',
  endTime1: '18:00',
}

// Equal times pass, and "" counts as not set. Where two rules are broken the first one speaks:
// 08:30 as endTime1 lies before both 09:00 and 17:00, and the text for the beginning wins.
test.for<[TimeField, string, Times, string | undefined]>([
  ['beginTime', '10:00', { endTime: '09:00' }, '不能大于开始时间的结束时间'],
  ['beginTime', '09:00', { endTime: '09:00' }, undefined],
  ['beginTime', '18:00', { beginTime1: '17:00' }, '不能大于结束时间'],
  ['beginTime', '18:00', { endTime1: '17:00' }, '不能大于结束时间'],
  ['endTime', '07:59', day, '不能小于开始时间的起始时间'],
  ['endTime', '17:30', day, '不能大于结束时间'],
  ['beginTime1', '08:59', day, '不能小于开始时间'],
  ['beginTime1', '07:00', { beginTime: '08:00' }, '不能小于开始时间'],
  ['beginTime1', '18:01', day, '不能大于结束时间终止时间'],
  ['endTime1', '08:30', day, '不能小于开始时间'],
  ['endTime1', '16:59', day, '不能小于结束时间起始时间'],
  ['endTime1', '17:00', day, undefined],
  ['endTime', '23:00', { beginTime: '', beginTime1: '' }, undefined],
])('%s at %s', ([field, value, times, text]) => {
  expect(checkWindow(field, value, times)).toBe(text)
})

test('a route needs a name, a category and its times; that of an enterprise no times', () => {
  const texts = (...given: Parameters<typeof scheduleFaults>) =>
    scheduleFaults(...given).map(({ text }) => text)
  const empty = { title: '', days: [] }
  expect(texts(empty)).toEqual([
    '请输入名称',
    '请选择类别',
    '请选择日期',
    '请选择开始时间',
    '请选择结束时间',
  ])
  expect(texts({ ...empty, ...day, endTime1: '' })).toContain('请选择结束时间')
  // Eleven characters are one too many, ten below are accepted. A category of 0 counts as chosen,
  // since only undefined is missing.
  expect(texts({ title: '十个字的名称也能够保存', lxid: 0, days: [] }, true)).toEqual([
    '名称长度不能超过10个字符',
  ])
  expect(texts({ title: '十个字的名称能够保存', lxid: 0, days: [] }, true)).toEqual([])
})
