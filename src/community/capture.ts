// What was measured on the spot goes to the backend at once.
import { ask, type AskOptions } from '@/common/asking/ask'
import { currentVisit } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'

/** Sends what was measured; answers whether it was accepted and the user is still there. */
export async function sendMeasured(path: string, options: AskOptions) {
  const visit = currentVisit()
  const saved = await ask(path, { ...options, ok: 1, empty: '保存失败', always: true })
  if (!saved || visit !== currentVisit()) return false
  void notice('保存成功')
  return true
}
