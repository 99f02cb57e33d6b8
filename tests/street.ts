// Standing in the street with the phone: how tests of patrols begin, and how one without a hazard ends.
import { expect, type Page } from '@playwright/test'
import type { District } from '../district/server'
import { summary, type Kind } from '../district/world/archives'
import type { Phone } from './phone'

/** An object on the map. */
export const pin = (page: Page, name: string) =>
  page.getByRole('region', { name: '地图' }).getByRole('button', { name, exact: true })

/** Goes to a place, until the map shows that. */
export async function walk(phone: Phone, lng: number, lat: number) {
  const me = phone.page.locator('.map-me')
  const before = (await me.getAttribute('style'))!
  await phone.walkTo(lng, lat)
  await expect(me).not.toHaveAttribute('style', before)
}

/** From the home screen to the map, as the user goes. */
export async function openMap(phone: Phone, way = '非固定点') {
  await phone.tap('巡查排查')
  await phone.tap(way)
}

/** Stands before the shop that lies farthest from all others, so that its pin is alone; or another kind. */
export async function standBefore(phone: Phone, { world }: District, kind: Kind = 'jxmd') {
  const shops = world.archives
    .filter((one) => one.kind === kind && summary(one).position && summary(one).unit === 111)
    .map((one) => {
      const [lng, lat] = summary(one).position.split(',').map(Number) as [number, number]
      return { id: one.id, ...summary(one), lng, lat }
    })
  const alone = (shop: (typeof shops)[number]) =>
    Math.min(
      ...shops
        .filter((one) => one !== shop)
        .map(({ lng, lat }) => Math.hypot(lng - shop.lng, lat - shop.lat)),
    )
  const shop = shops.reduce((best, one) => (alone(one) > alone(best) ? one : best))
  await phone.walkTo(shop.lng, shop.lat)
  return shop
}

/** An item of the check list, by its number. */
export const checkItem = (page: Page, place: number) =>
  page.getByRole('group', { name: new RegExp(`^${place}、`) })

/** What is tapped to answer it. */
export const answer = (page: Page, place: number, word: string) =>
  checkItem(page, place).getByRole('button', { name: word, exact: true })

/** Answers the check list that is open, finds nothing wrong, and signs for both sides. */
export async function finishPatrol(phone: Phone, { world }: District) {
  await checkItem(phone.page, 1).waitFor()
  const inspection = world.inspections.at(-1)!
  for (const item of inspection.items) item.answer = 0
  await phone.reload()
  await phone.tap('下一步')
  await phone.type(/^请描述内容/, '未发现隐患')
  await phone.pick('相机', 'switchboard.jpg')
  await phone.tap('结束巡查并签名')
  for (const next of ['下一步', '完成']) {
    await phone.tap('添加签名')
    await phone.draw('10,30 40,30', '25,20 25,40')
    await phone.tap('确定')
    await phone.notice('上传签名成功！')
    await phone.tap(next)
  }
  return inspection
}
