// What opens the inspection plans, their figures, and the units of the management structure.
import { launch, saved } from '@/common/store'
import type { Unit } from './structure'
import type { ReportCell } from './workReport'

/** Heading of the plan figures: the user's unit. */
export const figuresTitle = launch.text('jdjc_tongji_title')
/** The street, and below it the community, into whose figures the user has gone. */
export const figuresStreet = {
  id: launch.id('tongji_1_id'),
  name: launch.text('tongji_1_name'),
}
export const figuresCommunity = {
  id: launch.id('tongji_2_id'),
  name: launch.text('tongji_2_name'),
}

/** Tab of the plan hub (0 key plans, 1 general, 2 random) with the street and community shown. */
export interface PlanHub {
  active?: number
  jd?: number | string
  /** Wins over the street. */
  sq?: number | string
}
export const planHub = launch.json<PlanHub>('jdjc_table_active')
/** Names of the unit that head the hub, first and second choice. */
export const planTableTitle = launch.text('jdjc_table_title')
export const planTitle = launch.text('jdjc_title')
/** 1: the district bureau's own plans, whose open ones bear no mark. */
export const ownPlans = launch.number('jdjcqyjj')

/** A planned object: plan detail, unit, and kind of plan (1 key, 2 general). */
export interface PlanObject {
  id: number | string
  roomId: number | string
  type: 1 | 2
}
export const planObject = saved.json<PlanObject>('jdjc_jcdx_params')
export const planObjectDone = saved.text<'完成' | '未完成'>('list_light')

/** Whose records are listed: those for the plans of one kind, or with a month those of one random check. */
export interface PlanItemsQuery {
  from: string
  type: 1 | 2 | 3
  dwId?: number | string | null
  /** Wins over the unit above it. */
  sqId?: number | string | null
  month?: string | number
  planId?: number | string
}
export const planItemsQuery = saved.json<PlanItemsQuery>('jdjc_params')
export const planItemsOffset = saved.number('jdjc_list_scrollTop')

/** One month of a planned object. */
export interface PlannedMonth {
  title?: string
  id?: number | string
  enterpriseId?: number | string | null
  month?: string | number
  type?: 1 | 2
}
export const plannedMonth = launch.json<PlannedMonth>('luoshi_params')
export const plannedMonthOffset = saved.number('luoshi_list_scrollTop')

/** What plans are searched by, as the request takes it. */
export interface PlanSearch {
  /** Name of the unit; it heads the result. */
  title: string
  dwId: number | ''
  /** The section or community within the unit. */
  keshiId: number | ''
  type: 1 | 2 | 3
  /** Months as yyyy-MM. */
  startTime: string
  endTime: string
  /** 0 whatever its state, 1 finished, 2 unfinished. */
  isFinish: 0 | 1 | 2
  /** Names of the object and of an officer. */
  obj: string
  person: string
}
export const planSearch = saved.json<PlanSearch & { userId: string }>('jdjc_search_params')
/** "Y": the search has led to its result. */
export const planSearchSent = saved.text<'Y'>('jdjc_search_saveParams')
export const foundPlansOffset = saved.number('jdjc_search_result_scrollTop')

/** The kind of plan whose open items can be changed, in words. */
export const changeablePlans = launch.text('jdjc_lb')
/** The object whose changes are listed. */
export const changedObject = launch.id('xgjhcklistxqid')
export const changedObjectsOffset = saved.number('jdjclist_scrollTop')

/** An inspection that was made for a plan, and its check item. */
export const plannedInspection = saved.json<{
  patrolTroubleshootId?: number | string
  patrolTroubleshootInfoId?: number | string
}>('jdjc_detail_params')

/** The figure of the work report whose records are listed. */
export const reportCell = launch.json<ReportCell>('gztb-list')

// --- Management structure ---

/** "Y": the unit is shown without a way to others. */
export const onlyThisUnit = saved.text<'Y'>('gljg_list_details_only')
/** The unit on display while its residences are listed. */
export const unitWithResidences = saved.json<Unit>('gljg_list_details_hc')
/** The community that the user has gone on to: the list behind the unit shows what is below it. */
export const chosenCommunity = saved.json<Unit>('gljg_list_change')
