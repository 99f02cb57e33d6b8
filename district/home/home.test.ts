// What every screen of the frame asks, for everybody whom one can sign in as.
import { expect, test } from 'vitest'
import { ask, district } from '../testDistrict'
import { equipment } from '../world/equipment'

/**
 * People carry their editions as numbers from 1, so number 1 is found at index 0.
 */
const editions = ['SecurityKelmor', 'PellorApp', 'SecuritySunmere', 'SecurityTollan']

// ID stands for the user in each path. The code is part of the table because some of these routes
// report success with 0 and others with 200.
test.each([
  [0, '/user/permission?userId=ID'],
  [200, '/user/updateJwd?userId=ID&latitude=29.72&longitude=106.63'],
  [200, '/monitoringPlan/isRight?userId=ID'],
  [200, '/partroInspection/personTimes?userId=ID'],
  [200, '/partroInspection/equipmentTypeNum?userId=ID'],
  [200, '/taskAssign/isPostOrGet?userId=ID'],
  [200, '/taskAssign/showIsCheck?userId=ID'],
  [200, '/fModule/showpcqx?userid=ID'],
  [200, '/fModule/showSNXDqx?userid=ID'],
  [200, '/vote/qlxStreet?userId=ID'],
  [200, '/Information/selectInformation?userId=ID&page=1&num=10'],
  [0, '/Information/getYjtz/ID'],
  [0, '/news/newsList?queryName=&pageSize=1&pageRows=200&status=1&userid=ID'],
  [0, '/taskList/get?userId=ID&type=1'],
  [200, '/addressBook/selectCommunication/ID'],
  [0, '/archives/statistics?userId=ID'],
  [0, '/archives/getUser?userid=ID'],
])('code %i for everybody: %s', async (code, path) => {
  // Each person asks under the first of their own editions, so every route is tried with every
  // kind of user.
  for (const { id, label, editions: own } of district.world.people) {
    const edition = editions[own[0]! - 1]
    const reply = await ask(path.replace('ID', String(id)), {}, { edition })
    // The label is compared along with the code, so a failure tells whose request went wrong.
    expect({ label, code: reply.code }).toEqual({ label, code })
  }
  // No person has this id, and each route has to refuse it instead of answering with an empty
  // reply.
  expect(await ask(path.replace('ID', '7'))).toMatchObject({ code: 500 })
})

test('a photo is served again under its path; anything else is refused with a reason', async () => {
  const upload = (content: BlobPart[], type: string) => {
    // Name and field are the same for every upload here; only content and declared type can
    // differ.
    const body = new FormData()
    body.set('multipartFile', new File(content, 'photo.png', { type }))
    return ask('/partroInspection/uploadImg', {}, { method: 'POST', body })
  }
  const png = new Uint8Array([0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10, 1, 2, 3])
  const { code, rows: path } = await upload([png], 'image/png')
  expect(code).toBe(200)
  // The path that came back starts with its own slash and is joined directly to the edition. It
  // has to work under an edition that the upload did not mention.
  const stored = await fetch(`${district.url}/${editions[2]}${path}`)
  expect(stored.headers.get('content-type')).toBe('image/png')
  // Compared byte by byte, so the picture must be stored unchanged.
  expect(new Uint8Array(await stored.arrayBuffer())).toEqual(png)

  // Declared as PNG and named like one, yet refused: the content has to decide, not what the
  // request says about it.
  expect(await upload(['<svg onload="alert(1)">'], 'image/png')).toMatchObject({
    code: 500,
    msg: '只能上传图片文件',
  })
})

test('an equipment check that was made offline counts once it has arrived', async () => {
  const { world } = district
  const { id: userId } = world.person('Dravik equipment keeper')
  const room = equipment(world)[0]!
  const edition = editions[1]
  // Looks the room up by its name and reads the count from the first hit.
  const inspected = async () => {
    const query = { content: room.name }
    const { rows } = await ask('/partroInspection/selectEquipmentVague', query, { edition })
    return Number(rows[0].num)
  }
  // Starts from zero, so that the 2 at the end can only come from the two posts below.
  expect(await inspected()).toBe(0)
  const post = (path: string, json: object) => ask(path, {}, { edition, json })
  const yh = [{ name: '门锁完好', patrolConfigId: 1, isok: 1 }]
  // The first check names the room itself, the second only a device in it by ptid. Both have to
  // count for the same room, which gives 2.
  await post('/partroInspection/unnetEquipmentSave', { id: room.id, userId, typeId: 1, yh })
  const equipmentInfoVoList = [{ ptid: room.devices[1]!.id, voltage: '220,221,219' }]
  await post('/partroInspection/equipmentInspection', { userId, equipmentInfoVoList })
  expect(await inspected()).toBe(2)
})
