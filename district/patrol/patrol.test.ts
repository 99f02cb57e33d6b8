// One patrol from its start to the signed record, as the requests of a phone; and what may go wrong.
import { expect, test } from 'vitest'
import { ask, district } from '../testDistrict'
import { day } from '../world/clock'
import { equipment } from '../world/equipment'

/**
 * Fields of a form. Numbers are written as text, since a form carries only text and files; a Blob
 * goes in as it is.
 */
type Fields = Record<string, string | number | Blob>

function send(path: string, fields: Fields) {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields))
    body.append(name, value instanceof Blob ? value : String(value))
  return ask(path, {}, { method: 'POST', body })
}

const person = (label: string) => district.world.person(label).id
const photo = new File([new Uint8Array([0x89, 0x50, 0x4e, 0x47, 13, 10])], 'a.png')
const recording = new File(['#!AMR\n', 'spoken'], 'voice.amr', { type: 'audio/amr' })
/**
 * A function, so that the archives are read when a test asks and not while the module loads.
 */
const shops = () => district.world.archives.filter(({ kind }) => kind === 'jxmd')

interface Item {
  id: number
  isok: number | ''
}

/** Starts a patrol of a shop and answers every question with "no hazard". */
async function patrol(label = 'grid worker', shop = shops()[0]!.id) {
  const started = { userId: person(label), type: 2, id: shop, xiaoType: 4, address: '', xcdx: '' }
  const { rows } = await ask('/partroInspection/noPointPatrolSave', started)
  const id: number = rows.patrolTroubleshootId
  // Asks the server each time, so that a test compares what is stored now with the `items` from
  // the start.
  const load = async (): Promise<Item[]> =>
    (await ask('/Xx/selectCheckInFo', { patrolTroubleshootId: id })).rows.CheckInFo
  const items = await load()
  // One answer is the item id, three commas and the word. Several are joined by semicolons, as in
  // `7,,,是;8,,,是`.
  const answer = (item: Item, word: string) =>
    ask('/Xx/updateSearchInformation', { patrolCheckTheDictionaryVo: `${item.id},,,${word}` })
  // All questions are answered at once, so a test only has to change the few it is about and does
  // not trip over an unanswered one.
  const all = items.map((item) => `${item.id},,,是`).join(';')
  await ask('/Xx/updateSearchInformation', { patrolCheckTheDictionaryVo: all })
  return {
    id,
    shop,
    items,
    load,
    answer,
    // Two requests are needed: the answer alone leaves the hazard in place, which the test of a
    // patrol without hazards checks.
    async clear(item: Item) {
      await answer(item, '是')
      await ask('/partroInspection/deleteDangerDec', { patrol: id, id: item.id })
    },
    // Stores the hazard, then answers the question with "no". The captions follow the order of the
    // photos: `,近照` leaves the first without one. Fields in `more` replace the defaults, and a
    // refused upload fails right here.
    async findHazard(item: Item, more: Fields = {}) {
      const ids = { patrolTroubleshoot: id, patrolTroubleshootInfoId: item.id }
      const given = { title: '灭火器过期', imgurl: '/a.png,/b.png', imgText: ',近照', ...more }
      expect(await send('/partroInspection/uploadFiles', { ...ids, ...given })).toMatchObject({
        code: 200,
      })
      await answer(item, '否')
    },
    settle: (item: Item, more: Fields) =>
      ask('/partroInspection/saveDangerType', {
        patrolTroubleshoot: id,
        patrolTroubleshootInfoId: item.id,
        ...more,
      }),
    // The two ways to close: this one for a patrol whose hazards are settled, `finish` for one
    // that has none.
    confirm: () => ask('/partroInspection/dangerListConfirm', { patrolTroubleshoot: id, isFx: 0 }),
    finish: () =>
      send('/partroInspection/finish', { patrolTroubleshoot: id, title: '正常', imgurl: '/c.png' }),
  }
}

/** What others see of a patrol. */
async function seen(shop: number) {
  // The viewers are fixed, whoever patrols: the grid worker for the records, the community leader
  // for the work list. Two such snapshots show what a step changed for others.
  const userId = person('grid worker')
  const page = { page: 1, pageSize: 20 }
  const own = await ask('/SearchScreen/selectSearchScreenByUnitsId', { userId, ...page })
  const ofShop = await ask('/nineStore/selectNoweInfo', { id: shop, ...page, type: 0 })
  const card = await ask('/Xx/selectPatrolTroubleshoot', { id: shop, userId, type: 2 })
  const work = await ask('/taskList/get', { userId: person('community leader'), type: 2 })
  return {
    own: own.rows.total,
    newest: own.rows.list[0],
    ofShop: ofShop.total,
    count: card.rows.PatrolInfo.count,
    work: work.rows.length,
  }
}

test('a patrol with a hazard, from its start to the signed record, and deleted again', async () => {
  const userId = person('grid worker')
  const { id, shop, items, load, ...steps } = await patrol()
  // Taken after the start, so it already includes the open patrol. The comparisons below rely on
  // this: nothing may change until the patrol is closed, and everything is back once it is
  // deleted.
  const before = await seen(shop)
  const [item] = items
  expect(items.length).toBeGreaterThan(9)

  await steps.findHazard(item!, { multipartFile: recording, contractime: '3.2"' })
  // The word "no" is stored as 1, the value that stands for a hazard.
  expect((await load())[0]).toMatchObject({ id: item!.id, isok: 1 })
  const { rows: choice } = await ask('/partroInspection/selectTask', { userId })
  const [group] = choice.task
  // A colon parts two people: the first entry ends with a user id, the second has only a name. The
  // head count of 3 is separate from the two names and has to survive as it is.
  const team = {
    patrolTroubleshootId: id,
    userInfoVos: `1,,,0,,,周建国,,,2,,,${person('district leader')}:null,,,2,,,王工,,,null,,,null`,
    task: `${group.id},,${group.list[0].id}`,
    number: 3,
  }
  expect(await ask('/Xx/insertSearchInformation', team, { method: 'POST' })).toMatchObject({
    code: 0,
  })

  // The refusals come one after the other: first the type is missing, then the deadline that type
  // 100 needs. Each step supplies just what the last message asked for.
  expect(await steps.confirm()).toMatchObject({ code: 500, msg: '请选择隐患的整治类别' })
  await steps.settle(item!, { type: 100 })
  expect(await steps.confirm()).toMatchObject({ code: 500, msg: '请选择截止日期' })
  // Neither the hazard nor the refused attempts to close may be visible to others.
  expect(await seen(shop)).toEqual(before)
  await steps.settle(item!, { type: 100, time: day(5) })
  expect(await steps.confirm()).toMatchObject({ code: 200 })

  // Both sides sign, each with its own upload. The reply must hold exactly one signature, so one
  // that turned up on the wrong side would fail in the second round.
  for (const type of [2, 1]) {
    const { rows: url } = await send('/partroInspection/uploadImg', { multipartFile: photo })
    const signed = { userId, patrolTroubleshootId: id, url, type }
    expect(await ask('/partroInspection/signatureSave', signed)).toMatchObject({ code: 200 })
    const side = { patrolTroubleshootId: id, type }
    expect((await ask('/partroInspection/signatureSelect', side)).rows).toMatchObject([
      { signatureImgUrl: url },
    ])
  }

  // One closed patrol raises each number by exactly one, although it has a hazard, a team and two
  // signatures.
  expect(await seen(shop)).toEqual({
    own: before.own + 1,
    newest: expect.objectContaining({ patrol_troubleshoot: id, yhlb: 100, isRectifica: 4 }),
    ofShop: before.ofShop + 1,
    count: before.count + 1,
    work: before.work + 1,
  })
  const record = { ptId: id, ptInfoId: item!.id, userId }
  const { rows } = await ask('/SearchScreen/selectTroubleShootById', record)
  expect(rows).toMatchObject({
    participantNumber: 3,
    person: [{ name: '周建国', level: 0 }, { name: '王工' }],
    taskName: [{ taskName: group.name, child: [{ concretenessName: group.list[0].name }] }],
    NoweInfo: [{ title: '灭火器过期', imgurl: '/a.png,/b.png', imgText: ',近照', yhlb: 100 }],
    isDelete: 1,
  })

  const wanted = { patrolTroubleshootId: id, noweInfoId: rows.NoweInfo[0].id }
  // An empty `noweInfoId` can replace the real one, while the patrol is still named.
  const remove = (label: string, noweInfoId: string | number = wanted.noweInfoId) =>
    ask(
      '/partroInspection/deletePatrolById',
      { ...wanted, noweInfoId, userId: person(label) },
      { method: 'POST' },
    )
  expect(await remove('Ostrin worker')).toMatchObject({ code: 500, msg: '没有删除权限' })
  // Without the id of the hazard the request means the whole inspection, and that is refused as
  // long as it has hazards.
  expect(await remove('grid worker', '')).toMatchObject({ code: 500 })
  expect(await remove('grid worker')).toMatchObject({ code: 200 })
  // The only hazard takes its inspection along: the record is gone from the lists, the count and
  // the work list.
  expect(await seen(shop)).toEqual(before)
})

test('a patrol without hazards is closed by its summary, once everything is answered', async () => {
  const { shop, items, answer, clear, finish, findHazard } = await patrol()
  const before = await seen(shop)
  await findHazard(items[0]!)
  // The hazard blocks this way of closing, even though every question is answered.
  expect(await finish()).toMatchObject({ code: 500 })
  // An answer alone deletes no hazard.
  await answer(items[0]!, '不涉及')
  expect(await finish()).toMatchObject({ code: 500 })
  await clear(items[0]!)
  expect(await finish()).toMatchObject({ code: 200 })
  const { newest, count } = await seen(shop)
  expect(count).toBe(before.count + 1)
  expect(newest.yhlb).toBe(0)
  // Either value is accepted for a record without anything to rectify.
  expect([-1, null]).toContain(newest.isRectifica)
  expect(newest.title).toMatch(/：正常$/)
})

test('what is done on the spot needs a report; another unit hears of what is handed on', async () => {
  // Two hazards in one patrol, so that closing has to check each of them by its own type.
  const { items, findHazard, settle, confirm } = await patrol()
  const [spot, handed] = items as [Item, Item]
  await findHazard(spot)
  await findHazard(handed)
  await settle(spot, { type: 101 })
  await settle(handed, { type: 105 })
  // The type alone is not enough for either. The missing report is told first, and the missing
  // receivers only once the report is there.
  expect(await confirm()).toMatchObject({ code: 500, msg: '请填写整改内容' })
  // The item id is enough here, because the hazard is found by its item and not through the
  // patrol.
  const report = { patrolTroubleshootInfoId: spot.id, title: '已更换', imgurl: '/d.png' }
  await send('/partroInspection/saveRectificaContent', report)
  expect(await confirm()).toMatchObject({ code: 500, msg: '请选择接收单位' })

  // A deadline that follows leaves the receivers as they are.
  await settle(handed, { type: 105, yhPeople: `119,${person('street section worker')};112,` })
  await settle(handed, { type: 105, time: day(3) })
  expect(await confirm()).toMatchObject({ code: 200 })
  const receivers = ['street section worker', 'Ostrin worker', 'street worker'].map(
    async (label) => {
      const { rows } = await ask('/taskList/get', { userId: person(label), type: 1 })
      return rows.some(({ content }: { content: string }) => content === '接收流转隐患：灭火器过期')
    },
  )
  // The first is named in person and the second is reached through a unit. The third must not hear
  // of it.
  expect(await Promise.all(receivers)).toEqual([true, true, false])
})

test('an edit that is given up gets back its answers, and no hazard', async () => {
  const { id, items, load, clear, findHazard, settle, confirm } = await patrol()
  const [changed, gone] = items as [Item, Item]
  for (const item of [changed, gone]) {
    await findHazard(item)
    await settle(item, { type: 105, yhPeople: '119,', time: day(3) })
  }
  await confirm()
  // These are the answers of the closed patrol, to which the edit has to return.
  const finished = await load()
  await findHazard(changed, { title: '写错了' })
  await clear(gone)
  // The closed answers come first, followed by those of the edit, so each item appears twice with
  // different values for the cleared one.
  const json = { id, patrolTroubleshootInfoList: [...finished, ...(await load())] }
  expect((await ask('/Xx/restoreData', {}, { json })).rows).toBe('还原成功！')
  expect(await load()).toEqual(finished)
  const { hazards } = district.world
  const texts = hazards.filter(({ inspection }) => inspection === id).map(({ text }) => text)
  // Only answers are restored. The changed hazard keeps its new text, and the one that was cleared
  // does not come back.
  expect(texts).toEqual(['写错了'])
})

test('a transfer follows its hazard through an edit, and goes with it', async () => {
  const { items, load, clear, findHazard, settle, confirm } = await patrol()
  const [taken, dropped] = items as [Item, Item]
  for (const item of [taken, dropped]) {
    await findHazard(item)
    await settle(item, { type: 105, yhPeople: '119,;112,', time: day(3) })
  }
  await confirm()
  const { hazards, transfers } = district.world
  // Taken once, before the edit. The same id has to lead to the transfers afterwards, so the
  // hazard must be changed in place and not made anew.
  const { id } = hazards.find(({ item }) => item === taken.id)!
  const states = () =>
    transfers.filter(({ hazard }) => hazard === id).map(({ to, state }) => [to.unit, state])
  expect(states()).toEqual([
    [119, 'waiting'],
    [112, 'waiting'],
  ])

  await load()
  // Unit 119 is left out, 112 stays and 21 is new, so one request covers all three cases.
  await settle(taken, { type: 105, yhPeople: '112,;21,', time: day(3) })
  await clear(dropped)
  await confirm()
  // A transfer that is no longer wanted stays in the list as recalled, and the one to 112 is not
  // made a second time.
  expect(states()).toEqual([
    [119, 'recalled'],
    [112, 'waiting'],
    [21, 'waiting'],
  ])
  await load()
  // Only the type and the deadline are sent, which leaves the receivers stored on the hazard. The
  // change of type alone has to recall the transfers.
  await settle(taken, { type: 100, time: day(3) })
  await confirm()
  expect(new Set(states().map(([, state]) => state))).toEqual(new Set(['recalled']))

  // Nothing that was said of the other one is left behind.
  for (const list of ['transferList', 'receiveList'])
    for (const label of ['grid worker', 'street section worker']) {
      const query = { userId: person(label), pageNum: 1, pageSize: 50 }
      expect(await ask(`/circulation/${list}`, query)).toMatchObject({ code: 0 })
    }
})

test('a recording stays until it is deleted by its path', async () => {
  const { id, items, findHazard } = await patrol()
  const ids = { patrolTroubleshoot: id, patrolTroubleshootInfoId: items[0]!.id }
  const stored = async () => (await ask('/partroInspection/selectDes', { ...ids, type: 0 })).rows
  await findHazard(items[0]!, { multipartFile: recording, contractime: '3.2"' })
  const { contract } = await stored()
  expect(contract).toMatch(/\.amr$/)

  // Saved again without a file: the new text is taken, but the recording and its length of 3.2
  // stay, in spite of the 0 that is sent.
  await findHazard(items[0]!, { title: '灭火器缺失', contractime: '0"' })
  expect(await stored()).toMatchObject({ title: '灭火器缺失', contract, contractime: '3.2"' })
  // A path that is not the stored one deletes nothing, and the request itself is no error.
  await ask('/partroInspection/deleteVoice', { ...ids, deleteUrl: '/other.amr' })
  expect(await stored()).toMatchObject({ contract })
  await ask('/partroInspection/deleteVoice', { ...ids, deleteUrl: contract })
  // Only the recording goes; the text of the hazard stays.
  expect(await stored()).toMatchObject({ title: '灭火器缺失', contract: null })
})

test('an empty id means none, and who may not edit can not start', async () => {
  const { id, items, load, findHazard } = await patrol()
  await findHazard(items[0]!)
  // If an empty id were taken for all items, this would delete the hazard that is counted below.
  await ask('/partroInspection/deleteDangerDec', { patrol: id, id: '' })
  const { rows } = await ask('/partroInspection/dangerList', { patrolTroubleshoot: id })
  expect(rows.dangerPointVos).toHaveLength(1)
  expect(await load()).toHaveLength(items.length)
  expect(await ask('/nineStore/selectNoweInfo', { id: '', page: 1 })).toMatchObject({ total: 0 })

  const userId = person('reader without edit right')
  const start = { userId, type: 2, id: shops()[0]!.id }
  expect(await ask('/partroInspection/noPointPatrolSave', start)).toMatchObject({
    code: 500,
    msg: '没有编辑权限',
  })
})

test('an equipment patrol ends without signatures; one that is posted twice counts twice', async () => {
  const { id: userId, unit } = district.world.person('Dravik equipment keeper')
  // The room has to belong to the keeper's own unit, and its type has to match the `xiaoType` sent
  // with the start.
  const room = equipment(district.world).find((one) => one.unit === unit && one.type === 3)!
  const inspected = async () => {
    const query = { dwId: unit, content: room.name }
    return (await ask('/partroInspection/selectEquipmentVague', query)).rows[0].num
  }
  const start = { userId, type: 7, id: room.id, xiaoType: 3, address: '', xcdx: room.name }
  const { rows } = await ask('/partroInspection/noPointPatrolSave', start)
  // A patrol that has only been started does not count yet; it does once its readings are saved.
  expect(await inspected()).toBe(0)
  const ptId = rows.patrolTroubleshootId
  await ask('/partroInspection/saveEquipment', { ptId, temperature: '21', humidity: '40' })
  expect(await inspected()).toBe(1)
  const record = await ask('/SearchScreen/selectTroubleShootById', { ptId, userId })
  expect(record.rows).toMatchObject({ unitsName: room.name, temperature: '21', humidity: '40' })

  const yh = [{ name: '门锁完好', patrolConfigId: 1, isok: 0 }]
  const json = { id: room.id, userId, typeId: 3, number: 1, yh }
  // The same body is sent twice. Nothing compares it with earlier ones, so each request starts and
  // ends an inspection of its own: the count goes from 1 to 2 and then to 3.
  for (const count of [2, 3]) {
    await ask('/partroInspection/unnetEquipmentSave', {}, { json })
    expect(await inspected()).toBe(count)
  }
})

test('a three-year task is completed by its own unit; an object is kept at hand by one user', async () => {
  const task = district.world.threeYearTasks.find(({ unit }) => unit === 111)!
  const { id: patrol } = district.world.inspections[0]!
  const complete = (label: string) =>
    ask(
      '/ThreeYearsController/completeThreeYearAction',
      { patrolTroubleshootId: patrol, threeYearActionLogId: task.id, userId: person(label) },
      { method: 'POST' },
    )
  // The foreign unit tries first, while the list is still empty, so the next line can show that
  // the refusal wrote nothing.
  expect(await complete('Tollan worker')).toMatchObject({ code: 500 })
  expect(task.records).toEqual([])
  expect(await complete('grid worker')).toMatchObject({ code: 200 })
  expect(task.records).toEqual([patrol])

  const point = { id: shops()[0]!.id, type: 1 }
  const isCommon = async (label: string) =>
    (await ask('/partroInspection/selectIsCommon', { ...point, userId: person(label) })).rows
  // The flag is the reverse of the answer: `isfix` 0 keeps the object at hand and gives 1, `isfix`
  // 1 lets it go and gives 0.
  for (const isfix of [0, 1]) {
    const change = { ...point, userId: person('grid worker'), isfix }
    expect(await ask('/partroInspection/setCommonPoint', change)).toMatchObject({
      code: 0,
      rows: 200,
    })
    expect(await isCommon('grid worker')).toBe(1 - isfix)
    // Asked in both rounds, as the choice of one user must not show up for another.
    expect(await isCommon('Ostrin worker')).toBe(0)
  }
})
