// What sets the archive records of one kind apart: the data behind its viewer and its form.
import type { AskOptions, Reply } from '@/common/asking/ask'
import type { Field } from '@/common/choosing/fields'
import type { Id } from '@/common/store'
import { kindAs } from '@/common/words/kinds'
import { substr } from '@/common/words/texts'
import type { PatrolObject } from '@/patrol/keys'
import { archiveParams } from '../keys'
import type { ArchiveIn } from '../kinds'
import type { SaveRequest } from './requests'

/** What a field means to somebody who stands before the object. */
export type Meaning =
  'street' | 'community' | 'name' | 'category' | 'address' | 'position' | 'phone' | 'patrols'

export type ArchiveField<Archive> = Field<Archive> & {
  is?: Meaning
  /** What it is chosen from lies in the community, which has to be known. */
  inCommunity?: true
  /** Who looks at the record doesn't see it. */
  formOnly?: true
  /** Who changes the record doesn't. */
  viewerOnly?: true
}

export interface ArchiveDefinition<Archive> {
  kind: ArchiveIn<'viewer'>
  /** In the order of the screen. */
  fields: ArchiveField<Archive>[]
  /** Names of the lists of stored files. */
  photos: keyof Archive & string
  videos: keyof Archive & string
  /** Tells which record to show or change, where it isn't the one in `archiveParams`. */
  shown?: () => Id | undefined
  /** The request for one record, where it differs from the one in `kinds.ts`. */
  load?: (
    id: Id | undefined,
    options: AskOptions,
    toShow: boolean,
  ) => Promise<Reply<Archive> | undefined>
  /** What a loaded record gets on top of what the backend sent. */
  complete?: (archive: Archive) => Partial<Archive>

  // --- The viewer alone ---

  /** The title is the object's name, not its kind. */
  titledByName?: true
  /** What stands there in place of the kind. */
  title?: () => string
  /** A patrol goes by the name that the search has shown: the record tells only that of the estate. */
  namedBySearch?: true
  /** It is neither changed nor deleted from here. */
  readOnly?: true
  /** Why this record can't be deleted. */
  undeletable?: (archive: Archive) => string | false
  /** The request that deletes a record, where it differs from the usual one; answers whether it did. */
  remove?: (id: Id, reason: string, options: AskOptions) => Promise<boolean>
}

export const fieldThat = <Archive>({ fields }: ArchiveDefinition<Archive>, is: Meaning) =>
  fields.find((field) => field.is === is)

/** Name and address of a record, by which somebody knows it. */
export const nameIn = <Archive>(definition: ArchiveDefinition<Archive>, archive: Archive) =>
  (['name', 'address'] as const)
    .map((is) => archive[fieldThat(definition, is)?.field as keyof Archive])
    .filter(Boolean)
    .join('，')

export const shownId = ({ shown }: Pick<ArchiveDefinition<never>, 'shown'>) =>
  shown ? shown() : archiveParams.get()?.xq_id

/** What heads the screens of a record: its kind, or its name as far as there is one. */
export function titleOf<Archive>(definition: ArchiveDefinition<Archive>, archive?: object) {
  const { kind, titledByName, title } = definition
  const record = archive as Record<string, string> | undefined
  const name = titledByName && record?.[fieldThat(definition, 'name')!.field]?.trim()
  return name ? substr(name, 15, '…') : (title?.() ?? kindAs(kind, 'label'))
}

/** A definition with what its form needs besides. */
export interface FormDefinition<Archive> extends ArchiveDefinition<Archive> {
  kind: ArchiveIn<'form'>
  /** How a record is sent. */
  request: SaveRequest<Archive>
  /** What the form takes over from the object on the map that it was opened for. */
  fromMap?: (object: PatrolObject) => Partial<Archive>
  /** What follows from a position, where it isn't one field. */
  placedAt?: (lng: string, lat: string) => Partial<Archive>
  /** What a new record holds when it is a department's. */
  ofDepartment?: (department: { id: number | string; name: string }) => Partial<Archive>
  /** The community is checked before the other fields, not after them. */
  communityFirst?: true
  /** Asks whether to save a record whose name or address another one has. */
  mayRepeat?: true
  /** 更新并巡查 doesn't wait until the record is saved. */
  patrolsAtOnce?: true
  /** On the object map's road 保存 leads into the patrol as well. */
  patrolsAnyway?: true
  /** What the user is told when a stored record was changed. */
  changed?: string
  /** Where a saved record leads, unless it leads back. */
  leave?: () => unknown
}
