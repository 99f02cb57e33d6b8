/*
 * Checks how a hazard's way decides what is still missing and which fields each choice sends. A
 * shared builder supplies an unsettled hazard, so a case names only what matters to it.
 */
import { expect, test } from 'vitest'
import { choiceFields, missing, needs, type Hazard } from './hazards'

const hazard = (given: Partial<Hazard>): Hazard => ({
  id: 7,
  name: '',
  dangerCategoryName: null,
  yhlbId: null,
  yhlb: '',
  time: '',
  yhPeopleList: [],
  noweInfo: { patrolTroubleshootInfoId: 70 },
  rectificaContent: null,
  ...given,
})
const unit = { dwId: 12, dwName: '监管一科', userId: 34, userName: '赵敏' }

// A receiver whose dwId is 0 counts as none, while an empty rectificaContent is enough because
// only null is missing. 102 asks for nothing more.
test.each([
  [{}, needs.way],
  [{ yhlbId: 100 }, needs.deadline],
  [{ yhlbId: 100, time: '2027-02-01' }, undefined],
  [{ yhlbId: 101, time: '2027-02-01' }, needs.content],
  [{ yhlbId: 101, rectificaContent: {} }, undefined],
  [{ yhlbId: 102 }, undefined],
  [{ yhlbId: 105 }, needs.receivers],
  [{ yhlbId: 105, yhPeopleList: [{ ...unit, dwId: 0 }] }, needs.receivers],
  [{ yhlbId: 105, yhPeopleList: [unit] }, undefined],
] as [Partial<Hazard>, string | undefined][])('%o: %s', (given, text) => {
  expect(missing(hazard(given))).toBe(text)
})

test('each choice is told with what belongs to it, and the way alone', () => {
  const all = { time: '2027-02-01', yhPeopleList: [unit, { dwId: 56, dwName: '' }] }
  const handedOn = hazard({ yhlbId: 105, ...all })
  expect(choiceFields(handedOn, 'yhlbId')).toEqual({ patrolTroubleshootInfoId: 70, type: 105 })
  // Only the way goes out under the recorded finding's number, here 70; receivers and deadline go
  // under the hazard's own id, 7.
  expect(choiceFields(handedOn, 'yhPeopleList')).toEqual({
    patrolTroubleshootInfoId: 7,
    type: 105,
    yhPeople: '12,34;56,',
  })
  // 106 is not among the ways: the name 流转, not the code, brings the receivers along with the
  // deadline.
  for (const yhlbId of [105, 106]) {
    const moved = choiceFields(hazard({ yhlbId, yhlb: '流转', ...all }), 'time')
    expect(moved).toMatchObject({ type: yhlbId, time: all.time, yhPeople: '12,34;56,' })
  }
  const kept = hazard({ yhlbId: 100, yhlb: '限期整改', ...all })
  expect(choiceFields(kept, 'time').yhPeople).toBeUndefined()
})
