// Measuring on the spot: nothing without a position, and "saved" only when it is.
import { ask, type AskOptions } from '@/common/asking/ask'
import { currentVisit } from '@/common/moving/navigation'
import type { PositionFeed } from '@/common/places/usePositionFeed'
import { notice } from '@/common/showing/notices'

/** Where the user stands; nothing when the user has been told that nobody knows. */
export function placeOf({ position, off, start }: PositionFeed) {
  // Whoever has switched location on meanwhile needn't open the screen again.
  if (off.value) start()
  if (!position.value) void notice('没有获取到定位，请稍等')
  return position.value
}

/** Sends what was measured; answers whether it was accepted and the user is still there. */
export async function sendMeasured(path: string, options: AskOptions) {
  const visit = currentVisit()
  const saved = await ask(path, { ...options, ok: 1, empty: '保存失败', always: true })
  if (!saved || visit !== currentVisit()) return false
  void notice('保存成功')
  return true
}
