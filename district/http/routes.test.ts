/*
 * Tries the matcher without a server: one table of parsed patterns is shared, and `find` runs
 * `findPattern` on a path split at its slashes. The cases cover which pattern wins, what the
 * parameters hold, and what fits nothing.
 */
import { expect, test } from 'vitest'
import { findPattern, readPattern } from './routes'

/**
 * `detail/{id}` stands before `detail/new` and `POST save` before `POST form save`, so the better
 * fit must win by rank, not by order: for `detail/new`, "110" beats "100".
 */
const patterns = [
  'selectYt',
  'detail/{id}',
  'detail/new',
  'DELETE detail/{id}',
  'getRelationInfo/{userId}/{id}',
  'POST save',
  'POST form save',
  'POST json report/{id}',
].map((pattern) => ({ pattern, ...readPattern(pattern) }))

const find = (method: string, path: string, body?: 'form' | 'json') =>
  findPattern(patterns, { method, body }, path.split('/'))

// A lone `%` can't be decoded, so that whole segment stays as it was sent, even its valid escapes.
test.each([
  ['GET', 'selectYt', 'selectYt', {}],
  ['GET', 'detail/new', 'detail/new', {}],
  ['GET', 'detail/7', 'detail/{id}', { id: '7' }],
  ['DELETE', 'detail/7', 'DELETE detail/{id}', { id: '7' }],
  // A client without a user leaves the segment empty.
  ['GET', 'getRelationInfo//5', 'getRelationInfo/{userId}/{id}', { userId: '', id: '5' }],
  ['GET', 'detail/%E4%B8%80%2F%', 'detail/{id}', { id: '%E4%B8%80%2F%' }],
  ['GET', 'detail/%E4%B8%80', 'detail/{id}', { id: '一' }],
])('%s %s', (method, path, pattern, parameters) => {
  expect(find(method, path)).toMatchObject({ pattern, parameters })
})

// The empty path still splits into one empty word, which equals no one-word pattern.
test.each(['selectyt', 'detail', 'detail/7/8', 'constructor', ''])(
  'nothing answers "%s"',
  (path) => {
    expect(find('GET', path)).toBeUndefined()
  },
)

test('a request is answered for the body that it has', () => {
  expect(find('POST', 'save', 'form')?.pattern).toBe('POST form save')
  expect(find('POST', 'save', 'json')?.pattern).toBe('POST save')
  expect(find('POST', 'save')?.pattern).toBe('POST save')
  expect(find('POST', 'report/7', 'json')?.pattern).toBe('POST json report/{id}')
  expect(find('POST', 'report/7', 'form')).toBeUndefined()
  expect(find('POST', 'selectYt')).toBeUndefined()
})

// GET is the default and is never written out; the others fail on a doubled space, an unknown
// place, a space in the path and a query.
test.each(['GET selectYt', 'POST  save', 'POST text save', 'select Yt', 'list?id=1'])(
  '"%s" is no pattern',
  (pattern) => {
    expect(() => readPattern(pattern)).toThrow()
  },
)
