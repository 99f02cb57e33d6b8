// What was measured on the spot goes to the backend at once.
import { ask, type AskOptions } from '@/common/asking/ask'

export const sendMeasured = (path: string, options: AskOptions) =>
  ask(path, { ...options, ok: 1, empty: '保存失败', always: true })
