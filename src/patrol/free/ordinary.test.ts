/*
 * Takes a stored patrol record through beginFree into a form and through writeFree back into
 * request fields, and tries partyOf and namesOfHomes alone. Several tests spread the shared record
 * and override single fields, so a change to it can shift their expected values too. The mocked
 * user is its author.
 */
import { expect, test, vi } from 'vitest'
import { beginFree, namesOfHomes, partyOf, writeFree, type FreeRecord } from './ordinary'

// Vitest hoists this above the imports, so ordinary.ts already gets this user, whose id comes back
// as userId.
vi.mock('@/common/user', () => ({ user: { id: '501', name: '李明' } }))

const record: FreeRecord = {
  username: '李明',
  typeAId: 103,
  jcxId: '11,12',
  yhlb: '隐患',
  jcdx: '云栖苑甲,乙',
  zgfid: '7,8',
  xqId: 3,
  jwd: '106.5,29.7',
  person: [
    { level: 2, levelId: 111, name: '李明', lev: 1, userId: 501 },
    { level: 2, levelId: 111, name: '彭慧', lev: 4, userId: 526 },
  ],
  persons: 5,
  taskName: [
    { taskName: '专项', theNewTaskAssignId: 5, child: [{ id: 51, concretenessName: '排查' }] },
  ],
  expertServices: 0,
  isFx: 1,
}

test('a stored record is sent again as it was', () => {
  // Of 5 persons the form keeps 4, without the author, and the request counts 5 again; 隐患 goes out
  // as 1.
  expect(writeFree(beginFree(record, 99))).toEqual({
    expertServices: '',
    isFx: 1,
    type: 103,
    jcx: '11,12',
    yhlb: 1,
    peopleNum: 5,
    jcdx: '云栖苑甲,乙',
    userInfoVos: '111,,,2,,,彭慧,,,4,,,526',
    task: '5,,51',
    jwd: '106.5,29.7',
    userId: '501',
    xqId: 3,
    zgfId: '7,8',
    noweInfoId: 99,
  })
})

test('the ids of the catalogue are sent as they came', () => {
  const form = beginFree({ ...record, typeAId: 'C2', jcxId: 'C21,C22' })
  expect(writeFree(form)).toMatchObject({ type: 'C2', jcx: 'C21,C22' })
})

test.each([
  ['李明', ['彭慧']],
  // The user is among them, and hasn't made the record.
  ['许强', ['李明', '彭慧']],
  [undefined, ['李明', '彭慧']],
])('beside its author %s a record keeps %j', (username, names) => {
  expect(partyOf({ ...record, username }).people.map((one) => one.username)).toEqual(names)
})

test('who goes along with a namesake stays in the record of either', () => {
  const [own, other] = record.person!
  const person = [{ ...own!, userId: 700 }, own!, other!]
  const idsBeside = (username: string) =>
    partyOf({ ...record, username, person }).people.map(({ id }) => id)
  // The user's own id, 501, tells which 李明 is the author, so the one with 700 stays.
  expect(idsBeside('李明')).toEqual([700, 526])
  // Of somebody else's record only the name is known.
  expect(idsBeside('彭慧')).toEqual([700, 501])
})

test('a new one names neither an object nor a number', () => {
  const { jwd, xqId, zgfId, noweInfoId, peopleNum } = writeFree(beginFree(null))
  expect([jwd, xqId, zgfId, noweInfoId].filter((value) => value ?? false)).toEqual([])
  expect(peopleNum).toBe(1)
})

test('a comma in the name of a residence begins no other one', () => {
  const communityNameList = ['1栋,底商', '"<b>乙</b>"']
  const homes = { name: '云栖苑', nameId: 3, communityIdList: [7, 8], communityNameList }
  // The estate's name precedes the first residence only. The comma inside that one turns
  // full-width, so the plain comma left divides two residences.
  expect(namesOfHomes(homes)).toBe('云栖苑1栋，底商,"<b>乙</b>"')
})

test('residences are sent with the id of their estate, also where that has letters', () => {
  // Letters survive because writeFree passes nameId on unconverted; an empty one would go out as
  // 0.
  const homes = { nameId: 'T131', communityIdList: [7], communityNameList: ['1栋'] }
  expect(writeFree({ ...beginFree(null), homes }).xqId).toBe('T131')
})
