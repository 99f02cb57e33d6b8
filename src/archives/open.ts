// Ways to the archives: the hub, the search, the lists, and the record and form of one object.
import { enterprisesBy, statsUnit } from '@/archive_stats/keys'
import { changedRecord, listOffset } from '@/common/keys'
import { open, openInstead } from '@/common/moving/navigation'
import { drop, type Id } from '@/common/store'
import { kindAs, type Kind } from '@/common/words/kinds'
import { heading, shownPoint, shownPointId } from '@/geohazard/keys'
import {
  deletedHousing,
  housingCommunity,
  housingCommunityName,
  housingId,
  housingListBy,
} from '@/housing/keys'
import type { PatrolObject } from '@/patrol/keys'
import { parkedForm, pickedPlace } from '@/patrol/records/keys'
import * as keys from './keys'
import type { ArchiveParams } from './keys'
import { archiveAs, type ArchiveIn } from './kinds'

/** The archives of the user's area, counted by kind. */
export const openArchiveHub = () => open('/xqda')

/** The equipment and cameras of one residential community. */
export const openEstate = (id: Id, name: string) => open('/dkxqda', { id, name })

/** The search over all kinds. */
export const openArchiveSearch = () => open('/file_query1')

/** Counts of the district, street by street. */
export const openStreets = () => open('/switch')

/** Counts of one street, community by community. */
export function openCommunities(street: Id, counts: object, from: '/xqda' | '/switch') {
  keys.street.set(street)
  keys.streetCounts.set({ ...counts, from })
  return open('/switch_address')
}

// --- Lists ---

/** Names under which the request of a kind's list takes its street and its community. */
const areaFields: Record<ArchiveIn<'list'>, { street?: string[]; community: string[] }> = {
  jzw: { street: ['dwStreetId'], community: ['dwCommunityId'] },
  jxmd: { street: ['streetId'], community: ['communityId', 'dwCommunityId'] },
  zgf: { street: ['dwid'], community: ['sqid'] },
  zdqy: { community: ['communityId'] },
  nzf: { community: ['dwId'] },
  wf: { community: ['dwId'] },
}

/**
 * The objects of one kind in one unit, mostly a community, headed by its name. `by` tells whether
 * enterprises belong to a department (1) or a street (2).
 */
export function openArchiveList(
  kind: ArchiveIn<'list'>,
  area: { street?: Id; community: Id; name: string; by?: number },
  from: string,
) {
  const { street = [], community } = areaFields[kind]
  drop(changedRecord, listOffset, keys.deletedArchive, keys.openedIndex, deletedHousing)
  keys.areaWord.set(kindAs(kind, 'label'))
  keys.areaKind.set(kindAs(kind, 'deletion'))
  keys.archiveParams.set({
    path: from,
    title: area.name,
    cx_type: kindAs(kind, 'query'),
    cs_cx: Object.fromEntries([
      ...street.map((field) => [field, area.street]),
      ...community.map((field) => [field, area.community]),
    ]),
  })
  // Some lists take their unit from keys of their own.
  if (kind === 'zgf') statsUnit.zgf.set(area.community)
  if (kind === 'zdqy') enterprisesBy.set(area.by ?? 2)
  if (kind === 'nzf') {
    housingCommunity.set(area.community)
    housingCommunityName.set(area.name)
    housingListBy.set(2)
  }
  return open(archiveAs(kind, 'list'))
}

// --- One record ---

/**
 * The record of one object. `carried` is what the opener wants to find again: the row or query that
 * led here. With `patrol`, the record offers to start a patrol.
 */
export function openArchive(
  kind: ArchiveIn<'viewer'>,
  id: Id,
  { from, carried, patrol }: { from?: string; carried?: ArchiveParams; patrol?: boolean } = {},
) {
  drop(changedRecord, keys.deletedArchive, deletedHousing)
  keys.archiveParams.set({ ...carried, xq_id: id, from })
  keys.areaKind.set(kindAs(kind, 'deletion'))
  if (kind === 'nzf') housingId.set(id)
  if (kindAs(kind, 'point')) {
    keys.areaWord.set(carried?.typeName as string | undefined)
    heading.set(kindAs(kind, 'heading'))
    shownPoint.set(carried)
    shownPointId.set(id)
  }
  return open(archiveAs(kind, 'viewer'), patrol ? { id } : undefined)
}

/** What became of it: whether it was deleted, and the record if its viewer has left it. */
export function outcomeOf(id: Id | undefined) {
  const deleted = [keys.deletedArchive.take(), deletedHousing.take()].includes(2)
  const record = changedRecord.take() as { id?: Id } | undefined
  return { deleted, record: String(record?.id) === String(id) ? record : undefined }
}

// --- Its form ---

/** What a form may not take over from the one before: its state, and the object of the map's road. */
const forgetForm = () => drop(parkedForm, pickedPlace, keys.mapObject)

/** A form for a new record, or for the record on display. */
export function openEditor(kind: ArchiveIn<'form'>, id?: Id) {
  forgetForm()
  drop(keys.deletedArchive, deletedHousing)
  if (id === undefined) keys.archiveParams.drop()
  else keys.archiveParams.set({ ...keys.archiveParams.get(), xq_id: id })
  if (kind === 'nzf') housingId.set(id)
  return open(archiveAs(kind, id === undefined ? 'form' : 'editor'))
}

const maps = { map: 2, results: 1 } as const

/**
 * The form of an object that the object map or its result map shows: to change its record, in place
 * of the map, or to make one of what was described on the spot.
 */
export function openEditorFromMap(object: PatrolObject & { b_type: Kind }, map: keyof typeof maps) {
  const route = archiveAs(object.b_type, 'form')
  if (!route) return
  forgetForm()
  drop(keys.archiveParams, housingId)
  keys.mapObject.set({ type: 'add', obj: object })
  return object.id ? openInstead(route, { id: object.id, xg: maps[map] }) : open(route)
}
