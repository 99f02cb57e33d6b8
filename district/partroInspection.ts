// Patrols: what inspectors record, upload and look up; most of it stands in the folder `patrol`.
import { followUps } from './hazards/followUps'
import { ok, type Controller } from './http/controller'
import commonPoints from './patrol/commonPoints'
import dispositions from './patrol/dispositions'
import ending from './patrol/ending'
import equipment from './patrol/equipment'
import freeRecords from './patrol/freeRecords'
import hazards from './patrol/hazards'
import leader from './patrol/leader'
import start from './patrol/start'
import { day } from './world/clock'
import { inSpecialStreet } from './world/rights'
import { keepFile } from './world/uploads'

export default {
  ...start,
  ...commonPoints,
  ...hazards,
  ...dispositions,
  ...ending,
  ...equipment,
  ...leader,
  ...freeRecords,
  ...followUps,

  /** Also asked before anybody has signed in. */
  isQLXStreet: ({ world, anyone }) => ok(Number(!!anyone && inSpecialStreet(world, anyone))),

  uploadImg: (call) => ok(keepFile(call, 'image')),
  uploadMV: (call) => ok(keepFile(call, 'video')),
  uploadVoice: (call) => ok(keepFile(call, 'audio')),

  /** Inspections that the user has finished today. */
  personTimes: ({ world, user }) =>
    ok(
      world.inspections.filter(
        ({ user: inspector, finished }) => inspector === user.id && finished?.startsWith(day(0)),
      ).length,
    ),
} satisfies Controller
