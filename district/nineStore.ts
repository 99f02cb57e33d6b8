// Archives of small shops.
import { ok0, type Controller } from './http/controller'
import { selectNoweInfo } from './patrol/objectRecords'
import { readArchive } from './world/archiveRecords'

export default {
  // The kind is fixed here, so the request has to give only the archive's `id`.
  selectNineStoreById: ({ world, number }) => ok0(readArchive(world, 'jxmd', number('id'))),

  selectNoweInfo,
} satisfies Controller
