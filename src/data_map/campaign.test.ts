/*
 * Checks the cells of the campaign table for units that have done nothing, where a dash, an
 * underscore or a zero depends on column, view and unit.
 */
import { expect, test } from 'vitest'
import { campaignColumns, tableColumns, type CampaignCount } from './campaign'

/**
 * This name is on the list of departments without enterprises, so its share turns into an
 * underscore in view 2; the next one keeps 0/3.
 */
const office = { unitId: 1, unitName: '区人防办', enterpriseQuantity: 3 }
const bureau = { ...office, unitName: '住建局' }
/** Some backends say nothing in place of a 0. */
const untold = { ...bureau, enterpriseQuantity: '' as unknown as number }

/** What stands where nothing was done, among the streets and among the departments. */
test.each<[CampaignCount, typeof office, unknown, unknown]>([
  ['formulateScheme', office, '否', '否'],
  ['meetingApprovalByEnterprise', office, '0/3', '_'],
  ['meetingApprovalByEnterprise', bureau, '0/3', '0/3'],
  ['meetingApprovalByEnterprise', untold, '0/0', '0/0'],
  ['doorPropaganda', office, 0, '-'],
  ['propagandaSloganByEnterprise', office, 0, 0],
  ['riskControlBoard', office, '-', 0],
  ['hiddenDangerRectificationBoard', office, 0, '-'],
])('%s of %o', (field, row, ofStreet, ofDepartment) => {
  // Columns follow the key order of campaignColumns, so a field's index there finds its column.
  const place = Object.keys(campaignColumns).indexOf(field)
  const cells = ([1, 2] as const).map((view) =>
    tableColumns(view, [row], () => {})[place]!.value(row),
  )
  expect(cells).toEqual([ofStreet, ofDepartment])
})
