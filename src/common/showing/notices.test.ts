import { expect, test, vi } from 'vitest'
import { notice, shown } from './notices'

test('notices in a row are all read, a longer one longer, and none twice', async () => {
  vi.useFakeTimers()
  const texts = () => shown.notices.map(({ text }) => text)
  const long = '请到电脑端上传监督检查计划，然后在手机上继续巡查'
  const first = notice(long)
  void notice('网络异常!')
  void notice('网络异常!')
  expect(texts()).toEqual([long, '网络异常!'])
  vi.advanceTimersByTime(3000)
  expect(texts()).toEqual([long])
  vi.advanceTimersByTime(3000)
  await first
  expect(texts()).toEqual([])
})
