// The hundred-day action: experts who are sent to enterprises.
import { ok0, refuse, type Controller } from './http/controller'
import { stamp } from './world/clock'

export default {
  /** `cdzj` counts the experts, `fwqy` the enterprises. */
  addExpertServiceData({ world, user, number }) {
    const experts = number('cdzj')
    if (experts === undefined) return refuse('请输入出动专家人次')
    const enterprises = number('fwqy') ?? 0
    world.expertServices.push({ user: user.id, experts, enterprises, time: stamp() })
    return ok0()
  },
} satisfies Controller
