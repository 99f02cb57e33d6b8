// What arrived although its answer did not: sent again, a record or its new photos would stand there twice.
import type { FoundArchive } from '@/archive_stats/replies'
import { ask, inDoubt } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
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
    photos.map(({ path, caption }) => [path, caption]),
    videos.map(({ path }) => path),
  ])

/** The number of a new record, if it stands there just as it was written. */
export async function findArrived<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  { record, files }: Saving<Archive>,
): Promise<Id | undefined> {
  const { kind, fields } = definition
  const address = text(record[fieldThat(definition, 'address')!.field])
  const search = searchQuery({ filetype: kindAs(kind, 'archiveClass') })
  const reply = await ask<FoundArchive[]>('/JurisdictionArchives/selectArchivesByExample', {
    query: { ...search, nameOrAddress: address },
    ok: 0,
    ...inDoubt,
  })
  const there = listIn(reply?.rows).filter((row) => text(row.address) === address)
  for (const { id } of there.slice(0, 3)) {
    const stored = await loadArchive(definition, id, inDoubt)
    const columns = Object.entries(written(fields, record))
    const isIt =
      stored &&
      told(stored) === told(files) &&
      columns.every(([name, value]) => isSame(value, stored.archive[name as keyof Archive]))
    if (isIt) return id
  }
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
