// The tree of units that everything else hangs on.

export interface Unit {
  id: number
  /** The district is its own parent, which marks the top of the tree. */
  parent: number
  /** 0 district, 1 street or department, 2 community or section, 3 estate or enterprise. */
  lev: 0 | 1 | 2 | 3
  /** 100 district, streets and their sections, 1 departments and theirs, 2 communities, 5 enterprises, 6 estates. */
  dwlxid: 1 | 2 | 5 | 6 | 100
  /** Short and full name, and the word for its type. */
  jc: string
  mc: string
  lxMc: string
  /** Office and duty numbers, joined by commas. */
  officeTel: string
  dutyTel: string
}

type Row = [id: number, parent: number, lev: Unit['lev'], dwlxid: Unit['dwlxid'], lxMc: string]

export const district = 1
/** The street whose users have menus, identities and rankings of their own. */
export const specialStreet = 12
/** The street that ranks its communities itself. */
export const rankedStreet = 13

const rows: Record<string, Row> = {
  云栖区: [district, district, 0, 100, '区'],
  柳岸街道: [11, 1, 1, 100, '街道'],
  Quellis街道: [specialStreet, 1, 1, 100, '街道'],
  Tamsel街道: [rankedStreet, 1, 1, 100, '街道'],
  应急管理局: [21, 1, 1, 1, '部门'],
  住建局: [22, 1, 1, 1, '部门'],
  桥头社区: [111, 11, 2, 2, '社区'],
  河湾社区: [112, 11, 2, 2, '社区'],
  柳岸应急办: [119, 11, 2, 100, '科室'],
  Brisel社区: [121, 12, 2, 2, '社区'],
  松坪社区: [122, 12, 2, 2, '社区'],
  石门社区: [131, 13, 2, 2, '社区'],
  监管一科: [211, 21, 2, 1, '科室'],
  云栖苑: [1111, 111, 3, 6, '小区'],
  滨江加油站: [31, 121, 3, 5, '企业'],
  东门加油站: [32, 121, 3, 5, '企业'],
}

export function buildUnits(): Unit[] {
  return Object.entries(rows).map(([jc, [id, parent, lev, dwlxid, lxMc]], place) => ({
    id,
    parent,
    lev,
    dwlxid,
    jc,
    mc: lev === 0 ? jc : `云栖区${jc}`,
    lxMc,
    officeTel: lev === 3 ? '' : `0200-555${1000 + place * 10}`,
    dutyTel: lev > 1 ? '' : `0200-555${1001 + place * 10},0200-555${1002 + place * 10}`,
  }))
}

/** A unit as the lists of streets and communities name it. */
export const choice = ({ id, jc }: Unit) => ({ id, mc: jc })

/** The streets of the district or the communities of a street. */
export const areasBelow = (units: Unit[], parent: number | undefined) =>
  units.filter(
    ({ id, parent: above, lev, dwlxid }) =>
      above === parent && id !== parent && (lev === 1 ? dwlxid === 100 : dwlxid === 2),
  )

/** The streets or communities to choose from; among several, all can be meant. */
export function areaChoices(units: Unit[], parent: number | undefined) {
  const inside = areasBelow(units, parent)
  return [...(inside.length > 1 ? [{ id: -1, mc: '不限' }] : []), ...inside.map(choice)]
}
