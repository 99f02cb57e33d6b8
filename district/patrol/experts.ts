// The hundred-day action: experts who are sent to enterprises.
import { ok0, refuse, type Operations } from '../http/operations'
import { stamp } from '../world/clock'
import { family } from '../world/family'

interface ExpertService {
  user: number
  experts: number
  enterprises: number
  time: string
}
export const expertServices = family((): ExpertService[] => [])

export default {
  /** `cdzj` counts the experts, `fwqy` the enterprises. */
  'POST hundredDayAction/addExpertServiceData'({ world, user, number }) {
    const experts = number('cdzj')
    if (experts === undefined) return refuse('请输入出动专家人次')
    const enterprises = number('fwqy') ?? 0
    expertServices(world).push({ user: user.id, experts, enterprises, time: stamp() })
    return ok0()
  },
} satisfies Operations
