// What the test of a block starts with: a phone that shows the client of this folder.
import { startDistrict } from '../../district/server'
import { test as base } from '../fixtures'
import { buildFields, fields } from './build'

export const test = base.extend({
  district: async ({}, use) => {
    await buildFields()
    const district = await startDistrict({ client: fields, town: 'small' })
    await use(district)
    await district.close()
  },
})
