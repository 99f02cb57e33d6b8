// The end of a patrol: its hazards are settled, both parties sign, and the user is back at the start.
import { newFinding, newInspection } from '../district/world/inspections'
import type { District } from '../district/server'
import { expect, test } from './fixtures'
import type { Phone } from './phone'

/** Opens the hazards of an inspection that has just been answered. */
async function openHazards(phone: Phone, { world }: District, hazards: string[]) {
  const { record, unit } = { record: world.archives.find(({ kind }) => kind === 'jxmd')!, unit: 111 }
  const inspection = newInspection(world.newId, {
    kind: 'jxmd',
    name: '阳光便利店',
    address: '滨江路12号',
    position: '',
    unit,
    user: world.person('grid worker').id,
    object: record.id,
    items: hazards.map((name) => ({ id: world.newId(), question: 1, standard: 0, name, answer: 1 })),
  })
  // The inspection goes straight into the district's world, already answered, so the test need not
  // walk through a check list first.
  world.inspections.push(inspection)
  // The item's id ties a finding to its question. Place 0 is falsy, so the first finding gets the
  // photo and the later ones get an empty list.
  const findings = inspection.items.map(({ id }, place) =>
    newFinding(world.newId, inspection, { item: id, text: '门口堆放纸箱，占用疏散通道', category: 1, photos: place ? [] : [{id: 1, path: '/photos/switchboard-7.svg', remark: '配电箱'}] }),
  )
  world.findings.push(...findings)
  await phone.open('/trouble_list', { saved: { patrolTroubleshootId: inspection.id } })
  return { inspection, findings }
}

test('look', async ({ phone, district }) => {
  // Twelve shots wait 600 ms each, which makes over 7 seconds of standing still before any real
  // work.
  test.setTimeout(30_000)
  await phone.signIn('grid worker')
  await openHazards(phone, district, ['疏散通道是否畅通', '灭火器压力是否正常', '电线是否私拉乱接'])
  const shot = async (name: string) => { await phone.page.waitForTimeout(600); await phone.page.screenshot({ path: `/tmp/closing/${name}.png` }) }
  await phone.sees('已处置')
  await shot('list')
  // Finds the row by its number as a part of its text: with ten hazards, 隐患点1 would match 隐患点10 as
  // well. What a way asks for next, a day or a receiver, is left to the caller.
  const choose = async (place: number, way: string) => {
    await phone.page.getByRole('listitem').filter({ hasText: `隐患点${place}` }).getByRole('button', { name: '隐患类型' }).tap()
    await phone.page.waitForTimeout(300)
    if (place === 1) await shot('ways')
    await phone.tap(way)
  }
  await choose(1, '限期整改')
  await shot('day')
  await phone.tap('确认')
  await choose(2, '流转')
  await phone.page.waitForTimeout(300)
  await shot('receivers')
  await phone.tap('住建局')
  await phone.tap('确定')
  await choose(3, '即查即改')
  await shot('chosen')
  await phone.page.locator('main').evaluate(m => m.scrollTo(0, 9999))
  await shot('chosen2')
  // Changing the hash moves the client's router without loading the page anew, so what it holds in
  // memory stays.
  await phone.page.evaluate(() => { location.hash = '#/signature_be_list' })
  await shot('sign1')
  await phone.tap('添加签名')
  await shot('pad')
  // Draws one stroke. The pointer must be at the first point before it goes down, or the line
  // would start wherever it was last; six steps a stretch give the pad moves in between. Strokes
  // that cross need separate calls.
  const write = async (points: [number, number][]) => {
    await phone.page.mouse.move(...points[0]!)
    await phone.page.mouse.down()
    for (const p of points) await phone.page.mouse.move(...p, { steps: 6 })
    await phone.page.mouse.up()
    await phone.page.mouse.move(5, 5)
  }
  await write([[60, 300], [180, 290]]); await write([[120, 240], [118, 420]]); await write([[118, 300], [60, 390]]); await write([[120, 300], [180, 380]])
  await write([[220, 280], [310, 275]]); await write([[260, 240], [255, 420], [230, 400]])
  await shot('pad2')
  // Swapping width and height turns the phone on its side and back. This comes before the
  // confirmation, while the strokes are still on the open pad.
  await phone.page.setViewportSize({ width: 812, height: 375 })
  await shot('pad3')
  await phone.page.setViewportSize({ width: 375, height: 812 })
  await shot('pad4')
  await phone.tap('确定')
  await phone.sees('上传签名成功')
  await shot('sign2')
})
