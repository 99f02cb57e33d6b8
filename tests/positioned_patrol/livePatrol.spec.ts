// Walking a patrol from point to point: nothing of it may get lost, and nothing arrives twice.
import type { District } from '../../district/server'
import { stamp } from '../../district/world/clock'
import { patrolRoutes, type RoutePatrol } from '../../district/world/routes'
import { parseJwd } from '../../src/platform/map/points'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const upload = '/DotPlacePatrol/addSpotInspectionRecordAddress'

/** Opens the patrol of today on the route that begins where the phone stands. */
async function beginPatrol(phone: Phone, { world }: District, unit = '', period = 200) {
  // Somebody must be signed in already. The patrol is put straight into the district's data, and
  // the object handed back is the one the backend goes on changing: tests read points, notes and
  // end from it, or set them as if another phone had done so.
  const { routes, patrols, settings } = patrolRoutes(world)
  // Counts milliseconds, whatever the name says: with 60_000, a test below finds the phone at rest
  // after 49 seconds and looking again after 51.
  settings.RunSecond = period
  const route = routes.find(({ points }) => points[0]!.jwd === '106.63,29.72')!
  const { id: starter } = world.person('grid worker')
  // The first five points are copied, so that marking one as reached leaves the route itself as it
  // was.
  const patrol: RoutePatrol = {
    ...{ id: world.newId(), route: route.id, title: route.title, unit: route.unit, starter },
    ...{ staff: [], begin: stamp(), track: [], notes: [] },
    points: route.points.slice(0, 5).map((point) => ({ ...point })),
  }
  patrols.push(patrol)
  // The patrol is found through the store, while the id in the address is that of a unit. With 111
  // the screen lacks the buttons that change something.
  await phone.open(`/dwxc_5_inspectionpoint?id=${unit}`, {
    saved: {
      dwxc_4_maplist_mapdataid: patrol.id,
      dwxc_5_back: { name: route.title, path: '/dwxc_4_maplist' },
    },
  })
  return patrol
}

async function walkTo(phone: Phone, patrol: RoutePatrol, place: number) {
  const { lng, lat } = parseJwd(patrol.points[place]!.jwd)!
  await phone.walkTo(lng, lat)
}

async function note(phone: Phone, text: string) {
  const keyboard = phone.page.getByRole('button', { name: '文字输入' })
  // The button is offered while the screen takes speech; after an earlier note the text field may
  // still be open. isVisible answers at once and does not wait for the button.
  if (await keyboard.isVisible()) await phone.tap('文字输入')
  await phone.type('记录', text)
  await phone.tap('发送')
}

/** The points that were registered, in the order in which the backend heard of them. */
function registered(district: District) {
  const points = district.sent(upload).map(({ form }) => form.spotinspectionLocationDataid)
  // Positions without a point drop out, and a point that was sent again keeps its first place: 7,
  // 7, none, 8 gives 7, 8.
  return [...new Set(points.filter(Boolean))]
}

test('a patrol is walked from the first point to the last', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  await phone.open('/me')
  const patrol = await beginPatrol(phone, district)
  await phone.speak()
  for (const place of patrol.points.keys()) {
    await walkTo(phone, patrol, place)
    if (place < 4) await phone.sees(`已到达 ${place + 1}/5`)
  }
  await phone.sees('您已完成本次点位巡查!')
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/index$/)
  expect(patrol.end).toBeTruthy()
  expect(registered(district)).toEqual(patrol.points.map(({ id }) => `${id}`))
  // speak() holds the button for about 1.2 seconds. The length must be at least 1 and below 10,
  // with no more than one decimal: 1.3 passes, 0.9 does not.
  expect(patrol.notes).toEqual([
    {
      type: 2,
      FilePath: expect.stringContaining('/upload/'),
      times: expect.stringMatching(/^[1-9](\.\d)?$/),
    },
  ])
})

test.describe('without a network', () => {
  // The new start below loads the client without a network, which takes a service worker. It has
  // to be ready before the network goes.
  test.use({ serviceWorkers: 'allow' })

  test('the walk goes on, also after a new start, and arrives once and in order', async ({
    phone,
    district,
  }) => {
    await phone.signIn('grid worker')
    await phone.page.evaluate(() => navigator.serviceWorker.ready)
    const patrol = await beginPatrol(phone, district)
    await expect.poll(() => patrol.points[0]!.reached).toBeTruthy()
    await phone.settles()
    district.down()
    await phone.offline()
    await walkTo(phone, patrol, 1)
    await phone.sees('已到达 2/5')
    await note(phone, '通道堵塞')
    await phone.tap('语音输入')
    await phone.tap('拍照')
    await phone.pick('从手机相册选择', 'switchboard.jpg')
    await expect(phone.page.getByRole('button', { name: '图片1' })).toBeVisible()

    // The new page shares the persistent store, the databases and the missing network with the old
    // one, but not the per-launch store. What it shows has really been kept.
    const later = await phone.restart()
    await later.open('/dwxc_1_calendar?id=')
    await later.tap('开始巡查')
    await later.tap(/继续巡查/)
    await later.sees('已到达 2/5')
    await later.sees('通道堵塞')
    for (const place of [2, 3, 4]) {
      await walkTo(later, patrol, place)
      if (place < 4) await later.sees(`已到达 ${place + 1}/5`)
    }
    await later.sees('已到达全部点位，上传后自动完成')
    await note(later, '已疏通')
    await later.sees(/4个点位、.+3条记录未上传/)
    // The positions that still wait; the next line counts those that arrived. The track may grow
    // by no more than the first number, else something was sent twice.
    const kept = JSON.parse((await later.saved('dwxc_5_positions'))!).length
    const before = patrol.track.length

    district.up()
    await later.online()
    await later.sees('您已完成本次点位巡查!')
    expect(registered(district)).toEqual(patrol.points.map(({ id }) => `${id}`))
    // Texts are compared by their words, anything else by its type, where 3 is a photo. The newest
    // note stands first.
    expect(patrol.notes.map(({ type, FilePath }) => (type === 1 ? FilePath : type))).toEqual([
      '已疏通',
      3,
      '通道堵塞',
    ])
    // A position reported again from the same place counts once: A, A, B becomes A, B. The first
    // is kept, having nothing before it to equal.
    const moves = patrol.track.filter(({ jwd }, place, all) => jwd !== all[place - 1]?.jwd)
    expect(moves.map(({ jwd }) => jwd)).toEqual(patrol.points.map(({ jwd }) => jwd))
    expect(patrol.track.length - before).toBeLessThanOrEqual(kept)
  })
})

test('what arrived is not sent again when only the answer got lost', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')

  // The recording reaches the backend and its answer is dropped, which looks like a failure to the
  // client. Sending it again unchecked would make two notes of it.
  await phone.losesAnswer('/DotPlacePatrol/uploadPointLocation')
  await phone.speak()
  await expect.poll(() => patrol.notes.length).toBe(1)
  await phone.losesAnswer('/DotPlacePatrol/uploadPointLocation')
  await note(phone, '一切正常')
  await expect.poll(() => patrol.notes.length).toBe(2)
  // The same words on purpose: a note written twice must not be taken for a repetition of the
  // first.
  await note(phone, '一切正常')
  await expect.poll(() => patrol.notes.length).toBe(3)
  await phone.settles()
  await expect.poll(() => phone.saved('dwxc_5_notes')).toBeNull()
  expect(patrol.notes.map(({ type }) => type)).toEqual([1, 1, 2])
  await expect(page.getByText('一切正常')).toHaveCount(2)
  for (const place of [1, 2, 3]) {
    await walkTo(phone, patrol, place)
    await phone.sees(`已到达 ${place + 1}/5`)
  }
  await expect.poll(() => patrol.points.filter(({ reached }) => reached).length).toBe(4)
  await phone.settles()
  await phone.losesAnswer(upload)
  await walkTo(phone, patrol, 4)
  await phone.sees('您已完成本次点位巡查!')
})

test('a note that is too large to look for in time holds up no other', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')
  await page.clock.install()
  // The files of notes lie under /upload. With that held, the client cannot look whether its photo
  // has arrived.
  district.hold('/upload')
  await phone.losesAnswer('/DotPlacePatrol/uploadPointLocation')
  await phone.tap('拍照')
  await phone.pick('从手机相册选择', 'switchboard.jpg')
  await expect.poll(() => patrol.notes.length).toBe(1)
  await note(phone, '一切正常')
  await expect(async () => {
    await page.clock.runFor(5000)
    // The photo is there twice, since it could not be checked and was sent again; the text got
    // through all the same. Sorting works on the new list from map and leaves the notes in their
    // order.
    expect(patrol.notes.map(({ type }) => type).sort()).toEqual([1, 3, 3])
  }).toPass()
})

test('a note that did not arrive stays until it is taken', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  const path = '/DotPlacePatrol/uploadPointLocation'
  district.status(path, 502, 1)
  await phone.speak()
  await phone.notice('上传失败！')
  await phone.reload()
  // splice(0) takes out what is there and leaves the list empty for the check further down. As
  // long as nothing has arrived it yields an empty list, and the poll goes on.
  await expect.poll(() => patrol.notes.splice(0)).toMatchObject([{ type: 2 }])

  // Unlike the 502 above, this is a refusal with a reason. The user is told it, and the note stays
  // on the screen until 重试 sends it again.
  district.reply(path, { code: 500, msg: '系统繁忙' }, 1)
  await note(phone, '井盖松动')
  await phone.sees('日常巡查线的记录：系统繁忙')
  await phone.tap('确定')
  await phone.sees('未被接收：系统繁忙')
  expect(patrol.notes).toEqual([])
  await phone.tap('重试')
  await phone.doesNotSee('未被接收')
  await phone.sees('井盖松动')
  expect(patrol.notes).toEqual([{ type: 1, FilePath: '井盖松动' }])
})

test('a busy phone neither loses a photo nor ends the patrol without it', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  // Places 1 to 3 count as reached from here on. The first point is where the phone stands, so the
  // last one alone is missing.
  patrol.points.slice(1, 4).forEach((point) => (point.reached = '10:00'))
  const works = district.status('/DotPlacePatrol/uploadPointLocation', 502)
  await phone.tap('拍照')
  await phone.pick('从手机相册选择', 'switchboard.jpg')
  await phone.notice('上传失败！')

  const later = await phone.restart()
  // Taken after the restart and before the patrol is opened, so the new page has to wait for the
  // databases as soon as it needs the photo.
  const free = await later.isBusy()
  await later.page.clock.install()
  works()
  await later.open('/dwxc_5_inspectionpoint?id=')
  await walkTo(later, patrol, 4)
  await later.sees('上传后自动完成')
  // Longer than the walk waits for the database, at every try.
  for (let time = 0; time < 8; time++) await later.page.clock.runFor(5000)
  expect(patrol.end).toBeFalsy()
  await free()
  await later.sees('您已完成本次点位巡查!')
  expect(patrol.notes).toMatchObject([{ type: 3 }])
})

test('a note that nobody takes does not cost the last point', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  patrol.points.slice(1, 4).forEach((point) => (point.reached = '10:00'))
  await phone.reload()
  await phone.sees('已到达 4/5')
  // Without a count the failure lasts until the returned function is called. That does not happen
  // here, so the note cannot arrive.
  district.status('/DotPlacePatrol/uploadPointLocation', 502)
  await note(phone, '太大')
  await walkTo(phone, patrol, 4)
  await phone.sees('上传后自动完成')
  await phone.tap('结束巡查')
  await phone.sees('还有2条没有上传')
  await phone.choose('仍要结束')
  await phone.sees('您已完成本次点位巡查!')
  // Ending with uploads still waiting must register the last point all the same.
  expect(patrol.points[4]!.reached).toBeTruthy()
})

test('others join in, and the end is refused outside its time', async ({ phone, district }) => {
  const { page } = phone
  const { world } = district
  await phone.signIn('community leader')
  const patrol = await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')
  // Somebody else has chosen meanwhile.
  patrol.staff = [world.people.find(({ name }) => name === '彭慧')!.id]
  await phone.tap('选择工作人员')
  await phone.tap('吴桂芳')
  await phone.tap('确定')
  await expect.poll(() => patrol.staff.map(world.nameOf)).toEqual(['吴桂芳', '彭慧'])
  const { form } = district.sent('/DotPlacePatrol/addSpotInspectionRecord')[0]!
  const { id } = world.person('community leader')
  // After the 0 and the leader's id comes exactly one more, which is not the leader again: with id
  // 12, 0,12,34 passes and 0,12,12 fails. The colleague entered meanwhile is not sent along, and
  // still has to stay in the list.
  expect(form.userIds).toMatch(new RegExp(`^0,${id},(?!${id})\\d+$`))
  await phone.tap(/李明.+吴桂芳\.\.\./)
  await phone.sees('彭慧')

  const route = patrolRoutes(world).routes.find((one) => one.id === patrol.route)!
  const always = route.ends
  // Shrinks the time in which the patrol may end to midnight, so that the end is refused. The
  // usual time is put back below.
  route.ends = ['00:00', '00:00']
  await phone.tap('结束巡查')
  await phone.sees('还有4个点位没有到达')
  await walkTo(phone, patrol, 1)
  await expect.poll(() => patrol.points[1]!.reached).toBeTruthy()
  await phone.choose('仍要结束')
  await phone.sees('根据巡查要求,本次巡查结束时间应在00:00-00:00在任意点位上结束巡查')
  await phone.choose('关闭')
  route.ends = always
  // Now the end arrives and its answer gets lost: the user must hear that the patrol is complete,
  // not that it failed.
  await phone.losesAnswer('/DotPlacePatrol/endSpotInspection')
  await phone.tap('结束巡查')
  await phone.choose('仍要结束')
  await phone.sees('您已完成本次点位巡查!')
  await phone.tap('确定')
  await expect(page).toHaveURL(/#\/index$/)
})

test('a patrol whose end is answered when the user has left is over, and nothing of it waits', async ({
  phone,
  district,
}) => {
  const ending = '/DotPlacePatrol/endSpotInspection'
  await phone.signIn('grid worker')
  await phone.open('/me')
  const patrol = await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')
  const release = district.hold(ending)
  await phone.tap('结束巡查')
  await phone.choose('仍要结束')
  // The request has to be in the backend before the user leaves; what is tested is an answer that
  // comes after that.
  await expect.poll(() => district.sent(ending).length).toBe(1)
  await phone.back()
  await phone.sees('投诉建议')
  release()
  await expect.poll(() => phone.saved('dwxc_5_patrol')).toBeNull()
  await phone.settles()
  expect(patrol.end).toBeTruthy()
  expect(await phone.saved('dwxc_5_positions')).toBeNull()
})

test('the tile of a new photo is empty until there is something to see, or nothing to be had', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await beginPatrol(phone, district)
  // Where photos are made small: a weak phone takes its time.
  await page.evaluate(() => {
    // Has to be in place before the first photo is chosen. It keeps a photo until the event ready
    // is sent on the window, and answers once. The bare addEventListener is the window's, not that
    // of this object.
    window.Worker = class extends EventTarget {
      postMessage = (photo: Blob) =>
        addEventListener(
          'ready',
          ({ detail }: CustomEventInit) => {
            // Without a detail the photo itself comes back, as if made small. The text unreadable
            // comes back in place of a photo, and the client has to report the failure.
            this.onmessage!({ data: detail ?? photo } as MessageEvent)
          },
          { once: true },
        )
      onmessage?: (event: MessageEvent) => void
      terminate() {}
    } as unknown as typeof Worker
  })
  const ends = (detail?: string) =>
    page.evaluate((detail) => dispatchEvent(new CustomEvent('ready', { detail })), detail)
  // The newest photo comes first, so further down the same locator means the second one.
  const tile = page.getByRole('button', { name: '图片1' }).first()
  await phone.tap('拍照')
  await phone.pick('从手机相册选择', 'switchboard.jpg')
  await expect(tile).toBeVisible()
  await expect(tile.locator('img, svg')).toHaveCount(0)
  await ends()
  await expect(tile.locator('img')).toBeVisible()

  await phone.tap('拍照')
  await phone.pick('从手机相册选择', 'shop.jpg')
  await expect(tile.locator('img, svg')).toHaveCount(0)
  await ends('unreadable')
  await phone.notice('图片压缩失败')
  await expect(tile.locator('svg')).toBeVisible()
})

test('what was photographed and spoken arrives also when the user leaves at once', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  await phone.tap('拍照')
  await phone.pick('从手机相册选择', ['switchboard.jpg', 'shop.jpg'])
  // Straight from the browser, since phone.back() would first wait for the screen to come to rest.
  await page.goBack()
  await expect.poll(() => patrol.notes).toHaveLength(2)

  await page.goForward()
  // By hand rather than with speak(), which waits until the recording can be played. Here the user
  // leaves as soon as the button is let go.
  await page.getByRole('button', { name: '按住说话' }).hover()
  await page.mouse.down()
  await page.getByText(/^1\.[1-9]"$/).waitFor()
  await page.mouse.up()
  await page.goBack()
  await expect.poll(() => patrol.notes).toHaveLength(3)
})

test('a patrol of another unit shows its staff and notes, and lets nobody change them', async ({
  phone,
  district,
}) => {
  await phone.signIn('street worker')
  await beginPatrol(phone, district, '111')
  // Waited for first, because an empty screen would lack the buttons below too.
  await phone.sees('已到达 1/5')
  await phone.sees('李明')
  for (const name of ['选择工作人员', '结束巡查', '文字输入'])
    await expect(phone.page.getByRole('button', { name })).toHaveCount(0)
})

test('a phone that slept tells what is missing; the day ends the walk', async ({
  phone,
  district,
}) => {
  const { clock } = phone.page
  const time = new Date()
  time.setHours(23, 30, 0, 0)
  await clock.install({ time })
  await phone.signIn('grid worker')
  await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')
  // Twelve minutes in one jump, as if the phone had slept: a timer due in between fires once at
  // most. It is now 23:42, hence the gap since 23:30.
  await clock.fastForward('12:00')
  await phone.sees(/23:30-23:42没有定位/)
  // This makes it about 23:59:20, and the walk still goes on. Twenty seconds later, shortly before
  // midnight, it is over.
  await clock.fastForward('17:20')
  await expect(phone.page).toHaveURL(/inspectionpoint/)
  await clock.fastForward('00:20')
  await phone.notice('当天已结束')
  await expect(phone.page).toHaveURL(/#\/index$/)
})

test('where positions are wanted once in a while, the phone rests in between', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // Runs before the client's own code at the next load, so the client gets the wrapped functions.
  // From then on the title tells whether the phone is looking for its position.
  await page.addInitScript(() => {
    const { geolocation } = navigator
    const watch = geolocation.watchPosition.bind(geolocation)
    const end = geolocation.clearWatch.bind(geolocation)
    geolocation.watchPosition = (...given) => {
      document.title = 'looks'
      return watch(...given)
    }
    geolocation.clearWatch = (id) => {
      document.title = 'rests'
      end(id)
    }
  })
  await page.clock.install()
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district, '', 60_000)
  await phone.sees('已到达 1/5')
  await expect(page).toHaveTitle('rests')
  await walkTo(phone, patrol, 1)
  // The walk to the second point goes unnoticed during the rest. After 49 seconds the phone still
  // rests, after 51 it looks: a little before the full minute.
  await page.clock.runFor(49_000)
  await expect(page).toHaveTitle('rests')
  await page.clock.runFor(2000)
  await expect(page).toHaveTitle('looks')
  await page.clock.runFor(10_000)
  await phone.sees('已到达 2/5')
  await expect(page).toHaveTitle('rests')
})

test('whoever walks along hears of the others, of the end, and how it came', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const complete = await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')
  // Somebody else reaches the fifth point. With the first, and the second to which this phone
  // walks, that makes three.
  complete.points[4]!.reached = '10:00'
  await walkTo(phone, complete, 1)
  await phone.sees('已到达 3/5')
  complete.points.forEach((point) => (point.reached = '10:00'))
  complete.end = stamp()
  await phone.sees('您已完成本次点位巡查!')
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/index$/)

  const stopped = await beginPatrol(phone, district)
  await phone.sees('已到达 1/5')
  // Ended with points still open, so the message differs from that of the completed patrol above.
  stopped.end = stamp()
  // The refused place is no news beside the end, and nothing of it is left.
  await phone.sees('本次巡查已结束')
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/index$/)
  await phone.settles()
  await expect(phone.page.getByRole('alertdialog')).toHaveCount(0)
  expect(await phone.saved('dwxc_5_positions')).toBeNull()
})

test('the last point waits for the note that is being written', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  const patrol = await beginPatrol(phone, district)
  patrol.points.slice(1, 4).forEach((point) => (point.reached = '10:00'))
  await phone.reload()
  await phone.sees('已到达 4/5')
  await phone.tap('文字输入')
  // Typed but not sent: reaching the last point must not end the patrol while this text is still
  // in the field.
  await phone.type('记录', '楼顶水箱漏水')
  await walkTo(phone, patrol, 4)
  await phone.sees('已到达全部点位，发送输入的内容后完成')
  expect(patrol.end).toBeFalsy()
  await phone.tap('发送')
  await phone.sees('您已完成本次点位巡查!')
  expect(patrol.notes).toMatchObject([{ FilePath: '楼顶水箱漏水' }])
})
