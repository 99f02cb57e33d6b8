// What the test of a block starts with: a phone that shows the client of this folder.
import { startDistrict } from '../../district/server'
import { test as base } from '../fixtures'
import { buildFields, fields } from './build'

export const test = base.extend<object, { built: void }>({
  built: [
    async ({}, use) => {
      await buildFields()
      await use()
    },
    { scope: 'worker', auto: true },
  ],
  district: async ({}, use) => {
    const district = await startDistrict({ client: fields, town: 'small' })
    await use(district)
    await district.close()
  },
})
