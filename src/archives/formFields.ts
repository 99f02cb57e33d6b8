// The fields of an archive as its form has them: what somebody may choose depends on their unit.
import { faultsOf, isEmpty, type ChoiceSource } from '@/common/choosing/fields'
import { communitiesOf, everywhere } from '@/common/choosing/useAreaScope'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { fieldThat, type ArchiveField, type FormDefinition } from './definitions/definition'

/** `areaOpen`: the community can be chosen. */
export function formFields<Archive extends object>(
  definition: FormDefinition<Archive>,
  areaOpen: boolean,
): ArchiveField<Archive>[] {
  const street = fieldThat(definition, 'street')?.id
  const community = fieldThat(definition, 'community')?.id

  const communities: ChoiceSource<Archive> = {
    async list(archive, options) {
      const found = await communitiesOf(archive[street!] as Id, options)
      return found?.filter(({ id }) => id !== everywhere)
    },
  }
  const inCommunity = ({ list, ...source }: ChoiceSource<Archive>): ChoiceSource<Archive> => ({
    ...source,
    async list(archive, options) {
      if (archive[community!]) return Array.isArray(list) ? list : list(archive, options)
      void notice(areaOpen ? '请先选择社区' : '社区id为空')
    },
  })

  const shown = definition.fields.filter(({ viewerOnly }) => !viewerOnly)
  return shown.map((field) => {
    if (field.is === 'community')
      return areaOpen ? { ...field, from: communities } : { ...field, must: false }
    // Only what is stored has been patrolled.
    if (field.is === 'patrols')
      return { ...field, when: (archive) => !isEmpty((archive as { id?: Id }).id) }
    return field.inCommunity ? { ...field, from: inCommunity(field.from!) } : field
  })
}

/** What keeps a record from being saved, in the order in which the user is told. */
export function formFaults<Archive extends object>(
  definition: FormDefinition<Archive>,
  archive: Archive,
  areaOpen: boolean,
) {
  const rank = ({ is }: ArchiveField<Archive>) =>
    Number(is === 'community' && !definition.communityFirst)
  const fields = formFields(definition, areaOpen)
  return faultsOf(
    fields.sort((one, other) => rank(one) - rank(other)),
    archive,
  )
}
