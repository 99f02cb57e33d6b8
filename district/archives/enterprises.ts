// Archives of enterprises.
import type { EnterpriseRecord } from '../../src/archives/records'
import type { EnterpriseCategory } from '../../src/archives/replies'
import { bare, ok0, type Operations } from '../http/operations'
import { enterpriseCategories } from '../town/index'
import { insertArchive, updateArchive } from '../world/archiveForms'
import { readArchive } from '../world/archiveRecords'

export default {
  'enterprise/Details': ({ world, number }) =>
    ok0<EnterpriseRecord>(readArchive(world, 'zdqy', number('akId'))),

  /** The bare list, as older programs expect it. */
  'enterprise/selectLb': () =>
    bare<EnterpriseCategory[]>(
      enterpriseCategories.map(({ code, name }) => ({ cxbh: code, mc: name })),
    ),

  'enterprise/insertEnterprise': insertArchive('zdqy'),
  'enterprise/updateEnterprise': updateArchive('zdqy'),
  /** The same after the user was asked about a record with this name or address. */
  'enterprise/insertEnterprise1': insertArchive('zdqy', true),
  'enterprise/updateEnterprise1': updateArchive('zdqy', true),
} satisfies Operations
