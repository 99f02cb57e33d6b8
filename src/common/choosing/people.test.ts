import { expect, test } from 'vitest'
import { readPeople } from './people'

test('people who were chosen earlier stand where they were ticked', () => {
  const tokens = [
    '11,,,2,,,秦岚,,,2,,,7',
    '111,,,2,,,彭慧,,,null,,,8',
    'null,,,2,,,王工,,,null,,,null',
  ]
  const people = readPeople(tokens, [7, 8, 90], [[], ['秦岚'], ['彭慧', '王工']])
  expect(people.map(({ group }) => group)).toEqual([1, undefined, undefined])
  expect(people[2]).toMatchObject({ username: '王工', created: 90 })
})
