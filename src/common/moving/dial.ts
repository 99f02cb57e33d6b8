// Calling somebody: asks first, since a touch in the pocket must not ring a stranger.
import { host } from '@/platform/host'
import { confirm } from '../showing/notices'

export async function dial(number: string | number | null | undefined) {
  if (!number) return
  if (await confirm({ message: `是否拨打 ${number} ？`, yes: '拨打' })) host.dial(String(number))
}
