// The deletion of an archive, whatever its kind.
import { kindFrom } from '../../src/common/words/kinds'
import { ok0, type Operations } from '../http/operations'
import { deleteArchive, findArchive } from '../world/archiveRecords'

/**
 * Deletes one archive: `deleteType` gives the kind, which is needed with the id to find it, and
 * the editor's id and the `deletecount` text go along.
 */
export default {
  'SearchScreen/deleteTheArchives'({ world, editor, number, text }) {
    const kind = kindFrom('deletion', number('deleteType'))
    deleteArchive(
      world,
      findArchive(world, kind, number('archivesId')),
      editor.id,
      text('deletecount'),
    )
    return ok0()
  },
} satisfies Operations
