import { expect, test } from 'vitest'
import { matchPath } from './routes'

const patterns = [
  'selectYt',
  'detail/{id}',
  'detail/new',
  'DELETE detail/{id}',
  'getRelationInfo/{userId}/{id}',
]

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
  expect(matchPath(patterns, method, path.split('/'))).toMatchObject({ pattern, parameters })
})

test.each(['selectyt', 'detail', 'detail/7/8', 'constructor', ''])(
  'nothing answers "%s"',
  (path) => {
    expect(matchPath(patterns, 'GET', path.split('/'))).toBeUndefined()
  },
)
