// What opens the forms, figures and records of geological-hazard and flood points.
import { launch } from '@/common/store'

/** 13 geological hazards, 14 floods; 17 converted rural housing, whose figures ask by it too. */
export const heading = launch.number('dzzhfx')

/** The point on display as its list has it, and its id. */
export const shownPoint = launch.json<object>('dzzhobj')
export const shownPointId = launch.id('dzzhlistid')

/** The unit whose points are listed, with its name. */
export const pointUnit = launch.id('dzzhfxid')
export const pointUnitName = launch.text('dzzhfxmc')

/** The point that a patrol is about. */
export interface PointPick {
  headingId: number
  name?: string
  /** Where the point lies; for a stored patrol only what kind of point it is. */
  address?: string
  s_type_mc?: string
  [more: string]: unknown
}
export const pointPick = launch.json<PointPick>('dzzhitem')

/** 1: a stored patrol is changed, 2: a new one. */
export const pointFormMode = launch.number('dzzhlistxgshow')
/** 1: the signatures follow the form, 2: the user comes back from the pad. */
export const signing = launch.number('queryqmshow')
export const storedPointPatrol = launch.json<object>('dzzhlist')
