// What sets the searches over archives apart: the data behind a `QueryForm`.
import type { AskOptions } from '@/common/asking/ask'
import type { Field } from '@/common/choosing/fields'
import type { Choice } from '@/common/choosing/sheets'
import type { lastQuery } from './keys'

/**
 * The form as it was filled in, by the names of its fields. An id that was not chosen is missing, -1
 * stands for any.
 */
export interface Query {
  street?: string
  streetId?: number
  community?: string
  communityId?: number
  /** How several hits are shown. */
  mode?: string
  shown?: 'list' | 'map'
  [field: string]: string | number | undefined
}

export interface ArchiveQuery {
  /** What the street is called, and the request for where the user works, if it isn't the usual one. */
  street: '街道' | '街道/部门'
  scope?: string
  /** Below street and community. */
  fields: Field<Query>[]
  /** The field, by its id, whose entries have to be asked for. */
  asked?: { id: string; load: (options?: AskOptions) => Promise<Choice[] | undefined> }
  /** What stands for a choice that nobody has made, where that is not nothing. */
  begin?: Query
  /** What is typed there is searched for as it is; elsewhere without its blanks. */
  keepsSpaces?: string[]
  /** Where the next search finds what this one had chosen, and in which order. */
  kept: keyof typeof lastQuery
  order: string[]
  /** The next one begins without what was typed. */
  dropsTexts?: true
  /** Searches, and opens what it found; `keep` before that lets the next one begin with it. */
  find: (query: Query, keep: () => void) => Promise<unknown>
}
