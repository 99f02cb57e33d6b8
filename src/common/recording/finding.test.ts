/*
 * Checks how `joinFindings` merges three states of a form: the stored record, what the user wrote,
 * and the form before the writing. A value the user left alone follows the record; texts and files
 * changed on both sides are combined.
 */
import { expect, test } from 'vitest'
import { joinFindings, newFinding, type Finding } from './finding'

const photos = (...pairs: [path: string, caption: string][]) =>
  pairs.map(([path, caption]) => ({ path, caption }))

test('what was written without knowing the stored record joins it', () => {
  type Form = Finding & { category: string; options: number[] }
  const blank: Form = { ...newFinding(), category: '', options: [] }
  const stored: Form = {
    ...blank,
    text: '堆放杂物',
    voice: { url: '/v.amr', label: '3"' },
    category: '2',
  }
  // `category` still equals the blank one, so the stored '2' survives; `text` differs from both
  // and goes below the stored line.
  const written: Form = { ...blank, text: '已上锁', photos: photos(['/a.jpg', '']), options: [4] }
  expect(joinFindings(stored, written, blank)).toEqual({
    ...stored,
    text: '堆放杂物\n已上锁',
    photos: written.photos,
    options: [4],
  })
})

test('what was written joins a record that somebody else has changed since', () => {
  const before = {
    ...newFinding(),
    text: '堆放杂物',
    photos: photos(['/a.jpg', ''], ['/b.jpg', ''], ['/c.jpg', '']),
  }
  // Against `before`, the user captioned a, took out c and added a local photo.
  const written = {
    ...before,
    text: '堆放杂物，已告知',
    photos: photos(['/a.jpg', '楼梯间'], ['/b.jpg', ''], ['blob:1', '']),
  }
  expect(joinFindings(before, written, before)).toEqual(written)

  // Somebody else took out b and added d. Both removals hold, d stays, and the user's new photo
  // goes last.
  const stored = { ...before, photos: photos(['/a.jpg', ''], ['/c.jpg', ''], ['/d.jpg', '']) }
  expect(joinFindings(stored, written, before)).toEqual({
    ...written,
    photos: photos(['/a.jpg', '楼梯间'], ['/d.jpg', ''], ['blob:1', '']),
  })
  // The written text doesn't contain the stored one, so both are kept, stored first.
  expect(joinFindings({ ...stored, text: '已清理' }, written, before).text).toBe(
    '已清理\n堆放杂物，已告知',
  )
  // It was stored, and only the answer was lost.
  expect(joinFindings(written, written, before)).toEqual(written)
})

test('whoever takes somebody along keeps the tasks that somebody else has chosen since', () => {
  const before = { ...newFinding(), party: { people: [7], tasks: '' } }
  const written = { ...before, party: { people: [7, 8], tasks: '' } }
  // `party` is joined field by field: `people` changed here, `tasks` only in the record.
  const stored = { ...before, party: { people: [7], tasks: '5,,11' } }
  expect(joinFindings(stored, written, before).party).toEqual({ people: [7, 8], tasks: '5,,11' })
})
