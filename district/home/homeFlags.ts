// What the home screen asks about its user before it shows its tiles.
import type { PlanUnit } from '../../src/home/rights'
import { ok, type Operations } from '../http/operations'
import { day } from '../world/clock'
import { inSpecialStreet, mayEdit } from '../world/rights'

export default {
  'fModule/showpcqx': ({ user }) => ok<number>(Number(mayEdit(user))),
  'fModule/showSNXDqx': ({ world, user }) => ok<number>(Number(world.unitOf(user).lev < 3)),

  'vote/qlxStreet': ({ world, user }) => ok<number>(Number(inSpecialStreet(world, user))),

  'monitoringPlan/isRight'({ world, user }) {
    const { id, lev, dwlxid, parent, jc, lxMc } = world.unitOf(user)
    const fjc = world.unit(parent)!.jc
    return ok<PlanUnit>({ id, dwlev: lev, dwlxid, fid: parent, fjc, mc: jc, lxmc: lxMc })
  },

  /** Also asked before anybody has signed in. */
  'partroInspection/isQLXStreet': ({ world, anyone }) =>
    ok<number>(Number(!!anyone && inSpecialStreet(world, anyone))),

  /** Inspections that the user has finished today. */
  'partroInspection/personTimes': ({ world, user }) =>
    ok<number>(
      world.inspections.filter(
        ({ user: inspector, finished }) => inspector === user.id && finished?.startsWith(day(0)),
      ).length,
    ),
} satisfies Operations
