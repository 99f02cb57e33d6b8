// What arrived although its answer did not: sent again, a record or its new photos would stand there twice.
import type { FoundArchive } from '@/archive_stats/replies'
import { ask, inDoubt } from '@/common/asking/ask'
import { allRows } from '@/common/asking/endRows'
import type { Finding, StoredFile } from '@/common/recording/finding'
import type { Id } from '@/common/store'
import { kindAs } from '@/common/words/kinds'
import { fieldThat, type FormDefinition } from './definitions/definition'
import { written, type Written } from './definitions/requests'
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

function columnOf<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  record: Archive,
  meaning: 'name' | 'address',
) {
  const field = fieldThat(definition, meaning)?.field
  return field && text(record[field])
}

/** Those of its kind that have the address of a record. */
async function rowsAt<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  record: Archive,
) {
  const address = columnOf(definition, record, 'address')
  const filetype = kindAs(definition.kind, 'archiveClass')
  const search = searchQuery({ filetype, nameOrAddress: address })
  const rows = await allRows(50, (page) =>
    ask<FoundArchive[]>('/JurisdictionArchives/selectArchivesByExample', {
      query: { ...search, page },
      ok: 0,
      ...inDoubt,
    }),
  )
  return rows?.filter((row) => text(row.address) === address)
}

/**
 * A record that stands there just as it was written, whoever has done so: nobody needs it twice. Nothing where
 * nobody tells.
 */
export async function findAlike<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  { record, files }: Written<Archive>,
): Promise<{ id: Id } | false | undefined> {
  const there = await rowsAt(definition, record)
  if (!there) return
  // A market hall has many of one address.
  const named = there.filter((row) => text(row.name) === columnOf(definition, record, 'name'))
  const columns = Object.entries(written(definition.fields, record))
  const isAlike = async ({ id }: FoundArchive) => {
    // In a patchy network one of many breaks each time.
    const stored = await loadArchive(definition, id, inDoubt).catch(() => undefined)
    const has = ([name, value]: (typeof columns)[number]) => {
      const there = stored!.archive[name as keyof Archive]
      return there === undefined || isSame(value, there)
    }
    return stored && told(stored) === told(files) && columns.every(has)
  }
  const candidates = named.length ? named : there.slice(-20)
  const alike = await Promise.all(candidates.map(isAlike))
  const found = candidates[alike.indexOf(true)]
  if (found) return { id: found.id }
  return alike.includes(undefined) ? undefined : false
}

/**
 * The files of a changed record that may have got some of them by an earlier try: those have their numbers, and
 * what was taken out since goes.
 */
export async function knownFiles<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  { record, files }: Written<Archive>,
  before: Finding,
): Promise<Finding> {
  const stored = await loadArchive(definition, record.id, inDoubt)
  const twin = (file: StoredFile, there: StoredFile[] = []) =>
    there.find(({ path }) => path === file.path)
  const known = <File extends StoredFile>(all: File[], there?: StoredFile[]) =>
    all.map((file) => ({ ...twin(file, there), ...file, id: file.id ?? twin(file, there)?.id }))
  const gone = (now: StoredFile[], sent: StoredFile[], there: StoredFile[] = [], video: boolean) =>
    sent
      .filter((file) => file.id === undefined && !now.some(({ path }) => path === file.path))
      .flatMap((file) => twin(file, there)?.id ?? [])
      .map((id) => ({ id, video }))
  return {
    ...files,
    photos: known(files.photos, stored?.photos),
    videos: known(files.videos, stored?.videos),
    removed: [
      ...files.removed,
      ...gone(files.photos, before.photos, stored?.photos, false),
      ...gone(files.videos, before.videos, stored?.videos, true),
    ],
  }
}
