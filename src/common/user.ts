// Who is signed in, with unit, rank and role: written by sign-in and the home screen, read by everyone.
import { launch, saved } from './store'

export const session = {
  tel: saved.text('tel'),
  userId: saved.text('userId'),
  username: saved.text('username'),
  /** Short name of the user's unit. */
  unit: saved.text('super'),
  phone: saved.text('phone'),
  /** When the position is uploaded: 1 all day, 2 in working hours. */
  positionHours: saved.number('pddwsj'),
  signedInAt: saved.text('newTime'),
  /** The last visit to the home screen; a sign-in ends seven days after it. */
  lastVisit: saved.text('newTime_1'),
}

/** The user's unit as the permission record describes it. */
export interface UserUnit {
  dwid: number
  /** 0 district, 1 street or department, 2 community or section, 3 below. */
  lev: number
  dwlxid: number
  fid: number
  jc: string
  mc: string
  lxMc: string
  isedit?: number
}

/** 1 district, 2 street or department, 3 community, 4 below. Sections rank with what they belong to. */
export const rankOf = (lev: number, dwlxid: number): number | undefined =>
  [1, 2, dwlxid === 1 || dwlxid === 100 ? 2 : 3, 4][lev]

/** Anybody, as the backend knows them by their id. */
export interface UserRecord {
  userid: number
  username: string
  /** The unit, its name and its level. */
  dwid: number
  mc: string
  lev: number
  /** The patrol team. */
  teamUser: number | null
}

export const rights = {
  appType: saved.text('appType'),
  unit: saved.json<UserUnit>('yhuserInfo'),
  unitId: saved.value<number>('userInfodwid'),
  unitLevel: saved.value<number>('userInfolev'),
  unitKind: saved.value<number>('userInfoldwlxid'),
  /** Name of the unit that heads the user's figures: its own, or the parent's for some sections. */
  unitTitle: saved.text('index_fjc'),
  /** Place of the unit in the district, 1 to 7; for other programs. */
  unitClass: saved.number('userInfo-sfpd'),
  /** The user's unit id in the plan module. */
  planUnit: launch.text('xqdnqxid'),
  /** 1 district, 2 street or department, 3 community, 4 below. */
  rank: launch.number('index_rank'),
  /** "1" for users of the street Quellis, who have menus of their own. */
  specialStreet: launch.text('isQLXS'),
  /** Role code 0 to 6 of the hazard and task screens. */
  role: launch.number('tsscisShow'),
  /** The archive kinds that the user works with, by the names of the column `permission` in kinds.ts. */
  archives: saved.json<Record<string, unknown>>('archivesType'),
  patrolCategories: saved.list<{ id: number; broadHeadingName: string }>('xcpc_type_list'),
  cameras: saved.value<boolean>('index_isCamera'),
  /** Whether the user may change the warning threshold of the water level, and enter the level. */
  waterLevel: saved.json<{ swyjsz?: boolean; swrl?: boolean }>('swyj'),
  /** The user takes no part in the scores of units, but may inspect for district leaders. */
  restricted: saved.value<boolean>('index_showGkpw'),
  /** "1" for users of the street that ranks its communities itself. */
  ownRanking: saved.text('njtsstreet'),
  /** For other programs. */
  highDanger: saved.value<boolean>('isHighDenger'),
}

export const user = {
  get signedIn() {
    return Boolean(session.tel.get())
  },
  get id() {
    return session.userId.get() ?? ''
  },
  get name() {
    return session.username.get() ?? ''
  },
  get unitName() {
    return session.unit.get() ?? ''
  },
  get phone() {
    return session.phone.get() ?? ''
  },
  get unit() {
    return rights.unit.get()
  },
  /** The unit tells enough while its rank has yet to come. */
  get rank() {
    const { unit } = user
    return rights.rank.get() ?? (unit && rankOf(unit.lev, unit.dwlxid))
  },
  get role() {
    return rights.role.get()
  },
  get appType() {
    return rights.appType.get() ?? ''
  },
  get inSpecialStreet() {
    return rights.specialStreet.get() === '1'
  },
}
