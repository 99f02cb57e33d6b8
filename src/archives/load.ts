// Loads the archive record of one object, for its viewer and its form.
import { ask, type AskOptions } from '@/common/asking/ask'
import { chosenNames } from '@/common/choosing/fields'
import { type Photo, type StoredFile } from '@/common/recording/finding'
import { readFiles } from '@/common/recording/findingFields'
import type { Id } from '@/common/store'
import type { ArchiveDefinition } from './definitions/definition'
import { archiveAs } from './kinds'

export interface LoadedArchive<Archive> {
  /** The record with the names of its codes, and without its files. */
  archive: Archive
  photos: Photo[]
  videos: StoredFile[]
}

/** Answers nothing when there is no such record, or nobody knows. */
export async function loadArchive<Archive extends object>(
  definition: ArchiveDefinition<Archive>,
  id: Id | undefined,
  { toShow = false, ...options }: AskOptions & { toShow?: boolean } = {},
): Promise<LoadedArchive<Archive> | undefined> {
  const { kind, load } = definition
  const usual = () => {
    const query = { [archiveAs(kind, 'loadBy')!]: id }
    return ask<Archive>(archiveAs(kind, 'load')!, { query, ok: 0, asSent: 'type', ...options })
  }
  const reply = await (load ? load(id, options, toShow) : usual())
  if (reply?.rows) return readArchive(definition, reply.rows)
}

/** Older clients stored these words for a position that nobody had taken. */
export const positionIn = (text: unknown) =>
  String(text ?? '')
    .trim()
    .replace(/^(null|undefined)$/i, '')

export function readArchive<Archive extends object>(
  { fields, photos, videos, complete }: ArchiveDefinition<Archive>,
  record: Archive,
): LoadedArchive<Archive> {
  const archive: Record<string, unknown> = {
    ...record,
    ...complete?.(record),
    ...chosenNames(fields, record),
  }
  for (const { field, is } of fields)
    if (is === 'position') archive[field] = positionIn(archive[field])
  const files = (name: string) =>
    readFiles(archive[name] as object[] | null).map((file) => ({
      ...file,
      ...(file.id === undefined && { fixed: true }),
    }))
  const media = { photos: files(photos), videos: files(videos) }
  return { archive: { ...archive, [photos]: null, [videos]: null } as Archive, ...media }
}
