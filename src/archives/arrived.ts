// A new record that arrived although its answer did not: sent again, it would stand there twice or be refused.
import type { FoundArchive } from '@/archive_stats/replies'
import { ask, inDoubt } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Photo, StoredFile } from '@/common/recording/finding'
import { kindAs } from '@/common/words/kinds'
import { fieldThat, type FormDefinition, type Id } from './definitions/definition'
import { written, type Saving } from './definitions/requests'
import { loadArchive } from './load'
import { searchQuery } from './search'

const text = (value: unknown) => String(value ?? '').trim()
/** Numbers come back without the zeros that somebody typed. */
const isSame = (one: unknown, other: unknown) =>
  text(one) === text(other) || Number(text(one)) === Number(text(other))

const filesOf = ({ photos, videos }: { photos: Photo[]; videos: StoredFile[] }) =>
  JSON.stringify([
    photos.map(({ path, caption }) => [path, caption]),
    videos.map(({ path }) => path),
  ])

/** Its number, if it stands there just as it was written. */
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
      filesOf(stored) === filesOf(files) &&
      columns.every(([name, value]) => isSame(value, stored.archive[name as keyof Archive]))
    if (isIt) return id
  }
}
