// What arrived although its answer did not: sent again, a record or its new photos would stand there twice.
import type { FoundArchive } from '@/archive_stats/replies'
import { ask, inDoubt } from '@/common/asking/ask'
import { allRows } from '@/common/asking/endRows'
import type { Finding, StoredFile } from '@/common/recording/finding'
import { kindAs } from '@/common/words/kinds'
import { fieldThat, type FormDefinition, type Id } from './definitions/definition'
import { written, type Saving } from './definitions/requests'
import { loadArchive } from './load'
import { searchQuery } from './search'

const text = (value: unknown) => String(value ?? '').trim()
/** Numbers come back without the zeros that somebody typed. */
const isSame = (one: unknown, other: unknown) =>
  text(one) === text(other) || Number(text(one)) === Number(text(other))

const told = ({ photos, videos }: Pick<Finding, 'photos' | 'videos'>) =>
  JSON.stringify([
    photos.map(({ path, caption }) => [path, caption].join('^')).sort(),
    videos.map(({ path }) => path).sort(),
  ])

/** The number of a new record, if it stands there just as it was written; nothing where nobody tells. */
export async function findArrived<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  { record, files }: Saving<Archive>,
): Promise<Id | false | undefined> {
  const { kind, fields } = definition
  const columnOf = (meaning: 'name' | 'address') => {
    const field = fieldThat(definition, meaning)?.field
    return field && text(record[field])
  }
  const address = columnOf('address')
  const search = searchQuery({ filetype: kindAs(kind, 'archiveClass'), nameOrAddress: address })
  const rows = await allRows(50, (page) =>
    ask<FoundArchive[]>('/JurisdictionArchives/selectArchivesByExample', {
      query: { ...search, page },
      ok: 0,
      ...inDoubt,
    }),
  )
  if (!rows) return
  const there = rows.filter((row) => text(row.address) === address)
  // A market hall has many of one address.
  const named = there.filter((row) => text(row.name) === columnOf('name'))
  const columns = Object.entries(written(fields, record))
  for (const { id } of named.length ? named : there.slice(-20)) {
    const stored = await loadArchive(definition, id, inDoubt)
    if (!stored) return
    const has = ([name, value]: (typeof columns)[number]) => {
      const there = stored.archive[name as keyof Archive]
      return there === undefined || isSame(value, there)
    }
    if (told(stored) === told(files) && columns.every(has)) return id
  }
  return false
}

/** The files of a changed record; those that it has got already have their numbers. */
export async function knownFiles<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  { record, files }: Saving<Archive>,
): Promise<Finding> {
  const stored = await loadArchive(definition, record.id, inDoubt)
  const known = <File extends StoredFile>(all: File[], there: StoredFile[] = []) =>
    all.map((file) => {
      const stored = there.find(({ path }) => path === file.path)
      return { ...stored, ...file, id: file.id ?? stored?.id }
    })
  return {
    ...files,
    photos: known(files.photos, stored?.photos),
    videos: known(files.videos, stored?.videos),
  }
}
