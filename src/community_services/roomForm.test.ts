/*
 * Takes a room through its form: begun from a record, checked for gaps, written for the backend,
 * and put aside as a draft that is resumed on a record which may have changed since. A draft holds
 * no numbers or photos, only whose card an owner still has, so most cases turn on whether that
 * card can be found again.
 */
import { expect, test } from 'vitest'
import { newOwner, readOwner, writeOwner } from './households'
import { beginRoom, draftOfRoom, faultsOfRoom, resumeRoom, writeRoom } from './roomForm'

/**
 * Two owners, but one phone: splitting gives the second an empty one. The null holds the place of
 * the second owner's portrait, so '/d' stays the emblem.
 */
const sent = {
  area: 88.5,
  name: '李明,王芳',
  certificatesNumber: '500199199003071234,500199199103071234',
  phone: '15400001234',
  homePhoto: ['/a', '/b', null, '/d'],
  peoplePhoto: ['/p'],
  propertyRightCertificateNo: '渝2021',
}

test('each owner of a room has their own number and photos, there and back', () => {
  const form = beginRoom(sent, true)
  expect(form.owners.map(writeOwner).map(readOwner)).toEqual(form.owners)
  expect(writeRoom(form, { room: 5, returned: 7, user: '501' })).toEqual({
    propertyOwnerList: [
      { certificatesNumber: '500199199003071234', name: '李明' },
      { certificatesNumber: '500199199103071234', name: '王芳' },
    ],
    phone: '15400001234',
    cardPhotoList: ['/p'],
    homePhotoList: ['/a', '/b', '', '/d'],
    ownerInfoId: 5,
    propertyOwnerId: 7,
    confirmType: 2,
    propertyRightCertificateNo: '渝2021',
    userId: '501',
    area: 88.5,
  })
  // What is registered names one owner, whatever the name holds.
  expect(beginRoom(sent, false).owners).toHaveLength(1)
})

test('what is missing is told in the order of the form', () => {
  const first = (form: Parameters<typeof faultsOfRoom>[0]) => faultsOfRoom(form)[0]?.text
  const form = beginRoom({}, false)
  // Without an area that fault comes first; the one for an empty form follows until a name,
  // number, phone or certificate number is there.
  expect(first(form)).toBe('请填写建筑面积')
  form.area = 90
  expect(first(form)).toBe('请填写完整产权人相关信息')
  form.owners[0]!.name = '李明'
  expect(first(form)).toBe('请填写产权证')
  form.certificateNumber = '渝2021'
  expect(first(form)).toBe('请填写联系电话')
  form.owners[0]!.phone = '154'
  expect(first(form)).toBe('请填写身份证号')
  form.owners[0]!.number = '5'
  expect(first(form)).toBeUndefined()
  form.owners.push(newOwner())
  expect(first(form)).toBe('请填写产权人')
})

test('a draft knows neither numbers nor photos, and says whose have to be entered again', () => {
  const stored = beginRoom(sent, true)
  const form = beginRoom(sent, true)
  form.owners[0]!.name = '李小明'
  // A changed number matches no stored card, so its `card` is null and the number is lost. The new
  // name above leaves the card as it was.
  form.owners[1]!.number = '500199199203071234'
  const draft = draftOfRoom(form, stored)
  // No identity number, and no text that begins with a slash, as the paths do.
  expect(JSON.stringify(draft)).not.toMatch(/500199|"\/./)
  const resumed = (room = sent) => {
    const { form, incomplete } = resumeRoom(beginRoom(room, true), draft)
    return [...form.owners.map(({ name, number }) => `${name} ${number}`), incomplete]
  }
  expect(resumed()).toEqual(['李小明 500199199003071234', '王芳 ', true])
  // The flat was sold meanwhile.
  expect(resumed({ ...sent, name: '周强,王芳' })).toEqual(['李小明 ', '王芳 ', true])

  // What the user has left alone is as it is stored today.
  const numbered = { ...stored, certificateNumber: '渝2024' }
  const sold = beginRoom({ ...sent, area: 90, name: '周强,王芳' }, true)
  expect(resumeRoom(sold, draftOfRoom(numbered, stored))).toEqual({
    form: { ...sold, certificateNumber: '渝2024' },
    incomplete: false,
  })

  // Father and son.
  const twins = { ...sent, name: '李明,李明' }
  const resumedTwins = (room: typeof sent) => {
    const form = beginRoom(twins, true)
    // The phone is no part of a card. Changing it only makes the owners differ, so that the draft
    // lists them: as 0 and 1 of 2.
    form.owners[0]!.phone = '15500001234'
    const draft = draftOfRoom(form, beginRoom(twins, true))
    const { form: back, incomplete } = resumeRoom(beginRoom(room, true), draft)
    return [...back.owners.map(({ number }) => number), incomplete]
  }
  expect(resumedTwins(twins)).toEqual([...sent.certificatesNumber.split(','), false])
  // One 李明 is left where the draft counted two, so neither gets a card back.
  expect(resumedTwins({ ...sent, name: '李明,王芳' })).toEqual(['', '', true])

  // Who is left keeps their own card.
  form.owners = [stored.owners[1]!]
  // The card is found by name, 0 of 1, though its owner has moved from second place to first.
  const { form: left, incomplete } = resumeRoom(stored, draftOfRoom(form, stored))
  expect([left.owners, incomplete]).toEqual([[stored.owners[1]], false])
})
