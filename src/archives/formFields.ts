// What a form does with the fields of a definition: which it shows, what they are chosen from, which it misses.
import { communitiesOf, everywhere } from '@/common/choosing/useAreaScope'
import { choicesOf } from '@/common/words/codes'
import type { ChoiceSource } from './definitions/choices'
import {
  fieldThat,
  type ArchiveField,
  type FormDefinition,
  type Id,
} from './definitions/definition'

type Definition<Archive> = FormDefinition<Archive>
type Field<Archive> = ArchiveField<Archive>

/** A record that is being written: any column can still be missing. */
export type Draft = Record<string, unknown>

/** Columns of what is shown, and of its id when it was chosen from a list. */
export const nameColumn = <A>({ codes, field }: Field<A>): string => codes ?? field
export const idColumn = <A>({ codes, field, id }: Field<A>) => (codes ? field : id)

/** Numbers are never empty, not even 0. */
export const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === false || value === ''

/** Only what is stored has been patrolled. */
export const shownFields = <A>({ fields }: Definition<A>, draft: Draft) =>
  fields.filter(
    ({ when, is }) => (when?.(draft as A) ?? true) && (is !== 'patrols' || !isEmpty(draft.id)),
  )

/** The list of a field that is chosen; `areaOpen`: the community can be, too. */
export function sourceOf<A>(
  definition: Definition<A>,
  field: Field<A>,
  areaOpen: boolean,
): ChoiceSource<A> | undefined {
  const { codes, is, from } = field
  if (codes) return { list: async () => choicesOf(codes) }
  if (is !== 'community') return from
  const street = fieldThat(definition, 'street')?.id
  if (!areaOpen || !street) return
  return {
    async list(archive) {
      const communities = await communitiesOf(archive[street] as Id)
      return communities?.filter(({ id }) => id !== everywhere)
    },
  }
}

export function isMissing<A>(field: Field<A>, draft: Draft, areaOpen: boolean): boolean {
  const { must, is, id } = field
  if (is === 'community') return Boolean(must && id) && areaOpen && isEmpty(draft[id!])
  return Boolean(must) && isEmpty(draft[nameColumn(field)])
}

/** The first field that has to be filled in, and what the user is told about it. */
export function firstMissing<A>(definition: Definition<A>, draft: Draft, areaOpen: boolean) {
  const fields = shownFields(definition, draft)
  const rank = ({ is }: Field<A>) => Number(is === 'community' && !definition.communityFirst)
  const field = fields
    .sort((one, other) => rank(one) - rank(other))
    .find((one) => isMissing(one, draft, areaOpen))
  if (!field) return
  const { must, label, input } = field
  return { field, text: typeof must === 'string' ? must : label + (input ? '必填' : '必选') }
}
