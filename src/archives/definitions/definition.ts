// What sets the archive records of one kind apart: the data behind its viewer and its form.
import type { Reply } from '@/common/ask'
import type { CodeList } from '@/common/codes'
import type { KindIn } from '@/common/kinds'

export type Id = string | number

export interface ArchiveField<Archive> {
  label: string
  /** Holds what is shown: the name of a chosen entry, or its code in a list. */
  field: keyof Archive & string
  /** The list that names the code; the record carries the name under the list's own word. */
  codes?: CodeList
  unit?: string
  /** What the field means to somebody who stands before the object. */
  is?: 'name' | 'category' | 'address' | 'position' | 'phone' | 'patrols'
  /** Only some records have it. */
  when?: (archive: Archive) => boolean
}

export interface ArchiveDefinition<Archive> {
  kind: KindIn<'viewer'>
  /** In the order of the screen. */
  fields: ArchiveField<Archive>[]
  /** Names of the lists of stored files. */
  photos: keyof Archive & string
  videos: keyof Archive & string
  /** The request for one record, where it differs from the one that `kinds.ts` names. */
  load?: (id: Id | undefined, toShow: boolean) => Promise<Reply<Archive> | undefined>
  /** What a loaded record gets on top of what the backend sent. */
  complete?: (archive: Archive) => Partial<Archive>

  // --- The viewer alone ---

  /** The title is the object's name, not its kind. */
  titledByName?: true
  /** Why this record can't be deleted. */
  undeletable?: (archive: Archive) => string | false
  /** The request that deletes a record, where it differs from the usual one; answers whether it did. */
  remove?: (id: Id, reason: string) => Promise<boolean>
}
