// Ways to the inspection plans, the work report and the management structure.
import { ask } from '@/common/asking/ask'
import { edition, editions } from '@/common/edition'
import { listOffset, period, type PeriodContext } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { drop, isId } from '@/common/store'
import { user } from '@/common/user'
import { openRecord } from '@/patrol/open/records'
import { openPublicityRecord } from '@/publicity/open'
import * as keys from './keys'
import type { PlanHub, PlanItemsQuery, PlannedMonth, PlanObject, PlanSearch } from './keys'
import { recordOf, type PlanItemRow } from './planItems'
import type { PlansOf } from './shownPlans'
import type { NamedUnit, Structure, Unit } from './structure'
import type { ReportCell, ReportRecord } from './workReport'

/** How far the plans of this year are, headed by the name of the user's unit. */
export function openPlanFigures(unitName: string) {
  if (!unitName || !user.rank) return
  const route = ({ 1: '/tongji_1', 2: '/tongji_2' } as const)[user.rank]
  if (!route) return void notice('该模块暂未开放')
  // The bureau of a district stands for the whole district; a 新区 is one like the others there.
  const district = unitName === '区应急局' && edition.number && editions[edition.number].name
  keys.figuresTitle.set(district ? district.replace('新区', '区') : unitName)
  keys.ownPlans.drop()
  period.set({ years: new Date().getFullYear(), chooseId: 0, timeType: 1 })
  return open(route)
}

/** How far the plans of one street or department are, for who sees the whole district. */
export function openStreetFigures({ id, name }: { id: number; name: string }) {
  keys.figuresStreet.id.set(id)
  keys.figuresStreet.name.set(name)
  keys.planTitle.set(name)
  return open('/tongji_2')
}

/** How far the plans of one community or section are, with the records that were made for them. */
export function openCommunityFigures({ id, name }: { id: number; name: string }) {
  keys.figuresCommunity.id.set(id)
  keys.figuresCommunity.name.set(name)
  keys.planTitle.set(name)
  return open('/tongji_3')
}

function handOver({ title, tableTitle, own }: PlansOf) {
  keys.planTitle.set(title)
  keys.planTableTitle.set(tableTitle)
  keys.ownPlans.set(own === undefined ? undefined : own ? 1 : 2)
}

/** The plans of one unit, object by object. */
export function openPlanHub(hub: PlanHub, more: PlansOf & { period?: PeriodContext } = {}) {
  listOffset.drop()
  keys.planHub.set(hub)
  handOver(more)
  if (more.period) period.set(more.period)
  return open('/jdjc_wd')
}

/** One planned object, month by month; `year` for one that a search found. */
export function openPlanObject(
  object: PlanObject,
  more: { period?: PeriodContext; year?: number; done?: boolean } = {},
) {
  keys.planObject.set(object)
  keys.planObjectDone.set(more.done === undefined ? undefined : more.done ? '完成' : '未完成')
  if (more.period) period.set(more.period)
  return open('/jdjc_jcdx', { year: more.year })
}

/** The records that were made for plans; `year` for those of a plan that a search found. */
export function openPlanItems(query: PlanItemsQuery, of: PlansOf, year?: number) {
  keys.planItemsQuery.set(query)
  handOver(of)
  return open('/jdjc_list', { year })
}

/** The plans of a whole district, counted by street or department. */
export function openPlanTable(title: string) {
  handOver({ title })
  return open('/jdjc_table')
}

export const openPlanSearch = () => open('/jdjc_search')

/** The plans that fit a search. */
export function openFoundPlans(search: PlanSearch) {
  keys.planSearch.set({ userId: user.id, ...search })
  keys.planSearchSent.set('Y')
  return open('/jdjc_search_result')
}

/** What was done for a planned object in one month. */
export function openPlannedMonth(month: PlannedMonth) {
  keys.plannedMonth.set(month)
  return open('/luoshi_list')
}

/** The plans of the user's unit, to change or stop what is not finished. */
export const openPlanChanges = () => open('/jdjc_xgjh')

/** The unfinished ones of one kind: 重点检查计划 or 一般检查计划. */
export function openUnfinishedPlans(kind: string) {
  keys.changeablePlans.set(kind)
  return open('/jdjc_xgjhck')
}

export const openChangedPlans = () => open('/jdjc_xgjhcklist')

/** How one plan was changed. */
export function openChangesOf(plan: number) {
  keys.changedObject.set(plan)
  return open('/jdjc_xgjhcklistxq')
}

/** What was written down to show that a plan was carried out. */
export const openImplementation = (id: number | string) => open('/jdjc_luoshi', { id })

/** A record that was made for a plan: an inspection, a patrol in free form, or a report. */
export function openPlanItem(row: PlanItemRow) {
  const { patrolTroubleshootId: inspection, noweInfoId: free } = row
  return isId(inspection) || isId(free)
    ? openRecord(recordOf(row), { row })
    : openImplementation(row.commitId)
}

/** Plans, inspections and hazards counted by unit. */
export const openWorkReport = () => open('/gztb-tj')

/** The records behind one of its figures. */
export function openReportRecords(cell: ReportCell) {
  keys.reportCell.set(cell)
  return open('/gztb-list')
}

/** One of them. */
export function openReportRecord(row: ReportRecord) {
  const { StructureID, ptId: inspection, ptInfoId: item, noweInfoId: free, commitId } = row
  if (StructureID === 14) return openRecord({ inspection, item, free }, { row })
  if (StructureID === 11) return openPublicityRecord(inspection, 'statistical_list')
  if (StructureID === 1) return openImplementation(commitId!)
}

// --- Management structure ---

/** The structure of the user's unit. */
export async function openStructure() {
  keys.onlyThisUnit.drop()
  const reply = await ask<Structure | null>('/managementStructure/unitStructure', {
    query: { userId: user.id },
    ok: 0,
  })
  if (!reply?.rows) return void (reply && notice('查询失败'))
  const { lev, unit } = reply.rows
  if (lev === 1 || lev === 2) return open('/gljg_Tree')
  if (lev === 3 && unit) return openUnit({ id: unit.id, mc: unit.jc }, { only: true })
}

/** The user's own unit. */
export const openOwnUnit = ({ id, jc }: NamedUnit) => open('/gljg_street_details', { id, name: jc })

/** The units below another one. */
export function openUnits({ id, jc }: NamedUnit) {
  keys.chosenCommunity.drop()
  return open('/gljg_list', { id, name: jc })
}

/** One unit with its people. With `only` no other one can be chosen there. */
export function openUnit({ id, mc }: Unit, { only = false } = {}) {
  keys.onlyThisUnit.set(only ? 'Y' : undefined)
  drop(keys.unitWithResidences, keys.chosenCommunity)
  return open('/gljg_list_details', { id, name: mc })
}

/** The converted residences of a unit. */
export function openResidences(unit: Unit) {
  keys.unitWithResidences.set(unit)
  return open('/gljg_zgf_list')
}
