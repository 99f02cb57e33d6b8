// Whoever began a thing owns it: what is still under way when somebody signs out never goes on in the name of
// the next one.
import type { District } from '../../district/server'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/** Signs out on the screen 我, and somebody else in, without any help of the browser. */
async function passOn(phone: Phone, district: District, to: string) {
  await phone.open('/me')
  await phone.tap('退出')
  await phone.tap('退出登录')
  await phone.tap('确定')
  await phone.sees('注册/登录')
  const { phone: number } = district.world.person(to)
  await phone.type('手机号', number)
  await phone.tap('下一步')
  await phone.tap('Kelmor区')
  await phone.sees('请输入验证码')
  await phone.page.keyboard.type(district.smsCode(number)!)
  await phone.sees('主页')
}

test('a report whose recording is on its way at the sign-out waits for whoever wrote it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const save = '/gasStation/saveProcessReport'
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_zdgy_listdetails', { launch: { jyz_zdgy_xzshow: 1 } })
  await phone.tap('上报工艺')
  await phone.choose('动火作业')
  await phone.tap('开始日期')
  await phone.choose('确认')
  await phone.sees('选择开始时间')
  await phone.choose('确认')
  // The recording did not arrive: it goes again with the report.
  district.status('/partroInspection/uploadVoice', 502, 1)
  await phone.speak()
  await phone.settles()
  const release = district.hold('/partroInspection/uploadVoice')
  await phone.tap('确定')
  await expect.poll(() => district.sent('/partroInspection/uploadVoice').length).toBe(2)

  await passOn(phone, district, 'grid worker')
  release()
  await phone.settles()
  await page.waitForTimeout(500)
  expect(district.sent(save)).toEqual([])

  await passOn(phone, district, 'gas-station keeper')
  await phone.open('/jyz_zdgy_listdetails', { launch: { jyz_zdgy_xzshow: 1 } })
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('确定')
  await expect.poll(() => district.sent(save).length).toBe(1)
  const { id } = district.world.person('gas-station keeper')
  expect(district.sent(save)[0]!.json).toMatchObject({ userId: String(id) })
})
