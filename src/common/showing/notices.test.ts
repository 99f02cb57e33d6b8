import { expect, test, vi } from 'vitest'
import { notice, overlaysCame, shown } from './notices'

test('what is told before anything can show it stays until it was read', async () => {
  vi.useFakeTimers()
  notice('网络异常!')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(shown.notices).toHaveLength(1)
  overlaysCame()
  await vi.advanceTimersByTimeAsync(2000)
  expect(shown.notices).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(2000)
  expect(shown.notices).toEqual([])
})

test('notices in a row are all read, a longer one longer, and none twice', async () => {
  vi.useFakeTimers()
  overlaysCame()
  const texts = () => shown.notices.map(({ text }) => text)
  const long = '请到电脑端上传监督检查计划，然后在手机上继续巡查'
  notice(long)
  notice('网络异常!')
  notice('网络异常!')
  expect(texts()).toEqual([long, '网络异常!'])
  await vi.advanceTimersByTimeAsync(3000)
  expect(texts()).toEqual([long])
  await vi.advanceTimersByTimeAsync(3000)
  expect(texts()).toEqual([])
})
