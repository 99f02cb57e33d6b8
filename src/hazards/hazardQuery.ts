// What the list of hazards asks for, so that it holds exactly those that a figure counted.
import type { Fields } from '@/common/asking/ask'
import { period, type PeriodContext } from '@/common/keys'
import * as keys from './keys'
import type { HazardQuery } from './keys'

/** What the figures have left for it. */
export interface OpenedBy {
  query: HazardQuery
  role?: number
  /** Which figures: 0 of the district, 1 a street, 2 a community, 3 people. */
  btn?: number
  period?: PeriodContext
  ownLevel?: number
  column?: number
  /** Name of the row that led to them. */
  name?: string
  /** The unit that they show. */
  unit?: number | string
  person?: number | string
}

export function readOpenedBy(): OpenedBy {
  const { ownLevel, column, name } = keys.drilledBy
  return {
    query: keys.hazardQuery.get() ?? {},
    role: keys.hazardRole.get(),
    btn: keys.listOpenedBy.get(),
    period: period.get(),
    ownLevel: ownLevel.get(),
    column: column.get(),
    name: name.get(),
    unit: keys.figuresUnit.get()?.shequid,
    person: keys.shownPerson.get(),
  }
}

/** Whose hazards: by the user's role, and by the figures that the user comes from. */
export function areaFields(by: OpenedBy): Fields {
  const { query, role, btn, ownLevel: isBenji, column: status } = by
  const dwId = query.sqid
  const itself = by.name === '街道本级' || by.name === '社区本级'
  if (role === 2 || role === 6) return itself ? { dwId, status } : { dwId: '' }
  if (role === 4 || role === 5) return query.cx_type === 'yhlb' ? { dwId: '' } : {}
  if (role !== 0 && role !== 1 && role !== 3) return {}
  if (itself) return { isBenji: 2, status, dwId }
  if (btn === 3) return { isBenji, dwId, status }
  const ofOwn = role === 0 ? btn === 0 && query.cx_type === 'yhlb' : btn === 1
  if (ofOwn) return { isBenji }
  return btn !== undefined && btn >= 0 && btn < 3 ? { isBenji, dwId } : {}
}

/** The request behind a figure; nothing for a query of another kind. */
export function hazardRequest(by: OpenedBy, user: number | string) {
  const { query, role, period } = by
  const time = { year: period?.years, month: period?.year }
  if (query.cx_type === 'keshi')
    return {
      path: '/remediaHiddenDangers/peopleList',
      query: {
        userId: by.person,
        operatorId: user,
        ...time,
        status: by.column,
        dwId: role === 4 || role === 5 ? '' : by.unit,
        type: by.ownLevel === 1 ? 1 : undefined,
      },
    }
  const fields = { userId: user, type: query.type, ...time, ...areaFields(by) }
  if (query.cx_type === 'yhlb') return { path: '/remediaHiddenDangers/dangerYhlb', query: fields }
  if (query.cx_type === 'xqda')
    return {
      path: '/remediaHiddenDangers/dangerStatistics',
      query: { ...fields, isChange: query.isChange },
    }
}
