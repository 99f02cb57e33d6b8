// How the forms of archives send their records.
import type { AskOptions, Fields } from '@/common/asking/ask'
import type { Field } from '@/common/choosing/fields'
import { newFinding, type Finding } from '@/common/recording/finding'
import { writeArchiveFiles } from '@/common/recording/findingFields'
import { user } from '@/common/user'

/** What an archive form holds. */
export interface Written<Archive> {
  record: Archive
  files: Finding
}

/** The same as a draft gives it back. */
export const plain = <Archive>({ record, files }: Written<Archive>): Written<Archive> => ({
  record: { ...record },
  files: {
    ...newFinding(),
    photos: files.photos.map(({ path, caption, id }) => ({ path, caption, id })),
    videos: files.videos.map(({ path, id }) => ({ path, id })),
    removed: files.removed.map(({ id, video }) => ({ id, video })),
  },
})

export interface Saving<Archive> extends Written<Archive> {
  isNew: boolean
  /** The user wants it although there is one with the same name or address. */
  anyway: boolean
}
export type SaveRequest<Archive> = (saving: Saving<Archive>) => AskOptions & { path: string }

/** What was typed and chosen; of a chosen entry its id. */
export const written = <Archive extends object>(fields: Field<Archive>[], record: Archive) =>
  Object.fromEntries(
    fields
      .filter(({ input, from }) => input || from)
      .map(({ id, field }) => [id ?? field, record[id ?? field]]),
  )

/** Without the fields that were never filled in: null, which JSON has for them, isn't taken everywhere. */
export const filledIn = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined))

/** Times are the backend's own. */
const never = ['addtiem', 'updatetime']

/**
 * The whole record as a query, also the fields that no form shows. `more` is what goes with it; fields
 * that are undefined there stay behind.
 */
export const asQuery =
  <Archive extends object>(
    insert: string,
    update: string,
    more: (record: Archive, isNew: boolean) => Fields = () => ({}),
  ): SaveRequest<Archive> =>
  ({ record, files, isNew, anyway }) => {
    const columns = Object.entries(record).filter(
      ([name, value]) => !never.includes(name) && typeof value !== 'object',
    )
    return {
      path: (isNew ? insert : update) + (anyway ? '1' : ''),
      query: {
        ...Object.fromEntries(columns),
        ...writeArchiveFiles(files),
        userid: user.id,
        ...more(record, isNew),
      },
    }
  }
