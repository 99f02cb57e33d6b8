// What the signed-in user may do, and what the client reports of them.
import type { UserRecord } from '../../src/common/user'
import type { Permission } from '../../src/home/rights'
import { ok, ok0, refuse, type Operations } from '../http/operations'
import { stamp } from '../world/clock'
import { patrolCategories } from '../world/plans'
import { appTypeOf, archiveRights, inRankedStreet, isGasStation, mayEdit } from '../world/rights'

export default {
  'user/permission'({ world, user, sent }) {
    const unit = world.unitOf(user)
    const { id: dwid, lev, dwlxid, parent: fid, jc, mc, lxMc } = unit
    return ok0<Permission>({
      userInfo: { dwid, lev, dwlxid, fid, jc, mc, lxMc, isedit: Number(mayEdit(user)) },
      appType: appTypeOf(sent.edition, user),
      // Sunmere alone ranks that street by itself.
      street: sent.edition === 3 && inRankedStreet(world, user) ? 1 : '',
      residential: dwlxid === 6 ? { id: dwid, name: jc } : null,
      isJyz: isGasStation(unit),
      jyz: lev === 0,
      brxd: lev < 2,
      // Estates and streets have votes; estates and community leaders register households.
      wytp: dwlxid === 6 || (lev === 1 && dwlxid === 100),
      xxrz: dwlxid === 6 || (dwlxid === 2 && user.leads),
      // The building office has no part in the assessment.
      construction: jc === '住建局',
      assessment: lev < 3,
      isCamera: lev < 3 || dwlxid === 6,
      isHighDenger: lev === 0,
      archivesPermission: archiveRights(unit),
      swyj: lev < 3,
      swyjsz: lev < 2,
      swrl: lev < 2,
      patrolCategory: patrolCategories.map(({ id, name }) => ({ id, broadHeadingName: name })),
      // Only Tollan keeps the duty checklist by unit.
      performanceReportDwId: sent.edition === 4 ? dwid : 0,
    })
  },

  'user/get/{id}'({ world, number }) {
    const person = world.people.find((one) => one.id === number('id'))
    if (!person) return refuse('用户不存在')
    const { id: userid, name: username, unit: dwid, teamUser } = person
    const { lev, jc: mc } = world.unitOf(person)
    return ok0<UserRecord>({ userid, username, dwid, lev, teamUser, mc })
  },

  'user/updateJwd'({ user, text }) {
    user.position = { longitude: text('longitude'), latitude: text('latitude'), time: stamp() }
    return ok()
  },

  'user/userVersion'({ world, text }) {
    const reporting = world.people.filter(({ phone }) => phone === text('phone'))
    if (!reporting.length) return refuse('用户不存在')
    for (const person of reporting) person.version = text('version')
    return ok()
  },
} satisfies Operations
