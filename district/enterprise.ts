// Archives of enterprises.
import { ok0, type Controller } from './http/controller'
import { selectNoweInfo } from './patrol/objectRecords'
import { enterpriseCategories } from './town/index'
import { insertArchive, updateArchive } from './world/archiveForms'
import { readArchive } from './world/archiveRecords'

export default {
  Details: ({ world, number }) => ok0(readArchive(world, 'zdqy', number('akId'))),

  /** The bare list, as older programs expect it. */
  selectLb: () => enterpriseCategories.map(({ code, name }) => ({ cxbh: code, mc: name })),

  insertEnterprise: insertArchive('zdqy'),
  updateEnterprise: updateArchive('zdqy'),
  /** The same after the user was asked about a record with this name or address. */
  insertEnterprise1: insertArchive('zdqy', true),
  updateEnterprise1: updateArchive('zdqy', true),

  selectNoweInfo,
} satisfies Controller
