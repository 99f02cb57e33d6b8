// What sets the archive records of one kind apart: the data behind its viewer and its form.
import type { CodeList } from '@/common/codes'
import type { KindIn } from '@/common/kinds'

export interface ArchiveField<Archive> {
  label: string
  /** Holds what is shown: the name of a chosen entry, or its code in a list. */
  field: keyof Archive & string
  /** The list that names the code; the record carries the name under the list's own word. */
  codes?: CodeList
  unit?: string
  /** What the field means to somebody who stands before the object. */
  is?: 'name' | 'address' | 'position' | 'phone' | 'patrols'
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
  /** What a loaded record gets on top of what the backend sent. */
  complete?: (archive: Archive) => Partial<Archive>
}
