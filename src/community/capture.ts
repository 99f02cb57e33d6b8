// What was measured on the spot goes to the backend at once.
import { ask, type AskOptions } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'

/** Sends what was measured; answers whether it was accepted, which the user hears wherever they are. */
export async function sendMeasured(path: string, options: AskOptions) {
  const saved = await ask(path, { ...options, ok: 1, empty: '保存失败', always: true })
  if (!saved) return false
  void notice('保存成功')
  return true
}
