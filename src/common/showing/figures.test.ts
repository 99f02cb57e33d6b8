/*
 * Checks how a table head is merged from the `under` lists of its columns, and how fields of rows
 * are summed.
 */
import { expect, test } from 'vitest'
import { headRows, sumsOf } from './figures'

test('neighbours share the heads above them, and only neighbours', () => {
  const value = () => 0
  // 丁 parts 丙 from 戊, so 安排 and 社区 start anew for 戊. With one head above it where others have two,
  // 丁 spans two rows.
  const columns = [
    { head: '姓名', value },
    { head: '甲', under: ['安排', '企业'], value },
    { head: '乙', under: ['安排', '企业'], value },
    { head: '丙', under: ['安排', '社区'], value },
    { head: '丁', under: ['宣传'], value },
    { head: '戊', under: ['安排', '社区'], value },
  ]
  const shown = headRows(columns).map((row) =>
    row.map(({ text, columns, rows }) => `${text} ${columns}×${rows}`),
  )
  expect(shown).toEqual([
    ['姓名 1×3', '安排 3×1', '宣传 1×1', '安排 1×1'],
    ['企业 2×1', '社区 1×1', '丁 1×2', '社区 1×1'],
    ['甲 1×1', '乙 1×1', '丙 1×1', '戊 1×1'],
  ])
})

// The string '4' counts as a number, so `a` gives 6; 'x' becomes NaN and counts as 0.
test('a missing figure adds nothing to the sum', () => {
  const rows = [
    { a: 2, b: null },
    { a: undefined, b: 3 },
    { a: '4', b: 'x' },
  ]
  expect(sumsOf<{ a?: unknown; b: unknown }>(rows, ['a', 'b'])).toEqual({ a: 6, b: 3 })
})
