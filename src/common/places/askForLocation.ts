// Asks the user to switch location on; one question at a time, however many need the answer.
import { host } from '@/platform/host'
import { confirm, say } from '../showing/notices'

let asked: Promise<void> | undefined
let askedAt = 0

async function ask(message: string) {
  askedAt = Date.now()
  const willing = await confirm({ message, yes: '去设置' })
  if (willing && !host.openLocationSettings())
    await say('请在手机设置中打开定位服务，并允许浏览器获取位置。')
}

export function askForLocation(message = '请打开定位'): Promise<void> {
  asked ??= ask(message).finally(() => (asked = undefined))
  return asked
}

/** For work in the background: whoever was asked a moment ago has answered. */
export const remindOfLocation = () => (Date.now() - askedAt < 60_000 ? undefined : askForLocation())
